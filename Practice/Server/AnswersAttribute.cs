namespace Velquor.Practice.Server;

/// <summary>
/// Marks the method that answers a message of the game: void Take(Visitor sender, Packet behindItsCodes). It is static, in any class, or one of a
/// feature that <see cref="GameWorld"/> has, as a property or by <see cref="JoinsWorldAttribute"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
internal sealed class AnswersAttribute : Attribute
{
    /// <summary>
    /// An opcode, but for those of its sub-codes that have an answer of their own. It is taken from visitors in the given stages alone, so a request
    /// whose answer the client awaits is for <see cref="Stage.InWorld"/>: it may have left before the player heard that he is carried off.
    /// </summary>
    public AnswersAttribute(byte opcode, Stage allowed) => (Opcode, Allowed) = (opcode, allowed);

    public AnswersAttribute(byte opcode, byte subCode, Stage allowed) : this(opcode, allowed) => SubCode = subCode;

    public byte Opcode { get; }

    public byte? SubCode { get; }

    public Stage Allowed { get; }

    public override string ToString() => SubCode is { } subCode ? $"0x{Opcode:X2}, sub-code {subCode}" : $"0x{Opcode:X2}";
}
