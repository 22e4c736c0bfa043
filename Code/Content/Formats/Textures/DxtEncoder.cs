/*
 * Cuts an RGBA picture into blocks of 4 × 4 pixels, row by row, and writes 8 bytes of colour for a
 * block, preceded by 8 bytes of alpha unless the format is DXT1. The palettes come from
 * DxtDecoder, so indices are chosen against the values that decoding will yield. No state outlives
 * a call. An existing DXT3 level can also become DXT5 by rewriting its alpha halves alone.
 */
using System.Buffers.Binary;
using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>Compresses red, green, blue and alpha bytes into blocks of 4 × 4 pixels.</summary>
public static class DxtEncoder
{
    /// <summary>Compresses a picture to DXT1, DXT3 or DXT5; edge pixels fill up blocks that reach past it.</summary>
    public static byte[] Encode(D3DFormat format, ReadOnlySpan<byte> rgba, int width, int height)
    {
        // DXT2 and DXT4 are refused too, although TextureFormat.IsCompressed accepts them.
        if (format is not (D3DFormat.DXT1 or D3DFormat.DXT3 or D3DFormat.DXT5))
            throw new ArgumentException($"cannot encode format {format}", nameof(format));

        // Sides are rounded up to whole blocks, so 5 × 5 pixels in DXT1 take 2 × 2 × 8 = 32 bytes,
        // which the loops fill exactly.
        var level = new byte[TextureFormat.DecodedFrom(format, width, height)];
        Span<byte> pixels = stackalloc byte[64];
        Span<byte> alpha = stackalloc byte[16];
        var to = level.AsSpan();
        for (var y = 0; y < height; y += 4)
        {
            for (var x = 0; x < width; x += 4)
            {
                for (var i = 0; i < 16; i++)
                {
                    // Clamping repeats the last row and column: at width 5, the block at x = 4
                    // reads column 4 four times.
                    var at = Math.Min(y + i / 4, height - 1) * width + Math.Min(x + i % 4, width - 1);
                    rgba.Slice(at * 4, 4).CopyTo(pixels[(i * 4)..]);
                    alpha[i] = pixels[i * 4 + 3];
                }
                if (format != D3DFormat.DXT1)
                {
                    if (format == D3DFormat.DXT3)
                        EncodeAlpha3(alpha, to);
                    else
                        EncodeAlpha5(alpha, to);
                    to = to[8..];
                }
                EncodeColors(pixels, format == D3DFormat.DXT1, to);
                to = to[8..];
            }
        }
        return level;
    }

    /// <summary>Turns DXT3 blocks into DXT5 blocks: the colours stay, the alpha comes as near as eight values allow.</summary>
    public static byte[] Dxt3ToDxt5(ReadOnlySpan<byte> level)
    {
        var blocks = level.ToArray();
        Span<byte> alpha = stackalloc byte[16];
        for (var at = 0; at + 16 <= blocks.Length; at += 16)
        {
            // The alpha has to be decoded before the same 8 bytes are overwritten.
            DxtDecoder.DecodeAlpha3(blocks.AsSpan(at, 8), alpha);
            EncodeAlpha5(alpha, blocks.AsSpan(at, 8));
        }
        return blocks;
    }

    private static void EncodeAlpha3(ReadOnlySpan<byte> alpha, Span<byte> block)
    {
        // Adding 8 rounds to the nearest of 16 steps of 17: 8 gives 0, 9 gives 1, 255 gives 15.
        // Even pixels take the low four bits.
        for (var i = 0; i < 8; i++)
            block[i] = (byte)((alpha[2 * i] + 8) / 17 | (alpha[2 * i + 1] + 8) / 17 << 4);
    }

    private static void EncodeAlpha5(ReadOnlySpan<byte> alpha, Span<byte> block)
    {
        byte low = 255;
        byte high = 0;
        foreach (var a in alpha)
        {
            low = Math.Min(low, a);
            high = Math.Max(high, a);
        }

        Span<byte> values = stackalloc byte[8];
        // The higher end goes first because that order selects eight graded values; when both are
        // equal, index 0 already matches exactly.
        DxtDecoder.AlphaPalette(high, low, values);
        ulong indices = 0;
        for (var i = 0; i < 16; i++)
        {
            var best = 0;
            for (var k = 1; k < 8; k++)
                if (Math.Abs(values[k] - alpha[i]) < Math.Abs(values[best] - alpha[i]))
                    best = k;
            indices |= (ulong)best << (3 * i);
        }
        // The ends fill the two lowest bytes, high first, and the 3-bit indices the 48 bits above.
        BinaryPrimitives.WriteUInt64LittleEndian(block, indices << 16 | (uint)low << 8 | high);
    }

