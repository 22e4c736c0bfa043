namespace Velquor.Core;

/// <summary>Collects packs and entries and writes the index that <see cref="ContentIndex"/> reads.</summary>
public sealed class ContentIndexWriter
{
    private readonly List<string> _packs = [];
    private readonly SortedDictionary<string, ContentIndex.Entry> _entries = new(StringComparer.Ordinal);

    /// <summary>Adds a pack by its address in the asset packages; gives its number.</summary>
    public ushort AddPack(string address)
    {
        _packs.Add(address);
        return checked((ushort)(_packs.Count - 1));
    }

    /// <summary>Adds a file under its legacy path, which must be new.</summary>
    public void Add(string path, ContentIndex.Entry entry) => _entries.Add(ContentSource.Normalize(path, ""), entry);

    /// <summary>The whole index; the same packs and entries always give the same bytes.</summary>
    public byte[] ToBytes()
    {
        var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        writer.Write(ContentIndex.Magic);
        writer.Write(_packs.Count);
        foreach (var address in _packs)
            AssetReader.Write(writer, address);
        writer.Write(_entries.Count);
        foreach (var (key, entry) in _entries)
        {
            AssetReader.Write(writer, key);
            writer.Write(entry.Kind);
            writer.Write(entry.Pack);
            writer.Write(entry.Offset);
            writer.Write(entry.Length);
            writer.Write(entry.Width);
            writer.Write(entry.Height);
            writer.Write(entry.D3DFormat);
            writer.Write(entry.Mips);
            writer.Write(entry.Flags);
        }
        return stream.ToArray();
    }
}
