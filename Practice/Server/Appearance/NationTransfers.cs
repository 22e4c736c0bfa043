/*
 * Moves the whole account at once, since the nation belongs to the account and not to a character.
 * The menu line leads to SendList, which offers the occupied slots with their new class and a
 * suggested race, and Take receives the choices for them. Both ask Refusal, because the state of
 * the account may change between the list and the reply. Move then rewrites the characters, takes
 * the player out of the world and puts him in _leaving, from which SendAway disconnects him on a
 * later tick.
 */
namespace Velquor.Practice.Server;

/// <summary>Takes an account to the other nation: the barber lists its characters, and the player sends them back with their new looks.</summary>
[JoinsWorld]
internal sealed class NationTransfers
{
    public const uint TransferItem = 810342000;

    private const byte Transfer = 2;
    private const int MenuTransfer = 3712, ClassesOfANation = 100, SkillsOfANation = 100_000;
    private const byte Failed = 0, Done = 1, InClan = 2, HasKing = 3, InvalidData = 5, Transformed = 6, LacksItem = 7;
    private const double SecondsToRead = 2;

    private readonly GameWorld _world;
    /// <summary>
    /// Visitors who have left the world but are still connected, each with the time to close the
    /// connection.
    /// </summary>
    private readonly List<(Visitor Visitor, double At)> _leaving = [];

    public NationTransfers(GameWorld world)
    {
        _world = world;
        world.NpcTalk.Offer(NpcRole.Barber, MenuTransfer, (visitor, _) => SendList(visitor), place: 1);
        world.Ticked += SendAway;
    }

