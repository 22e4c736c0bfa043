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

    /// <summary>Adds what <see cref="Of"/> gave, in packages of their own, which a build leaves alone while they stay the same.</summary>
    /// <param name="packages">Get the assets.</param>
    /// <param name="folder">Where the packages will be saved.</param>
    /// <param name="files">The assets.</param>
    /// <param name="label">Says when a client fetches them, if their own labels don't.</param>
    public static void AddKept(this PackageWriter packages, string folder, IEnumerable<DataFile> files, string? label = null)
    {
        foreach (var package in files.GroupBy(file => file.Name.Split(Separator)[2]))
        {
            KeptPackages.Add(packages, folder, package, package.Key, label, () =>
            {
                foreach (var (name, stored) in package)
                {
                    var fields = name.Split(Separator);
                    packages.Add(fields[0], Enum.Parse<AssetKind>(fields[1]), stored, fields[3..]);
                }
            });
        }
    }
}
