namespace Velquor.Core;

/// <summary>Which handler takes which message: by its opcode, or by the opcode and the sub-code in the byte behind it.</summary>
/// <example><code>
/// new PacketTable&lt;CGameProcMain&gt;
/// {
///     [Packets.WIZ_CHAT] = (main, packet) =&gt; main.MsgRecv_Chat(packet),
///     [Packets.WIZ_PARTY, Packets.PARTY_INSERT] = (main, packet) =&gt; main.MsgRecv_PartyInsert(packet),
/// }
/// </code></example>
/// <typeparam name="T">Whose handlers they are.</typeparam>
public sealed class PacketTable<T>
{
    private readonly MessageRoutes<Action<T, Packet>> _routes = new();

    /// <summary>Sets the handler of an opcode, and of those of its sub-codes that have none. It gets the packet behind the opcode.</summary>
    /// <exception cref="InvalidOperationException">The opcode has one already.</exception>
    public Action<T, Packet> this[byte opcode]
    {
        set => _routes.Add(opcode, value);
    }

    /// <summary>Sets the handler of a sub-code. It gets the packet behind the sub-code.</summary>
    /// <exception cref="InvalidOperationException">The sub-code has one already.</exception>
    public Action<T, Packet> this[byte opcode, byte subCode]
    {
        set => _routes.Add(opcode, subCode, value);
    }

    /// <summary>Reads the opcode and calls the handler; false, with nothing read, when there is none.</summary>
    public bool Process(T owner, Packet packet)
    {
        var start = packet.rpos;
        if (_routes.Find(packet) is not { } handler)
        {
            packet.rpos = start;
            return false;
        }
        handler(owner, packet);
        return true;
    }
}
