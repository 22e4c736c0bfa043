namespace Velquor.Content;

/// <summary>The one account of how far the content's update has come. Main thread only.</summary>
public sealed class ContentUpdateStatus
{
    /// <summary>How the message begins when the catalog could not be stored.</summary>
    public const string Unwritten = "katalog diske yazılamadı: ";

    private ContentUpdateStatus()
    {
    }

    /// <summary>The only instance.</summary>
    public static ContentUpdateStatus Current { get; private set; } = new();

    /// <summary>Raised after every change of the state or the progress.</summary>
    public static event Action<ContentUpdateStatus>? Changed;

    public ContentUpdateState State { get; private set; } = ContentUpdateState.Idle;

    /// <summary>Of the last failure.</summary>
    public ContentUpdateError Error { get; private set; }

    /// <summary>What is being done or went wrong, in Turkish.</summary>
    public string Message { get; private set; } = "";

    /// <summary>The content version that the server names.</summary>
    public string Version { get; private set; } = "";

    /// <summary>The hash of the installed catalog.</summary>
    public string CatalogHash { get; private set; } = "";

    /// <summary>The address of the version's files.</summary>
    public string VersionUrl { get; private set; } = "";

    /// <summary>The content version of the installed table package.</summary>
    public long TablesVersion { get; private set; }

    /// <summary>Received of the current download.</summary>
    public long DownloadedBytes { get; private set; }

    /// <summary>Expected of the current download.</summary>
    public long TotalBytes { get; private set; }

    public bool IsReady => State == ContentUpdateState.Ready;

    public bool IsFailed => State == ContentUpdateState.Failed;

    /// <summary>Enters a state, logs it and tells everybody.</summary>
    public void Set(ContentUpdateState state, string? message, ContentUpdateError error)
    {
        Message = message ?? "";
        State = state;
        Error = error;
        if (state == ContentUpdateState.Failed)
            Log.warn("Velquor: içerik — {}: {}", error.ToString(), Message);
        else if (state != ContentUpdateState.Disabled)
            Log.info("Velquor: içerik — {}", Message.Length == 0 ? state.ToString() : $"{state}: {Message}");
        Raise();
    }

    /// <summary>Notes how much of a download has come, and tells everybody.</summary>
    public void SetProgress(long done, long total)
    {
        DownloadedBytes = done;
        TotalBytes = total;
        Raise();
    }

    public void SetVersion(string? version, string? versionUrl)
    {
        Version = version ?? "";
        VersionUrl = versionUrl ?? "";
    }

    public void SetCatalogHash(string? hash) => CatalogHash = hash ?? "";

    public void SetTablesVersion(long version) => TablesVersion = version;

    /// <summary>Tells everybody how things stand. A handler that throws ends the round, but not the update.</summary>
    public void Raise()
    {
        try
        {
            Changed?.Invoke(this);
        }
        catch (Exception e)
        {
            Log.error("Velquor: içerik — {}", e.ToString());
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Changed = null;
        Current = new ContentUpdateStatus();
    }
}
