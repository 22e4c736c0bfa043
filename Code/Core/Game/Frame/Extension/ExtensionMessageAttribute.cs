namespace Velquor.Core;

/// <summary>Marks the method of <see cref="CGameProcMain"/> that takes a sub-code of the extension channel: void Take(Packet behindTheSubCode).</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExtensionMessageAttribute(byte subCode) : Attribute
{
    public byte SubCode { get; } = subCode;
}
