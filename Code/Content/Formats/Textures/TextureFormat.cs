using System.Buffers.Binary;
using System.Runtime.Intrinsics;

namespace Velquor.Content.Formats;

/// <summary>What the pixel formats of texture files mean: the sizes of their levels and the colours in them.</summary>
public static class TextureFormat
{
    /// <summary>The largest width and height of a texture.</summary>
    public const int MaxSide = 8192;

    /// <summary>The copy that large textures carry in addition.</summary>
    public const int LargeCopy = 131072;

    /// <summary>Whether the format stores blocks of 4 × 4 pixels.</summary>
    public static bool IsCompressed(D3DFormat format) => format is D3DFormat.DXT1 or D3DFormat.DXT2 or D3DFormat.DXT3 or D3DFormat.DXT4 or D3DFormat.DXT5;

    /// <summary>Bytes of a pixel; 0 for a compressed or unknown format.</summary>
    public static int PixelSize(D3DFormat format) => format switch
    {
        D3DFormat.R8G8B8 => 3,
        D3DFormat.A8R8G8B8 or D3DFormat.X8R8G8B8 => 4,
        D3DFormat.A1R5G5B5 or D3DFormat.A4R4G4B4 => 2,
        _ => 0,
    };

    /// <summary>The number of levels that a file holds: with mips down to a side of 4, and at least one.</summary>
    public static int LevelCount(int width, int height, bool mips)
    {
        var count = 1;
        if (!mips)
            return count;
        while ((width /= 2) >= 4 && (height /= 2) >= 4)
            count++;
        return count;
    }

    /// <summary>The bytes that a file stores for a level.</summary>
    public static int LevelBytes(D3DFormat format, int width, int height) => format switch
    {
        D3DFormat.DXT1 => Math.Max(8, width * height / 2),
        _ when IsCompressed(format) => Math.Max(16, width * height),
        _ => width * height * PixelSize(format),
    };

    /// <summary>The bytes of the smaller copies that follow the levels of a file in full.</summary>
    public static int CopyBytes(D3DFormat format, int width, int height, int levels) => Copies(format, width, height, levels).Sum();

    /// <summary>The bytes of each smaller copy in turn. Only the sizes tell that there are some; the end of a file may lack them.</summary>
    public static IEnumerable<int> Copies(D3DFormat format, int width, int height, int levels)
    {
        if (IsCompressed(format) && levels > 1)
        {
            while (width >= 8 && height >= 8)
                yield return (width /= 2) * (height /= 2) * 2;
            yield break;
        }
        if (IsCompressed(format))
            yield return width / 2 * (height / 2) * 2;
        if (levels == 1 && width >= (IsCompressed(format) ? 1024 : 512))
            yield return LargeCopy;
    }

    /// <summary>The bytes that a level needs to be decoded: more than a file stores when a compressed side is no multiple of 4.</summary>
    public static int DecodedFrom(D3DFormat format, int width, int height) => IsCompressed(format)
        ? (width + 3) / 4 * ((height + 3) / 4) * (format == D3DFormat.DXT1 ? 8 : 16)
        : LevelBytes(format, width, height);

    /// <summary>The pixels of a level as red, green, blue and alpha bytes, rows in the order stored.</summary>
    /// <exception cref="ArgumentException">The format is unknown, or the level too short for its size.</exception>
    public static byte[] DecodeRgba32(D3DFormat format, ReadOnlySpan<byte> level, int width, int height)
    {
        if (!IsCompressed(format) && PixelSize(format) == 0)
            throw new ArgumentException($"cannot decode format {format}", nameof(format));
        if (level.Length < DecodedFrom(format, width, height))
            throw new ArgumentException("the level is shorter than its pixels", nameof(level));

        var rgba = new byte[width * height * 4];
        switch (format)
        {
            case D3DFormat.DXT1:
                DxtDecoder.DecodeDxt1(level, width, height, rgba);
                break;
            case D3DFormat.DXT2 or D3DFormat.DXT3:
                DxtDecoder.DecodeDxt3(level, width, height, rgba);
                break;
            case D3DFormat.DXT4 or D3DFormat.DXT5:
                DxtDecoder.DecodeDxt5(level, width, height, rgba);
                break;
            case D3DFormat.A8R8G8B8:
                SwapRedAndBlue(level, rgba);
                break;
            default:
                DecodePixels(format, level, rgba);
                break;
        }
        return rgba;
    }

    /// <summary>Fills <paramref name="to"/> with pixels of four bytes, turned from the order of files into that of pictures, or back.</summary>
    internal static void SwapRedAndBlue(ReadOnlySpan<byte> from, Span<byte> to)
    {
        var order = Vector128.Create((byte)2, 1, 0, 3, 6, 5, 4, 7, 10, 9, 8, 11, 14, 13, 12, 15);
        var at = 0;
        for (; at + Vector128<byte>.Count <= to.Length; at += Vector128<byte>.Count)
            Vector128.Shuffle(Vector128.Create(from[at..]), order).CopyTo(to[at..]);
        for (; at < to.Length; at += 4)
        {
            to[at] = from[at + 2];
            to[at + 1] = from[at + 1];
            to[at + 2] = from[at];
            to[at + 3] = from[at + 3];
        }
    }

    private static void DecodePixels(D3DFormat format, ReadOnlySpan<byte> level, Span<byte> rgba)
    {
        var size = PixelSize(format);
        for (int from = 0, to = 0; to < rgba.Length; from += size, to += 4)
        {
            var pixel = level.Slice(from, size);
            var color = rgba.Slice(to, 4);
            if (size > 2)
            {
                color[0] = pixel[2];
                color[1] = pixel[1];
                color[2] = pixel[0];
                color[3] = 255;
                continue;
            }
            var v = BinaryPrimitives.ReadUInt16LittleEndian(pixel);
            if (format == D3DFormat.A1R5G5B5)
            {
                color[0] = Widen5(v >> 10);
                color[1] = Widen5(v >> 5);
                color[2] = Widen5(v);
                color[3] = (byte)(v >> 15 != 0 ? 255 : 0);
            }
            else
            {
                color[0] = Widen4(v >> 8);
                color[1] = Widen4(v >> 4);
                color[2] = Widen4(v);
                color[3] = Widen4(v >> 12);
            }
        }
    }

    private static byte Widen5(int c) => (byte)((c & 31) * 8 + (c & 31) / 4);

    private static byte Widen4(int c) => (byte)((c & 15) * 17);
}
