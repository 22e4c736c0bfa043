namespace Velquor.Protocol;

/// <summary>Leads from the first bytes of a message, its opcode and maybe a sub-code, to its one handler.</summary>
public sealed class MessageRoutes<THandler> where THandler : class
{
    private const int Codes = byte.MaxValue + 1;

    private readonly THandler?[] _byOpcode = new THandler?[Codes];
    private readonly THandler?[]?[] _bySubCode = new THandler?[]?[Codes];

    /// <summary>Adds the handler of an opcode, which also takes the sub-codes that have none of their own.</summary>
    /// <exception cref="InvalidOperationException">The opcode has one already.</exception>
    public void Add(byte opcode, THandler handler) => Set(ref _byOpcode[opcode], handler, $"0x{opcode:X2}");

    /// <exception cref="InvalidOperationException">The sub-code has one already.</exception>
    public void Add(byte opcode, byte subCode, THandler handler) =>
        Set(ref (_bySubCode[opcode] ??= new THandler?[Codes])[subCode], handler, $"0x{opcode:X2}, sub-code {subCode},");

    /// <summary>Whether the opcode, or any of its sub-codes, has a handler.</summary>
    public bool Has(byte opcode) => _byOpcode[opcode] != null || _bySubCode[opcode] != null;

    /// <summary>Reads the opcode, and the sub-code only if that has a handler of its own. Null when nobody takes the message.</summary>
    public THandler? Find(Packet packet)
    {
        var opcode = packet.read_byte();
        if (packet.rpos >= packet.size || _bySubCode[opcode]?[packet.contents[packet.rpos]] is not { } handler)
            return _byOpcode[opcode];
        packet.rpos++;
        return handler;
    }

    private static void Set(ref THandler? slot, THandler handler, string message) =>
        slot = slot == null ? handler : throw new InvalidOperationException($"The message {message} has two handlers.");
}
