using System.Runtime.InteropServices;
using SkiaSharp;

namespace Velquor.Practice.Builder;

/// <summary>A picture that the builder read or drew, or is painting still.</summary>
internal sealed class BuiltPicture(Task<SKBitmap> painted)
{
    private const int NarrowestSeam = 64, FewestRows = 16;

    private readonly Lazy<Seam> _seam = new(() => FindSeam(painted.GetAwaiter().GetResult()));
    private Seam? _rows;

    public BuiltPicture(SKBitmap bitmap) : this(Task.FromResult(bitmap))
    {
    }

    public int Width => Bitmap.Width;
    public int Height => Bitmap.Height;

    private SKBitmap Bitmap => painted.GetAwaiter().GetResult();

    /// <summary>Where a sprite of the picture can do without columns that are all alike; none when they are too few to be worth it.</summary>
    public Seam Seam => _seam.Value;

    /// <summary>The rows between its edges, when their colours run evenly from the first to the last: those two are enough then.</summary>
    public Seam Rows => _rows ??= FindRows();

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

    public byte[] ToPng() => Encode(Bitmap);

    /// <summary>The picture without the columns and rows at its seams.</summary>
    public byte[] ToNarrowPng()
    {
        if (Seam == default && Rows == default)
            return ToPng();
        using var narrow = new SKBitmap(Bitmap.Info.WithSize(Width - (int)Seam.Width, Height - (int)Rows.Width));
        var from = MemoryMarshal.Cast<byte, uint>(Pixels);
        var into = MemoryMarshal.Cast<byte, uint>(narrow.GetPixelSpan());
        var above = Height - (int)(Rows.At + Rows.Width);
        for (var y = 0; y < narrow.Height; y++)
        {
            var row = from.Slice((y < above ? y : y + (int)Rows.Width) * Width, Width);
            var kept = into.Slice(y * narrow.Width, narrow.Width);
            row[..(int)Seam.At].CopyTo(kept);
            row[(int)(Seam.At + Seam.Width)..].CopyTo(kept[(int)Seam.At..]);
        }
        return Encode(narrow);
    }

    /// <summary>A part of the picture, at least a pixel of it.</summary>
    public BuiltPicture Part(in __FLOAT_RECT part)
    {
        var left = Math.Clamp((int)(part.left * Width), 0, Width - 1);
        var top = Math.Clamp((int)(part.top * Height), 0, Height - 1);
        var right = Math.Clamp((int)MathF.Ceiling(part.right * Width), left + 1, Width);
        var bottom = Math.Clamp((int)MathF.Ceiling(part.bottom * Height), top + 1, Height);
        using var cut = new SKBitmap();
        Bitmap.ExtractSubset(cut, new SKRectI(left, top, right, bottom));
        return new BuiltPicture(cut.Copy());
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

    // The widest run of columns that are alike, without the first and the last, which stay.
    private static Seam FindSeam(SKBitmap bitmap)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var differs = new bool[bitmap.Width + 1]; // from the column before
        for (var at = 0; at < pixels.Length; at += bitmap.Width)
        {
            for (var x = 1; x < bitmap.Width; x++)
                differs[x] |= pixels[at + x] != pixels[at + x - 1];
        }
        differs[^1] = true;
        var (widest, first) = (default(Seam), 0);
        for (var x = 1; x < differs.Length; x++)
        {
            if (!differs[x])
                continue;
            if (x - first - 2 > widest.Width)
                widest = new Seam(first + 1, x - first - 2);
            first = x;
        }
        return widest.Width >= NarrowestSeam ? widest : default;
    }

    private Seam FindRows()
    {
        int first = Border, last = Height - 1 - Border;
        if (Border == 0 || last - first < FewestRows)
            return default;
        var pixels = Bitmap.GetPixelSpan();
        int stride = Width * 4, seam = (int)Seam.At * 4, behind = seam + (int)Seam.Width * 4;
        ReadOnlySpan<byte> top = pixels.Slice(first * stride, stride), bottom = pixels.Slice(last * stride, stride);
        for (var y = first + 1; y < last; y++)
        {
            var row = pixels.Slice(y * stride, stride);
            var share = (float)(y - first) / (last - first);
            for (var i = 0; i < stride; i++)
            {
                if (i == seam)
                    i = behind;
                if (i < stride && MathF.Abs(row[i] - float.Lerp(top[i], bottom[i], share)) > 1)
                    return default;
            }
        }
        return new Seam(Height - last, last - first - 1);
    }

    // The file only carries the picture to the package writer, so it is packed fast rather than small.
    private static byte[] Encode(SKBitmap bitmap)
    {
        using var pixels = bitmap.PeekPixels();
        using var data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 1))!;
        return data.ToArray();
    }
}
