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

/// <summary>Marks a method of <see cref="CGameProcMain"/> without parameters that wires a feature. It sends nothing and may run again.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class WiringAttribute(WiringGroup group) : Attribute
{
    public WiringGroup Group { get; } = group;
}
