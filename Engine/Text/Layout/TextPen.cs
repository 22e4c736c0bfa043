namespace Ombra;

/// <summary>How a text that was laid out is drawn.</summary>
/// <param name="Corner">The top left corner of the text's room.</param>
/// <param name="Pixels">Window pixels for one unit.</param>
/// <param name="Color">For stretches without a colour of their own; its alpha is for all.</param>
internal readonly record struct TextPen(Vector2 Corner, float Pixels, Color Color)
{
    /// <summary>None = neither outline nor shadow.</summary>
    internal GlyphStyle? Style { get; init; }

    internal int MaxChars { get; init; } = int.MaxValue;
    internal int MaxLines { get; init; } = int.MaxValue;

    /// <summary>Units of the canvas for one unit. 0 = the text is turned, and its letters are not put on whole pixels.</summary>
    internal float Upright { get; init; } = 1;

    /// <summary>y points down where the text is drawn.</summary>
    internal bool Down { get; init; }
}
