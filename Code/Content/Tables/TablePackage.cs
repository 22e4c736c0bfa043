using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Velquor.Content;

/// <summary>All game tables of one language and content version, read by logical name out of one file image.</summary>
public sealed partial class TablePackage
{
    /// <summary>The first four bytes of every package.</summary>
    public const string Magic = "VTP1";

    /// <summary>The only accepted format.</summary>
    public const int Format = 1;

    internal const int MaxTables = 100_000;
    private const int MinSize = 21;
    private const int MinEntrySize = 6;

    private readonly byte[] _data;
    private readonly Dictionary<string, (int Offset, int Length)> _index = new(StringComparer.OrdinalIgnoreCase);

    private TablePackage(byte[] data, string source, string sha256)
    {
        _data = data;
        Source = source;
        Sha256 = sha256;
    }

    /// <summary>The content version that the tables belong to.</summary>
    public long ContentVersion { get; private set; }

    /// <summary>The language code of the texts, for example "tr".</summary>
    public string Lang { get; private set; } = "";

    /// <summary>Where the package was read from.</summary>
    public string Source { get; }

    /// <summary>Digest of the whole file in lower-case hexadecimal.</summary>
    public string Sha256 { get; }

    /// <summary>The number of tables.</summary>
    public int Count => _index.Count;

    /// <summary>The logical names of all tables.</summary>
    public IReadOnlyCollection<string> Names => _index.Keys;

    /// <summary>Reads the package file at <paramref name="path"/>; throws as <see cref="Parse"/> does.</summary>
    public static TablePackage Load(string path, string? expectedSha256) =>
        Parse(File.ReadAllBytes(path), expectedSha256, path);

    /// <summary>
    /// Opens a package over its file image, which it keeps. Throws <see cref="InvalidDataException"/> for a damaged one
    /// and for one whose digest differs from the expected digest (empty: any).
    /// </summary>
    public static TablePackage Parse(byte[]? data, string? expectedSha256, string source)
    {
        if (data is null || data.Length < MinSize)
            throw new InvalidDataException("tablo paketi kısa");

        var sha256 = Sha256Hex(data);
        if (!string.IsNullOrEmpty(expectedSha256) && !sha256.Equals(expectedSha256, StringComparison.OrdinalIgnoreCase))
            throw new InvalidDataException("tablo paketi özeti manifestle tutmuyor");

        var package = new TablePackage(data, source, sha256);
        package.ReadIndex();
        return package;
    }

    /// <summary>Hands out a copy of a table's bytes; false when there is no such table.</summary>
    public bool TryGetTable(string? name, out byte[] table)
    {
        if (string.IsNullOrEmpty(name) || !_index.TryGetValue(name, out var place))
        {
            table = [];
            return false;
        }
        table = _data.AsSpan(place.Offset, place.Length).ToArray();
        ReadObserver?.Invoke(name, null, table.Length);
        return true;
    }

    /// <summary>Whether there is a table of this name.</summary>
    public bool Contains(string? name) => !string.IsNullOrEmpty(name) && _index.ContainsKey(name);

    /// <summary>The SHA-256 digest as 64 lower-case hexadecimal digits.</summary>
    public static string Sha256Hex(ReadOnlySpan<byte> data) => Convert.ToHexStringLower(SHA256.HashData(data));

    private void ReadIndex()
    {
        var at = 0;
        if (Encoding.ASCII.GetString(Take(ref at, 4)) != Magic)
            throw new InvalidDataException("tablo paketi imi yok (VTP1)");

        var format = TakeUInt32(ref at);
        if (format != Format)
            throw new InvalidDataException(Text($"tablo paketi biçimi {format} (beklenen {Format})"));

        ContentVersion = BinaryPrimitives.ReadInt64LittleEndian(Take(ref at, 8));
        Lang = Encoding.ASCII.GetString(Take(ref at, Take(ref at, 1)[0]));

        var count = TakeUInt32(ref at);
        if (count > MaxTables)
            throw new InvalidDataException(Text($"tablo paketi: bozuk tablo sayısı {count}"));

        _index.EnsureCapacity(Math.Min((int)count, (_data.Length - at) / MinEntrySize));
        for (var i = 0; i < count; i++)
        {
            var name = Encoding.UTF8.GetString(Take(ref at, BinaryPrimitives.ReadUInt16LittleEndian(Take(ref at, 2))));
            var length = TakeUInt32(ref at);
            var offset = at;
            Take(ref at, length);
            if (!_index.TryAdd(name, (offset, (int)length)))
                throw new InvalidDataException("tablo paketi: tekrarlanan ad " + name);
        }
        if (at != _data.Length)
            throw new InvalidDataException(Text($"tablo paketi: sonda {_data.Length - at} fazla bayt"));
    }

    private uint TakeUInt32(ref int at) => BinaryPrimitives.ReadUInt32LittleEndian(Take(ref at, 4));

    private ReadOnlySpan<byte> Take(ref int at, uint length)
    {
        if (length > (uint)(_data.Length - at))
            throw new InvalidDataException("tablo paketi beklenmedik sonda bitiyor");
        var bytes = _data.AsSpan(at, (int)length);
        at += (int)length;
        return bytes;
    }

    private static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
