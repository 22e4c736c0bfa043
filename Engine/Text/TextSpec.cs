namespace Ombra;

/// <summary>A text with all that decides how it is laid out.</summary>
internal readonly record struct TextSpec(string Text, FontFace Font, float Size)
{
    /// <summary>The room for the text; 0 = no limit.</summary>
    internal Vector2 Room { get; init; }
    internal FontBits Bits { get; init; }
    internal TextAlign Align { get; init; }
    internal TextOverflow Overflow { get; init; }
    internal bool Wrap { get; init; }
    internal bool Rich { get; init; }
    internal float LineGap { get; init; }
    internal float WordGap { get; init; }
    internal float CharGap { get; init; }
    internal int MaxChars { get; init; }
    internal int MaxLines { get; init; }
    internal Color Color { get; init; }
    internal GlyphStyle? Style { get; init; }
}
