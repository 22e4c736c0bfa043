/*
 * Looks assets up straight in the file system and keeps no list, so each call sees the files as
 * they are at that moment. Keys are paths without their endings; a lookup goes the other way and
 * tries the endings of the wanted kind.
 */
namespace Ombra;

/// <summary>A folder whose files are assets: "ui/a.png" is the texture and the sprite "ui/a". Each is read anew for each load.</summary>
internal sealed class LooseCatalog(string id, string folder) : Catalog(id, folder)
{
    public override IReadOnlyList<string> Keys => !Directory.Exists(File) ? [] :
    [
        .. Directory.EnumerateFiles(File, "*", SearchOption.AllDirectories)
            .Select(f => Path.ChangeExtension(Path.GetRelativePath(File, f), null).Replace('\\', '/')).Distinct().Order(StringComparer.Ordinal),
    ];

    internal override AssetEntry? Find(string key, AssetKind kind)
    {
        var path = Path.Combine(File, key);
        if (kind == AssetKind.Atlas)
            return Directory.Exists(path) ? new LooseEntry(key, kind, path) : null;
        var file = AssetSource.Endings(kind).Select(e => path + e).FirstOrDefault(System.IO.File.Exists);
        // Bytes may have any ending: of a.json and a.png the first in ordinal order, a.json, is
        // taken.
        if (kind == AssetKind.Bytes && Directory.Exists(Path.GetDirectoryName(path)))
            file = Directory.EnumerateFiles(Path.GetDirectoryName(path)!, Path.GetFileName(path) + ".*").Order(StringComparer.Ordinal).FirstOrDefault();
        // A .json file that KindOf gives to another kind counts as absent, unless its bytes are
        // wanted.
        if (file is null || file.EndsWith(".json", StringComparison.Ordinal) && kind != AssetKind.Bytes && AssetSource.KindOf(file) is { } other && other != kind)
            return null;
        return new LooseEntry(key, kind, file);
    }

    internal override IEnumerable<AssetEntry> Under(string keyOrLabel) =>
        Enum.GetValues<AssetKind>().Select(kind => Find(keyOrLabel, kind)).OfType<AssetEntry>();
}
