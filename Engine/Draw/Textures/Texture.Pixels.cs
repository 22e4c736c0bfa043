using SkiaSharp;

namespace Ombra;

public partial class Texture
{
    // What graphics cards take at least; a picture beyond it is damaged or a trap.
    internal const int LargestSide = 16384;

    // Packed tighter, a picture of the window takes several times as long, and is a fifth smaller.
    private static readonly SKPngEncoderOptions s_png = new(SKPngEncoderFilterFlags.Sub, zLibLevel: 1);

    /// <summary>The pixels of a level, first data row first, as RGBA whatever the format is; none when they cannot be had any more.</summary>
    public virtual byte[]? Pixels(int level = 0)
    {
        MainThread.Check();
        if (!Alive || !Stored || LayerCount > 0 || (uint)level >= (uint)Mips)
            return null;
        var pixels = new byte[Math.Max(1, Width >> level) * Math.Max(1, Height >> level) * 4];
        Graphics.Gpu.ReadTexture(handle!.Name, level, pixels);
        return pixels;
    }

    /// <summary>
    /// A part of the picture at another size, worked out on the processor; RGBA, bottom row first.
    /// The part is given in pixels from the bottom left of the picture, as those of sprites are.
    /// </summary>
    public byte[] Sample(RectF rect, int width, int height)
    {
        var into = new byte[width * height * 4];
        if (Pixels() is not { } from)
            return into;
        for (var y = 0; y < height; y++)
        {
            float top = rect.Y + rect.Height * y / height, bottom = rect.Y + rect.Height * (y + 1) / height;
            for (var x = 0; x < width; x++)
                Average(from, rect.X + rect.Width * x / width, top, rect.X + rect.Width * (x + 1) / width, bottom, into.AsSpan((y * width + x) * 4, 4));
        }
        return into;
    }

    /// <summary>A texture from the bytes of a PNG or JPEG, with the bottom row first; none when they are damaged.</summary>
    public static Texture? FromImage(ReadOnlySpan<byte> bytes)
    {
        if (ReadImage(bytes) is not { } image)
            return null;
        var texture = new Texture(image.Width, image.Height);
        texture.Set(image.Pixels);
        texture.Finish(true);
        return texture;
    }

    /// <summary>The picture as a PNG file, without its alpha when <paramref name="opaque"/>.</summary>
    public byte[] ToPng(bool opaque = false) => Pixels() is { } pixels ? WriteImage(pixels, Width, Height, !TopFirst, 100, opaque) : [];

    /// <summary>Any thread may take a PNG or JPEG apart; RGBA.</summary>
    public static (int Width, int Height, byte[] Pixels)? ReadImage(ReadOnlySpan<byte> bytes, bool topFirst = false)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data);
        if (codec is null || codec.Info.Width > LargestSide || codec.Info.Height > LargestSide)
            return null;
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var pixels = new byte[info.BytesSize];
        unsafe
        {
            fixed (byte* into = pixels)
                if (codec.GetPixels(info, (nint)into) != SKCodecResult.Success)
                    return null;
        }
        if (!topFirst)
            TurnOver(pixels, info.RowBytes);
        return (info.Width, info.Height, pixels);
    }

    /// <summary>RGBA pixels as a PNG, or as a JPEG below quality 100.</summary>
    internal static byte[] WriteImage(byte[] pixels, int width, int height, bool bottomFirst, int quality, bool opaque = false)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, opaque ? SKAlphaType.Opaque : SKAlphaType.Unpremul);
        if (bottomFirst)
        {
            pixels = [.. pixels];
            TurnOver(pixels, info.RowBytes);
        }
        using var image = SKImage.FromPixelCopy(info, pixels);
        using var pixmap = image.PeekPixels();
        using var data = quality < 100 ? pixmap.Encode(SKEncodedImageFormat.Jpeg, quality) : pixmap.Encode(s_png);
        return data!.ToArray();
    }

    private static void TurnOver(Span<byte> pixels, int row)
    {
        var spare = row <= 4096 ? stackalloc byte[row] : new byte[row];
        for (int low = 0, high = pixels.Length - row; low < high; low += row, high -= row)
        {
            pixels.Slice(low, row).CopyTo(spare);
            pixels.Slice(high, row).CopyTo(pixels[low..]);
            spare.CopyTo(pixels[high..]);
        }
    }

    // The mean of all pixels whose centres lie inside, or the one in the middle.
    private void Average(byte[] from, float left, float bottom, float right, float top, Span<byte> into)
    {
        int x0 = Column(left), x1 = Math.Max(x0 + 1, Column(right)), y0 = Row(bottom), y1 = Math.Max(y0 + 1, Row(top));
        int r = 0, g = 0, b = 0, a = 0, count = 0;
        for (var y = y0; y < y1 && y < Height; y++)
        {
            var row = TopFirst ? Height - 1 - y : y;
            for (var x = x0; x < x1 && x < Width; x++)
            {
                var at = (row * Width + x) * 4;
                r += from[at];
                g += from[at + 1];
                b += from[at + 2];
                a += from[at + 3];
                count++;
            }
        }
        if (count > 0)
        {
            into[0] = (byte)(r / count);
            into[1] = (byte)(g / count);
            into[2] = (byte)(b / count);
            into[3] = (byte)(a / count);
        }

        int Column(float x) => Math.Clamp((int)MathF.Floor(x), 0, Width - 1);
        int Row(float y) => Math.Clamp((int)MathF.Floor(y), 0, Height - 1);
    }
}
