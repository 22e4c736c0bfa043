namespace Ombra;

/// <summary>One stage of every frame. Its steps may be read, changed, added to and taken out; a change counts from the next frame on.</summary>
public sealed class LoopPhase(string name, params IEnumerable<LoopStep> steps)
{
    public string Name { get; } = name;

    public List<LoopStep> Steps { get; } = [.. steps];
}
