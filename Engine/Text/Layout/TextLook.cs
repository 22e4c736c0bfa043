namespace Ombra;

/// <summary>How a stretch of a text looks. Its size is a share of the text's, or a size of its own; a colour stands in for the text's.</summary>
internal readonly record struct TextLook(FontBits Bits, Vector2 Scale, Color32? Color)
{
    internal static TextLook Own(FontBits bits) => new(bits, Vector2.UnitX, null);

    internal float SizeAt(float size) => Scale.X * size + Scale.Y;
}
