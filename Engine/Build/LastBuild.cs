namespace Ombra;

/// <summary>The packages that a folder has already. All of them are checked side by side, from the first question on.</summary>
internal sealed class LastBuild
{
    private readonly PackagedCatalog? catalog;
    private readonly Dictionary<Package, Task<WrittenPackage?>> files = [];
    private readonly ILookup<Package, PackagedEntry> entries;

    internal LastBuild(string folder)
    {
        catalog = Read(Path.Combine(Path.GetFullPath(folder), PackageWriter.CatalogName));
        entries = (catalog?.Entries ?? []).ToLookup(static e => e.Package);
        foreach (var package in catalog?.Packages ?? [])
            files[package] = Task.Run(() => WrittenPackage.Of(package));
    }

    internal bool IsWhole => catalog is not null && files.Values.All(static f => f.GetAwaiter().GetResult() is not null);

    /// <summary>From now on the files may be replaced.</summary>
    internal void Release() => Task.WaitAll(files.Values);

    /// <summary>The catalog with its packages; null when there is none, or a damaged one.</summary>
    internal static PackagedCatalog? Read(string file)
    {
        if (!File.Exists(file))
            return null;
        try
        {
            var catalog = PackagedCatalog.Read("", file);
            foreach (var package in catalog.Packages)
                package.Locate();
            return catalog;
        }
        catch (InvalidDataException)
        {
            return null; // then everything is made anew
        }
    }

    /// <summary>The package with some bytes in it, and all that it holds; null when it is not there, or not what the catalog says.</summary>
    internal (WrittenPackage File, WrittenAsset[] Assets)? Find(string key)
    {
        if (catalog?.Find(key, AssetKind.Bytes)?.Package is not { } package || files[package].GetAwaiter().GetResult() is not { } file)
            return null;
        return (file, [.. entries[package].Select(e => WrittenAsset.Of(e, Path.GetFileNameWithoutExtension(file.File)))]);
    }
}
