namespace Velquor.Practice.Builder;

/// <summary>Lets a <see cref="Recipe"/> make assets of the engine: each becomes a file, whose name tells where it belongs.</summary>
internal static class KeptAssets
{
    private const char Separator = '\t';

    /// <summary>The files of all assets that <paramref name="add"/> adds.</summary>
    public static IEnumerable<DataFile> Of(Action<PackageWriter> add)
    {
        var packages = new PackageWriter(Assets.PlatformFolder);
        add(packages);
        return packages.Made().Select(asset => new DataFile(string.Join(Separator, [asset.Key, $"{asset.Kind}", asset.Package, .. asset.Labels]), asset.Stored));
    }

    /// <summary>Adds what <see cref="Of"/> gave.</summary>
    public static void AddKept(this PackageWriter packages, IEnumerable<DataFile> files)
    {
        var before = packages.Package;
        foreach (var (name, stored) in files)
        {
            var fields = name.Split(Separator);
            packages.Package = fields[2];
            packages.Add(fields[0], Enum.Parse<AssetKind>(fields[1]), stored, fields[3..]);
        }
        packages.Package = before;
    }
}
