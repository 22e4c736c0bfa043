namespace Velquor.Practice.Server;

/// <summary>The class master enters a character in his book under another name, for a fee.</summary>
[JoinsWorld]
internal sealed class NameChanges
{
    public const uint Fee = 1000;
    private const int MenuText = 3150;

    private readonly GameWorld _world;

    public NameChanges(GameWorld world)
    {
        _world = world;
        world.NpcTalk.Offer(NpcRole.ClassMaster, MenuText, (visitor, _) => Answer(visitor, Refusal(visitor) ?? NameChange.Open),
            place: 1);
    }

    /// <summary>Clans keep their names here.</summary>
    [Answers(Packets.WIZ_NAME_CHANGE, NameChange.Clan, Stage.Playing)]
    public static void TakeClanName(Visitor visitor, Packet packet)
    {
        packet.ReadText();
        visitor.Send(NameChange.Of(NameChange.Clan).U8(NameChange.NotAllowed));
    }

    [Answers(Packets.WIZ_NAME_CHANGE, NameChange.Character, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        var name = packet.ReadText();
        if (packet.IsCut())
            return;
        if (name.Length is 0 or > NameChange.LongestName || !name.All(char.IsAsciiLetterOrDigit))
            Answer(visitor, NameChange.Invalid);
        else if (Refusal(visitor) is { } refusal)
            Answer(visitor, refusal);
        else if (!_world.Names.IsFreeFor(visitor.Character, name))
            Answer(visitor, NameChange.Open);
        else
            Rename(visitor, name);
    }

    private static void Answer(Visitor visitor, byte answer)
    {
        visitor.Send(NameChange.Of(answer));
        if (answer == NameChange.IsKing)
            Kingdoms.TellWayOut(visitor);
    }

    // No message renames the member of a party or a clan, or a candidate, and a new name is no way out of a report or a duel.
    private byte? Refusal(Visitor visitor) =>
        _world.Kingdoms.Of(visitor).IsKing(visitor) ? NameChange.IsKing
        : !_world.ClassMaster.Hears(visitor) || visitor.Character.Money < Fee
            || _world.Parties.Of(visitor) != null || visitor.Clan != null || visitor.Opponent != null || _world.Reports.Accuse(visitor.Character)
            || _world.Kingdoms.Involves(visitor.Character.Name) ? NameChange.NotAllowed
        : null;

    private void Rename(Visitor visitor, string name)
    {
        var before = visitor.Character.Name;
        visitor.Character.Name = name;
        _world.Bags.SpendMoney(visitor, Fee); // Saves both at once
        Answer(visitor, NameChange.Changed);
        _world.Names.GiveUp(before, name);
        _world.Stalls.ShowAnew(visitor);
    }
}
