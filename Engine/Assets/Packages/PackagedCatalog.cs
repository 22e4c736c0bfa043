/*
 * Reads a binary catalog into sorted entries and answers lookups from them without opening a
 * package. Read checks order and references while it parses, and builds the object only at the
 * end, so the binary search can rely on what it finds. Entries share the Package objects, which
 * map their files on first use. Close lets those mappings go, while Leave also ends the mark that
 * Hold sets and IsHeld looks for.
 */
namespace Ombra;

/// <summary>Lists what lies in packages.</summary>
internal sealed class PackagedCatalog : Catalog
{
    private readonly Package[] packages;
    private readonly PackagedEntry[] entries; // sorted by key and kind
    private string[]? keys;
    private FileStream? hold;

    private PackagedCatalog(string id, string file, string platform, Package[] packages, PackagedEntry[] entries) : base(id, file)
    {
        Platform = platform;
        this.packages = packages;
        this.entries = entries;
    }

    internal string Platform { get; }

    internal IReadOnlyList<Package> Packages => packages;

    internal IReadOnlyList<PackagedEntry> Entries => entries;

    public override IReadOnlyList<string> Keys => keys ??= [.. entries.Select(static e => e.Key).Distinct()];

    /// <exception cref="InvalidDataException">The file is no catalog or a damaged one.</exception>
    internal static PackagedCatalog Read(string id, string file)
    {
        var bytes = new ByteCursor(System.IO.File.ReadAllBytes(file));
        bytes.Begin(CatalogFormat.CatalogMagic, CatalogFormat.Version);
        var platform = bytes.Text();
        var folder = Path.GetDirectoryName(Path.GetFullPath(file))!;
        // The least that a package takes here: the length of its name, its size and its hash.
        var packages = new Package[bytes.Count(bytes.Take<uint>(), 2 + 8 + 32)];
        for (var i = 0; i < packages.Length; i++)
            packages[i] = new Package(bytes.Text(), bytes.Take<long>(), bytes.Take<byte>(32).ToArray(), folder);
        var labels = bytes.Texts();
        var entries = new PackagedEntry[bytes.Count(bytes.Take<uint>(), CatalogFormat.SmallestEntry)];
        for (var i = 0; i < entries.Length; i++)
        {
            // The array goes in while partly empty: an entry may need one that comes later, so it
            // keeps numbers and looks them up when asked.
            entries[i] = Entry(ref bytes, packages, labels, entries);
            // Equal neighbours are refused too, so a key and kind occur once.
            if (i > 0 && Compare(entries[i - 1], entries[i].Key, entries[i].Kind) >= 0)
                throw new InvalidDataException($"\"{entries[i].Key}\" stands in the wrong place.");
        }
        bytes.End();
        return new PackagedCatalog(id, file, platform, packages, entries);
    }

    internal override PackagedEntry? Find(string key, AssetKind kind)
    {
        var at = From(key, kind);
        return at < entries.Length && Compare(entries[at], key, kind) == 0 ? entries[at] : null;
    }

    internal override IEnumerable<AssetEntry> Under(string keyOrLabel)
    {
        // Kinds are read from a byte, so none sorts before 0 and this starts at the key's first
        // entry.
        for (var i = From(keyOrLabel, 0); i < entries.Length && entries[i].Key == keyOrLabel; i++)
            yield return entries[i];
        // The order of the entries says nothing about labels, so this goes through the whole list.
        foreach (var entry in entries)
            if (entry.Labels.Contains(keyOrLabel))
                yield return entry;
    }

    /// <summary>Lets builders see that a program uses the packages.</summary>
    internal void Hold() => hold ??= new FileStream(File, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);

    /// <summary>Whether a program holds the catalog of a file.</summary>
    internal static bool IsHeld(string file)
    {
        // Opening the file with no sharing fails while a hold on it is open. A missing file is not
        // held; any other IOException counts as held.
        try
        {
            using var alone = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None);
            return false;
        }
        catch (IOException e)
        {
            return e is not (FileNotFoundException or DirectoryNotFoundException);
        }
    }

    internal override void Close()
    {
        foreach (var package in packages)
            package.Close();
    }

    internal override void Leave()
    {
        hold?.Dispose();
        hold = null;
        Close();
    }

    /// <summary>
    /// Whoever writes a catalog has to sort by this same order, or Read refuses it.
    /// </summary>
    internal static int Compare(AssetEntry entry, string key, AssetKind kind)
    {
        var order = string.CompareOrdinal(entry.Key, key);
        return order != 0 ? order : entry.Kind.CompareTo(kind);
    }

    private static PackagedEntry Entry(ref ByteCursor bytes, Package[] packages, string[] labels, PackagedEntry[] all)
    {
        var key = bytes.Text();
        var kind = (AssetKind)bytes.Take<byte>();
        int package = bytes.Take<ushort>();
        var offset = bytes.Take<long>();
        uint length = bytes.Take<uint>(), unpacked = bytes.Take<uint>();
        // Equal lengths mean that the asset lies there unpacked. Otherwise it is a block: 100
        // bytes for 300 pass, since 300 is no more than 100 * 255, but 300 for 100 do not.
        var isWhole = length == unpacked && length <= int.MaxValue;
        if (package >= packages.Length || !isWhole && !UnpackedBytes.MayUnpack(length, unpacked) || !Enum.IsDefined(kind))
            throw new InvalidDataException($"\"{key}\" cannot be anywhere.");
        var checksum = bytes.Take<uint>();
        var source = bytes.Take<ulong>();
        var itsLabels = bytes.Take<ushort>(bytes.Take<byte>()).ToArray();
        var needs = bytes.Take<uint>(bytes.Take<ushort>()).ToArray();
        if (Array.Exists(itsLabels, l => l >= labels.Length) || Array.Exists(needs, n => n >= all.Length))
            throw new InvalidDataException($"\"{key}\" points to nothing.");
        var entry = new PackagedEntry(key, kind, packages[package], offset, (int)length, (int)unpacked, checksum)
        {
            Source = source, Labels = itsLabels.Length == 0 ? [] : Array.ConvertAll(itsLabels, l => labels[l]),
        };
        entry.Link(needs, all);
        return entry;
    }

    // The first entry that does not stand before this one.
    private int From(string key, AssetKind kind)
    {
        // With keys a, c, e and d wanted: middle 1 is c, so low becomes 2; middle 2 is e, so high
        // becomes 2, and 2 is returned. When all stand before the wanted one it returns
        // entries.Length, so callers check the bound first.
        int low = 0, high = entries.Length;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (Compare(entries[middle], key, kind) < 0)
                low = middle + 1;
            else
                high = middle;
        }
        return low;
    }
}
