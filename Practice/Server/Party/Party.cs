namespace Velquor.Practice.Server;

/// <summary>Players who hunt together. The first one leads.</summary>
internal sealed class Party(Visitor founder, ushort number)
{
    public const int Seats = 8;

    public ushort Number => number;

    /// <summary>What members have done in its fights.</summary>
    public Dictionary<Character, PartyScores.Deeds> Deeds { get; } = [];

    /// <summary>Its leader invited for the full-moon rift.</summary>
    public bool IsForRift { get; set; }

    public List<Visitor> Members { get; } = [founder];

    public Visitor Leader => Members[0];

    /// <summary>Whom the leader has named to give orders.</summary>
    public Visitor? Appointed { get; private set; }

    /// <summary>The character that the commander has marked for all.</summary>
    public ushort? Marked { get; set; }

    public Visitor Commander => Appointed ?? Leader;

    /// <summary>Takes the place of one that ended when its members lost their connection.</summary>
    public void Continue(Party earlier)
    {
        IsForRift = earlier.IsForRift;
        foreach (var (member, deeds) in earlier.Deeds)
            Deeds.TryAdd(member, deeds);
    }

    public static PacketWriter Message(byte sub) => PacketWriter.Of(Packets.WIZ_PARTY).U8(sub);

    /// <summary>Names another commander. Clients take the earlier one's mark away.</summary>
    public void Appoint(Visitor commander)
    {
        (Appointed, Marked) = (commander, null);
        Tell(PartyCommand.Announcement(commander));
    }

    public Visitor? Member(int id) => Members.Find(member => member.Id == id);

    /// <summary>Those who load a zone get the list anew when they arrive.</summary>
    public void Tell(PacketWriter message, Visitor? except = null)
    {
        foreach (var member in Members.Where(member => member != except && member.Stage == Stage.Playing))
            member.Send(message);
    }

    /// <summary>Tells them too who has gone: whoever enters the zone anew where he is already keeps his list.</summary>
    public void TellAll(PacketWriter message)
    {
        foreach (var member in Members.Where(member => member.Stage is Stage.Playing or Stage.Travelling))
            member.Send(message);
    }
}
