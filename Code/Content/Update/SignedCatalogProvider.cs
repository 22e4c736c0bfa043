using System.Collections;

namespace Velquor.Content;

/// <summary>
/// Brings the content up to date before the game starts: pointer, signed manifest, asset catalog and table package. Nothing that was
/// installed is touched before its successor was checked.
/// </summary>
public static partial class SignedCatalogProvider
{
    /// <summary>The engine's packages.</summary>
    public static IAssetPackages? HostPackages;

    /// <summary>What the last complete run read.</summary>
    internal static ContentDocuments? Documents;

    private static bool s_Running;

    /// <summary>
    /// Decides before the first scene what the content is. An update runs as <see cref="RunAsync"/>, behind a screen that shows how far
    /// it is; a program without one calls <see cref="EnsureReady"/>.
    /// </summary>
    public static void AutoStart()
    {
        var status = ContentUpdateStatus.Current;
        if (RemoteMissing)
            status.Set(ContentUpdateState.Failed, "bu build içeriği raftan indirir; -content verilmedi", ContentUpdateError.Config);
        else if (!RemoteRequested)
            status.Set(ContentUpdateState.Disabled, "gömülü katalog (-content yok)", ContentUpdateError.None);
    }

    /// <summary>Updates the content before it returns; true when it can be used then.</summary>
    public static bool EnsureReady()
    {
        if (!RemoteRequested)
            return false;
        if (!ContentUpdateStatus.Current.IsReady)
        {
            foreach (var _ in Run(blocking: true))
            {
            }
        }
        return ContentUpdateStatus.Current.IsReady;
    }

    /// <summary>Updates the content with a step in each frame.</summary>
    public static IEnumerator RunAsync() => (RemoteRequested ? Run(blocking: false) : Array.Empty<object>()).GetEnumerator();

    /// <summary>One run; it ends at once while another one is under way.</summary>
    public static IEnumerable Run(bool blocking)
    {
        if (s_Running)
            yield break;
        var run = new ContentUpdateRun(HostPackages!, blocking, ContentUpdateStatus.Current);
        var steps = run.Steps(ContentRoot?.Trim() ?? "").GetEnumerator();
        s_Running = true;
        try
        {
            while (Advance(steps))
                yield return steps.Current;
        }
        finally
        {
            s_Running = false;
            ((IDisposable)steps).Dispose();
        }
    }

    /// <summary>Says that the packages of the installed version are here: from now on a client without the server starts with it.</summary>
    public static void KeepVersion() => Documents?.Keep();

    private static bool Advance(IEnumerator steps)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception e)
        {
            ContentUpdateStatus.Current.Set(ContentUpdateState.Failed, "beklenmeyen hata: " + e.Message, ContentUpdateError.Manifest);
            Log.Fault(e);
            return false;
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        HostPackages = null;
        Documents = null;
        s_Running = false;
    }
}
