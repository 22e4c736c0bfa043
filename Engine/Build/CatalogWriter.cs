/*
 * Builds the catalog in memory as one byte array: a header, the packages, a shared table of
 * labels, then the assets. Assets refer to packages, labels and each other by position, so the
 * order of the arrays and of the writes has to match what the reader expects.
 */
namespace Ombra;

/// <summary>Writes catalogs as <see cref="PackagedCatalog"/> reads them.</summary>
internal sealed class CatalogWriter(string platform, string loadPath, WrittenPackage[] packages, WrittenAsset[] assets)
{
    /// <exception cref="InvalidDataException">An asset needs one that is not there.</exception>
    internal byte[] Write()
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(CatalogFormat.CatalogMagic);
        writer.Write(CatalogFormat.Version);
        writer.WriteText(platform);
        writer.Write(packages.Length);
        foreach (var package in packages)
        {
            writer.WriteText(loadPath + Path.GetFileName(package.File));
            writer.Write(package.Size);
            writer.Write(package.Hash);
        }
        // Ordinal order is what the binary search below relies on; sorted by another comparer, a
        // label could be missed.
        string[] labels = [.. assets.SelectMany(static a => a.Labels).Distinct().Order(StringComparer.Ordinal)];
        writer.WriteTexts(labels);

        var numbers = assets.Index().ToDictionary(static a => new AssetRef(a.Item.Key, a.Item.Kind), static a => a.Index);
        writer.Write(assets.Length);
        foreach (var asset in assets)
        {
            writer.WriteText(asset.Key);
            writer.Write((byte)asset.Kind);
            writer.Write((ushort)Array.FindIndex(packages, p => Path.GetFileNameWithoutExtension(p.File) == asset.Package));
            writer.Write(asset.Offset);
            writer.Write(asset.Length);
            writer.Write(asset.Unpacked);
            writer.Write(asset.Checksum);
            writer.Write(asset.Source);
            // More than 255 labels, or more than 65535 needs below, throw an OverflowException
            // instead of wrapping the count and shifting all that is read after it.
            writer.Write(checked((byte)asset.Labels.Length));
            foreach (var label in asset.Labels)
                writer.Write((ushort)Array.BinarySearch(labels, label, StringComparer.Ordinal));
            int[] needs = [.. asset.Needs.Select(need => Number(numbers, asset, need)).Distinct().Order()];
            writer.Write(checked((ushort)needs.Length));
            foreach (var need in needs)
                writer.Write(need);
        }
        return file.ToArray();
    }

    private static int Number(Dictionary<AssetRef, int> numbers, WrittenAsset asset, AssetRef need)
    {
        // A need that is not listed itself may be met by the atlas that SpriteOf gives. Two
        // sprites of one atlas then yield the same number, which Write stores once.
        if (numbers.TryGetValue(need, out var number) || need.SpriteOf(out var atlas) is not null && numbers.TryGetValue(atlas, out number))
            return number;
        throw new InvalidDataException($"{asset} needs {need.Kind} \"{need.Key}\", which is not there.");
    }
}
