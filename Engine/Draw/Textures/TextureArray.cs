namespace Ombra;

/// <summary>Textures of one size and format under one binding.</summary>
public sealed class TextureArray : Texture
{
    private static TextureArray? white;

    public TextureArray(int width, int height, int layers, TextureFormat format = TextureFormat.Rgba8, int mips = 1)
        : base(width, height, format, mips)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(layers, 1);
        Layers = layers;
    }

    public int Layers { get; }

    public override long MemoryBytes => base.MemoryBytes * Layers;

    /// <summary>One white pixel, for draws that lack their array.</summary>
    internal static TextureArray WhiteArray
    {
        get
        {
            white ??= new TextureArray(1, 1, 1) { Name = "white" };
            if (!white.Stored)
                white.Set(0, [255, 255, 255, 255]);
            return white;
        }
    }

    private protected override int LayerCount => Layers;

    /// <summary>Refills a level of a layer.</summary>
    /// <exception cref="ArgumentException">There is no such layer or level, or the data are too short for it.</exception>
    public void Set(int layer, ReadOnlySpan<byte> data, int level = 0)
    {
        if ((uint)layer >= (uint)Layers)
            throw new ArgumentException($"The array has no layer {layer}.", nameof(layer));
        Upload(data, level, layer);
    }
}
