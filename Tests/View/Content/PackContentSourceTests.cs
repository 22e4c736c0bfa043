namespace Velquor.Tests.View;

public sealed class PackContentSourceTests : IDisposable
{
    private const int MB = 1 << 20;

    private readonly TempFolder _folder = new();
    private readonly List<string> _log = [];
    private readonly ContentIndexWriter _index = new();
    private readonly PackageWriter _packages = new(Assets.PlatformFolder);

    public PackContentSourceTests()
    {
        EngineLog.Written += Keep;
        Loop.Init(new LoopOptions { Headless = true });
    }

    public void Dispose()
    {
        Assets.RemoveCatalog("test");
        EngineLog.Written -= Keep;
        _folder.Dispose();
    }

    private void Keep(EngineLogLevel level, string text) => _log.Add($"{level}: {text}");

    private void AddPack(string address, params (string Path, byte[] Content)[] files)
    {
        var number = _index.AddPack(address);
        var pack = new MemoryStream();
        foreach (var (path, content) in files)
        {
            _index.Add(path, new ContentIndex.Entry { Kind = 1, Pack = number, Offset = (uint)pack.Length, Length = (uint)content.Length });
            pack.Write(content);
        }
        _packages.Add(address, AssetKind.Bytes, pack.ToArray());
    }

    private void AddTexture(string path, byte[] rgba)
    {
        var texture = new TextureSource(2, 1, TextureFormat.Rgba8, rgba) { TopFirst = true };
        _packages.Add(ContentFormat.TextureAddress(ContentSource.Normalize(path, "")), AssetKind.Texture, texture.Save());
        _index.Add(path, new ContentIndex.Entry { Kind = 2, Width = 2, Height = 1, D3DFormat = 21, Flags = 1 });
    }

    private PackContentSource Open(int budgetMB = 64)
    {
        _packages.Add(PackContentSource.IndexKey, AssetKind.Bytes, _index.ToBytes());
        _packages.Save(_folder.Path);
        Assets.AddCatalog(_folder[PackageWriter.CatalogName], "test");
        var source = PackContentSource.Create(out var error);
        Assert.Equal("", error);
        source!.SetBudgetMB(budgetMB);
        return source;
    }

    // Packs of a megabyte each, with one file that ends in the pack's number.
    private PackContentSource WithLargePacks(int budgetMB)
    {
        for (byte no = 1; no <= 4; no++)
            AddPack($"pack/{no}", ($"big/{no}.bin", [.. new byte[MB - 1], no]));
        return Open(budgetMB);
    }

    [Fact]
    public void Files_come_out_of_their_packs_and_textures_are_assets_of_their_own()
    {
        AddPack("pack/ui", (@"UI\One.uif", [1, 2, 3]), (@"UI\Empty.uif", []));
        AddPack("pack/snd", (@"Snd\Two.wav", [4, 5]));
        AddTexture(@"UI\[a].dxt", [1, 2, 3, 4, 5, 6, 7, 8]);
        var source = Open();

        Assert.Equal([1, 2, 3], source.Read("ui/ONE.uif"));
        Assert.Empty(source.Read(@"ui\empty.uif")!);
        Assert.True(source.ReadPooled("snd/two.wav", out var buffer, out var length));
        Assert.Equal([4, 5], buffer[..length]);
        FileIO.ReturnBuffer(buffer);
        Assert.Null(source.Read("ui/[a].dxt"));
        Assert.Null(source.Read("ui/none.uif"));
        Assert.True(source.Exists(@"UI\[A].dxt"));
        Assert.Equal(["empty.uif", "one.uif"], source.List("UI", "*.uif"));

        Assert.True(source.TryGetTexture("ui/[a].dxt", true, out var texture));
        Assert.Equal((2, 1, 21, 1), (texture.Width, texture.Height, texture.D3DFormat, texture.Mips));
        var host = Assert.IsType<Texture>(texture.Host);
        Assert.True(host.Alive);
        texture.Release!();
        Assert.False(host.Alive);
        Assert.False(source.TryGetTexture("ui/one.uif", false, out _));
        Assert.Contains(" yukleme=2 bosaltma=0 basarisiz=0 onbellek_MB=0/64 okuma=3 iskalama=2 doku=1 doku_iskalama=1 ", source.Describe());
    }

