/*
 * Ties players in the world to the clans of the store and tells clients of every change. A
 * visitor's Clan is set only while he is in the world: Recognise finds it in the members' lists,
 * Greet then compares it with the name saved in his character, and SeeOff clears it when he
 * leaves. Greet needs Recognise to have run, or it would take a member for one removed and save
 * him so. Requests to found or break up a clan are checked first, then change the store, and only
 * then are told to the world.
 */
using static Velquor.Protocol.Packets;

namespace Velquor.Practice.Server;

/// <summary>The clans of the realm: founding them, breaking them up, and what their members are told of one another.</summary>
internal sealed partial class Clans
{
    public const uint Price = 500_000;
    public const int FoundersLevel = 20, LongestName = 20;

    private readonly GameWorld _world;

    public Clans(GameWorld world, ClanStore store)
    {
        (_world, Store) = (world, store);
        // A speaker without a clan must get an empty audience: Present compares references, so
        // null would reach all the clanless.
        world.Chat.Audiences[Chat.Clan] = speaker => speaker.Clan is { } clan ? Present(clan) : [];
        world.Players.Left += SeeOff;
        world.Names.GivenUp += StrikeOut;
    }

    /// <summary>Each tells what keeps a clan from being broken up, as things left in its bank do; null when nothing does.</summary>
    public List<Func<Clan, string?>> Ties { get; } = [];

    public ClanStore Store { get; }

    public static void Describe(Visitor visitor, MyInfo info)
    {
        // Honour belongs to the character, so it is filled in before those without a clan are
        // turned away; their other fields keep their defaults.
        info.Loyalty = visitor.Character.Honour;
        if (visitor.Clan is not { } clan)
            return;
        info.KnightsId = clan.Id;
        info.Fame = visitor.Fame;
        info.KnightsName = clan.Name;
        info.KnightsFlag = clan.Flag;
        info.KnightsGrade = clan.Grade;
        info.KnightsRank = clan.Rank;
        info.KnightsRankC = (sbyte)clan.Rank;
        info.AllianceId = (ushort)clan.Alliance;
        info.MarkVersion = (ushort)clan.CrestVersion;
        info.CapeId = clan.Cape;
        (info.CapeR, info.CapeG, info.CapeB) = clan.PaintParts;
        info.CapeFlag = clan.Flag;
    }

    /// <summary>
    /// Here neither honour nor KnightsFlag is filled in; the flag goes out as CapeFlag alone.
    /// </summary>
    public static void Describe(Visitor visitor, UserInfo info)
    {
        if (visitor.Clan is not { } clan)
            return;
        info.KnightsId = clan.Id;
        info.Fame = visitor.Fame;
        info.KnightsName = clan.Name;
        info.KnightsGrade = clan.Grade;
        info.KnightsRank = clan.Rank;
        info.KnightsRankC = (sbyte)clan.Rank;
        info.AllianceId = (ushort)clan.Alliance;
        info.MarkVersion = (ushort)clan.CrestVersion;
        info.CapeId = clan.Cape;
        (info.CapeR, info.CapeG, info.CapeB) = clan.PaintParts;
        info.CapeFlag = clan.Flag;
    }

    public void Save() => Store.Save();

    /// <summary>The members who are in the world.</summary>
    public IEnumerable<Visitor> Present(Clan clan) => _world.Players.InWorld.Where(visitor => visitor.Clan == clan);

    public void Tell(Clan clan, PacketWriter message) => Tell(Present(clan), message);

    /// <summary>Finds the clan of a character that enters the world.</summary>
    public void Recognise(Visitor visitor) => visitor.Clan = Store.All.Find(clan => clan.Member(visitor) != null);

    /// <summary>Tells a player who has entered the names of the clans and the notice of his own, and tells that of him.</summary>
    public void Greet(Visitor visitor)
    {
        // The count stands before the entries, so both must come from the same list. An empty
        // store sends nothing.
        var names = Names(ClanCode.AllNames).I16((short)Store.All.Count);
        if (Store.All.Count > 0)
            visitor.Send(Store.All.Aggregate(names, (list, clan) => list.I16(clan.Id).Text16(clan.Name)));
        // Comes before the return below, since it concerns above all those who no longer have a
        // clan.
        TellOfLostClan(visitor);
        if (visitor.Clan is not { } own || own.Member(visitor) == null)
            return;
        Tell(own, ClanCode.Of(ClanCode.MemberCame).Text8(visitor.Character.Name));
        visitor.Send(MemberList(own));
        _world.Premiums.SendOfClan(visitor);
    }