    [Answers(Packets.WIZ_NATION_TRANSFER, Transfer, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        packet.read_byte();
        // The arguments are evaluated from left to right, so they must stay in the order of the
        // packet. Face and hair arrive differently: the face is counted from 1, the hair style is
        // the lowest byte.
        Choice[] choices = [.. Enumerable.Range(0, packet.read_byte())
            .Select(_ => new Choice(packet.read_short(), packet.ReadText(), packet.read_byte(), packet.read_byte() - 1, (byte)packet.read_uint()))];
        if (packet.IsCut())
            return;
        var account = visitor.Account;
        // The chosen slots must be exactly the occupied ones, each once. This comes before
        // IsSound, which relies on a character being in the slot.
        var isSound = choices.Select(choice => choice.Slot).Order().SequenceEqual(SlotsOf(account).Select(slot => (short)slot))
            && Array.TrueForAll(choices, choice => IsSound(account, choice));
        if (Refusal(visitor) is { } reason)
            Refuse(visitor, reason);
        else if (!isSound)
            Answer(visitor, InvalidData);
        else if (!_world.Bags.Take(visitor, TransferItem))
            Answer(visitor, LacksItem);
        else
            Move(visitor, choices);
    }

    private static IEnumerable<int> SlotsOf(Account account) => Enumerable.Range(0, Account.Slots).Where(slot => account.Characters[slot] != null);

    /// <summary>
    /// Swaps 1 and 2.
    /// </summary>
    private static byte Other(byte nation) => (byte)(3 - nation);

    /// <summary>
    /// The hundreds are the nation and the rest is the job: class 205 becomes 105 in nation 1.
    /// </summary>
    private static ushort ClassIn(byte nation, Character character) => (ushort)(nation * ClassesOfANation + character.Class % ClassesOfANation);

    // The first race that the client offers
    private static byte Suggested(byte nation, Character character) => (nation, Classes.First(character.Class) % ClassesOfANation) switch
    {
        (1, var job) => (byte)job,
        (_, 1) => 11,
        _ => 12,
    };

    private static void Answer(Visitor visitor, byte result) => visitor.Send(PacketWriter.Of(Packets.WIZ_NATION_TRANSFER).U8(Transfer).U8(result));

    /// <summary>
    /// Gives the first reason that applies, or null when the transfer may go on. The missing item
    /// comes last, so a player learns of the other obstacles first.
    /// </summary>
    private byte? Refusal(Visitor visitor) =>
        SlotsOf(visitor.Account).Any(slot => _world.Clans.Store.HasMember(visitor.Account.Characters[slot]!)) ? InClan
        : _world.Kingdoms.Of(visitor).HasKing(visitor.Account) ? HasKing
        : Possessions.Of(visitor.Account).HoldCharacter() ? Failed
        : visitor.Skills.Form != null ? Transformed
        : Bags.CountOf(visitor.Character, TransferItem) == 0 ? LacksItem : null;

    // A ring opens in its character's nation alone, and for that the answer has no code.
    private static void Refuse(Visitor visitor, byte reason)
    {
        if (reason == Failed)
            Chat.Tell(visitor, "One of your characters or your storage has a Cypher Ring with a character in it. Release that first."
                + " / Karakterlerinden birinde ya da deponda, içinde karakter olan bir Cypher Yüzüğü var. Önce onu serbest bırak.");
        Answer(visitor, reason);
        if (reason == HasKing)
            Kingdoms.TellWayOut(visitor);
    }

    private void SendList(Visitor visitor)
    {
        if (Refusal(visitor) is { } reason)
        {
            Refuse(visitor, reason);
            return;
        }
        var (account, nation) = (visitor.Account, Other(visitor.Nation));
        var list = PacketWriter.Of(Packets.WIZ_NATION_TRANSFER).U8(Transfer).U8(Done).U8((byte)SlotsOf(account).Count());
        foreach (var slot in SlotsOf(account))
        {
            var character = account.Characters[slot]!;
            list.U16((ushort)slot).Text16(character.Name).U8(Suggested(nation, character)).U8(nation).U16(ClassIn(nation, character))
                .U8((byte)(character.Face + 1)).U32(character.Hair);
        }
        visitor.Send(list);
    }

    private bool IsSound(Account account, Choice choice)
    {
        var (character, nation) = (account.Characters[choice.Slot]!, Other(account.Nation));
        return character.Name == choice.Name && Appearances.Exists(choice.Face, choice.Hair)
            && NewCharacters.NationOf(choice.Race) == nation && _world.Realm.NewCharacters.MayBe(choice.Race, ClassIn(nation, character));
    }

    private void Move(Visitor visitor, Choice[] choices)
    {
        var account = visitor.Account;
        // Kept in a local, because the account's own nation changes further down while the rest
        // still needs the target.
        var nation = Other(visitor.Nation);
        var zone = _world.Zones[0];
        var home = zone.Plan.HomeOf(nation);
        foreach (var choice in choices)
        {
            var character = account.Characters[choice.Slot]!;
            (character.Race, character.Class) = (choice.Race, ClassIn(nation, character));
            (character.Face, character.Hair) = ((byte)choice.Face, Appearances.InStyle(character, choice.Hair));
            character.SkillBar = Array.ConvertAll(character.SkillBar, InOtherNation);
            character.Zone = zone.Number;
            character.X = home.TenthsX;
            character.Z = home.TenthsZ;
            character.Y = 0;
        }
        _world.Kingdoms.DropCandidates(account);
        _world.ClanBoard.DropApplications(account);
        // Set after the candidacies and applications are dropped, so those calls still see the
        // account in its old nation.
        account.Nation = nation;
        Answer(visitor, Done);
        // Must follow all the changes above, or they would be missing from what is saved.
        _world.Players.Leave(visitor); // which saves all of it
        // The connection stays open for a moment, so that the player can read the answer.
        _leaving.Add((visitor, _world.Now + SecondsToRead));

        // Skill 205010 becomes 105010 in nation 1. Numbers outside the two nations' ranges stay as
        // they are.
        uint InOtherNation(uint skill) =>
            skill is > SkillsOfANation and < 3 * SkillsOfANation ? skill % SkillsOfANation + nation * (uint)SkillsOfANation : skill;
    }

    private void SendAway()
    {
        foreach (var (visitor, _) in _leaving.Where(one => _world.Now >= one.At))
            visitor.Disconnect(RejectReason.Kicked, "the account has another nation");
        // Removed in a second step, because a list must not change while it is being enumerated.
        _leaving.RemoveAll(one => _world.Now >= one.At);
    }

    /// <param name="Face">Counted from 0, as the hair.</param>
    private sealed record Choice(short Slot, string Name, byte Race, int Face, int Hair);
}
