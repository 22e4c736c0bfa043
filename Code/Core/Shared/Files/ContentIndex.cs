using System.Buffers.Binary;

namespace Velquor.Core;

/// <summary>Where each file of the game's data lies: a range of a pack, or a texture asset of its own.</summary>
/// <remarks>
/// Little-endian: "VCI1"; u32 count of packs, each u16 length and UTF-8 address; u32 count of entries, each u16 length and
/// UTF-8 key, then the fields of <see cref="Entry"/> in their order and widths. <see cref="ContentIndexWriter"/> writes it.
/// </remarks>
public sealed class ContentIndex
{
    internal const int EntrySize = 21;

    private readonly Dictionary<string, Entry> _entries;
    private readonly string[] _packs;
    private Dictionary<string, List<string>>? _folders; // for those who ask what there is, which the game hardly does

    private ContentIndex(string[] packs, Dictionary<string, Entry> entries) => (_packs, _entries) = (packs, entries);

    internal static ReadOnlySpan<byte> Magic => "VCI1"u8;

    /// <summary>The number of entries.</summary>
    public int Count => _entries.Count;

    /// <summary>The number of packs.</summary>
    public int PackCount => _packs.Length;

    /// <summary>Reads an index.</summary>
    /// <exception cref="InvalidDataException">The bytes are no index; the message names the fault.</exception>
    public static ContentIndex Parse(byte[] bytes)
    {
        var reader = new AssetReader(bytes, Magic);
        var packs = new string[reader.Count(smallest: 2)];
        for (var i = 0; i < packs.Length; i++)
            packs[i] = reader.Text();

        var count = reader.Count(smallest: 2 + EntrySize);
        var entries = new Dictionary<string, Entry>(count, StringComparer.Ordinal);
        for (var i = 0; i < count; i++)
        {
            var key = reader.Text();
            if (!entries.TryAdd(key, Entry.Read(reader.Take(EntrySize))))
                throw new InvalidDataException($"anahtar iki kez var: {key}");
        }
        reader.End();
        return new ContentIndex(packs, entries);
    }

    /// <summary>The address of a pack, null when there is no such number.</summary>
    public string? PackAddress(int no) => (uint)no < (uint)_packs.Length ? _packs[no] : null;

    /// <summary>Whether there is an entry of any kind.</summary>
    public bool Contains(string? key) => key != null && _entries.ContainsKey(key);

    /// <summary>The entry of a key as <see cref="ContentSource.Normalize(string?)"/> gives it.</summary>
    public bool TryGet(string? key, out Entry entry)
    {
        entry = default;
        return key != null && _entries.TryGetValue(key, out entry);
    }

    /// <summary>The listed names of one folder that match a pattern, in order; none for an unknown folder.</summary>
    public string[] List(string dirKey, string? wildcard) =>
        (_folders ??= Folders()).TryGetValue(dirKey, out var names) ? [.. names.Where(name => ContentSource.WildcardMatch(name, wildcard))] : [];

    private Dictionary<string, List<string>> Folders()
    {
        var folders = new Dictionary<string, List<string>>(StringComparer.Ordinal);
        foreach (var (key, entry) in _entries)
        {
            if ((entry.Flags & Entry.NotListed) != 0)
                continue;
            var slash = key.LastIndexOf('/');
            var folder = slash < 0 ? "" : key[..slash];
            if (!folders.TryGetValue(folder, out var names))
                folders[folder] = names = [];
            names.Add(key[(slash + 1)..]);
        }
        foreach (var names in folders.Values)
            names.Sort(StringComparer.Ordinal);
        return folders;
    }

    /// <summary>One file of the data.</summary>
    public readonly record struct Entry(
        byte Kind, ushort Pack, uint Offset, uint Length, ushort Width, ushort Height, int D3DFormat, byte Mips, byte Flags)
    {
        /// <summary>Values of <see cref="Kind"/>.</summary>
        public const byte Raw = 1, Texture = 2;

        /// <summary>Bits of <see cref="Flags"/>.</summary>
        public const byte HasPixels = 1, Broken = 2, NotListed = 4;

        /// <summary>A range of a pack.</summary>
        public bool IsRaw => Kind == Raw;

        /// <summary>A texture asset of its own.</summary>
        public bool IsTexture => Kind == Texture;

        /// <summary>Whether the texture's pixels can be read back.</summary>
        public bool Readable => (Flags & HasPixels) != 0;

        /// <summary>Whether the texture could not be brought in.</summary>
        public bool ImportError => (Flags & Broken) != 0;

        internal static Entry Read(ReadOnlySpan<byte> from) => new(
            from[0],
            BinaryPrimitives.ReadUInt16LittleEndian(from[1..]),
            BinaryPrimitives.ReadUInt32LittleEndian(from[3..]),
            BinaryPrimitives.ReadUInt32LittleEndian(from[7..]),
            BinaryPrimitives.ReadUInt16LittleEndian(from[11..]),
            BinaryPrimitives.ReadUInt16LittleEndian(from[13..]),
            BinaryPrimitives.ReadInt32LittleEndian(from[15..]),
            from[19],
            from[20]);
    }
}
