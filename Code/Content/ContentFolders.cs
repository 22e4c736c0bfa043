namespace Velquor.Content;

/// <summary>Where content lies on this machine. The host sets both places.</summary>
public static class ContentFolders
{
    private const string Name = "VelquorContent";

    /// <summary>The content that came with the client.</summary>
    public static string BuiltIn { get; set; } = AppContext.BaseDirectory;

    /// <summary>The player's own files.</summary>
    public static string Data { get; set; } = Path.Combine(Path.GetTempPath(), "Velquor");

    /// <summary>A file that came with the client, for the delivery of content.</summary>
    internal static string InBuiltIn(params ReadOnlySpan<string> place) => Path.Combine([BuiltIn, Name, .. place]);

    /// <summary>A file that was downloaded.</summary>
    internal static string InCache(params ReadOnlySpan<string> place) => Path.Combine([Data, Name, .. place]);

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        BuiltIn = AppContext.BaseDirectory;
        Data = Path.Combine(Path.GetTempPath(), "Velquor");
    }
}