    private static void EncodeColors(ReadOnlySpan<byte> pixels, bool dxt1, Span<byte> block)
    {
        // One pixel with alpha below 128 puts a whole DXT1 block into hole mode.
        var holes = false;
        for (var i = 0; i < 16; i++)
            holes |= dxt1 && pixels[i * 4 + 3] < 128;

        var (first, last) = Ends(pixels, holes);
        var c0 = To565(first);
        var c1 = To565(last);
        // The order of the ends tells whether the last colour is a mixed one or a hole.
        if (holes == c0 > c1)
            (c0, c1) = (c1, c0);

        Span<uint> colors = stackalloc uint[4];
        DxtDecoder.Palette(c0, c1, dxt1, colors);
        // Swapping cannot order equal ends, so an opaque DXT1 block of one colour also lands in
        // the mode where index 3 is a hole; the limit of 3 keeps its pixels from choosing it.
        var usable = dxt1 && c0 <= c1 ? 3 : 4;
        uint indices = 0;
        for (var i = 0; i < 16; i++)
        {
            var pixel = pixels.Slice(i * 4, 4);
            uint best = 0;
            if (holes && pixel[3] < 128)
            {
                best = 3;
            }
            else
            {
                for (uint k = 1; k < usable; k++)
                    if (Distance(colors[(int)k], pixel) < Distance(colors[(int)best], pixel))
                        best = k;
            }
            indices |= best << (2 * i);
        }
        BinaryPrimitives.WriteUInt16LittleEndian(block, (ushort)c0);
        BinaryPrimitives.WriteUInt16LittleEndian(block[2..], (ushort)c1);
        BinaryPrimitives.WriteUInt32LittleEndian(block[4..], indices);
    }

    /// <summary>The two colours farthest apart along the direction in which the block's colours differ most.</summary>
    private static (Vector3 First, Vector3 Last) Ends(ReadOnlySpan<byte> pixels, bool holes)
    {
        Span<Vector3> colors = stackalloc Vector3[16];
        var count = 0;
        var mean = Vector3.Zero;
        for (var i = 0; i < 64; i += 4)
        {
            if (holes && pixels[i + 3] < 128)
                continue;
            colors[count] = new Vector3(pixels[i], pixels[i + 1], pixels[i + 2]);
            mean += colors[count++];
        }
        // When all pixels are holes, both ends become black and only index 3 is used.
        if (count == 0)
            return default;
        colors = colors[..count];
        mean /= count;

        // A few steps of power iteration over the covariance find the direction.
        var axis = Vector3.One;
        for (var step = 0; step < 6; step++)
        {
            // This sum multiplies the axis by the covariance without building the matrix.
            var next = Vector3.Zero;
            foreach (var color in colors)
                next += (color - mean) * Vector3.Dot(color - mean, axis);
            // So short a vector gives no direction to normalize; a block of one colour stops here
            // with the starting axis.
            if (next.LengthSquared() < 1e-6f)
                break;
            axis = Vector3.Normalize(next);
        }

        var first = colors[0];
        var last = colors[0];
        foreach (var color in colors)
        {
            if (Vector3.Dot(color, axis) > Vector3.Dot(first, axis))
                first = color;
            if (Vector3.Dot(color, axis) < Vector3.Dot(last, axis))
                last = color;
        }
        return (first, last);
    }

    /// <summary>
    /// Channels must lie within 0 to 255; adding 0.5 rounds to the nearest step, so red 128 gives
    /// 15.56 and thus 16.
    /// </summary>
    private static int To565(Vector3 color) =>
        (int)(color.X * 31 / 255 + 0.5f) << 11 | (int)(color.Y * 63 / 255 + 0.5f) << 5 | (int)(color.Z * 31 / 255 + 0.5f);

    private static int Distance(uint color, ReadOnlySpan<byte> pixel)
    {
        var r = (int)(color & 255) - pixel[0];
        var g = (int)(color >> 8 & 255) - pixel[1];
        var b = (int)(color >> 16 & 255) - pixel[2];
        return r * r + g * g + b * b;
    }
}
