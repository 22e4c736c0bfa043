using System.Buffers.Binary;

namespace Ombra;

// Blocks of eight kinds. A block splits its pixels into up to three groups by a fixed pattern; each group has two colours, and each
// pixel a place on the way between them. The kind says how many bits all this takes.
internal static partial class Blocks
{
    private static readonly Bc7Kind[] Kinds =
    [
        new(3, 4, 0, 0, 4, 0, 1, false, 3, 0), new(2, 6, 0, 0, 6, 0, 1, true, 3, 0), new(3, 6, 0, 0, 5, 0, 0, false, 2, 0), new(2, 6, 0, 0, 7, 0, 1, false, 2, 0),
        new(1, 0, 2, 1, 5, 6, 0, false, 2, 3), new(1, 0, 2, 0, 7, 8, 0, false, 2, 2), new(1, 0, 0, 0, 7, 7, 1, false, 4, 0), new(2, 6, 0, 0, 5, 5, 1, false, 2, 0),
    ];

    // One bit for each pixel: its group.
    private static ReadOnlySpan<ushort> TwoGroups =>
    [
        0xCCCC, 0x8888, 0xEEEE, 0xECC8, 0xC880, 0xFEEC, 0xFEC8, 0xEC80, 0xC800, 0xFFEC, 0xFE80, 0xE800, 0xFFE8, 0xFF00, 0xFFF0, 0xF000,
        0xF710, 0x008E, 0x7100, 0x08CE, 0x008C, 0x7310, 0x3100, 0x8CCE, 0x088C, 0x3110, 0x6666, 0x366C, 0x17E8, 0x0FF0, 0x718E, 0x399C,
        0xAAAA, 0xF0F0, 0x5A5A, 0x33CC, 0x3C3C, 0x55AA, 0x9696, 0xA55A, 0x73CE, 0x13C8, 0x324C, 0x3BDC, 0x6996, 0xC33C, 0x9966, 0x0660,
        0x0272, 0x04E4, 0x4E40, 0x2720, 0xC936, 0x936C, 0x39C6, 0x639C, 0x9336, 0x9CC6, 0x817E, 0xE718, 0xCCF0, 0x0FCC, 0x7744, 0xEE22,
    ];

    // Two bits for each pixel.
    private static ReadOnlySpan<uint> ThreeGroups =>
    [
        0xAA685050, 0x6A5A5040, 0x5A5A4200, 0x5450A0A8, 0xA5A50000, 0xA0A05050, 0x5555A0A0, 0x5A5A5050,
        0xAA550000, 0xAA555500, 0xAAAA5500, 0x90909090, 0x94949494, 0xA4A4A4A4, 0xA9A59450, 0x2A0A4250,
        0xA5945040, 0x0A425054, 0xA5A5A500, 0x55A0A0A0, 0xA8A85454, 0x6A6A4040, 0xA4A45000, 0x1A1A0500,
        0x0050A4A4, 0xAAA59090, 0x14696914, 0x69691400, 0xA08585A0, 0xAA821414, 0x50A4A450, 0x6A5A0200,
        0xA9A58000, 0x5090A0A8, 0xA8A09050, 0x24242424, 0x00AA5500, 0x24924924, 0x24499224, 0x50A50A50,
        0x500AA550, 0xAAAA4444, 0x66660000, 0xA5A0A5A0, 0x50A050A0, 0x69286928, 0x44AAAA44, 0x66666600,
        0xAA444444, 0x54A854A8, 0x95809580, 0x96969600, 0xA85454A8, 0x80959580, 0xAA141414, 0x96960000,
        0xAAAA1414, 0xA05050A0, 0xA0A5A5A0, 0x96000000, 0x40804080, 0xA9A8A9A8, 0xAAAAAA44, 0x2A4A5254,
    ];

    // In each group one pixel's place has a bit less. In the first group it is pixel 0, in the others these: one digit for each pattern.
    private const string SecondOfTwo = "FFFFFFFFFFFFFFFFF282288F28228822FF6828FF28222FF66268FF22FFFFF22F";
    private const string SecondOfThree = "33FF83FF88666533338F336A588685FF8F356A8FF3F5FFFF3F55585A5A8DFC33";
    private const string ThirdOfThree = "F883FF38FFFFFFF8F8F3F8F83F6AFFA8F3FAA89A6F8F3668F3FFFFFFFFFF3FF8";

    private static ReadOnlySpan<byte> Steps2 => [0, 21, 43, 64];
    private static ReadOnlySpan<byte> Steps3 => [0, 9, 18, 27, 37, 46, 55, 64];
    private static ReadOnlySpan<byte> Steps4 => [0, 4, 9, 13, 17, 21, 26, 30, 34, 38, 43, 47, 51, 55, 60, 64];

