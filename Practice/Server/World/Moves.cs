namespace Velquor.Practice.Server;

/// <summary>Passes a player's moves on to the others.</summary>
internal sealed class Moves(Players players)
{
    public void Take(Visitor visitor, Packet packet)
    {
        var (x, z, y) = (packet.read_ushort(), packet.read_ushort(), packet.read_ushort());
        var speed = packet.read_short();
        var mode = packet.read_byte();
        var character = visitor.Character;
        (character.X, character.Z, character.Y) = (packet.read_ushort(), packet.read_ushort(), packet.read_ushort());

        var whole = PacketWriter.Of(Packets.WIZ_MOVE).U32(visitor.Id).U16(x).U16(z).U16(y).I16(speed).U8(mode);
        var isShort = speed is >= sbyte.MinValue and <= sbyte.MaxValue && mode <= 3;
        var compact = isShort
            ? VelquorMoveCompact.Write([new VelquorMoveCompact.Record { Id = visitor.Id, X = x, Z = z, Y = y, Speed = speed, Echo = mode }])
            : [];
        foreach (var other in players.Around(visitor))
        {
            // The next move makes up for a lost one, but nothing follows a stop.
            if (isShort && speed != 0 && other.Peer.Caps.HasFlag(VelquorCaps.CompactMove))
                other.Peer.SendSequenced(compact);
            else
                other.Send(whole);
        }
    }
}
