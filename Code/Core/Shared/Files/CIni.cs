using System.Globalization;
using System.Text;

namespace Velquor.Core;

/// <summary>A settings file: sections of "key=value" lines, in which case does not count.</summary>
public sealed partial class CIni
{
    private const int LongestFile = 16 * 1024 * 1024;
    private const string Product = "Velquor";
    private const string FormerProduct = "Tessun";

    /// <summary>Told when settings could not be written, whoever saved them.</summary>
    public static Action? s_OnNotSaved;

    private readonly OrderedDictionary<string, OrderedDictionary<string, string>> _sections = new(StringComparer.OrdinalIgnoreCase);
    private string? _damaged;

    /// <summary>An empty store.</summary>
    public CIni()
    {
    }

    /// <summary>An empty store bound to a file, which is not read yet.</summary>
    public CIni(string? path) => Path = path ?? "";

    /// <summary>The content of a file, or an empty store when that is missing or cannot be read.</summary>
    public static CIni Read(string? path)
    {
        var store = new CIni();
        store.LoadFile(path);
        return store;
    }

    /// <summary>The file of the store.</summary>
    public string Path { get; private set; } = "";

    /// <summary>Replaces the store by the content of a file. False, and the store empty, when it is missing or cannot be read.</summary>
    public bool LoadFile(string? path)
    {
        Path = path ?? "";
        _sections.Clear();
        _own.Clear();
        _damaged = null;
        if (Path.Length == 0 || UserFiles.ReadBytes(Path, LongestFile) is not { } bytes)
            return false;
        if (Parse(bytes))
        {
            TakeForRun();
            return true;
        }
        _damaged = Path;
        Log.warn("CIni: there are no settings in {}", Path);
        return false;
    }

    /// <summary>The text of a key, null when it is missing.</summary>
    public string? GetRaw(string section, string key)
    {
        if (_sections.TryGetValue(section, out var keys) && keys.TryGetValue(key, out var value))
            return value;
        if (!section.Equals(Product, StringComparison.OrdinalIgnoreCase) || GetRaw(FormerProduct, key) is not { } former)
            return null;
        SetString(section, key, former);
        return former;
    }

    /// <summary>The text of a key; when it is missing, the default, which the store then holds.</summary>
    public string GetString(string section, string key, string defaultValue)
    {
        if (GetRaw(section, key) is { } value)
            return value;
        SetString(section, key, defaultValue);
        return defaultValue;
    }

    /// <summary>The number of a key; when it is missing or no number, the default, which the store then holds.</summary>
    public int GetInt(string section, string key, int defaultValue)
    {
        if (int.TryParse(GetRaw(section, key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value))
            return value;
        SetInt(section, key, defaultValue);
        return defaultValue;
    }

    /// <summary>Whether the number of a key differs from 0.</summary>
    public bool GetBool(string section, string key, bool defaultValue) => GetInt(section, key, defaultValue ? 1 : 0) != 0;

    /// <summary>Sets the text of a key.</summary>
    public void SetString(string section, string key, string? value)
    {
        if (!_sections.TryGetValue(section, out var keys))
            _sections[section] = keys = new(StringComparer.OrdinalIgnoreCase);
        keys[key] = value ?? "";
    }

    /// <summary>Sets the number of a key.</summary>
    public void SetInt(string section, string key, int value) =>
        SetString(section, key, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>The keys and values of a section, in the order of the file; none when it is missing.</summary>
    public KeyValuePair<string, string>[] GetSection(string section) =>
        _sections.TryGetValue(section, out var keys) ? [.. keys] : [];

    /// <summary>Writes the store whole. False on any error, also when the file is there but the last load could not read it.</summary>
    public bool SaveFile(string? path)
    {
        if (string.IsNullOrEmpty(path))
            return false;
        PutOwnBack();
        var text = new StringBuilder();
        foreach (var (section, keys) in _sections)
        {
            if (text.Length > 0)
                text.Append("\r\n");
            text.Append('[').Append(section).Append("]\r\n");
            foreach (var (key, value) in keys)
                text.Append(key).Append('=').Append(value.ReplaceLineEndings(" ")).Append("\r\n");
        }
        TakeForRun();
        if (path == _damaged)
            UserFiles.SetAside(path);
        _damaged = null;
        if (UserFiles.WriteText(path, text.ToString()))
            return true;
        s_OnNotSaved?.Invoke();
        return false;
    }

    // Older files are in the client code page.
    private bool Parse(byte[] bytes)
    {
        string text;
        try
        {
            text = new UTF8Encoding(false, throwOnInvalidBytes: true).GetString(bytes);
        }
        catch (DecoderFallbackException)
        {
            text = ClientCodePage.ToUnicodeString(Utilities.Enc.GetString(bytes));
        }

        var section = "";
        var legible = false;
        var content = false;
        foreach (var part in text.AsSpan().TrimStart('\uFEFF').EnumerateLines())
        {
            var line = part.Trim();
            if (line.IsEmpty)
                continue;
            content = true;
            var equals = line.IndexOf('=');
            if (line[0] is ';' or '#')
            {
                legible = true;
            }
            else if (line[0] == '[')
            {
                var end = line.IndexOf(']');
                section = (end < 0 ? line[1..] : line[1..end]).Trim().ToString();
                legible = true;
            }
            else if (equals >= 0)
            {
                SetString(section, line[..equals].Trim().ToString(), line[(equals + 1)..].Trim().ToString());
                legible = true;
            }
        }
        return legible || !content;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_OnNotSaved = null;
        s_forRun.Clear();
    }
}
