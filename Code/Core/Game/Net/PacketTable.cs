namespace Velquor.Core;

/// <summary>Which handler takes which message, by opcode: <c>new PacketTable&lt;Stage&gt; { [Packets.WIZ_CHAT] = (stage, packet) =&gt; stage.MsgRecv_Chat(packet) }</c></summary>
/// <typeparam name="T">Whose handlers they are.</typeparam>
public sealed class PacketTable<T>
{
    private readonly Action<T, Packet>?[] _handlers = new Action<T, Packet>?[256];

    /// <summary>Sets the handler of an opcode; it gets the packet with the position behind the opcode.</summary>
    public Action<T, Packet> this[byte opcode]
    {
        set => _handlers[opcode] = value;
    }

    /// <summary>Reads the opcode and calls its handler; false when there is none.</summary>
    public bool Process(T owner, Packet packet)
    {
        if (_handlers[packet.read_byte()] is not { } handler)
            return false;
        handler(owner, packet);
        return true;
    }
}
