namespace Velquor.Protocol;

/// <summary>
/// Marks a static method without parameters that puts the static state of its class back as it was at the start.
/// <see cref="StaticState.End(Lifetime)"/> calls it, in no promised order and also when the state was never used.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ResetAttribute(Lifetime lifetime) : Attribute
{
    public Lifetime Lifetime { get; } = lifetime;
}
