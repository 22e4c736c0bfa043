namespace Velquor.Content;

/// <summary>How far the update of the content has come.</summary>
public enum ContentUpdateState
{
    /// <summary>No content server is used.</summary>
    Disabled,

    /// <summary>Nothing has happened yet.</summary>
    Idle,

    /// <summary>The server is asked what is new.</summary>
    Checking,

    Downloading,

    /// <summary>The content is installed and can be used.</summary>
    Ready,

    /// <summary>The last run failed.</summary>
    Failed,
}
