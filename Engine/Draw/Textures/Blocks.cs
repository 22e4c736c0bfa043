/*
 * Unpacks one picture into RGBA, four bytes a pixel, keeping the order of the source rows. Decode
 * copies or converts the plain formats pixel by pixel and returns; the others go on to a loop that
 * unpacks each 4×4 block into one reused buffer and writes out what lies inside the picture. For
 * Bc3 colour comes before alpha, since the alpha step replaces only A in the colours already
 * there.
 */
using System.Buffers.Binary;

namespace Ombra;

/// <summary>Turns stored pixels of any format into RGBA bytes on the processor.</summary>
internal static partial class Blocks
{
    internal static void Decode(TextureFormat format, ReadOnlySpan<byte> data, int width, int height, Span<byte> into)
    {
        switch (format)
        {
            case TextureFormat.Rgba8:
                data[..(width * height * 4)].CopyTo(into);
                return;
            case TextureFormat.R8:
                for (var i = 0; i < width * height; i++)
                    Put(into, i, new Color32(data[i], 0, 0));
                return;
            case TextureFormat.Rgba16F:
                for (var i = 0; i < width * height; i++)
                    Put(into, i, (Color32)new Color(Half(data, i * 4), Half(data, i * 4 + 1), Half(data, i * 4 + 2), Half(data, i * 4 + 3)));
                return;
        }

        Span<Color32> block = stackalloc Color32[16];
        var size = format == TextureFormat.Bc1 ? 8 : 16;
        // Blocks at the right and bottom edges are stored whole, so a 5×5 picture reads four
        // blocks, and the test below drops the pixels beyond its edge.
        for (int y = 0, from = 0; y < height; y += 4)
        {
            for (var x = 0; x < width; x += 4, from += size)
            {
                // Colours fill the last 8 bytes: all of a Bc1 block, the second half of a Bc3
                // block.
                var source = data.Slice(from, size);
                if (format == TextureFormat.Bc7)
                    DecodeBc7(source, block);
                else
                    DecodeColors(source[^8..], block, format == TextureFormat.Bc1);
                if (format == TextureFormat.Bc3)
                    DecodeAlpha(source, block);
                for (var i = 0; i < 16; i++)
                    if (x + i % 4 < width && y + i / 4 < height)
                        Put(into, (y + i / 4) * width + x + i % 4, block[i]);
            }
        }
    }

    private static void Put(Span<byte> into, int pixel, Color32 c)
    {
        var at = pixel * 4;
        into[at] = c.R;
        into[at + 1] = c.G;
        into[at + 2] = c.B;
        into[at + 3] = c.A;
    }

    /// <summary>
    /// Counts in halves, not bytes: pixel 2 starts at number 8, which is byte 16.
    /// </summary>
    private static float Half(ReadOnlySpan<byte> data, int number) => (float)BinaryPrimitives.ReadHalfLittleEndian(data[(number * 2)..]);

    // Two colours of 5, 6 and 5 bits, and for each pixel a place on the way between them.
    private static void DecodeColors(ReadOnlySpan<byte> source, Span<Color32> block, bool mayBeClear)
    {
        ushort first = BinaryPrimitives.ReadUInt16LittleEndian(source), second = BinaryPrimitives.ReadUInt16LittleEndian(source[2..]);
        Color32 a = Wide(first), b = Wide(second);
        // In Bc1 the order of the two colours is a flag: unless the first is greater, place 2 is
        // their middle and place 3 is clear.
        var four = !mayBeClear || first > second;
        Span<Color32> colors = [a, b, four ? Mix(a, b, 2, 1) : Mix(a, b, 1, 1), four ? Mix(a, b, 1, 2) : default];
        var places = BinaryPrimitives.ReadUInt32LittleEndian(source[4..]);
        for (var i = 0; i < 16; i++)
            block[i] = colors[(int)(places >> i * 2 & 3)];

        // The upper bits are repeated below, so that full stays full: red 31 gives 255, red 16
        // gives 128 + 4 = 132.
        static Color32 Wide(int c) => new((byte)(c >> 8 & 0xF8 | c >> 13), (byte)(c >> 3 & 0xFC | c >> 9 & 3), (byte)(c << 3 & 0xF8 | c >> 2 & 7));
        static Color32 Mix(Color32 a, Color32 b, int x, int y) =>
            new((byte)((a.R * x + b.R * y) / (x + y)), (byte)((a.G * x + b.G * y) / (x + y)), (byte)((a.B * x + b.B * y) / (x + y)));
    }

    private static void DecodeAlpha(ReadOnlySpan<byte> source, Span<Color32> block)
    {
        int a = source[0], b = source[1];
        var places = BinaryPrimitives.ReadUInt64LittleEndian(source) >> 16;
        for (var i = 0; i < 16; i++)
        {
            var place = (int)(places >> i * 3 & 7);
            // The guarded arm must stand before 6 and 7, which are fixed values only when a <= b.
            // With a = 200 and b = 60, place 2 gives (200 * 6 + 60) / 7 = 180.
            var alpha = place switch
            {
                0 => a,
                1 => b,
                _ when a > b => (a * (8 - place) + b * (place - 1)) / 7,
                6 => 0,
                7 => 255,
                _ => (a * (6 - place) + b * (place - 1)) / 5,
            };
            block[i] = block[i] with { A = (byte)alpha };
        }
    }
}
