/*
 * Checks what textures hold and show after an upload: compressed levels, levels left out by a
 * group, and pictures stored in a package. Compressed data is random but seeded, so a failure
 * repeats; the same bytes go to the texture and to Blocks.Decode, and AssertNear compares the
 * pixels of both. The package tests save a TextureSource and then run the reader's Decode and
 * Finish on it, in that order.
 */
namespace Velquor.Tests.Engine.Drawing;

public class TextureTests : DrawingTest
{
    [Fact]
    public void Every_level_of_a_compressed_texture_arrives()
    {
        var texture = new Texture(256, 256, TextureFormat.Bc1, 7);
        var random = new Random(1);
        // Bc1 packs 4 by 4 pixels into 8 bytes: 256 * 256 / 16 * 8 = 32768. Each further level
        // needs a quarter, down to a single block for a side of 4.
        int[] sizes = [32768, 8192, 2048, 512, 128, 32, 8];
        for (var level = 0; level < sizes.Length; level++)
        {
            var data = new byte[sizes[level]];
            random.NextBytes(data);
            texture.Set(data, level);
            var side = 256 >> level;
            var expected = new byte[side * side * 4];
            Blocks.Decode(TextureFormat.Bc1, data, side, side, expected);
            AssertNear(expected, texture.Pixels(level)!, 2);
            // Data that is one byte short must be refused, and so must level 7 below, since the
            // seven levels end at 6.
            Assert.Throws<ArgumentException>(() => texture.Set(data.AsSpan(1), level));
        }
        Assert.Equal(sizes.Sum(), texture.MemoryBytes);
        Assert.Throws<ArgumentException>(() => texture.Set(new byte[8], 7));
    }

    // The card is the judge: all eight kinds of blocks, 500 each, with whatever patterns and colours chance gives.
    [Theory]
    [InlineData(TextureFormat.Bc3, 2)]
    [InlineData(TextureFormat.Bc7, 0)]
    public void Blocks_decode_as_the_graphics_card_does_it(TextureFormat format, int tolerance)
    {
        var blocks = new byte[16 * 4000];
        new Random(2).NextBytes(blocks);
        // The lowest set bit of a Bc7 block tells its kind. The mask clears bits 0 to i % 8 and
        // the or sets the last of them: for 3, -2 << 3 is -16, so the low four bits become 1000.
        for (var i = 0; i < 4000 && format == TextureFormat.Bc7; i++)
            blocks[i * 16] = (byte)(blocks[i * 16] & -2 << i % 8 | 1 << i % 8);
        var texture = new Texture(400, 160, format);
        texture.Set(blocks);
        var ours = new byte[400 * 160 * 4];
        Blocks.Decode(format, blocks, 400, 160, ours);
        AssertNear(ours, texture.Pixels()!, tolerance);
    }

    [Fact]
    public void A_group_leaves_out_its_largest_levels()
    {
        var texture = new Texture(2, 2, mips: 2) { Group = "World" };
        texture.Set([.. Enumerable.Repeat<byte>(255, 16)]);
        texture.Set([255, 0, 0, 255], 1);
        new FlatCanvas().Quad(new RectF(0, 0, 50, 50), texture).Show();
        Assert.Equal(new Color32(255, 255, 255), Shot()[20, 20]);
        // The limit of 3 is more than the two levels allow, so the smallest one, the red pixel,
        // has to show.
        Graphics.SetMipLimit("World", 3);
        Assert.Equal(new Color32(255, 0, 0), Shot()[20, 20]);
        Graphics.SetMipLimit("World", 0);
        Assert.Equal(new Color32(255, 255, 255), Shot()[20, 20]);
    }

    [Fact]
    public void A_picture_goes_through_a_package_with_its_smaller_levels()
    {
        var picture = new Texture(4, 2);
        picture.Set([.. Enumerable.Range(0, 32).Select(static i => (byte)(i % 4 == 3 ? 255 : i * 8))]);
        var source = TextureSource.FromImage(picture.ToPng(), topFirst: true, smaller: true);

        var reader = new TextureReader();
        IAssetReader<Texture> textures = reader;
        var texture = textures.Finish(textures.Decode(new AssetBlob("a", source.Save())));
        IAssetReader<TextureArray> arrays = reader;
        var array = arrays.Finish(arrays.Decode(new AssetBlob("b", TextureSource.SaveArray([source, source]))));

        Assert.Equal((4, 2, 3, true), (texture.Width, texture.Height, texture.Mips, texture.TopFirst));
        // A row is 16 bytes, and the two rows come back swapped. The next level averages four
        // pixels: its first red is (0 + 32 + 128 + 160) / 4 = 80.
        Assert.Equal([.. picture.Pixels()!.AsSpan(16), .. picture.Pixels()!.AsSpan(0, 16)], texture.Pixels()!);
        Assert.Equal([80, 88, 96, 255, 144, 152, 160, 255], texture.Pixels(1)!);
        Assert.Equal((2, 3), (array.Layers, array.Mips));
        Fuzz.Run<InvalidDataException>(source.Save(), b => StoredTexture.Read(b));
    }

    [Fact]
    public void A_stored_picture_knows_which_part_of_it_shows()
    {
        var pixels = new byte[8 * 8 * 4];
        // The pixels (2, 5) and (3, 6) get the faintest alpha. Filled is the box around them with
        // a margin of one pixel, x 1 to 5 and y 4 to 8, in parts of 8. A wholly clear picture
        // counts as filled to its edges.
        pixels[(5 * 8 + 2) * 4 + 3] = pixels[(6 * 8 + 3) * 4 + 3] = 1;
        IAssetReader<Texture> textures = new TextureReader();
        Texture Read(byte[] from) => textures.Finish(textures.Decode(new AssetBlob("a", new TextureSource(8, 8, TextureFormat.Rgba8, from).Save())));
        Assert.Equal(new RectF(1 / 8f, 4 / 8f, 4 / 8f, 4 / 8f), Read(pixels).Filled);
        Assert.Equal(new RectF(0, 0, 1, 1), Read(new byte[8 * 8 * 4]).Filled);
    }

    private static void AssertNear(byte[] expected, byte[] actual, int tolerance)
    {
        // The lengths come first, or a short array would end the loop with an index error.
        Assert.Equal(expected.Length, actual.Length);
        for (var i = 0; i < expected.Length; i++)
            Assert.True(Math.Abs(expected[i] - actual[i]) <= tolerance, $"Byte {i} is {actual[i]}, not {expected[i]}.");
    }
}
