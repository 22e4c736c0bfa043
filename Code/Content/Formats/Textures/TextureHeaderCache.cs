using System.Globalization;
using System.Text;

namespace Velquor.Content.Formats;

/// <summary>Remembers the headers of texture files in a text file, so that an unchanged file is not opened again.</summary>
public sealed class TextureHeaderCache
{
    /// <summary>Where the cache file lies in a project folder.</summary>
    public const string ProjectRelativePath = "Library/Velquor/source_tex_headers.tsv";

    /// <summary>The first line of every cache file.</summary>
    public const string Header = "# velquor qtf basliklari 1\tbayt\tyazma\tsurum\tgenislik\tyukseklik\tbicim\tmip";

    private readonly Dictionary<string, Entry> _map = new(StringComparer.Ordinal);

    private readonly record struct Entry(long Length, long WriteTicks, TextureFileHeader H);

    /// <summary>Whether something changed since the cache was loaded or saved.</summary>
    public bool Dirty { get; private set; }

    /// <summary>The number of remembered headers.</summary>
    public int Count => _map.Count;

    /// <summary>The cache in the file at <paramref name="path"/>; an empty one when there is none or it cannot be read.</summary>
    public static TextureHeaderCache Load(string path)
    {
        try
        {
            return File.Exists(path) ? Parse(File.ReadAllText(path).Split('\n')) : new TextureHeaderCache();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return new TextureHeaderCache();
        }
    }

    /// <summary>The cache in these lines; damaged lines are left out, and another first line makes an empty cache.</summary>
    public static TextureHeaderCache Parse(IEnumerable<string> lines)
    {
        var cache = new TextureHeaderCache();
        var first = true;
        foreach (var line in lines)
        {
            var text = line.EndsWith('\r') ? line[..^1] : line;
            if (first)
            {
                if (text != Header)
                    break;
                first = false;
            }
            else if (TryParse(text.Split('\t'), out var entry))
            {
                cache._map[text[..text.IndexOf('\t')]] = entry;
            }
        }
        return cache;
    }

    /// <summary>The remembered header of a file that has still the same length and write time.</summary>
    public bool TryGet(string? key, long length, long writeTicks, out TextureFileHeader header)
    {
        header = default;
        if (key == null || !_map.TryGetValue(key, out var entry) || entry.Length != length || entry.WriteTicks != writeTicks)
            return false;
        header = entry.H;
        return true;
    }

    /// <summary>Remembers a header; a key that is empty or would break the lines of the file is ignored.</summary>
    public void Put(string key, long length, long writeTicks, TextureFileHeader header)
    {
        if (string.IsNullOrEmpty(key) || key.AsSpan().ContainsAny('\t', '\n'))
            return;
        _map[key] = new Entry(length, writeTicks, header);
        Dirty = true;
    }

    /// <summary>Writes the text of the cache file.</summary>
    public void WriteTo(TextWriter writer)
    {
        writer.Write(Header + "\n");
        foreach (var (key, (length, writeTicks, h)) in _map.OrderBy(pair => pair.Key, StringComparer.Ordinal))
        {
            writer.Write(string.Create(CultureInfo.InvariantCulture,
                $"{key}\t{length}\t{writeTicks}\t{h.Version}\t{h.Width}\t{h.Height}\t{h.D3DFormat}\t{(h.MipMap ? 1 : 0)}\n"));
        }
    }

    /// <summary>Replaces the cache file when something changed; false when there was nothing to do or it could not be written.</summary>
    public bool Save(string path)
    {
        if (!Dirty)
            return false;
        try
        {
            using var text = new StringWriter();
            WriteTo(text);
            WholeFile.Replace(path, Encoding.UTF8.GetBytes(text.ToString()));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
        Dirty = false;
        return true;
    }

    private static bool TryParse(string[] fields, out Entry entry)
    {
        entry = default;
        if (fields.Length != 8 || fields[0].Length == 0 || fields[7] is not ("0" or "1"))
            return false;
        if (!TryNumber(fields[1], out long length) || !TryNumber(fields[2], out long writeTicks))
            return false;
        if (!TryNumber(fields[3], out int version) || !TryNumber(fields[4], out int width)
            || !TryNumber(fields[5], out int height) || !TryNumber(fields[6], out int format))
            return false;
        if (width < 1 || height < 1)
            return false;
        entry = new Entry(length, writeTicks, new TextureFileHeader(version, width, height, format, fields[7] == "1"));
        return true;
    }

    private static bool TryNumber<T>(string text, out T value) where T : struct, ISpanParsable<T>, System.Numerics.IBinaryInteger<T> =>
        T.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value);
}
