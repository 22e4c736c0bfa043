/*
 * Checks the step from the game's IDirect3DTexture9 records to engine textures: converting pixels,
 * checking compressed levels, ownership, and the list of textures the card cannot read.
 * OmbraHostHooks creates, reuses and releases the texture held in HostTexture and counts the
 * living ones. These counters are static, so tests compare them with values taken at the start.
 */
namespace Velquor.Tests.View;

/// <summary>The engine's textures behind those of the game.</summary>
public sealed class TextureTests : IDisposable
{
    private readonly IDirect3DTexture9 _record = new(4, 4, 1, D3D9.D3DFMT_A8R8G8B8) { DebugName = "ui\\a.dxt" };

    public TextureTests() => Loop.Init(new LoopOptions { Headless = true });

    public void Dispose() => OmbraHostHooks.DestroyAllTextures();

    /// <summary>
    /// The bytes are little-endian: 3412 is 0x1234, so alpha 1, red 2, green 3 and blue 4, each
    /// digit doubled. For 5 and 6 bits the value is scaled and cut: 16 * 255 / 31 = 131 = 0x83, 32
    /// * 255 / 63 = 129 = 0x81. Formats without alpha show FF.
    /// </summary>
    [Theory]
    [InlineData(D3D9.D3DFMT_A8R8G8B8, "01020304", "03020104")]
    [InlineData(D3D9.D3DFMT_X8R8G8B8, "01020304", "030201FF")]
    [InlineData(D3D9.D3DFMT_R5G6B5, "1084", "838183FF")] // 16, 32 and 16
    [InlineData(D3D9.D3DFMT_X1R5G5B5, "007C", "FF0000FF")]
    [InlineData(D3D9.D3DFMT_A1R5G5B5, "007C", "FF000000")]
    [InlineData(D3D9.D3DFMT_A1R5G5B5, "00FC", "FF0000FF")]
    [InlineData(D3D9.D3DFMT_A4R4G4B4, "3412", "22334411")]
    public void What_the_game_writes_in_any_format_shows_in_its_colours(int format, string written, string shown)
    {
        var record = new IDirect3DTexture9(1, 1, 1, format);
        record.LockRect(0, out var bits);
        Convert.FromHexString(written).CopyTo(bits!, 0);
        // Writing into the locked bytes does not mark the record here; the test does so, and
        // Upload clears the mark.
        record.Dirty = true;
        Assert.True(OmbraHostHooks.Upload(record));
        Assert.False(record.Dirty);
        Assert.Equal(shown, Convert.ToHexString(((Texture)record.HostTexture!).Pixels()!));
    }

    [Theory]
    [InlineData(4, 4, new[] { 8 }, 1)]
    [InlineData(4, 4, new[] { 7 }, 0)]
    [InlineData(16, 16, new[] { 128, 32, 7, 8 }, 2)]
    [InlineData(4, 4, new[] { 8, 8, 8, 8, 8 }, 3)] // nothing is smaller than one pixel
    [InlineData(6, 8, new[] { 64 }, 0)]
    [InlineData(4, 4, new int[0], 0)]
    public void A_compressed_texture_keeps_its_whole_levels(int width, int height, int[] levels, int kept)
    {
        // DXT1 takes 8 bytes for each block of 4 by 4 pixels: 16 by 16 needs 128, 8 by 8 needs 32.
        // The third level has 7 of its 8 bytes, so it and those after it are dropped. 6 by 8 is
        // refused despite enough bytes, as its width is no multiple of 4.
        Assert.Equal(kept > 0, OmbraHostHooks.CreateFromCompressed(_record, D3D9.D3DFMT_DXT1, [.. levels.Select(size => new byte[size])], width, height));
        Assert.Equal(kept, ((Texture?)_record.HostTexture)?.Mips ?? 0);
    }

    [Fact]
    public void A_texture_lives_until_it_is_replaced_or_given_back()
    {
        int live = OmbraHostHooks.LiveTextureCount, epoch = OmbraHostHooks.TextureEpoch;
        OmbraHostHooks.CreateFromCompressed(_record, D3D9.D3DFMT_DXT1, [new byte[8]], 4, 4);
        var compressed = (Texture)_record.HostTexture!;
        // Plain pixels cannot go into a compressed texture, so it is destroyed and a new one made,
        // which raises the epoch by 1.
        OmbraHostHooks.CreateFromRgba(_record, new byte[64], 4, 4);
        var plain = (Texture)_record.HostTexture!;
        // Same size and kind: the pixels go into the existing texture, and neither count nor epoch
        // moves.
        OmbraHostHooks.CreateFromRgba(_record, new byte[64], 4, 4);
        Assert.Same(plain, _record.HostTexture);
        Assert.Equal((false, live + 1, epoch + 1), (compressed.Alive, OmbraHostHooks.LiveTextureCount, OmbraHostHooks.TextureEpoch));

        var foreign = new Texture(1, 1);
        // Not made by OmbraHostHooks, so it must stay alive and leave the counters alone.
        OmbraHostHooks.ReleaseTex(foreign);
        OmbraHostHooks.ReleaseTex(plain);
        Assert.Equal((true, false, live, epoch + 2), (foreign.Alive, plain.Alive, OmbraHostHooks.LiveTextureCount, OmbraHostHooks.TextureEpoch));
    }

    [Fact]
    public void A_borrowed_texture_goes_back_to_its_owner_and_is_not_written_to()
    {
        var returned = 0;
        var borrowed = new Texture(4, 4);
        _record.HostTexture = borrowed;
        _record.HostShared = true;
        // Stands for the owner's way to take the texture back; the count shows that it runs
        // exactly once.
        _record.OwnerRelease = () => returned++;
        OmbraHostHooks.CreateFromRgba(_record, new byte[64], 4, 4);
        // The replacement belongs to the record itself, so the shared mark must be gone, and the
        // borrowed texture lives on with its owner.
        Assert.Equal((1, true, false), (returned, borrowed.Alive, _record.HostShared));
        Assert.NotSame(borrowed, _record.HostTexture);
    }

    [Fact]
    public void Textures_that_the_card_cannot_read_are_listed()
    {
        using var folder = new TempFolder();
        OmbraHostHooks.s_Dxt5Support = false;
        // Taken as a base, since other tests may have raised these totals already.
        var (uploads, bytes) = (OmbraHostHooks.RawFallbackCount, OmbraHostHooks.RawFallbackBytes);
        foreach (var name in (string[])["b", "a", "b"])
            Assert.False(OmbraHostHooks.CreateFromCompressed(new IDirect3DTexture9(4, 4, 1, 0) { DebugName = name }, D3D9.D3DFMT_DXT5, [new byte[16]], 4, 4));
        // Every upload counts, repeated names too: 3 * 4 * 4 pixels * 4 bytes = 192.
        Assert.Equal((3, 192), (OmbraHostHooks.RawFallbackCount - uploads, OmbraHostHooks.RawFallbackBytes - bytes));
        // A failed write must keep the names, for the next call still has both to write.
        Assert.Equal(-1, OmbraHostHooks.WriteRawFallbackList(folder["missing"]));
        Assert.Equal(2, OmbraHostHooks.WriteRawFallbackList(folder.Path));
        // The first line is a heading; after it the names follow sorted and without repeats.
        Assert.Equal(["a", "b"], File.ReadAllLines(folder["raw_fallback.txt"])[1..]);
        // Once the list has been written, a further call writes nothing and returns -1.
        Assert.Equal(-1, OmbraHostHooks.WriteRawFallbackList(folder.Path));
    }
}
