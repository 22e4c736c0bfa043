namespace Ombra;

/// <summary>How far a component has come in its life.</summary>
[Flags]
internal enum ComponentMarks : byte
{
    None = 0,
    Created = 1,
    Started = 2,
    /// <summary>Between its enabled and its disabled hook.</summary>
    On = 4,
}