    [Answers(WIZ_KNIGHTS_PROCESS, KNIGHTS_CREATE, Stage.Playing)]
    public void TakeFounding(Visitor visitor, Packet packet)
    {
        var name = packet.ReadText();
        if (packet.IsCut())
            return;
        // The first test that fails decides the answer: at level 19 with no money it is LowLevel,
        // at level 20 with 499,999 and a free name TooPoor.
        var result = visitor.Clan != null ? ClanFounding.HasClan
            : visitor.Character.Level < FoundersLevel ? ClanFounding.LowLevel
            : !IsFree(name) ? ClanFounding.BadName
            : visitor.Character.Money < Price ? ClanFounding.TooPoor
            : ClanFounding.Done;
        if (result != ClanFounding.Done)
        {
            visitor.Send(ClanCode.Of(KNIGHTS_CREATE).U8(result));
            return;
        }
        // Paid before the founding, because Found sends the chief the money he has left.
        _world.Bags.SpendMoney(visitor, Price);
        Found(visitor, name);
        Chat.Tell(visitor, Wording.WithAmount("Your clan is in training. It is accredited once its members have won {0} national points, in events and against the other nation."
            + " / Klanın eğitimde. Üyeleri etkinliklerde ve öbür ulusa karşı {0} ulusal puan kazanınca onaylanır.", Clan.HonourForAccreditation));
    }

    /// <summary>
    /// Takes 2 to 20 letters or digits of any alphabet, so no spaces or signs, and no name that the
    /// store already finds.
    /// </summary>
    public bool IsFree(string name) => name.Length is > 1 and <= LongestName && name.All(char.IsLetterOrDigit) && Store.Named(name) == null;

    /// <summary>
    /// Checks neither name, level nor money: callers must have asked IsFree, and whoever wants the
    /// price must take it first.
    /// </summary>
    public Clan Found(Visitor chief, string name)
    {
        var clan = new Clan { Name = name, Nation = chief.Nation };
        Store.Add(clan);
        Enrol(clan, chief, ClanMember.Chief);
        chief.Send(News(chief.Character.Money));
        // The others in the zone get 0 where the chief gets his balance.
        chief.Zone.Tell(News(0), except: chief);
        // Goes to the whole world, to keep up the list of names that each player got from Greet.
        Tell(_world.Players.InWorld, Names(ClanCode.NameAdded).I16(clan.Id).Text16(name));
        return clan;

        PacketWriter News(uint money) => Success(KNIGHTS_CREATE).I32(chief.Id).I16(clan.Id).Text16(name).U8(clan.Grade).U8(clan.Rank).U32(money);
    }

    [Answers(WIZ_KNIGHTS_PROCESS, KNIGHTS_DESTROY, Stage.Playing)]
    public void TakeBreakUp(Visitor visitor, Packet packet)
    {
        // Nobody without a clan may get past this, as the next line relies on one.
        if (Refuses(visitor, KNIGHTS_DESTROY, visitor.Fame == ClanMember.Chief ? null : ClanResult.NoRight))
            return;
        var clan = visitor.Clan!;
        // The ties are asked in turn and only as far as the first that objects; its words are what
        // the chief reads.
        if (Ties.Select(tie => tie(clan)).FirstOrDefault(words => words != null) is { } obstacle)
        {
            Refuses(visitor, KNIGHTS_DESTROY, ClanResult.Failed);
            Chat.Tell(visitor, obstacle);
            return;
        }
        _world.Alliances.Release(clan);
        // Members who are away need no message now: their characters keep the clan's name, and
        // when they return TellOfLostClan no longer finds it in the store and says that it was
        // broken up.
        Store.All.Remove(clan);
        Save();
        // Present is lazy and looks at a visitor's Clan only when it reaches him, so the list is
        // fixed before LetGo touches anybody.
        foreach (var member in Present(clan).ToList())
        {
            // Only the one who asked gets the answer to his request; the others get a line of chat
            // instead.
            LetGo(member, Withdrawal(member), member == visitor ? Success(KNIGHTS_DESTROY) : null);
            if (member != visitor)
                Chat.Tell(member, $"{visitor.Character.Name} has broken up the clan. / {visitor.Character.Name} klanı dağıttı.");
        }
        Tell(_world.Players.InWorld, Names(ClanCode.NameRemoved).I16(clan.Id));
    }

