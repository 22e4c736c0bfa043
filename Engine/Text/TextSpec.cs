namespace Ombra;

/// <summary>How a measured text is laid out. Without <c>AutoMax</c> it has its own size; with it, the largest one up to there at which it fits.</summary>
internal readonly record struct TextSpec(float Size, Vector2 Room)
{
    internal float AutoMin { get; init; }
    internal float AutoMax { get; init; }
    internal TextAlign Align { get; init; }
    internal TextCut Cut { get; init; }
    internal bool Wrap { get; init; }

    /// <summary>In hundredths of the font size.</summary>
    internal float LineGap { get; init; }
}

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
