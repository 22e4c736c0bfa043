namespace Ombra;

/// <summary>The place of a component class among the updates and late updates of a frame; lower numbers come first.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int update = 0, int late = 0) : Attribute
{
    public int Update { get; } = update;
    public int Late { get; } = late;
}
