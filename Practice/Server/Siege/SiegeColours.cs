namespace Velquor.Practice.Server;

/// <summary>During a siege the colour of a name tells who stands by whom. Nations do not: clans of one may fight each other.</summary>
internal static class SiegeColours
{
    private const byte TeamColour = 11, None = 0, Friend = 1, Foe = 2;

    /// <summary>Shows a player who has come into view how he stands to those around, and they to him.</summary>
    public static void Show(Visitor visitor)
    {
        if (visitor.Zone.IsBesieged)
            Renew(visitor);
    }

    /// <summary>A siege has begun or ended.</summary>
    public static void ShowAll(Zone zone) => zone.Players.ForEach(Renew);

    private static void Renew(Visitor visitor)
    {
        foreach (var other in visitor.Zone.Players.Where(other => other != visitor))
        {
            Send(visitor, other);
            Send(other, visitor);
        }
    }

    private static void Send(Visitor viewer, Visitor other) =>
        viewer.Send(PacketWriter.Of(Packets.WIZ_STATE_CHANGE).U32(other.Id).U8(TeamColour).U32(SideOf(viewer, other)));

    private static byte SideOf(Visitor viewer, Visitor other) =>
        !viewer.Zone.IsBesieged || viewer.Clan == null || other.Clan == null ? None
        : Fights.AreEnemies(viewer, other) ? Foe : Friend;
}
