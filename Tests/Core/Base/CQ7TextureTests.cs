/*
 * Checks how CQ7Texture turns files, host pictures and locked pixels into textures, and who
 * releases them. The _files dictionary is the file system, and static host delegates record what
 * would reach the graphics side. Compressed levels are offered to the host first, with RGBA as the
 * fallback; a content source may instead lend a finished texture, and other picture files go to a
 * decoder. Failures must leave no texture and exactly one warning.
 */
namespace Velquor.Tests.Core;

public sealed class CQ7TextureTests : IDisposable
{
    private readonly LogLines _log = new(LogLevel.warn);
    /// <summary>
    /// The lookup is exact, so keys are written in lower case, the form in which LoadFromFile asks
    /// for a path.
    /// </summary>
    private readonly Dictionary<string, byte[]> _files = [];

    public CQ7TextureTests() => FileIO.FileSource = path => _files.GetValueOrDefault(path);

    public void Dispose() => _log.Dispose();

    /// <summary>
    /// Opaque pixels of a single colour, four bytes each. Full red survives the compressed and
    /// 16-bit formats exactly, so decoded pixels can be compared for equality.
    /// </summary>
    private static byte[] Plain(int width, int height, byte red = 255) =>
        [.. Enumerable.Range(0, width * height).SelectMany(_ => new byte[] { red, 0, 0, 255 })];

    private static byte[] File(string name, int side, D3DFormat format, bool mips) =>
        TextureFileWriter.Write(name, Plain(side, side), side, side, format, mips);

    [Theory]
    [InlineData(D3DFormat.DXT1, D3D9.D3DFMT_DXT1, 8)]
    [InlineData(D3DFormat.DXT3, D3D9.D3DFMT_DXT5, 16)]
    [InlineData(D3DFormat.DXT5, D3D9.D3DFMT_DXT5, 16)]
    public void The_host_takes_compressed_levels_as_they_are(D3DFormat format, int uploaded, int smallest)
    {
        _files["item\\a.dxt"] = File("a", 16, format, true);
        var uploads = new List<string>();
        CQ7Texture.HostCreateFromCompressed = (texture, code, levels, w, h) =>
        {
            uploads.Add($"{texture.DebugName} {code} {w}x{h} {string.Join(' ', levels.Select(level => level.Length))}");
            return true;
        };
        CQ7Texture.HostCreateFromRgba = (_, _, _, _) => uploads.Add("rgba");

        var texture = new CQ7Texture();
        Assert.True(texture.LoadFromFile("Item\\A.DXT"));
        // Levels of 16, 8 and 4 pixels have 16, 4 and 1 blocks, so DXT1 with 8 bytes a block gives
        // 128, 32 and 8. DXT3 is handed over under the DXT5 code, while the texture record keeps
        // the file's format.
        Assert.Equal([$"item\\a.dxt {uploaded} 16x16 {smallest * 16} {smallest * 4} {smallest}"], uploads);
        Assert.Equal((16, 16, 3, (int)format), (texture.Width, texture.Height, texture.m_lpTexture!.Levels, texture.m_lpTexture.Format));
        Assert.Null(texture.m_LevelBits);
        Assert.Null(texture.m_RGBA32);
    }

    [Fact]
    public void Other_formats_refused_ones_and_kept_pixels_go_as_rgba()
    {
        _files["a.dxt"] = File("a", 4, D3DFormat.DXT1, true);
        _files["b.dxt"] = File("b", 4, D3DFormat.A1R5G5B5, false);
        var asked = 0;
        byte[]? sent = null;
        // The comparison is never true, so the host refuses each compressed upload while the calls
        // are counted.
        CQ7Texture.HostCreateFromCompressed = (_, _, _, _, _) => asked++ < 0;
        CQ7Texture.HostCreateFromRgba = (_, rgba, _, _) => sent = rgba;

        var texture = new CQ7Texture();
        Assert.True(texture.LoadFromFile("a.dxt"));
        Assert.Equal(Plain(4, 4), sent);
        sent = null;
        Assert.True(texture.LoadFromFile("b.dxt"));
        Assert.Equal(Plain(4, 4), sent);
        // The count stays at 1 because the 16-bit file is never offered as compressed.
        Assert.Equal(1, asked);
        Assert.Null(texture.m_RGBA32);

        CQ7Texture.s_bKeepRGBA32 = true;
        Assert.True(texture.LoadFromFile("a.dxt"));
        // When pixels are to be kept, even a DXT1 file skips the compressed path, and the array
        // that was sent is the one kept.
        Assert.Equal(1, asked);
        Assert.Same(sent, texture.m_RGBA32);
    }

