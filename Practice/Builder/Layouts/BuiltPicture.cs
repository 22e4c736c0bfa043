using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>A picture that the builder read or drew.</summary>
internal sealed class BuiltPicture(SKBitmap bitmap)
{
    public int Width => bitmap.Width;
    public int Height => bitmap.Height;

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

    /// <summary>Red, green, blue and alpha bytes, rows from the top.</summary>
    public ReadOnlySpan<byte> Pixels => bitmap.GetPixelSpan();

    public byte[] ToPng() => Encode(bitmap);

    /// <summary>A part of the picture, at least a pixel of it.</summary>
    public byte[] ToPng(in __FLOAT_RECT part)
    {
        var left = Math.Clamp((int)(part.left * Width), 0, Width - 1);
        var top = Math.Clamp((int)(part.top * Height), 0, Height - 1);
        var right = Math.Clamp((int)MathF.Ceiling(part.right * Width), left + 1, Width);
        var bottom = Math.Clamp((int)MathF.Ceiling(part.bottom * Height), top + 1, Height);
        using var cut = new SKBitmap();
        bitmap.ExtractSubset(cut, new SKRectI(left, top, right, bottom));
        return Encode(cut);
    }

    private static byte[] Encode(SKBitmap bitmap)
    {
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
