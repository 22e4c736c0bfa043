namespace Ombra;

/// <summary>Textures of one size and format under one binding.</summary>
public sealed class TextureArray(int width, int height, int layers, TextureFormat format = TextureFormat.Rgba8, int mips = 1)
    : Texture(width, height, format, mips)
{
    public int Layers { get; } = layers;

    public void Set(int layer, ReadOnlySpan<byte> data, int level = 0) { }
}
