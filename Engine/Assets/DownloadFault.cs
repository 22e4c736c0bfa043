namespace Ombra;

/// <summary>What ended a download early.</summary>
public enum DownloadFault
{
    None,

    /// <summary>The server was not reached, refused, or fell silent.</summary>
    Server,

    /// <summary>What came is not what was signed.</summary>
    Damaged,

    /// <summary>It could not be written.</summary>
    Disk,
}
