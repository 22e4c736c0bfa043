namespace Ombra;

/// <summary>A character that is shown: its place in the text, and how far it stands from the first one, as a share of the font size and a fixed part.</summary>
internal readonly record struct TextChar(char Char, ushort Look, int At, Vector2 Left);
