namespace Velquor.Content;

/// <summary>The catalog of a content version: name, length and SHA-256 digest of its file, and the hash that servers are told.</summary>
public sealed record ContentCatalogInfo(string? name = "", long size = 0, string? sha256 = "", string? hash = "");
