namespace Velquor.Core;

/// <summary>
/// Marks the method that takes a message while the player is in the world: void Take(Packet behindTheOpcode). It is static, in any class, or one of
/// <see cref="CGameProcMain"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class GameMessageAttribute(byte opcode) : MarkAttribute
{
    public byte Opcode { get; } = opcode;
}