    [Fact]
    public void The_pack_that_was_not_read_for_the_longest_time_makes_room()
    {
        var source = WithLargePacks(budgetMB: 2);
        foreach (var no in new byte[] { 1, 2, 1, 3 })
            Assert.Equal(no, source.Read($"big/{no}.bin")![^1]);
        Assert.Equal((3, 1, 2 * MB), (source.PackLoads, source.PackEvictions, source.CachedBytes));
        source.Read("big/1.bin");
        Assert.Equal(3, source.PackLoads);
        source.Read("big/2.bin");
        Assert.Equal(4, source.PackLoads);

        source.SetBudgetMB(-5);
        Assert.Equal(2 * MB, source.BudgetBytes);
        source.SetBudgetMB(1);
        Assert.Equal(MB, source.CachedBytes);
        source.ReleaseAll();
        Assert.Equal(0, source.CachedBytes);
    }

    [Fact]
    public void A_pack_beyond_the_budget_is_kept_alone()
    {
        AddPack("pack/huge", ("huge.bin", new byte[3 * MB]));
        var source = WithLargePacks(budgetMB: 2);
        source.Read("big/1.bin");
        Assert.Equal(3 * MB, source.Read("huge.bin")!.Length);
        Assert.Equal(3 * MB, source.CachedBytes);
    }

    [Fact]
    public void A_pack_that_fails_is_tried_once_until_everything_is_released()
    {
        _index.AddPack("pack/none");
        _index.Add("lost.bin", new ContentIndex.Entry { Kind = 1, Length = 1 });
        AddPack("pack/short", ("short.bin", [1]));
        _index.Add("beyond.bin", new ContentIndex.Entry { Kind = 1, Pack = 1, Offset = uint.MaxValue, Length = 9 });
        var source = Open();
        _log.Clear();

        Assert.Null(source.Read("lost.bin"));
        Assert.Null(source.Read("lost.bin"));
        Assert.Equal("Error: Velquor: içerik paketi — paket anahtarı yok: pack/none", Assert.Single(_log, line => line.StartsWith("Error")));
        source.ReleaseAll();
        source.Read("lost.bin");
        Assert.Equal((2, 3), (source.PackFailures, source.Misses));

        Assert.Null(source.Read("beyond.bin"));
        Assert.Contains("Error: Velquor: içerik dizini paketle tutmuyor: beyond.bin (pack/short 4294967295+9 > 1)", _log);
        Assert.Equal([1], source.Read("short.bin"));

        _log.Clear();
        Assert.Null(source.Read(@"C:\a.bin"));
        Assert.Null(source.Read(@"C:\a.bin"));
        Assert.Equal(@"Warn: Velquor: içerik paketinde mutlak yol (ıskalama): C:\a.bin", Assert.Single(_log));
    }

    [Fact]
    public void Only_the_main_thread_reads()
    {
        AddPack("pack/a", ("a.bin", [1]));
        var source = Open();
        byte[]? read = [];
        var other = new Thread(() => read = source.Read("a.bin"));
        other.Start();
        other.Join();
        Assert.Null(read);
        Assert.Equal(0, source.Misses);
        Assert.Contains("Error: Velquor: içerik paketi ana iş parçacığı dışından istendi (a.bin)", _log);
    }

