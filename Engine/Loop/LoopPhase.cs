namespace Ombra;

/// <summary>One stage of every frame. Its steps may be read, changed, added to and taken out; a change counts from the next frame on.</summary>
public sealed class LoopPhase(string name, params IEnumerable<LoopStep> steps)
{
    public string Name { get; } = name;

    public List<LoopStep> Steps { get; } = [.. steps];
}

/// <summary>A named piece of work inside a phase.</summary>
public sealed class LoopStep(string name, Action run)
{
    public string Name { get; } = name;

    public Action Run { get; set; } = run;
}
