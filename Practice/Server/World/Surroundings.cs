namespace Velquor.Practice.Server;

/// <summary>Tells players of each other and of the creatures around.</summary>
internal sealed class Surroundings(Zone zone, Players players)
{
    private const byte Enters = 1;

    /// <summary>Shows a player who has just come everybody there, and everybody the player.</summary>
    public void Introduce(Visitor visitor)
    {
        var all = new List<byte[]>();
        foreach (var creature in zone.Creatures)
        {
            var packet = PacketWriter.Of(Packets.WIZ_NPC_INOUT).U8(Enters);
            creature.Write(packet);
            all.Add(packet.ToArray());
        }
        var own = Entering(visitor);
        foreach (var other in players.Around(visitor))
        {
            all.Add(Entering(other).ToArray());
            other.Send(own);
        }
        visitor.Peer.SendBatch([.. all]);
    }

    /// <summary>Answers a client that has heard of players whom it does not know.</summary>
    public void SendPlayers(Visitor visitor, Packet packet)
    {
        var asked = Ids(packet);
        var known = players.Around(visitor).Where(other => asked.Contains(other.Id)).ToList();
        var answer = PacketWriter.Of(Packets.WIZ_REQ_USERIN).U16((ushort)known.Count);
        foreach (var other in known)
            Write(answer, other);
        visitor.Send(answer);
    }

    /// <summary>Answers a client that has heard of creatures that it does not know.</summary>
    public void SendCreatures(Visitor visitor, Packet packet)
    {
        var asked = Ids(packet);
        var known = zone.Creatures.Where(creature => asked.Contains(creature.Id)).ToList();
        var answer = PacketWriter.Of(Packets.WIZ_REQ_NPCIN).U16((ushort)known.Count);
        foreach (var creature in known)
            creature.Write(answer);
        visitor.Send(answer);
    }

    private static PacketWriter Entering(Visitor visitor)
    {
        var packet = PacketWriter.Of(Packets.WIZ_USER_INOUT).U8(Enters);
        Write(packet, visitor);
        return packet;
    }

    private static void Write(PacketWriter packet, Visitor visitor)
    {
        packet.U8(0).U32(visitor.Id);
        CharacterSheet.ForOthers(visitor).Write(packet);
    }

    private static HashSet<uint> Ids(Packet packet)
    {
        var ids = new HashSet<uint>();
        for (int left = packet.read_short(); left > 0 && packet.rpos < packet.size; left--)
            ids.Add(packet.read_uint());
        return ids;
    }
}
