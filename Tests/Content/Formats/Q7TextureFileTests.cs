/*
 * Checks how texture files are loaded, from the header through the mip levels to the smaller
 * copies that may follow them. Most tests pack a blank picture named "t", damage or cut its bytes,
 * and look at what Load keeps, skips or refuses. With that name the header takes 25 bytes: name
 * length at 0, name at 4, id at 5, width at 9, height at 13, format at 17 and mip flag at 21. The
 * offsets used below depend on it.
 */
namespace Velquor.Tests.Content.Formats;

public sealed class Q7TextureFileTests
{
    private static Q7TextureFile Texture(int width, int height, D3DFormat format, bool mips = false) =>
        TextureFileWriter.Pack("t", new byte[width * height * 4], width, height, format, mips);

    private static Q7TextureFile Load(byte[] file) => Q7TextureFile.Load(new ZUReader(file, "t.dxt"));

    private static byte[] Changed(byte[] file, int at, int value)
    {
        BitConverter.TryWriteBytes(file.AsSpan(at), value);
        return file;
    }

    private static string Refusal(byte[] file) => Assert.Throws<ZUFormatException>(() => Load(file)).Message;

    [Theory]
    [InlineData(D3DFormat.R8G8B8, false)]
    [InlineData(D3DFormat.X8R8G8B8, true)]
    [InlineData(D3DFormat.A4R4G4B4, true)]
    [InlineData(D3DFormat.DXT1, true)]
    [InlineData(D3DFormat.DXT5, false)]
    public void A_written_texture_reads_back(D3DFormat format, bool mips)
    {
        // A grey ramp with the column times 17 as its value, so 4 bits a channel hold it exactly.
        // The tolerance of 9 below leaves room for block compression.
        var rgba = Enumerable.Range(0, 16 * 8 * 4).Select(i => (byte)(i % 4 == 3 ? 255 : i / 4 % 16 * 17)).ToArray();
        var file = TextureFileWriter.Write("grey", rgba, 16, 8, format, mips);
        var texture = Load(file);
        Assert.Equal(("grey", 16, 8, format, mips, 0), (texture.Name, texture.Width, texture.Height, texture.Format, texture.HasMipMaps, texture.TrailingBytes));
        Assert.Equal(file, texture.ToArray());
        Assert.All(texture.DecodeRgba32(0).Zip(rgba), pair => Assert.InRange(pair.First, pair.Second - 9, pair.Second + 9));
    }

    [Fact]
    public void Levels_halve_while_both_sides_are_4_or_more()
    {
        var texture = Load(Texture(256, 256, D3DFormat.DXT1, mips: true).ToArray());
        // A DXT1 block covers 4 × 4 pixels in 8 bytes, so 256 × 256 takes 64 × 64 × 8 = 32768
        // bytes, and level 6 is a single block.
        Assert.Equal([32768, 8192, 2048, 512, 128, 32, 8], texture.Mips.Select(level => level.Length));
        Assert.Equal((4, 4), (texture.LevelWidth(6), texture.LevelHeight(6)));
    }

    [Fact]
    public void An_incomplete_last_level_is_left_out()
    {
        var file = Texture(8, 8, D3DFormat.A8R8G8B8, mips: true).ToArray();
        // The levels take 256 and 64 bytes. One byte less drops the second level, and its 63
        // remaining bytes are not reported as trailing. Cutting 65 bytes also breaks the first
        // level, which cannot be left out.
        var texture = Load(file[..^1]);
        Assert.Equal((1, 0), (texture.MipCount, texture.TrailingBytes));
        Assert.StartsWith("t.dxt @0x19: read of 256 bytes past end of file", Refusal(file[..^65]));
    }

    /// <summary>
    /// The copies have 2 bytes a pixel. For 1024 × 16 the half-size copy is 512 × 8 × 2 = 8192
    /// bytes; for 16 × 16 with levels the copies are 8 × 8 × 2 = 128 and 4 × 4 × 2 = 32. What does
    /// not fill a whole copy stays as trailing bytes.
    /// </summary>
    [Theory]
    // A large picture without levels carries a copy of 131072 bytes, or none at all.
    [InlineData(512, D3DFormat.A8R8G8B8, false, 131072, 0)]
    [InlineData(512, D3DFormat.A8R8G8B8, false, 131071, 131071)]
    [InlineData(256, D3DFormat.A8R8G8B8, false, 131072, 131072)]
    // Behind blocks lies at least the half-size copy.
    [InlineData(1024, D3DFormat.DXT1, false, 8192 + 131072, 0)]
    [InlineData(1024, D3DFormat.DXT1, false, 8192 + 100, 100)]
    // A chain of copies may end early.
    [InlineData(16, D3DFormat.DXT5, true, 128 + 32, 0)]
    [InlineData(16, D3DFormat.DXT5, true, 128 + 31, 31)]
    public void Smaller_copies_are_skipped_as_far_as_they_are_there(int width, D3DFormat format, bool mips, int copies, int left)
    {
        var texture = Texture(width, 16, format, mips);
        // Keeps the header of 25 bytes and the levels but cuts off the copies the writer added, so
        // that the test alone decides how many bytes follow.
        var levels = texture.ToArray()[..(25 + texture.Mips.Sum(level => level.Length))];
        Assert.Equal(left, Load([.. levels, .. new byte[copies]]).TrailingBytes);
    }

