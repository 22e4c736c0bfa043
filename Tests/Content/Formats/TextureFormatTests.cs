/*
 * Checks the pixel formats themselves: level counts and sizes, decoding to RGBA, block compression
 * and the layout of a written texture file. Small inputs are given byte by byte with results
 * worked out by hand, and a colour slope goes through encoder and decoder together. Channels are
 * stored blue first and come back red first.
 */
namespace Velquor.Tests.Content.Formats;

public class TextureFormatTests
{
    [Fact]
    public void A_mip_chain_ends_at_a_side_of_four()
    {
        var levels = Enumerable.Range(0, TextureFormat.LevelCount(256, 256, true));
        Assert.Equal([32768, 8192, 2048, 512, 128, 32, 8], levels.Select(i => TextureFormat.LevelBytes(D3DFormat.DXT1, 256 >> i, 256 >> i)));
        // 8 × 6 has one level because the next would be 4 × 3, with a side below four; 8 × 8 still
        // has room for 4 × 4.
        Assert.Equal([1, 1, 1, 2], new[] { (2, 2), (4, 4), (8, 6), (8, 8) }.Select(side => TextureFormat.LevelCount(side.Item1, side.Item2, true)));
        Assert.Equal(1, TextureFormat.LevelCount(256, 256, false));
    }

    [Fact]
    public void What_is_clear_keeps_its_colour_in_the_smaller_levels()
    {
        byte[] clear = [200, 100, 50, 0], red = [255, 0, 0, 255];
        var picture = Enumerable.Repeat(clear, 64).SelectMany(pixel => pixel).ToArray();
        red.CopyTo(picture, 4);
        var level = TextureFileWriter.Pack("", picture, 8, 8, D3DFormat.A8R8G8B8, mips: true).Mips[1];
        // Colour is weighted by alpha, so the one red pixel among three clear ones stays pure red
        // with alpha 255 / 4 = 63. Where all four are clear there is no weight, and their own
        // colour is kept. The bytes are blue, green, red, alpha.
        Assert.Equal([0, 0, 255, 63, 50, 100, 200, 0], level[..8]);
    }

    /// <summary>
    /// Narrow channels are widened to the full range: 5 bits repeat their top bits, so 16 becomes
    /// 128 + 4 = 132, and 4 bits are multiplied by 17, so 8 becomes 136.
    /// </summary>
    [Theory]
    [InlineData(D3DFormat.R8G8B8, new byte[] { 1, 2, 3 }, new byte[] { 3, 2, 1, 255 })]
    [InlineData(D3DFormat.A8R8G8B8, new byte[] { 1, 2, 3, 4 }, new byte[] { 3, 2, 1, 4 })]
    [InlineData(D3DFormat.X8R8G8B8, new byte[] { 1, 2, 3, 4 }, new byte[] { 3, 2, 1, 255 })]
    [InlineData(D3DFormat.A1R5G5B5, new byte[] { 0x00, 0x7C }, new byte[] { 255, 0, 0, 0 })]
    [InlineData(D3DFormat.A1R5G5B5, new byte[] { 0x10, 0x80 }, new byte[] { 0, 0, 132, 255 })]
    [InlineData(D3DFormat.A4R4G4B4, new byte[] { 0x3F, 0x82 }, new byte[] { 34, 51, 255, 136 })]
    public void A_pixel_decodes_to_red_green_blue_and_alpha(D3DFormat format, byte[] pixel, byte[] rgba) =>
        Assert.Equal(rgba, TextureFormat.DecodeRgba32(format, pixel, 1, 1));

    [Fact]
    public void Equal_ends_make_the_fourth_colour_a_hole()
    {
        // Both end colours are red and the first four pixels use indices 0 to 3. When the first
        // end is not greater than the second, index 2 is their mean and index 3 is clear black.
        byte[] block = [0x00, 0xF8, 0x00, 0xF8, 0b11_10_01_00, 0, 0, 0];
        Assert.Equal([255, 0, 0, 255, 255, 0, 0, 255, 255, 0, 0, 255, 0, 0, 0, 0], TextureFormat.DecodeRgba32(D3DFormat.DXT1, block, 4, 4)[..16]);
    }

