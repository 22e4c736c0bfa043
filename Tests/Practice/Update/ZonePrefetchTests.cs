using System.Runtime.CompilerServices;
using System.Text;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Zones that come from the server when they are needed, each in a package of its own.</summary>
public sealed class ZonePrefetchTests : IDisposable
{
    private static readonly string[] s_keys = ["zone/Pellisar", "zone/marsh", "zonebake/marsh", "zone/hill", "zones"];

    private readonly TempFolder _folder = new();
    private readonly string _data = Files.Data, _builtIn = Assets.Folder;
    private readonly ContentServer _server;
    private readonly Component _host;

    public ZonePrefetchTests()
    {
        Environment.SetEnvironmentVariable("VELQUOR_zoneprefetch", "core");
        (Files.Data, Assets.Folder) = (_folder["data"], _folder["no content"]); // the realm's own zones would count too
        _server = new ContentServer(_folder["published"], 0);
        Loop.Init(new LoopOptions { Headless = true });
        ZonePrefetch.Reset();
        SourcePrefetch.Reset();
        CommandLine.Words = ["velquor", "-content", _server.Address];
        var packages = new PackageWriter(Assets.PlatformFolder) { LoadPath = _server.Address };
        foreach (var key in s_keys)
        {
            packages.Package = key.Replace('/', '_');
            packages.Add(key, AssetKind.Bytes, Encoding.UTF8.GetBytes(key), SourcePrefetch.ZoneLabel);
        }
        packages.Save(_folder["published"]);
        Assets.AddCatalog(Path.Combine(_folder["published"], PackageWriter.CatalogName), "test");
        _host = new Entity("host").Add<Camera>();
    }

    public void Dispose()
    {
        Environment.SetEnvironmentVariable("VELQUOR_zoneprefetch", null);
        (CGameProcMain.HostZoneContentReady25, CGameProcMain.HostZoneContentPercent25) = (null, null);
        Assets.RemoveCatalog("test");
        _server.Dispose();
        (Files.Data, Assets.Folder) = (_data, _builtIn);
        _folder.Dispose();
    }

    private static void Until(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "") =>
        Patience.Until(done, static () => Loop.Step(), what: what);

    [Fact]
    public void A_zone_is_fetched_when_somebody_enters_it()
    {
        ZonePrefetch.Install(_host);
        var ready = CGameProcMain.HostZoneContentReady25!;
        File.Move(_folder["published/zone_marsh.opak"], _folder["published/late"]); // else it may be here before anybody looks
        Assert.False(ready(@"Zones\Marsh.gtd"));
        Assert.InRange(CGameProcMain.HostZoneContentPercent25!(), 0, 99);
        Assert.False(ready("hill"));
        File.Move(_folder["published/late"], _folder["published/zone_marsh.opak"]);
        Until(() => ready(@"Zones\Marsh.gtd"));
        Assert.Equal((0, true, -1), (Assets.BytesMissing(["zone/marsh", "zonebake/marsh"]), Assets.BytesMissing(["zone/hill"]) > 0, ZonePrefetch.Percent));
        Until(() => ready("without any content"));

        ContentUpdateScreen.FreeBytes = () => 5;
        Assert.False(ready("hill"));
        Until(() => ready("hill"));
        Assert.True(Assets.BytesMissing(["zone/hill"]) > 0);
    }

    [Fact]
    public void The_start_brings_what_everybody_needs_and_the_rest_follows_later()
    {
        var fetch = SourcePrefetch.Run();
        Until(() => !fetch.MoveNext());
        Assert.True(SourcePrefetch.Done);
        Assert.Equal((0, true), (Assets.BytesMissing(["zone/Pellisar", "zones"]), Assets.BytesMissing(["zone/marsh"]) > 0));

        var playing = false;
        var rest = ZonePrefetch.Background(() => playing, 0.05);
        for (var i = 0; i < 50; i++)
            rest.MoveNext();
        Assert.Equal("", ZonePrefetch.BackgroundState);
        playing = true;
        Until(() => !rest.MoveNext());
        Assert.Equal(("bitti", 2, 2), (ZonePrefetch.BackgroundState, ZonePrefetch.BackgroundDone, ZonePrefetch.BackgroundTotal));
        Assert.Equal(0, Assets.BytesMissing([SourcePrefetch.ZoneLabel]));
    }

    [Fact]
    public void A_zone_that_did_not_come_is_fetched_again_when_somebody_enters_it()
    {
        ZonePrefetch.Install(_host);
        File.Move(_folder["published/zone_hill.opak"], _folder["published/late"]);
        var rest = ZonePrefetch.Background(static () => true, 0);
        Until(() => !rest.MoveNext());
        File.Move(_folder["published/late"], _folder["published/zone_hill.opak"]);
        var ready = CGameProcMain.HostZoneContentReady25!;
        Assert.Equal((true, false), (ready("marsh"), ready("hill")));
        Until(() => ready("hill"));
        Assert.Equal(0, Assets.BytesMissing(["zone/hill"]));
    }

    [Fact]
    public void With_all_zones_wanted_one_that_does_not_come_is_left_out()
    {
        Environment.SetEnvironmentVariable("VELQUOR_zoneprefetch", "All ");
        ZonePrefetch.Reset();
        File.Delete(_folder["published/zone_hill.opak"]);
        var fetch = SourcePrefetch.Run();
        Until(() => !fetch.MoveNext());
        Assert.Equal((true, 1), (SourcePrefetch.Done, SourcePrefetch.SkippedZoneEntries));
        Assert.Contains("zone (bölgeler tek tek: 4/5)", ContentUpdateStatus.Current.Message);
        Assert.Equal(0, Assets.BytesMissing(["zone/marsh"]));
    }
}
