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
