namespace Ombra;

/// <summary>The measures of a character in shares of the font size; the ink reaches from <c>Low</c> to <c>High</c>, seen from the base line.</summary>
internal readonly record struct LetterSize(float Advance, float Low, float High, bool Known);
