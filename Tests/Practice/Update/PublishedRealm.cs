using System.Security.Cryptography;
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>The realm's content, published for one test, with a server and a client that has nothing yet.</summary>
internal sealed class PublishedRealm : IDisposable
{
    private static readonly ECDsa s_key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
    private static readonly Lazy<TempFolder> s_published = new(Publish);

    private readonly LoopOptions _options;
    private readonly TempFolder _folder = new();
    private readonly (string Data, string Content) _before = (Files.Data, Assets.Folder);

    /// <param name="headless">Without a window.</param>
    public PublishedRealm(bool headless = true)
    {
        _options = new LoopOptions { Headless = headless, Title = "Update", Width = 1280, Height = 800 };
        Copy(s_published.Value.Path, Folder);
        Server = new ContentServer(Folder, 0);
        Directory.CreateDirectory(_folder["client/VelquorContent"]);
        File.WriteAllText(_folder["client/VelquorContent/publisher.pem"], s_key.ExportSubjectPublicKeyInfoPem());
        Files.Data = _folder["data"];
        Assets.Folder = _folder["client"];
        CommandLine.Words = ["velquor", "-content", Server.Address];
        StartClient();
    }

    /// <summary>What the server hands out.</summary>
    public string Folder => _folder["published"];

    public ContentServer Server { get; private set; }

    /// <summary>The one published file whose path ends so.</summary>
    public string Find(string end) => Assert.Single(Directory.GetFiles(Folder, "*", SearchOption.AllDirectories), file => file.EndsWith(end, StringComparison.Ordinal));

    /// <summary>Publishes another version, whose data files are not those of the first.</summary>
    public void PublishNext()
    {
        using var sources = new TempFolder();
        TakeSources(sources);
        File.Copy(Path.Combine(ContentSources.Folder, "layouts/co_tooltip.json"), sources["layouts/co_tooltip.json"]);
        new ContentPublisher(Folder, s_key).Publish(new RealmContent(sources.Path), 8);
    }

    /// <summary>The client as it is when somebody has just opened it.</summary>
    public void StartClient()
    {
        Loop.Init(_options);
        SourcePrefetch.Reset();
        ZonePrefetch.Reset();
        TablePackage.SetCurrent(null);
        ContentUpdateStatus.Current.SetVersion(null, null);
        ContentUpdateStatus.Current.SetCatalogHash(null);
        ContentUpdateStatus.Current.Set(ContentUpdateState.Idle, null, ContentUpdateError.None);
        ContentHost.Install();
    }

    public void Dispose()
    {
        Server.Dispose();
        Loop.Quit();
        Loop.Step();
        (Files.Data, Assets.Folder) = _before;
        ContentUpdateStatus.Current.Set(ContentUpdateState.Idle, null, ContentUpdateError.None);
        _folder.Dispose();
    }

    private static TempFolder Publish()
    {
        var folder = new TempFolder();
        AppDomain.CurrentDomain.ProcessExit += (_, _) => folder.Dispose();
        using var sources = new TempFolder();
        TakeSources(sources);
        new ContentPublisher(folder.Path, s_key).Publish(new RealmContent(sources.Path), 7);
        return folder;
    }

    // One window and no sounds: the whole realm would take its time in every test.
    private static void TakeSources(TempFolder folder)
    {
        foreach (var name in new[] { "materials", "records", "tables", "textures" })
            Directory.CreateSymbolicLink(folder[name], Path.Combine(ContentSources.Folder, name));
        Directory.CreateDirectory(folder["layouts"]);
        foreach (var file in new[] { "common.json", "re_messagebox.json" })
            File.Copy(Path.Combine(ContentSources.Folder, "layouts", file), Path.Combine(folder["layouts"], file));
        Directory.CreateDirectory(folder["sounds/music"]);
        File.WriteAllText(folder["sounds/instruments.json"], "{}");
        File.WriteAllText(folder["sounds/effects.json"], "{}");
        File.WriteAllText(folder["sounds/announcer.json"], "{}");
    }

    private static void Copy(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
