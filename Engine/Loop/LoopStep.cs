namespace Ombra;

/// <summary>A named piece of work inside a phase.</summary>
public sealed class LoopStep(string name, Action run)
{
    public string Name { get; } = name;

    public Action Run { get; set; } = run;

    /// <summary>As what the time of this step counts.</summary>
    internal StepTime Time { get; init; }
}

internal enum StepTime { Main, Render, PresentWait, Idle }