    [Fact]
    public void Block_alpha_is_explicit_or_interpolated()
    {
        // The colour half that must follow the 8 bytes of alpha; with all its indices 0, it is
        // plain white.
        byte[] white = [255, 255, 0, 0, 0, 0, 0, 0];
        static byte[] Alpha(D3DFormat format, byte[] block, int side) => TextureFormat.DecodeRgba32(format, block, side, side).Where((_, i) => i % 4 == 3).ToArray();

        // Each byte holds two pixels, low half first: 0x21 gives 1 and then 2, widened to 0x11 and
        // 0x22.
        Assert.Equal([0x11, 0x22, 0xFF, 0], Alpha(D3DFormat.DXT3, [0x21, 0x0F, 0, 0, 0, 0, 0, 0, .. white], 4)[..4]);
        // Indices 0 to 7 take three bits each.
        Assert.Equal([70, 0, 60, 50, 40, 30, 20, 10], Alpha(D3DFormat.DXT5, [70, 0, 0x88, 0xC6, 0xFA, 0, 0, 0, .. white], 4)[..8]);
        // With the first end smaller than the second there are four steps between them instead of
        // six, and indices 6 and 7 mean 0 and 255.
        Assert.Equal([0, 50, 10, 20, 30, 40, 0, 255], Alpha(D3DFormat.DXT5, [0, 50, 0x88, 0xC6, 0xFA, 0, 0, 0, .. white], 4)[..8]);
        Assert.Equal([70], Alpha(D3DFormat.DXT5, [70, 0, 0, 0, 0, 0, 0, 0, .. white], 1));
    }

    [Theory]
    [InlineData(D3DFormat.DXT1, 255)]
    [InlineData(D3DFormat.DXT3, 9)]
    [InlineData(D3DFormat.DXT5, 20)]
    public void A_compressed_picture_comes_back_nearly_as_it_was(D3DFormat format, int alphaError)
    {
        // A slope of colour and alpha, 12 × 8 pixels.
        var rgba = new byte[12 * 8 * 4];
        // Alpha runs from 64 to 254 and reaches 128 at pixel 32, so DXT1 has both clear and solid
        // pixels.
        for (var i = 0; i < 12 * 8; i++)
            new byte[] { (byte)(i % 12 * 10), (byte)(100 + i % 12 * 10), 60, (byte)(i * 2 + 64) }.CopyTo(rgba, i * 4);

        var back = TextureFormat.DecodeRgba32(format, DxtEncoder.Encode(format, rgba, 12, 8), 12, 8);
        for (var i = 0; i < rgba.Length; i++)
        {
            // DXT1 keeps one bit of alpha: below 128 a pixel becomes clear and loses its colour,
            // so all four bytes are 0.
            if (format == D3DFormat.DXT1 && rgba[i / 4 * 4 + 3] < 128)
            {
                Assert.Equal(0, back[i]);
                continue;
            }
            Assert.InRange(back[i], rgba[i] - (i % 4 == 3 ? alphaError : 12), rgba[i] + (i % 4 == 3 ? alphaError : 12));
        }
    }

    [Fact]
    public void A_level_too_short_for_its_blocks_is_refused()
    {
        // 6 × 6 pixels touch 2 × 2 blocks, or 32 bytes, and LevelBytes gives fewer for such a
        // size.
        Assert.Throws<ArgumentException>(() => TextureFormat.DecodeRgba32(D3DFormat.DXT1, new byte[TextureFormat.LevelBytes(D3DFormat.DXT1, 6, 6)], 6, 6));
        Assert.Throws<ArgumentException>(() => TextureFormat.DecodeRgba32((D3DFormat)99, new byte[64], 1, 1));
    }

    [Fact]
    public void A_texture_file_has_its_header_levels_and_copies()
    {
        var file = TextureFileWriter.Write("ab", new byte[16 * 8 * 4], 16, 8, D3DFormat.DXT5, true);
        Assert.Equal(
            [2, 0, 0, 0, (byte)'a', (byte)'b', (byte)'Q', (byte)'T', (byte)'F', 4, 16, 0, 0, 0, 8, 0, 0, 0, (byte)'D', (byte)'X', (byte)'T', (byte)'5', 1, 0, 0, 0],
            file[..26]);
        // Header, levels of 4 × 2 and 2 × 1 blocks at 16 bytes each, then one copy of 8 × 4 pixels
        // at 2 bytes.
        Assert.Equal(26 + 128 + 32 + 8 * 4 * 2, file.Length);
    }
}
