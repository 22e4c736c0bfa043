namespace Velquor.Content;

/// <summary>Where a client that is started from an icon finds its servers. Fields are named as in the file.</summary>
/// <param name="siteUrl">The game's web site.</param>
/// <param name="contentRoot">Where the content is published.</param>
/// <param name="gateHost">The log-in server.</param>
/// <param name="gatePort">Its port.</param>
/// <param name="channel">"stable" or "dev".</param>
/// <param name="platform">What the file was made for.</param>
/// <param name="version">The client that it was made for.</param>
/// <param name="builtAt">When it was made.</param>
public sealed record MobileBootConfig(
    string? siteUrl = "", string? contentRoot = "", string? gateHost = "", int gatePort = 0, string? channel = "stable",
    string? platform = "", string? version = "", string? builtAt = "");
