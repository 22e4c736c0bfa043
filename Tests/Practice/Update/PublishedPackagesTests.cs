namespace Velquor.Tests.Practice;

/// <summary>The realm's own catalog, as a client knows it that has none of its packages yet.</summary>
public sealed class PublishedPackagesTests : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly (string Data, string Content) _before = (Files.Data, Assets.Folder);
    private readonly PackagedCatalog _catalog;

    public PublishedPackagesTests()
    {
        Loop.Init(new LoopOptions { Headless = true });
        (Files.Data, Assets.Folder) = (_folder["data"], _folder["no content"]);
        Assets.Rewrite = static package => "http://127.0.0.1:9/" + package;
        _catalog = (PackagedCatalog)Assets.AddCatalog(Path.Combine(BuiltContent.Folder, Assets.PlatformFolder, PackageWriter.CatalogName), "published");
    }

    public void Dispose()
    {
        Assets.RemoveCatalog("published");
        Assets.Rewrite = null;
        (Files.Data, Assets.Folder) = _before;
        Environment.SetEnvironmentVariable("VELQUOR_zoneprefetch", null);
        ZonePrefetch.Reset();
        _folder.Dispose();
    }

    /// <param name="zones">Which of them come before the game: "all", or on phones the "core".</param>
    [Theory]
    [InlineData("all")]
    [InlineData("core")]
    public void What_the_client_fetches_before_the_game_is_all_that_it_needs(string zones)
    {
        Environment.SetEnvironmentVariable("VELQUOR_zoneprefetch", zones);
        ZonePrefetch.Reset();
        var fetched = Assets.Missing([.. SourcePrefetch.WantedLabels(), .. ZonePrefetch.Deferred ? ZonePrefetch.CoreKeys() : []]);

        // The other zones follow when somebody enters them.
        var rest = _catalog.Packages.Except(fetched).Except(Assets.Missing(ZonePrefetch.Deferred ? [SourcePrefetch.ZoneLabel] : []));
        Assert.Empty(rest.Select(package => package.Name));
        var needs = _catalog.Entries.Where(asset => fetched.Contains(asset.Package)).SelectMany(asset => asset.Needs);
        Assert.Empty(needs.Where(need => !fetched.Contains(_catalog.Find(need.Key, need.Kind)!.Package)).Distinct());
    }
}
