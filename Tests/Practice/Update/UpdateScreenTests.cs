using System.Runtime.CompilerServices;
using Velquor.Tests.Engine.Platforms;

namespace Velquor.Tests.Practice;

/// <summary>What a player sees of an update, in a real window. The pictures stay in artifacts/update.</summary>
public sealed class UpdateScreenTests : IClassFixture<TestScreen>, IDisposable
{
    private readonly TestScreen _screen;
    private readonly PublishedRealm _realm;

    public UpdateScreenTests(TestScreen screen)
    {
        _screen = screen;
        _realm = new PublishedRealm(headless: false);
        var camera = new Entity("Main Camera") { Tag = "MainCamera" }.Add<Camera>();
        (camera.Clear, camera.Background) = (ClearMode.Color, new Color(0.05f, 0.06f, 0.06f));
    }

    public void Dispose() => _realm.Dispose();

    [Fact]
    public void The_update_shows_its_progress_its_fault_and_the_way_on()
    {
        _realm.Server.BytesPerSecond = 30_000;
        var pack = File.ReadAllBytes(_realm.Find("src.opak"));
        File.WriteAllBytes(_realm.Find("src.opak"), new byte[pack.Length]);
        MobileBoot.SetForTest(new MobileBootConfig(siteUrl: "http://127.0.0.1:9", contentRoot: _realm.Server.Address));
        ContentUpdateScreen.Install();
        Keep("checking");
        Until(() => ContentUpdateStatus.Current.DownloadedBytes > 40_000);
        Keep("downloading");
        Until(() => ContentUpdateStatus.Current.IsFailed);
        Keep("failed");

        File.WriteAllBytes(_realm.Find("src.opak"), pack);
        Until(() => AppWindow.Focused);
        _screen.Do("search", "--name", "Update", "mousemove", "--window", "%1", "536", "502");
        Until(() => Mouse.Current!.Position.X is > 500 and < 600);
        _screen.Do("mousedown", "1");
        Until(() => Mouse.Current!.Left.Down);
        _screen.Do("mouseup", "1");
        Until(() => SourcePrefetch.Done && LaunchTicketClient.Error.Length > 0);
        Keep("unreachable");
        LaunchTicketClient.Apply("""{"ok":false,"error":"client_outdated","minClientVersion":"2.0"}""");
        Keep("outdated");
        ContentUpdateScreen.ShowError("İçerik açılamadı", "İçerik kaynağı kurulamadı (pack): İçerik dizini bozuk: dosya yarım");
        Keep("fatal");
    }

    private static void Keep(string name)
    {
        Loop.Step(20);
        Assert.Null(Capture.Save(Path.Combine(ContentSources.Repository, "artifacts", "update", name + ".png")));
        Loop.Step();
    }

    private static void Until(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "") =>
        Patience.Until(done, static () => Loop.Step(), static () => $"{ContentUpdateStatus.Current.State}: {ContentUpdateStatus.Current.Message}", what);
}