    [Fact]
    public void A_lower_level_of_detail_starts_a_mip_level_later()
    {
        _files["a.dxt"] = File("a", 16, D3DFormat.DXT1, true);
        _files["b.dxt"] = File("b", 16, D3DFormat.A8R8G8B8, false);
        var texture = new CQ7Texture { m_iLOD = 1 };
        Assert.True(texture.LoadFromFile("a.dxt"));
        // Level of detail 1 drops the 16 pixel level and leaves 8 and 4. The next file has no
        // smaller level to start from and stays at 16.
        Assert.Equal((8, 8, 2), (texture.Width, texture.Height, texture.m_lpTexture!.Levels));
        Assert.True(texture.LoadFromFile("b.dxt"));
        Assert.Equal(16, texture.Width);
    }

    [Fact]
    public void Loading_and_skipping_an_embedded_texture_end_at_the_same_place()
    {
        // Every rule for the smaller copies that may follow a texture.
        byte[][] parts =
        [
            File("mips", 256, D3DFormat.DXT1, true), File("single", 16, D3DFormat.DXT3, false), File("large", 1024, D3DFormat.DXT1, false),
            File("wide", 512, D3DFormat.A1R5G5B5, false), File("small", 64, D3DFormat.A4R4G4B4, false), File("chain", 8, D3DFormat.R8G8B8, true), File("last", 4, D3DFormat.DXT5, false),
        ];
        byte[] file = [.. parts.SelectMany(part => part)];
        using var loading = new FileReader();
        using var skipping = new FileReader();
        loading.OpenMemory(file, "tiles");
        skipping.OpenMemory(file, "tiles");
        var names = new List<string>();
        var parsed = new List<string>();
        // Load reports to this observer and SkipFileHandle does not, so seven parts give seven
        // entries although both readers pass over them.
        CQ7Texture.RawParseObserver = (path, version, w, h, format) => parsed.Add($"{path} {version} {w}x{h} {format}");
        foreach (var _ in parts)
        {
            var texture = new CQ7Texture();
            Assert.True(texture.Load(loading));
            names.Add(texture.m_szName);
            Assert.True(CQ7Texture.SkipFileHandle(skipping));
            // Comparing after each part shows at which one the two ways of computing the length
            // diverge.
            Assert.Equal(loading.Position, skipping.Position);
        }
        Assert.Equal(["mips", "single", "large", "wide", "small", "chain", "last"], names);
        Assert.Equal(file.Length, loading.Position);
        Assert.Equal((7, $"tiles 4 256x256 {D3D9.D3DFMT_DXT1}"), (parsed.Count, parsed[0]));
    }

    [Fact]
    public void A_texture_of_the_content_source_is_borrowed_and_given_back_once()
    {
        var host = new object();
        var released = 0;
        // A borrowed picture must go back through its own Release callback, so this delegate fails
        // the test if it is called.
        IDirect3DTexture9.HostRelease = _ => Assert.Fail("The picture belongs to the source.");
        CQ7Texture.HostLoadTexture = (string path, bool wantPixels, out ContentTexture texture) =>
        {
            texture = new ContentTexture { Host = host, Width = 32, Height = 16, D3DFormat = 21, Mips = 2, Release = () => released++ };
            // The source answers only for the lowercased path and only when no pixels are wanted.
            return path == "ui\\a.bmp" && !wantPixels;
        };
        var texture = new CQ7Texture();
        Assert.True(texture.LoadFromFile("UI\\a.bmp"));
        Assert.Same(host, texture.m_lpTexture!.HostTexture);
        Assert.Equal((32, 16, 2, 21), (texture.Width, texture.Height, texture.m_lpTexture.Levels, texture.m_lpTexture.Format));
        texture.Release();
        texture.Dispose();
        Assert.Equal(1, released);
    }

