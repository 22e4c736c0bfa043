/*
 * Turns an RGBA picture into a Q7TextureFile, which then writes its own bytes. Levels are made
 * largest first: a further one is halved from the unencoded picture before it, then encoded by
 * DxtEncoder for block formats or otherwise packed in the layout that TextureFormat decodes. A
 * level whose encoded size differs from the size that files store is refused.
 */
using System.Buffers.Binary;

namespace Velquor.Content.Formats;

/// <summary>Writes texture files. Several of them one after the other make a file of embedded textures.</summary>
public static class TextureFileWriter
{
    /// <summary>The file of a picture given as red, green, blue and alpha bytes, rows from the top.</summary>
    public static byte[] Write(string name, ReadOnlySpan<byte> rgba, int width, int height, D3DFormat format, bool mips) =>
        Pack(name, rgba, width, height, format, mips).ToArray();

    /// <summary>The texture of such a picture, to go into another file.</summary>
    public static Q7TextureFile Pack(string name, ReadOnlySpan<byte> rgba, int width, int height, D3DFormat format, bool mips)
    {
        ArgumentOutOfRangeException.ThrowIfNotEqual(rgba.Length, width * height * 4);
        if (width is < 1 or > TextureFormat.MaxSide || height is < 1 or > TextureFormat.MaxSide)
            throw new ArgumentException($"A texture cannot be {width} × {height} pixels large.");

        // With mips, 64 × 16 gives three levels and ends at 16 × 4, because the shorter side stops
        // at 4.
        var levels = new byte[TextureFormat.LevelCount(width, height, mips)][];
        var picture = rgba.ToArray();
        for (var level = 0; level < levels.Length; level++)
        {
            // Halving the unencoded picture keeps encoding losses from adding up over the levels.
            if (level > 0)
                picture = Halve(picture, width >> (level - 1), height >> (level - 1));
            // A 6 × 6 picture in DXT1 encodes to 32 bytes while files store 18, so the check below
            // refuses it.
            levels[level] = Encode(format, picture, width >> level, height >> level);
            // Stored sizes fit whole blocks only.
            if (levels[level].Length != TextureFormat.LevelBytes(format, width >> level, height >> level))
                throw new ArgumentException("The sides of every level of a compressed texture are multiples of 4.");
        }
        // Version keeps its default of 4; Q7TextureFile.Write would refuse 7.
        return new Q7TextureFile { Name = name, Width = width, Height = height, Format = format, HasMipMaps = mips, Mips = levels };
    }

    private static byte[] Encode(D3DFormat format, ReadOnlySpan<byte> rgba, int width, int height)
    {
        if (TextureFormat.IsCompressed(format))
            return DxtEncoder.Encode(format, rgba, width, height);

        var size = TextureFormat.PixelSize(format);
        if (size == 0)
            throw new ArgumentException($"cannot encode format {format}", nameof(format));
        var level = new byte[width * height * size];
        if (format == D3DFormat.A8R8G8B8)
        {
            // The swap is its own inverse, so the decoder's routine serves here too.
            TextureFormat.SwapRedAndBlue(rgba, level);
            return level;
        }
        for (int from = 0, to = 0; to < level.Length; from += 4, to += size)
        {
            var color = rgba.Slice(from, 4);
            var pixel = level.AsSpan(to, size);
            // Only R8G8B8 and X8R8G8B8 come here, stored blue first; the fourth byte of the latter
            // carries no alpha.
            if (size > 2)
            {
                pixel[0] = color[2];
                pixel[1] = color[1];
                pixel[2] = color[0];
                if (size == 4)
                    pixel[3] = 255;
                continue;
            }
            // Low bits are cut off, not rounded: in A1R5G5B5, the colour 255, 128, 0 with alpha
            // 255 becomes 0xFE00.
            var value = format == D3DFormat.A1R5G5B5
                ? color[3] >> 7 << 15 | color[0] >> 3 << 10 | color[1] >> 3 << 5 | color[2] >> 3
                : color[3] >> 4 << 12 | color[0] >> 4 << 8 | color[1] >> 4 << 4 | color[2] >> 4;
            BinaryPrimitives.WriteUInt16LittleEndian(pixel, (ushort)value);
        }
        return level;
    }

    /// <summary>Half the picture. What shows through does not tint its neighbours, but keeps its colour: not every shader heeds the alpha.</summary>
    private static byte[] Halve(ReadOnlySpan<byte> rgba, int width, int height)
    {
        // An odd side loses its last row or column: width 5 gives 2, and column 4 is not read.
        var (w, h) = (width / 2, height / 2);
        var half = new byte[w * h * 4];
        for (var y = 0; y < h; y++)
        {
            for (var x = 0; x < w; x++)
            {
                int r = 0, g = 0, b = 0, alpha = 0;
                // The alpha total is needed before the colours, since a total of zero switches to
                // equal weights.
                for (var i = 0; i < 4; i++)
                    alpha += rgba[At(i) + 3];
                for (var i = 0; i < 4; i++)
                {
                    var pixel = rgba.Slice(At(i), 4);
                    var weight = alpha == 0 ? 1 : pixel[3];
                    r += pixel[0] * weight;
                    g += pixel[1] * weight;
                    b += pixel[2] * weight;
                }
                // One opaque red pixel beside three clear green ones gives 255 × 255 / 255 = 255
                // red, no green, and alpha 255 / 4 = 63.
                var weights = alpha == 0 ? 4 : alpha;
                var to = half.AsSpan((y * w + x) * 4, 4);
                to[0] = (byte)(r / weights);
                to[1] = (byte)(g / weights);
                to[2] = (byte)(b / weights);
                to[3] = (byte)(alpha / 4);

                // Bit 1 of i picks the row and bit 0 the column within the 2 × 2 source pixels.
                int At(int i) => ((2 * y + i / 2) * width + 2 * x + i % 2) * 4;
            }
        }
        return half;
    }
}
