/*
 * Answers a client's request for the players of its zone with one message that holds their number
 * and then an entry for each.
 */
namespace Velquor.Practice.Server;

/// <summary>Tells a player who is in his zone.</summary>
internal static class ZoneUsers
{
    private const byte SignOn = 1, Ask = 3;

    [Answers(Packets.WIZ_USER_INFORMATIN, Stage.InWorld)]
    public static void Send(Visitor visitor, Packet packet)
    {
        var operation = packet.read_byte();
        if (operation is not (SignOn or Ask))
            return;
        // The count and the entries both come from this filtered list, so the number sent fits
        // what follows it.
        var users = visitor.Zone.Players.FindAll(user => user.Master == null); // a puppet is nobody to talk to
        // The operation goes back as it came, since both kinds share this answer.
        var list = PacketWriter.Of(Packets.WIZ_USER_INFORMATIN).U8(operation).U8(0).U16(visitor.Zone.Number).U8(0).U16((ushort)users.Count);
        foreach (var user in users)
            list.Text8(user.Character.Name).U8(user.Nation).U16(0).U16(user.Place.TenthsX).U16(user.Place.TenthsZ)
                .I32(user.Clan?.Id ?? 0).U16(0).U16(0);
        visitor.Send(list);
    }
}
