namespace Velquor.Core;

// Small texts that windows remember, in a section of their own.
public static partial class COption25
{
    public const string WINDOW_SECTION = "Window25";

    private static Dictionary<string, string>? s_TextCache;
    private static bool s_isUnsaved;

    /// <summary>A text that was set before, also in an earlier run.</summary>
    public static string GetText(string? key, string defaultText) =>
        string.IsNullOrEmpty(key) ? defaultText : Texts().GetValueOrDefault(key, defaultText);

    /// <summary>Remembers a text, which becomes one line; false when the file could not be written, and it holds until the game ends.</summary>
    public static bool SetText(string? key, string? text)
    {
        if (string.IsNullOrEmpty(key))
            return false;
        text = (text ?? "").Replace('\r', ' ').Replace('\n', ' ');
        var texts = Texts();
        if (!s_isUnsaved && texts.TryGetValue(key, out var old) && old == text)
            return true;
        texts[key] = text;
        if (IniPath() is not { Length: > 0 } path)
            return false;
        var ini = CIni.Read(path);
        ini.SetString(WINDOW_SECTION, key, text);
        s_isUnsaved = !ini.SaveFile(path);
        return !s_isUnsaved;
    }

    /// <summary>Remembers texts under further keys: the function gives that for a key, and null for one to pass over.</summary>
    public static void CopyTexts(Func<string, string?> further)
    {
        var texts = Texts();
        var copies = texts.Select(text => (Key: further(text.Key), text.Value)).Where(copy => copy.Key != null).ToList();
        if (copies.Count == 0)
            return;
        var ini = IniPath() is { Length: > 0 } path ? CIni.Read(path) : null;
        foreach (var (key, text) in copies)
        {
            texts[key!] = text;
            ini?.SetString(WINDOW_SECTION, key!, text);
        }
        ini?.SaveFile(IniPath());
    }

    /// <summary>Has the texts be read again, for somebody else has written the file.</summary>
    public static void ForgetTexts() => s_TextCache = null;

    private static Dictionary<string, string> Texts()
    {
        if (s_TextCache != null)
            return s_TextCache;
        var texts = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        if (IniPath() is { Length: > 0 } path)
        {
            var ini = CIni.Read(path);
            foreach (var (key, text) in ini.GetSection(WINDOW_SECTION))
                texts[key] = text;
        }
        return s_TextCache = texts;
    }

    [Reset(Lifetime.Client)]
    private static void ResetTextsStatics()
    {
        s_TextCache = null;
        s_isUnsaved = false;
    }
}
