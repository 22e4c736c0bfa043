/*
 * Builds small TGA and BMP files in memory and compares what OmbraHostHooks.DecodeImage makes of
 * them with the expected pixels. Tga and Bmp write a header and append the given data, and Decode
 * turns the result into text such as "1x2 " and the RGBA bytes in hex, top row first. A null
 * stands for a refused file. The last test covers PNG, which the engine reads.
 */
using System.Buffers.Binary;

namespace Velquor.Tests.View;

public sealed class ImageDecodingTests
{
    /// <summary>
    /// RGBA in hex, as Convert.ToHexString prints the decoded bytes.
    /// </summary>
    private const string Red = "FF0000FF", Green = "00FF00FF", Blue = "0000FFFF", Clear = "00000000";

    // Blue first, as the files have them.
    private static readonly byte[] s_red = [0, 0, 255], s_green = [0, 255, 0], s_blue = [255, 0, 0];

    /// <summary>
    /// Flag 32 says that the top row comes first; without it the rows are stored from the bottom
    /// up. Type 2 holds plain pixels, type 10 packets of runs.
    /// </summary>
    private static byte[] Tga(int type, int width, int height, int bits, int flags, params byte[][] data)
    {
        var header = new byte[18];
        header[2] = (byte)type;
        header[16] = (byte)bits;
        header[17] = (byte)flags;
        BinaryPrimitives.WriteUInt16LittleEndian(header.AsSpan(12), (ushort)width);
        BinaryPrimitives.WriteUInt16LittleEndian(header.AsSpan(14), (ushort)height);
        return [.. header, .. data.SelectMany(part => part)];
    }

    /// <summary>
    /// A negative height means that the top row comes first. Rows are not padded here, so the data
    /// must bring the filler up to a multiple of 4 bytes.
    /// </summary>
    private static byte[] Bmp(int width, int height, int bits, int compression, params byte[][] data)
    {
        var header = new byte[54];
        "BM"u8.CopyTo(header);
        void Put(int at, int value) => BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(at), value);
        // Where the pixels begin: with 8 bits a palette of 2 colours at 4 bytes each follows the
        // header, 54 + 8 = 62.
        Put(10, bits == 8 ? 62 : 54);
        Put(14, 40);
        Put(18, width);
        Put(22, height);
        Put(28, bits);
        Put(30, compression);
        return [.. header, .. data.SelectMany(part => part)];
    }

    /// <summary>
    /// Size and pixels in one string let a single comparison check both, and a refusal becomes
    /// null.
    /// </summary>
    private static string? Decode(byte[] file, string name) =>
        OmbraHostHooks.DecodeImage(file, name, out var rgba, out var w, out var h) ? $"{w}x{h} {Convert.ToHexString(rgba!)}" : null;

    /// <summary>
    /// In the packets, 129 is 128 + 1 and repeats one colour twice, while 1 announces two separate
    /// pixels. 255 would repeat 128 times and is cut at the image's end. Pixels missing from the
    /// file stay clear, but a header cut to 17 of its 18 bytes is refused.
    /// </summary>
    public static TheoryData<byte[], string?> Tgas => new()
    {
        { Tga(2, 1, 2, 24, 0, s_red, s_green), "1x2 " + Green + Red }, // the bottom row first
        { Tga(2, 1, 2, 24, 32, s_red, s_green), "1x2 " + Red + Green },
        { Tga(2, 1, 1, 32, 0, [1, 2, 3, 4]), "1x1 03020104" },
        { Tga(10, 4, 1, 24, 32, [129], s_red, [1], s_green, s_blue), "4x1 " + Red + Red + Green + Blue },
        { Tga(10, 2, 1, 24, 32, [255], s_red), "2x1 " + Red + Red }, // a run beyond the end
        { Tga(2, 1, 1, 24, 0), "1x1 " + Clear },
        { Tga(2, 1, 1, 24, 0)[..17], null },
        { Tga(1, 1, 1, 24, 0, s_red), null },
        { Tga(2, 1, 1, 16, 0, s_red), null },
        { Tga(2, 65535, 65535, 24, 0), null }, // would take 16 gigabytes
    };

    /// <summary>
    /// One 24-bit pixel takes 3 bytes, hence the single filler byte; four take 12 and need none.
    /// The indices 1, 0 pick the second palette colour, then the first. int.MinValue is a case of
    /// its own because it has no positive counterpart.
    /// </summary>
    public static TheoryData<byte[], string?> Bmps => new()
    {
        { Bmp(1, 2, 24, 0, s_red, [0], s_green, [0]), "1x2 " + Green + Red },
        { Bmp(1, -2, 24, 0, s_red, [0], s_green, [0]), "1x2 " + Red + Green },
        { Bmp(4, 1, 24, 0, s_red, s_red, s_red, s_green), "4x1 " + Red + Red + Red + Green }, // to the last byte
        { Bmp(1, 1, 32, 0, [1, 2, 3, 4]), "1x1 03020104" },
        { Bmp(2, 1, 8, 0, [.. s_red, 0], [.. s_green, 0], [1, 0]), "2x1 " + Green + Red },
        { Bmp(2, 1, 24, 0, s_red), "2x1 " + Red + Clear },
        { Bmp(1, 1, 24, 3, s_red), null },
        { Bmp(1, 1, 16, 0, s_red), null },
        { Bmp(-5, 1, 24, 0, s_red), null },
        { Bmp(1, int.MinValue, 24, 0, s_red), null },
        { Bmp(100_000, 100_000, 24, 0, s_red), null },
        { [1, 2, 3], null },
    };

    /// <summary>
    /// The name decides the decoder, so the backslash and the capitals in it are part of the test.
    /// </summary>
    [Theory]
    [MemberData(nameof(Tgas))]
    public void Tga_files(byte[] file, string? pixels) => Assert.Equal(pixels, Decode(file, @"ui\a.TGA"));

    [Theory]
    [MemberData(nameof(Bmps))]
    public void Bmp_files(byte[] file, string? pixels) => Assert.Equal(pixels, Decode(file, "a.bmp"));

    [Fact]
    public void Other_files_are_the_engine_s_and_begin_at_the_top()
    {
        Loop.Init(new LoopOptions { Headless = true });
        // Two different rows make a flipped image show, which a single row could not.
        var texture = new Texture(1, 2) { TopFirst = true };
        texture.Set(Convert.FromHexString(Red + Green));
        Assert.Equal("1x2 " + Red + Green, Decode(texture.ToPng(), "A.PNG"));
        Assert.Null(Decode([1, 2, 3], "a.png"));
    }
}