    private static void DecodeBc7(ReadOnlySpan<byte> source, Span<Color32> block)
    {
        var number = BitOperations.TrailingZeroCount(source[0] | 0x100);
        if (number == 8)
        {
            block.Clear();
            return;
        }
        var kind = Kinds[number];
        var bits = BinaryPrimitives.ReadUInt128LittleEndian(source) >> number + 1;
        int pattern = Take(ref bits, kind.PatternBits), swap = Take(ref bits, kind.SwapBits);
        var exchanged = Take(ref bits, kind.ExchangeBits) == 1;

        Span<byte> ends = stackalloc byte[4 * 6];
        ReadEnds(ref bits, kind, ends);
        Span<byte> places = stackalloc byte[16], others = stackalloc byte[16];
        for (var i = 0; i < 16; i++)
            places[i] = Steps(kind.PlaceBits)[Take(ref bits, kind.PlaceBits - (IsShort(kind.Groups, pattern, i) ? 1 : 0))];
        if (kind.OtherBits == 0)
            others = places;
        else
            for (var i = 0; i < 16; i++)
                others[i] = Steps(kind.OtherBits)[Take(ref bits, kind.OtherBits - (i == 0 ? 1 : 0))];

        var forColor = exchanged ? others : places;
        var forAlpha = exchanged ? places : others;
        for (var i = 0; i < 16; i++)
        {
            var from = Group(kind.Groups, pattern, i) * 2;
            byte r = Between(ends[from], ends[from + 1], forColor[i]), g = Between(ends[from + 6], ends[from + 7], forColor[i]);
            byte b = Between(ends[from + 12], ends[from + 13], forColor[i]), a = Between(ends[from + 18], ends[from + 19], forAlpha[i]);
            block[i] = swap switch { 1 => new(a, g, b, r), 2 => new(r, a, b, g), 3 => new(r, g, a, b), _ => new(r, g, b, a) };
        }
    }

    // Six values each of red, green, blue and alpha: two for each group. They are widened to eight bits by repeating their upper ones.
    private static void ReadEnds(ref UInt128 bits, in Bc7Kind kind, Span<byte> ends)
    {
        var count = kind.Groups * 2;
        for (var part = 0; part < 4; part++)
            for (var i = 0; i < count; i++)
                ends[part * 6 + i] = (byte)Take(ref bits, part < 3 ? kind.ColorBits : kind.AlphaBits);
        var low = 0;
        for (var i = 0; i < count; i++)
        {
            if (!kind.SharesLow || i % 2 == 0)
                low = Take(ref bits, kind.LowBits);
            for (var part = 0; part < 4; part++)
            {
                var width = part < 3 ? kind.ColorBits : kind.AlphaBits;
                ref var end = ref ends[part * 6 + i];
                if (width == 0)
                {
                    end = 255;
                    continue;
                }
                width += kind.LowBits;
                var value = (end << kind.LowBits | low) << 8 - width;
                end = (byte)(value | value >> width);
            }
        }
    }

    private static int Take(ref UInt128 bits, int count)
    {
        var value = (int)(uint)bits & (1 << count) - 1;
        bits >>= count;
        return value;
    }

    private static int Group(int groups, int pattern, int pixel) =>
        groups == 1 ? 0 : groups == 2 ? TwoGroups[pattern] >> pixel & 1 : (int)(ThreeGroups[pattern] >> 2 * pixel & 3);

    private static bool IsShort(int groups, int pattern, int pixel) =>
        pixel == 0 || groups == 2 && pixel == Digit(SecondOfTwo[pattern])
        || groups == 3 && (pixel == Digit(SecondOfThree[pattern]) || pixel == Digit(ThirdOfThree[pattern]));

    private static int Digit(char c) => c <= '9' ? c - '0' : c - 'A' + 10;

    private static ReadOnlySpan<byte> Steps(int bits) => bits switch { 2 => Steps2, 3 => Steps3, _ => Steps4 };

    private static byte Between(int a, int b, int step) => (byte)((a * (64 - step) + b * step + 32) >> 6);

    /// <summary>
    /// How a kind of block is laid out: groups, bits of the pattern, of the part that alpha is swapped with, and of the choice which
    /// places are the colours'; then those of each colour, each alpha, and the lowest bit that all parts of a colour share, which may be
    /// common to both colours of a group; at last those of the places, and of the second places when alpha has its own.
    /// </summary>
    private readonly record struct Bc7Kind(
        int Groups, int PatternBits, int SwapBits, int ExchangeBits, int ColorBits, int AlphaBits, int LowBits, bool SharesLow, int PlaceBits, int OtherBits);
}
