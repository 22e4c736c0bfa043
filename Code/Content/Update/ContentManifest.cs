namespace Velquor.Content;

/// <summary>Describes a content version: its catalog and the files that the catalog's packages lie in. Fields are named as in the file.</summary>
/// <param name="format">See <see cref="CurrentFormat"/>.</param>
/// <param name="version">The folder of the version.</param>
/// <param name="platform">The folder of the platform.</param>
/// <param name="channel">Where it was published.</param>
/// <param name="builtAt">When.</param>
/// <param name="commit">Out of which sources.</param>
/// <param name="loadPath">Stands before the names of the packages in the catalog.</param>
/// <param name="catalog">The catalog.</param>
/// <param name="totalSize">Bytes of all files.</param>
/// <param name="files">The files.</param>
public sealed record ContentManifest(
    int format = 0, string? version = "", string? platform = "", string? channel = "", string? builtAt = "", string? commit = "",
    string? loadPath = "", ContentCatalogInfo? catalog = null, long totalSize = 0, List<ContentFile>? files = null)
{
    /// <summary>The only accepted format.</summary>
    public const int CurrentFormat = 1;

    /// <summary>The file that names the current version.</summary>
    public const string PointerName = "current.json";

    /// <summary>The file that describes a version.</summary>
    public const string FileName = "content_manifest.json";
}
