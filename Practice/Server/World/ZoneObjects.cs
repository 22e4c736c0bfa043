namespace Velquor.Practice.Server;

/// <summary>Opens and closes gates, and sends lifts up and down.</summary>
internal static class ZoneObjects
{
    private const float Reach = 16;
    private const byte Failed = 0, Done = 1;

    public static void Take(Visitor visitor, Packet packet)
    {
        var (shape, id) = (packet.read_ushort(), packet.read_ushort());
        if (packet.IsCut() || shape == 0 || visitor.Zone.Find(id) is not Creature thing || thing.Origin.Shape != shape)
            return;
        var answer = PacketWriter.Of(Packets.WIZ_OBJECT_EVENT).U8(thing.Origin.EventType);
        if (!visitor.IsAlive || visitor.DistanceTo(thing) > Reach)
        {
            visitor.Send(answer.U8(Failed));
            return;
        }
        thing.IsOpen = !thing.IsOpen;
        visitor.Zone.Tell(answer.U8(Done).U32(thing.Id).U8(thing.IsOpen ? (byte)1 : (byte)0));
    }
}
