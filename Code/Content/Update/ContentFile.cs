namespace Velquor.Content;

/// <summary>A file of a content version.</summary>
public sealed record ContentFile(string? path = "", long size = 0, string? sha256 = "", uint crc = 0);
