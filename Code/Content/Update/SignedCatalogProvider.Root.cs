namespace Velquor.Content;

// Whether the client takes its content from a server, and from which one.
public static partial class SignedCatalogProvider
{
    /// <summary>The switch before the address of the published content.</summary>
    public const string ContentArg = "-content";

    /// <summary>The file, among those that came with the client, that says that it has no content of its own.</summary>
    public const string RemoteOnlyMarker = "remote_content_only.txt";

    /// <summary>Where the content is published; null when the client was not told.</summary>
    public static string? ContentRoot => CommandLine.After(ContentArg) ?? (MobileBoot.Config?.contentRoot is { Length: > 0 } root ? root : null);

    /// <summary>Whether the content comes from a server.</summary>
    public static bool RemoteRequested => !string.IsNullOrEmpty(ContentRoot);

    /// <summary>Whether this client has no content of its own.</summary>
    public static bool RemoteOnlyBuild => MobileBoot.Active || File.Exists(ContentFolders.InBuiltIn(RemoteOnlyMarker));

    /// <summary>Whether the client needs a content server and knows none.</summary>
    public static bool RemoteMissing => RemoteOnlyBuild && !RemoteRequested;
}
