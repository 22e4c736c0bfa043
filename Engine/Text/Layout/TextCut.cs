namespace Ombra;

/// <summary>What becomes of a text that is larger than its room.</summary>
[Flags]
internal enum TextCut
{
    None = 0,
    /// <summary>Characters beyond the width are left out.</summary>
    Width = 1,
    /// <summary>Lines beyond the height are left out, but never the first.</summary>
    Height = 2,
    /// <summary>Three dots stand where something was left out.</summary>
    Dots = 4,
    /// <summary>Everything stays, and ends at the edges.</summary>
    Edge = 8,
}
