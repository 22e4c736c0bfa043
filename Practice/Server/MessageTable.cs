using System.Reflection;

namespace Velquor.Practice.Server;

/// <summary>Which messages a connection takes, by opcode or by opcode and sub-code: when each is allowed, and who answers it.</summary>
internal sealed class MessageTable
{
    private static readonly HashSet<byte> s_protocolsOpcodes = [.. typeof(Packets).GetFields(BindingFlags.Public | BindingFlags.Static)
        .Where(field => field.Name.StartsWith("WIZ_", StringComparison.Ordinal) || field.Name.StartsWith("LS_", StringComparison.Ordinal))
        .Select(field => field.GetRawConstantValue()).OfType<byte>()];

    private readonly MessageRoutes<Row> _rows = new();
    private readonly HashSet<(byte Opcode, byte? SubCode)> _unanswered = [];

    /// <summary>Sets who answers an opcode, and those of its sub-codes that have no row. The packet's position stands behind the opcode.</summary>
    /// <exception cref="InvalidOperationException">The opcode has a row already.</exception>
    public (Stage Allowed, Action<Visitor, Packet> Answer) this[byte opcode]
    {
        set => _rows.Add(opcode, new Row(value.Allowed, value.Answer));
    }

    /// <summary>Sets who answers a sub-code. The packet's position stands behind the sub-code.</summary>
    /// <exception cref="InvalidOperationException">The sub-code has a row already.</exception>
    public (Stage Allowed, Action<Visitor, Packet> Answer) this[byte opcode, byte subCode]
    {
        set => _rows.Add(opcode, subCode, new Row(value.Allowed, value.Answer));
    }

    /// <summary>
    /// Has a message answered. One that nobody answers, or that comes at the wrong moment, changes nothing. One that the protocol does not have,
    /// or that ends before its fields do, ends the connection as it would at a strict server.
    /// </summary>
    public void Take(Visitor visitor, byte[] message)
    {
        var packet = Packet.Wrap(message, 0, message.Length);
        var opcode = packet.GetOpcode();
        if (_rows.Find(packet) is not { } row)
        {
            if (!_rows.Has(opcode) && !s_protocolsOpcodes.Contains(opcode))
                Refuse(visitor, $"there is no message 0x{opcode:X2}");
            else
                NoteUnanswered(opcode, packet);
            return;
        }
        if (!row.Allowed.HasFlag(visitor.Stage))
        {
            Log.warn("message {} is not allowed while {}", opcode, visitor.Stage);
            return;
        }
        try
        {
            row.Answer(visitor, packet);
            if (packet.IsCut())
                Refuse(visitor, $"the message 0x{opcode:X2} is too short");
        }
        catch (Exception e)
        {
            // One player's message must not end the game of all.
            Log.error("message {}: {}", opcode, e);
            visitor.Disconnect(RejectReason.BadPacket, "the server could not answer");
        }
    }

    private static void Refuse(Visitor visitor, string why)
    {
        Log.warn("a client is sent away: {}", why);
        visitor.Disconnect(RejectReason.BadPacket, why);
    }

    // Where other sub-codes of an opcode are answered, the log names the one that is not.
    private void NoteUnanswered(byte opcode, Packet packet)
    {
        byte? subCode = _rows.Has(opcode) && packet.BytesLeft > 0 ? packet.read_byte() : null;
        if (_unanswered.Add((opcode, subCode)))
            Log.info("nobody answers message {}{}", opcode, subCode == null ? "" : $", sub-code {subCode}");
    }

    private sealed record Row(Stage Allowed, Action<Visitor, Packet> Answer);
}
