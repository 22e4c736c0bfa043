namespace Velquor.Core;

/// <summary>
/// Marks the method that takes the answers of a mobile feature: void Recv(byte operation, Packet behindTheOperation). It is static, in any
/// class, or one of <see cref="CGameProcMain"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class MobileFeatureAttribute(byte feature) : MarkAttribute
{
    public byte Feature { get; } = feature;
}
