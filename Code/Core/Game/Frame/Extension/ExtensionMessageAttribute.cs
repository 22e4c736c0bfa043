namespace Velquor.Core;

/// <summary>
/// Marks the method that takes a sub-code of the extension channel: void Take(Packet behindTheSubCode). It is static, in any class, or one of
/// <see cref="CGameProcMain"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExtensionMessageAttribute(byte subCode) : MarkAttribute
{
    public byte SubCode { get; } = subCode;
}
