using System.Collections;

namespace Velquor.View;

/// <summary>
/// Stands before the game while its content is being updated: shows how far that is and what went wrong, with a way to try again, and
/// decides when the game may start. Its texts are Turkish, since it runs before there are any others.
/// </summary>
public sealed partial class ContentUpdateScreen : Component
{
    private static ContentUpdateScreen? s_Inst;

    /// <summary>Whether the game may start: its content is here, and so is the launch ticket if it needs one.</summary>
    public static bool ContentUsable => LaunchTicketClient.Ready && (SignedCatalogProvider.RemoteRequested
        ? ContentUpdateStatus.Current.IsReady && SourcePrefetch.Done
        : !SignedCatalogProvider.RemoteMissing);

    /// <summary>Whether the screen shows an error that nothing but the end of the program follows.</summary>
    public static bool IsFatal => s_Inst is { Alive: true, _fatal: true };

    private static bool ContentDone =>
        ContentUpdateStatus.Current.IsReady && (!SignedCatalogProvider.RemoteRequested || SourcePrefetch.Done);

    /// <summary>Shows the screen if this client needs one. Called once the first scene stands.</summary>
    public static void Install()
    {
        if (SignedCatalogProvider.RemoteMissing)
            ShowError("İçerik bulunamadı", "Bu oyun sürümü içeriği sunucudan indirir. Oyunu başlatıcıdan açın.");
        else if (SignedCatalogProvider.RemoteRequested)
            Ensure();
    }

    /// <summary>Ends with the first frame in which the game may start.</summary>
    public static IEnumerator WaitContent()
    {
        while (!ContentUsable)
            yield return null;
    }

    /// <summary>Shows an error that leaves the player nothing but to quit.</summary>
    public static void ShowError(string title, string message) => Ensure().Fail(title, message);

    protected override void OnCreate()
    {
        Build();
        ContentUpdateStatus.Changed += OnChanged;
        if (LaunchTicketClient.NeedsRefresh)
            Run(LaunchTicketClient.Fetch());
        if (ContentUpdateStatus.Current.State == ContentUpdateState.Idle)
            Run(SignedCatalogProvider.RunAsync());
        OnChanged(ContentUpdateStatus.Current);
    }

    protected override void OnDestroy() => ContentUpdateStatus.Changed -= OnChanged;

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_Inst = null;

    private static ContentUpdateScreen Ensure() => s_Inst is { Alive: true }
        ? s_Inst
        : s_Inst = new Entity("Velquor Content Update", layer: Layers.Gui) { KeepAcrossScenes = true }.Add<ContentUpdateScreen>();

    private void OnChanged(ContentUpdateStatus st)
    {
        if (!Alive || _fatal)
            return;
        if (st.IsReady && SourcePrefetch.Required && !SourcePrefetch.Done && !SourcePrefetch.Running && !SourcePrefetch.Failed)
            Run(SourcePrefetch.Run());
        Refresh(st);
    }

    private void Retry()
    {
        if (ContentDone)
        {
            LaunchTicketClient.ResetError();
            Run(LaunchTicketClient.Fetch());
            Refresh(ContentUpdateStatus.Current);
            return;
        }
        if (!HasDiskSpace(out var free, 0))
        {
            _msg.Text = NoSpace(free);
            return;
        }
        _lastBytes = 0;
        _lastSample = 0;
        _speed = 0;
        Run(SourcePrefetch.Failed && ContentUpdateStatus.Current.CatalogHash.Length > 0 ? SourcePrefetch.Run() : SignedCatalogProvider.RunAsync());
    }

    private static void OpenDownloadPage()
    {
        if (MobileBoot.DownloadPageUrl is { Length: > 0 } page)
            Platform.OpenAddress(page);
    }
}