    [Fact]
    public void Loads_can_be_started_before_anybody_needs_them()
    {
        for (var no = 0; no < 8; no++)
            AddPack($"pack/{no}", ($"dir/{no}.bin", [(byte)no]));
        AddTexture("dir/t.dxt", new byte[8]);
        var source = Open();
        string[] names = [.. Enumerable.Range(0, 8).Select(no => $"{no}.bin"), "t.dxt", "unknown"];
        source.Prefetch("dir", names, -3, int.MaxValue);
        source.Prefetch("dir", names, 0, 100);
        source.Read("dir/0.bin");
        source.TryGetTexture("dir/t.dxt", false, out _);
        Assert.Equal((1, 1), (source.PrefetchPackHits, source.PrefetchTexHits));
        source.ReleasePrefetch();
        Assert.Equal(PackContentSource.MaxPackPrefetch - 1, source.PrefetchDropped);
        Assert.Equal([7], source.Read("dir/7.bin"));
    }

    [Fact]
    public void Nobody_waits_for_a_download_while_he_plays()
    {
        AddPack("pack/here", ("here.bin", [1]));
        _packages.Package = "far";
        AddPack("pack/far", ("far.bin", [2]));
        _packages.Package = "main";
        Assets.Rewrite = package => package == "far.opak" ? "http://127.0.0.1:9/far.opak" : package;
        var source = Open();
        CommandLine.Words = ["velquor", "-content", "http://127.0.0.1:9"];
        source.Prefetch("", ["far.bin"], 0, 1);
        Assert.Null(source.Read("far.bin"));
        Assert.Equal([1], source.Read("here.bin"));
        Assert.Equal(0, source.PrefetchPackHits);
        Assert.Matches(@"paket yerel önbellekte değil \(pack/far, \d+ B indirilmeli\): 'src' önindirmesi eksik", Assert.Single(_log, line => line.StartsWith("Error")));
    }

    [Fact]
    public void The_budget_follows_the_command_line_or_the_machine()
    {
        Assert.Equal([64, 112, 112, 160, 160, 256], new[] { 3072, 3073, 4200, 4201, 6200, 6201 }.Select(PackContentSource.GameCacheMB));
        var usual = PackContentSource.GameCacheMB(Platform.MemoryMb);
        foreach (var (expected, words) in new (int, string[])[] { (usual, ["0"]), (usual, ["much"]), (33, ["-1", "-Content-Pack-Cache", "33"]) })
        {
            CommandLine.Words = ["velquor", "-content-pack-cache", .. words];
            Assert.Equal(expected, PackContentSource.CacheMBFromCommandLine());
        }
    }

    [Fact]
    public void Content_that_is_missing_or_damaged_says_so()
    {
        CommandLine.Words = ["velquor", "-content-source", "PACK"];
        Assert.Null(ContentSourceSelect.Create(out var error));
        Assert.Equal("İçerik kaynağı kurulamadı (pack): İçerik dizini yok (content/index): içerik paketleri kurulmamış ya da indirilmemiş", error);

        _packages.Add(PackContentSource.IndexKey, AssetKind.Bytes, [1, 2, 3, 4, 5]);
        _packages.Save(_folder.Path);
        Assets.AddCatalog(_folder[PackageWriter.CatalogName], "test");
        Assert.Null(ContentSourceSelect.Create(out error));
        Assert.Equal("İçerik kaynağı kurulamadı (pack): İçerik dizini bozuk: dosya imzası tanınmıyor", error);
    }

    [Fact]
    public void The_start_options_choose_the_source()
    {
        AddPack("pack/a", ("a.bin", [1]));
        Open();
        Assert.IsType<PackContentSource>(ContentSourceSelect.Create(out _));
        Assert.Contains(_log, line => line.StartsWith("Info: Velquor içerik kaynağı: pack (varsayılan) dizin=1 paket=1 "));

        CommandLine.Words = ["velquor", "-content-source", "source"];
        Assert.Null(ContentSourceSelect.Create(out var error));
        Assert.Equal("İçerik kaynağı kurulamadı (source): 'source' içerik kaynağı yalnız editörde var (oyuncu: pack)", error);
        CommandLine.Words = ["velquor", "-content-source", "Disk"];
        Assert.Null(ContentSourceSelect.Create(out error));
        Assert.Equal("İçerik kaynağı kurulamadı (disk): bilinmeyen içerik kaynağı 'disk' (-content-source source|pack)", error);
    }
}
