namespace Velquor.Core;

/// <summary>When the main procedure fills the Host… members through which a window asks the server.</summary>
public enum WiringGroup
{
    /// <summary>At the first frame in the world, and before such a window opens.</summary>
    Extension,

    /// <summary>This and the following: at each entry, in this order.</summary>
    Stores,
    Pets,
    Ranks,
    Windows,
}

/// <summary>
/// Marks a method without parameters that wires a feature. It is static, in any class, or one of <see cref="CGameProcMain"/>. It sends nothing,
/// may run again, and does not count on others of its group: their order is not promised.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class WiringAttribute(WiringGroup group) : MarkAttribute
{
    public WiringGroup Group { get; } = group;
}
