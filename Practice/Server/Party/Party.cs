namespace Velquor.Practice.Server;

/// <summary>Players who hunt together. The first one leads.</summary>
internal sealed class Party(Visitor founder, ushort number)
{
    public const int Seats = 8;

    public ushort Number => number;

    /// <summary>What members have done in its fights.</summary>
    public Dictionary<Visitor, PartyScores.Deeds> Deeds { get; } = [];

    /// <summary>Its leader invited for the full-moon rift.</summary>
    public bool IsForRift { get; set; }

    public List<Visitor> Members { get; } = [founder];

    public Visitor Leader => Members[0];

    /// <summary>Whom the leader has named to give orders.</summary>
    public Visitor? Appointed { get; set; }

    public Visitor Commander => Appointed ?? Leader;

    public static PacketWriter Message(byte sub) => PacketWriter.Of(Packets.WIZ_PARTY).U8(sub);

    public Visitor? Member(int id) => Members.Find(member => member.Id == id);

    /// <summary>Those who load a zone have emptied their list, and get it anew when they arrive.</summary>
    public void Tell(PacketWriter message, Visitor? except = null)
    {
        foreach (var member in Members.Where(member => member != except && member.Stage == Stage.Playing))
            member.Send(message);
    }
}
