namespace Velquor.Content;

/// <summary>Names the newest table content version.</summary>
public sealed record TablePackagePointer(long contentVersion = 0);

/// <summary>Describes the table packages of one content version.</summary>
public sealed record TablePackageManifest(long contentVersion = 0, int format = 0, string? created = null, TablePackageFiles? files = null);

/// <summary>One package for each language.</summary>
public sealed record TablePackageFiles(TablePackageFile? tr = null, TablePackageFile? en = null)
{
    /// <summary>The Turkish package for "tr" in any case, the English one for every other code.</summary>
    public TablePackageFile? For(string? lang) =>
        string.Equals(lang, "tr", StringComparison.OrdinalIgnoreCase) ? tr : en;
}

/// <summary>Name, length and SHA-256 digest (hexadecimal) of a package file.</summary>
public sealed record TablePackageFile(string? name = null, long size = 0, string? sha256 = null);
