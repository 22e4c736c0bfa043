namespace Velquor.Core;

/// <summary>The wording of the windows' English texts in Turkish and on small screens.</summary>
/// <remarks>
/// Little-endian: "VUT1"; u32 count; each English, Turkish and small-screen text as u16 length and UTF-8, the last two empty
/// where there is none. <see cref="UifTextMapWriter"/> writes it.
/// </remarks>
public static class UifTextMap
{
    /// <summary>
    /// Parts an English text from a word for its sense, where Turkish has several wordings for it: "Close" is one for a window and another for
    /// a distance. Both together are the key, and only the text is shown.
    /// </summary>
    public const char SenseMark = '\u0004';

    private const string None = "arayüz metin haritası yok (loc/uif_text): pencereler İngilizce kalır";
    private const string Damaged = "arayüz metin haritası okunamadı: ";

    private static readonly Dictionary<string, (string Turkish, string Mobile)> s_texts = new(StringComparer.Ordinal);
    private static bool s_asked;

    /// <summary>Gives the bytes of the map, null without one.</summary>
    public static Func<byte[]?>? HostLoad;

    /// <summary>Takes the warning that the map is missing or damaged; the log does, without it.</summary>
    public static Action<string>? HostWarn;

    internal static ReadOnlySpan<byte> Magic => "VUT1"u8;

    /// <summary>Loads the map when it has not been tried yet.</summary>
    public static void Ensure()
    {
        if (s_asked || HostLoad == null)
            return;
        s_asked = true;
        try
        {
            if (HostLoad() is { } bytes)
                Load(bytes);
            else
                Warn(None);
        }
        catch (Exception e)
        {
            Warn(Damaged + e.Message);
            Log.Fault(e);
        }
    }

    /// <summary>The Turkish wording of an English text, null without one.</summary>
    public static string? Turkish(string en) => s_texts.TryGetValue(en, out var text) && text.Turkish.Length > 0 ? text.Turkish : null;

    /// <summary>The wording of an English text on small screens, null without one.</summary>
    public static string? Mobile(string en) => s_texts.TryGetValue(en, out var text) && text.Mobile.Length > 0 ? text.Mobile : null;

    /// <summary>The English text of a key, without its sense.</summary>
    public static string English(string key) => key.IndexOf(SenseMark) is >= 0 and var mark ? key[..mark] : key;

    /// <summary>Adds a Turkish wording that the map itself lacks.</summary>
    internal static void Add(string en, string turkish)
    {
        var known = s_texts.GetValueOrDefault(en, ("", ""));
        if (known.Item1.Length == 0)
            s_texts[en] = (Q7Lang.ToGame(turkish), known.Item2);
    }

    /// <summary>Forgets everything, so that the next use loads anew.</summary>
    [Reset(Lifetime.Host)]
    internal static void Reset()
    {
        s_texts.Clear();
        s_asked = false;
    }

    /// <exception cref="InvalidDataException">The bytes are no text map; nothing of them is kept.</exception>
    internal static void Load(byte[] bytes)
    {
        var reader = new AssetReader(bytes, Magic);
        var read = new (string En, string Turkish, string Mobile)[reader.Count(smallest: 6)];
        for (var i = 0; i < read.Length; i++)
            read[i] = (reader.Text(), reader.Text(), reader.Text());
        reader.End();
        foreach (var (en, turkish, mobile) in read)
            s_texts[en] = (Q7Lang.ToGame(turkish), Q7Lang.ToGame(mobile));
    }

    private static void Warn(string text)
    {
        if (HostWarn != null)
            HostWarn(text);
        else
            Log.warn("{}", text);
    }

    [Reset(Lifetime.Host)]
    private static void ResetHooks() => (HostLoad, HostWarn) = (null, null);
}
