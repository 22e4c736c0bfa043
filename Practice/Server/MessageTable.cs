namespace Velquor.Practice.Server;

/// <summary>Which messages a connection takes, by opcode: when each is allowed, and who answers it.</summary>
internal sealed class MessageTable
{
    private readonly (Stage Allowed, Action<Visitor, Packet>? Answer)[] _rows = new (Stage, Action<Visitor, Packet>?)[256];
    private readonly HashSet<byte> _unknown = [];

    /// <summary>Sets who answers an opcode; the packet's position stands behind it.</summary>
    public (Stage Allowed, Action<Visitor, Packet> Answer) this[byte opcode]
    {
        set => _rows[opcode] = value;
    }

    /// <summary>Has a message answered. One that nobody knows, or that comes at the wrong moment, changes nothing.</summary>
    public void Take(Visitor visitor, byte[] message)
    {
        var packet = Packet.Wrap(message, 0, message.Length);
        var opcode = packet.read_byte();
        var (allowed, answer) = _rows[opcode];
        if (answer == null)
        {
            if (_unknown.Add(opcode))
                Log.info("nobody answers message {}", opcode);
            return;
        }
        if (!allowed.HasFlag(visitor.Stage))
        {
            Log.warn("message {} is not allowed while {}", opcode, visitor.Stage);
            return;
        }
        try
        {
            answer(visitor, packet);
        }
        catch (Exception e)
        {
            // One player's message must not end the game of all.
            Log.error("message {}: {}", opcode, e);
            visitor.Peer.Disconnect(RejectReason.BadPacket, "the server could not answer");
        }
    }
}
