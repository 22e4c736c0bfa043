namespace Velquor.Content;

/// <summary>Names the current content version of a platform. Fields are named as in the file.</summary>
public sealed record ContentPointer(
    string? version = "", string? platform = "", string? channel = "", string? updatedAt = "", string? by = "");