    [Fact]
    public void What_is_no_texture_is_refused_with_its_reason()
    {
        byte[] File() => Texture(4, 4, D3DFormat.A8R8G8B8).ToArray();
        // The four bytes written at 7 replace the last two of the id and spill into the width. The
        // id is checked first, so the width does not matter here.
        Assert.Equal("t.dxt @0x9: not an QTF texture (id 51 54 00 01)", Refusal(Changed(File(), 7, 0x100)));
        Assert.Equal("t.dxt @0x19: implausible texture size 8193x4", Refusal(Changed(File(), 9, 8193)));
        Assert.Equal("t.dxt @0x19: implausible texture size 4x0", Refusal(Changed(File(), 13, 0)));
        Assert.Equal("t.dxt @0x19: unsupported uncompressed texture format 23", Refusal(Changed(File(), 17, 23)));
        Assert.Equal("unsupported uncompressed texture format DXT1", Assert.Throws<ZUFormatException>(() => Q7TextureFile.PixelSize(D3DFormat.DXT1)).Message);
        Assert.Equal("cannot decode format Unknown", Assert.Throws<ZUFormatException>(() => new Q7TextureFile { Width = 1, Height = 1, Mips = [[]] }.DecodeRgba32(0)).Message);
    }

    [Fact]
    public void An_enciphered_texture_needs_a_cipher()
    {
        var file = TextureFileWriter.Write("t", [.. Enumerable.Repeat((byte)9, 16)], 2, 2, D3DFormat.A8R8G8B8, mips: false);
        // Byte 8 is the version, behind the name length, the name and three letters of the id.
        file[8] = Q7TextureFile.EncipheredVersion;
        Assert.Equal("t.dxt @0x19: enciphered texture (format version 7), and no cipher is installed", Refusal(file));

        var rows = new List<int>();
        // The cipher is handed one row at a time, 2 pixels of 4 bytes, and changes it in place.
        // With a key character of 1, the stored 9 becomes 9 ^ 1 = 8.
        Qtf7Crypt.Cipher = (bytes, key) =>
        {
            rows.Add(bytes.Length);
            foreach (ref var b in bytes)
                b ^= (byte)key[0];
        };
        Qtf7Crypt.Key = "\u0001";
        try
        {
            Assert.Equal(8, Load(file).Mips[0][0]);
            Assert.Equal([8, 8], rows);
        }
        finally
        {
            // Cipher and key are static, so they are reset even when an assertion fails; otherwise
            // a later test would find a cipher installed.
            Qtf7Crypt.Cipher = null;
            Qtf7Crypt.Key = "";
        }
    }

    [Fact]
    public void Rows_can_be_turned_over()
    {
        var texture = new Q7TextureFile { Width = 1, Height = 3, Format = D3DFormat.R8G8B8, Mips = [[1, 0, 0, 2, 0, 0, 3, 0, 0]] };
        // The pixels are stored blue first, so the row numbers 1 to 3 turn up at offset 2 of the
        // decoded pixels, here from the bottom row to the top.
        Assert.Equal([3, 2, 1], texture.DecodeRgba32(0, flipY: true).Where((_, i) => i % 4 == 2));
        texture.Mips = [[1, 0, 0]];
        Assert.Throws<ZUFormatException>(() => texture.DecodeRgba32(0));
    }

    /// <summary>
    /// Decoding is part of the run, since Load alone does not reach the code that turns a level
    /// into pixels.
    /// </summary>
    [Theory]
    [InlineData(D3DFormat.A8R8G8B8)]
    [InlineData(D3DFormat.DXT5)]
    public void Damaged_textures_are_refused_or_read(D3DFormat format) =>
        Fuzz.Run<ZUFormatException>(Texture(16, 16, format, mips: true).ToArray(), file =>
        {
            var texture = Load(file);
            // The pixels of a large picture are the reader's business, not a fault of it.
            if (texture.Width <= 64 && texture.Height <= 64)
                texture.DecodeRgba32(0);
        });
}