    [Fact]
    public void Pictures_are_decoded_by_the_host()
    {
        _files["a.tga"] = [1];
        CQ7Texture.HostDecodeImage = (byte[] data, string name, out byte[]? rgba, out int w, out int h) =>
        {
            rgba = Plain(2, 3);
            w = 2;
            h = 3;
            return name == "a.tga";
        };
        CQ7Texture.s_bKeepRGBA32 = true;
        var texture = new CQ7Texture();
        Assert.True(texture.LoadFromFile("a.tga"));
        Assert.Equal((2, 3, 1, D3D9.D3DFMT_A8R8G8B8, 24), (texture.Width, texture.Height, texture.m_lpTexture!.Levels, texture.m_lpTexture.Format, texture.m_RGBA32!.Length));
        // This file is not in the dictionary. The failed load must also drop the texture left from
        // the previous one.
        Assert.False(texture.LoadFromFile("b.tga"));
        Assert.Null(texture.m_lpTexture);
        Assert.Equal("warn Q7Texture - Failed to load texture(b.tga)", Assert.Single(_log));
    }

    [Fact]
    public void A_damaged_file_leaves_an_empty_texture_and_one_log_line()
    {
        var good = File("a", 8, D3DFormat.A8R8G8B8, false);
        _files["cut.dxt"] = good[..^1];
        // The first four bytes are the name length, here all ones, which no valid name can have.
        _files["ones.dxt"] = [.. Enumerable.Repeat((byte)0xFF, 100)];
        _files["seven.dxt"] = [.. good];
        // Four length bytes and a one-letter name come first, so index 8 is the fourth byte of the
        // header behind them.
        _files["seven.dxt"][8] = 7;
        var texture = new CQ7Texture();
        foreach (var name in _files.Keys.Append("none.dxt"))
        {
            _log.Clear();
            Assert.False(texture.LoadFromFile(name));
            Assert.StartsWith("warn " + name, Assert.Single(_log));
            Assert.Null(texture.m_lpTexture);
        }

        using var reader = new FileReader();
        Fuzz.Run<Q7RuntimeError>(File("a", 16, D3DFormat.DXT5, true), data =>
        {
            // The same reader and texture serve every run, so each load starts from whatever the
            // last one left.
            reader.OpenMemory(data, "");
            texture.Load(reader);
        });
    }

    [Fact]
    public void A_name_in_the_file_has_up_to_256_bytes()
    {
        var file = File(new string('n', 256), 4, D3DFormat.DXT1, false);
        _files["256.dxt"] = file;
        // The bytes 1, 1, 0, 0 are 257 in little-endian order. One more letter is inserted and the
        // rest of the file is unchanged, so only the name length can be the reason for refusal.
        _files["257.dxt"] = [1, 1, 0, 0, (byte)'n', .. file[4..]];
        Assert.True(new CQ7Texture().LoadFromFile("256.dxt"));
        Assert.False(new CQ7Texture().LoadFromFile("257.dxt"));
    }

    [Fact]
    public void Pixels_written_under_a_lock_go_to_the_host()
    {
        var uploads = 0;
        var released = new List<object>();
        IDirect3DTexture9.HostUpload = texture =>
        {
            // The upload attaches the host's picture to the record, which is what HostRelease must
            // receive later.
            texture.HostTexture = "picture";
            return ++uploads > 0;
        };
        IDirect3DTexture9.HostRelease = released.Add;

        var texture = new CQ7Texture();
        // A side of 0 and one of 8193 are both refused.
        Assert.False(texture.Create(0, 8, D3D9.D3DFMT_A4R4G4B4, 1));
        Assert.False(texture.Create(8193, 8, D3D9.D3DFMT_A4R4G4B4, 1));
        Assert.True(texture.Create(8, 4, D3D9.D3DFMT_A4R4G4B4, 1));
        // The record is held in a local so that its Bits can still be checked after the texture
        // has been released.
        var record = texture.m_lpTexture!;
        Assert.Equal(0, record.LockRect(0, out var bits));
        // 8 by 4 pixels at two bytes each.
        Assert.Equal(64, bits!.Length);
        Assert.NotEqual(0, record.LockRect(1, out _));
        // Level 1 does not exist, so unlocking it must neither upload nor mark the record.
        // Unlocking level 0 does both.
        record.UnlockRect(1);
        Assert.Equal((0, false), (uploads, record.Dirty));
        record.UnlockRect(0);
        Assert.Equal((1, true), (uploads, record.Dirty));
        texture.Release();
        Assert.Equal(["picture"], released);
        Assert.Null(record.Bits);
    }
}