    /// <summary>
    /// Takes both values as they are, without a check of their range. Two messages follow because
    /// the first carries grade and rank but no flag, and the second the flag with the cape.
    /// </summary>
    public void SetStanding(Clan clan, byte flag, byte grade)
    {
        (clan.Flag, clan.Grade) = (flag, grade);
        Save();
        TellStanding(clan);
        ShowCape(clan);
    }

    /// <summary>Tells everybody of a clan's cape and flag.</summary>
    public void ShowCape(Clan clan) => Tell(_world.Players.InWorld, CapeAndFlag(clan));

    private void TellStanding(Clan clan) =>
        Tell(_world.Players.InWorld, ClanCode.Of(ClanCode.AllClans).U8(1).I16(clan.Id).U8(clan.Grade).U8(clan.Rank));

    private static PacketWriter CapeAndFlag(Clan clan)
    {
        var (red, green, blue) = clan.PaintParts;
        return ClanCode.Of(ClanCode.CapeAndFlag).I16(clan.Id).U8(clan.Flag).I16(clan.Cape).U8(red).U8(green).U8(blue);
    }

    private static PacketWriter Names(byte kind) => PacketWriter.Of(WIZ_KNIGHTS_LIST).U8(kind);

    private static PacketWriter Success(byte subCode) => ClanCode.Of(subCode).U8(ClanResult.Done);

    /// <summary>
    /// One and the same writer goes to all listeners, so it must be complete before it comes here.
    /// </summary>
    private static void Tell(IEnumerable<Visitor> listeners, PacketWriter message)
    {
        foreach (var listener in listeners)
            listener.Send(message);
    }

    /// <summary>
    /// Sets the clan in both places, the live reference and the name that is saved, which
    /// TellOfLostClan later compares. Null takes him out of any clan.
    /// </summary>
    private void Belong(Visitor visitor, Clan? clan)
    {
        // Read before the change, to compare with after it. No clan counts as rank 0, so leaving a
        // clan of rank 3 shows the symbols anew, while leaving one of rank 0 does not.
        var rank = visitor.Clan?.Rank ?? 0;
        (visitor.Clan, visitor.Character.Clan) = (clan, clan?.Name);
        if ((clan?.Rank ?? 0) != rank)
            RankSymbols.Show(visitor);
        _world.Players.Save(visitor);
    }

    /// <summary>
    /// A saved name that differs from the present clan's means that he lost that clan while away.
    /// If the store still has the name he was removed, else the clan is gone.
    /// </summary>
    private void TellOfLostClan(Visitor visitor)
    {
        if (visitor.Character.Clan is { } lost && lost != visitor.Clan?.Name)
            Chat.Tell(visitor, Store.Named(lost) != null
                ? $"While you were away you were removed from the clan {lost}. / Sen yokken {lost} klanından çıkarıldın."
                : $"While you were away the clan {lost} was broken up. / Sen yokken {lost} klanı dağıtıldı.");
        // Saves the present state even if nothing was lost; this also keeps the same loss from
        // being told at the next entry.
        Belong(visitor, visitor.Clan);
    }

    private void SeeOff(Visitor visitor)
    {
        // Done before the return below, since guests without a clan have open invitations too.
        _invitations.RemoveWhere(open => open.Guest == visitor || open.Host == visitor);
        var member = visitor.Clan?.Member(visitor);
        if (visitor.Clan is not { } clan || member == null)
            return;
        member.See(visitor, _world.Date);
        // Cleared after the member's entry has been brought up to date and before the others are
        // told, so that Present leaves him out.
        visitor.Clan = null;
        Save();
        Tell(clan, ClanCode.Of(ClanCode.MemberWent).Text8(visitor.Character.Name));
    }
}
