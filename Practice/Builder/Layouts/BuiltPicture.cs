using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>A picture that the builder read or drew, or is painting still.</summary>
internal sealed class BuiltPicture(Task<Painting> painted)
{
    public BuiltPicture(SKBitmap bitmap) : this(Task.FromResult(new Painting(bitmap)))
    {
    }

    public int Width => Bitmap.Width;
    public int Height => Bitmap.Height;

    private SKBitmap Bitmap => Painting.Bitmap;
    private Painting Painting => painted.GetAwaiter().GetResult();

    /// <summary>The edges that keep their width when the picture is stretched.</summary>
    public int Border { get; init; }

    /// <summary>The sprites that show a part of the picture alone.</summary>
    public SortedDictionary<string, __FLOAT_RECT> Parts { get; } = new(StringComparer.Ordinal);

    /// <summary>Null when there is no such file, or it is no picture.</summary>
    public static BuiltPicture? Read(string file)
    {
        using var codec = File.Exists(file) ? SKCodec.Create(file) : null;
        return codec != null && SKBitmap.Decode(codec, codec.Info.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Unpremul)) is { } read
            ? new BuiltPicture(read) : null;
    }

    /// <summary>Red, green, blue and alpha bytes, rows from the top. A copy: the bitmap's own are freed with it, even while somebody still reads them.</summary>
    public byte[] Pixels => Bitmap.Bytes;

    public byte[] ToPng() => Painting.Png ?? Encode(Bitmap);

    /// <summary>A part of the picture, at least a pixel of it.</summary>
    public byte[] ToPng(in __FLOAT_RECT part)
    {
        var left = Math.Clamp((int)(part.left * Width), 0, Width - 1);
        var top = Math.Clamp((int)(part.top * Height), 0, Height - 1);
        var right = Math.Clamp((int)MathF.Ceiling(part.right * Width), left + 1, Width);
        var bottom = Math.Clamp((int)MathF.Ceiling(part.bottom * Height), top + 1, Height);
        using var cut = new SKBitmap();
        Bitmap.ExtractSubset(cut, new SKRectI(left, top, right, bottom));
        return Encode(cut);
    }

    /// <summary>A drawn picture as files hold it: its colours are not multiplied by their alpha.</summary>
    public static SKBitmap Plain(SKBitmap drawn)
    {
        var plain = new SKBitmap(drawn.Info.WithAlphaType(SKAlphaType.Unpremul));
        using (var pixels = drawn.PeekPixels())
            pixels.ReadPixels(plain.Info, plain.GetPixels(), plain.RowBytes);
        drawn.Dispose();
        return plain;
    }

    // The file only carries the picture to the package writer, so it is packed fast rather than small.
    private static byte[] Encode(SKBitmap bitmap)
    {
        using var pixels = bitmap.PeekPixels();
        using var data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 1))!;
        return data.ToArray();
    }
}
