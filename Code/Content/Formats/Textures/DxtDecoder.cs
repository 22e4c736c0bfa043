using System.Buffers.Binary;

namespace Velquor.Content.Formats;

/// <summary>Decodes block-compressed levels to red, green, blue and alpha bytes; blocks may reach past the right and lower edge.</summary>
public static class DxtDecoder
{
    /// <summary>Decodes blocks of 8 bytes with one bit of alpha.</summary>
    public static void DecodeDxt1(ReadOnlySpan<byte> src, int w, int h, Span<byte> dst)
    {
        var offset = 0;
        for (var y = 0; y < h; y += 4)
            for (var x = 0; x < w; x += 4, offset += 8)
                DecodeColorBlock(src, offset, w, h, x, y, dst, true, default);
    }

    /// <summary>Decodes blocks of 16 bytes with four bits of alpha for each pixel.</summary>
    public static void DecodeDxt3(ReadOnlySpan<byte> src, int w, int h, Span<byte> dst)
    {
        Span<byte> alpha = stackalloc byte[16];
        var offset = 0;
        for (var y = 0; y < h; y += 4)
        {
            for (var x = 0; x < w; x += 4, offset += 16)
            {
                DecodeAlpha3(src.Slice(offset, 8), alpha);
                DecodeColorBlock(src, offset + 8, w, h, x, y, dst, false, alpha);
            }
        }
    }

    /// <summary>Decodes blocks of 16 bytes with interpolated alpha.</summary>
    public static void DecodeDxt5(ReadOnlySpan<byte> src, int w, int h, Span<byte> dst)
    {
        Span<byte> alpha = stackalloc byte[16];
        var offset = 0;
        for (var y = 0; y < h; y += 4)
        {
            for (var x = 0; x < w; x += 4, offset += 16)
            {
                DecodeAlpha5(src.Slice(offset, 8), alpha);
                DecodeColorBlock(src, offset + 8, w, h, x, y, dst, false, alpha);
            }
        }
    }

    /// <summary>
    /// Decodes the colour block at <paramref name="offset"/> to the pixels from (x, y) on. <paramref name="alpha"/> holds
    /// the alpha of its 16 pixels; empty, the colours' own alpha stays.
    /// </summary>
    public static void DecodeColorBlock(
        ReadOnlySpan<byte> src, int offset, int width, int height, int x, int y, Span<byte> dst, bool dxt1, ReadOnlySpan<byte> alpha)
    {
        var block = src.Slice(offset, 8);
        Span<uint> colors = stackalloc uint[4];
        Palette(BinaryPrimitives.ReadUInt16LittleEndian(block), BinaryPrimitives.ReadUInt16LittleEndian(block[2..]), dxt1, colors);
        var indices = BinaryPrimitives.ReadUInt32LittleEndian(block[4..]);

        var columns = Math.Min(4, width - x);
        var rows = Math.Min(4, height - y);
        for (var row = 0; row < rows; row++)
        {
            var line = dst.Slice(((y + row) * width + x) * 4, columns * 4);
            for (var column = 0; column < columns; column++)
            {
                var pixel = row * 4 + column;
                var color = colors[(int)(indices >> (2 * pixel)) & 3];
                if (!alpha.IsEmpty)
                    color = color & 0xFFFFFF | (uint)alpha[pixel] << 24;
                BinaryPrimitives.WriteUInt32LittleEndian(line[(column * 4)..], color);
            }
        }
    }

    /// <summary>The four colours of a block, red in the low byte and alpha in the high one.</summary>
    internal static void Palette(int c0, int c1, bool dxt1, Span<uint> colors)
    {
        var (r0, g0, b0) = Expand(c0);
        var (r1, g1, b1) = Expand(c1);
        colors[0] = Pack(r0, g0, b0);
        colors[1] = Pack(r1, g1, b1);
        if (dxt1 && c0 <= c1)
        {
            colors[2] = Pack((r0 + r1) / 2, (g0 + g1) / 2, (b0 + b1) / 2);
            colors[3] = 0;
        }
        else
        {
            colors[2] = Pack((2 * r0 + r1) / 3, (2 * g0 + g1) / 3, (2 * b0 + b1) / 3);
            colors[3] = Pack((r0 + 2 * r1) / 3, (g0 + 2 * g1) / 3, (b0 + 2 * b1) / 3);
        }
    }

    /// <summary>The eight alpha values of an interpolated alpha block.</summary>
    internal static void AlphaPalette(int a0, int a1, Span<byte> values)
    {
        values[0] = (byte)a0;
        values[1] = (byte)a1;
        if (a0 > a1)
        {
            for (var i = 0; i < 6; i++)
                values[i + 2] = (byte)(((6 - i) * a0 + (1 + i) * a1) / 7);
            return;
        }
        for (var i = 0; i < 4; i++)
            values[i + 2] = (byte)(((4 - i) * a0 + (1 + i) * a1) / 5);
        values[6] = 0;
        values[7] = 255;
    }

    /// <summary>The alpha of 16 pixels from a block with four bits for each.</summary>
    internal static void DecodeAlpha3(ReadOnlySpan<byte> block, Span<byte> alpha)
    {
        for (var i = 0; i < 8; i++)
        {
            alpha[2 * i] = (byte)((block[i] & 15) * 17);
            alpha[2 * i + 1] = (byte)((block[i] >> 4) * 17);
        }
    }

    private static void DecodeAlpha5(ReadOnlySpan<byte> block, Span<byte> alpha)
    {
        Span<byte> values = stackalloc byte[8];
        AlphaPalette(block[0], block[1], values);
        var indices = BinaryPrimitives.ReadUInt64LittleEndian(block) >> 16;
        for (var i = 0; i < 16; i++)
            alpha[i] = values[(int)(indices >> (3 * i)) & 7];
    }

    private static (int R, int G, int B) Expand(int color) =>
        ((color >> 11) * 255 / 31, (color >> 5 & 63) * 255 / 63, (color & 31) * 255 / 31);

    private static uint Pack(int r, int g, int b) => 0xFF000000 | (uint)b << 16 | (uint)g << 8 | (uint)r;
}
