using System.Globalization;
using System.Text;

namespace Velquor.View;

/// <summary>Gives the game its Turkish texts: out of the engine's string tables, else out of the text "loc/tr".</summary>
/// <remarks>The engine's own texts follow the game's language, and ask the game for what no table has.</remarks>
public static class VelquorLocalization
{
    private const string English = "en";
    private const string Turkish = "tr";

    // The tables, and the kind that their texts have in the lines for the game
    private static readonly (string Table, char Kind)[] s_tables = [("System", 'T'), ("UI", 'U'), ("Content", 'C')];

    private static Dictionary<string, string>? s_CodeTr;

    /// <summary>The number of texts that the tables gave.</summary>
    public static int Rows { get; private set; }

    /// <summary>Where the texts came from.</summary>
    public static string Source { get; private set; } = "";

    /// <summary>Becomes the source of the game's texts.</summary>
    public static void Install()
    {
        Q7Lang.HostLoadTable = LoadTable;
        Q7Lang.HostCodeOverride = CodeOverride;
        Q7Lang.Changed -= Follow;
        Q7Lang.Changed += Follow;
        Locale.Fallback = static key => Q7Lang.FromGame(Q7Lang.Ui(key));
        Follow(0, Q7Lang.Current);
    }

    /// <summary>The texts as the game reads them, null when there are none. Only Turkish ones are ever asked for.</summary>
    public static string? LoadTable(int language)
    {
        try
        {
            if (BuildFromTables() is { } text)
            {
                Source = "Localization tabloları";
                return text;
            }
        }
        catch (Exception e)
        {
            EngineLog.Warn("[Velquor] yerelleştirme tabloları okunamadı (dosyaya düşülür): " + e.Message);
            Log.Fault(e);
        }
        var file = Assets.Has<DataAsset>(ContentLoader.KeyLangTr) ? ContentLoader.Load<DataAsset>(ContentLoader.KeyLangTr) : null;
        Source = file == null ? "yok" : "loc/tr dosyası";
        return file == null ? null : Encoding.UTF8.GetString(file.Bytes.Span);
    }

    /// <summary>The Turkish text of an English one that stands in the code, null when the tables lack it.</summary>
    public static string? CodeOverride(string? english) => english == null ? null : s_CodeTr?.GetValueOrDefault(english);

    /// <summary>The texts of all tables, null when there are none.</summary>
    public static string? BuildFromTables()
    {
        var text = new StringBuilder();
        Rows = 0;
        foreach (var (table, kind) in s_tables)
            Append(text, table, kind);

        s_CodeTr = new Dictionary<string, string>(StringComparer.Ordinal);
        foreach (var (_, english, turkish) in Pairs("Code"))
        {
            if (english.Length > 0)
                s_CodeTr[english] = turkish;
        }
        return Rows > 0 ? text.ToString() : null;
    }

    private static void Append(StringBuilder text, string table, char kind)
    {
        foreach (var (key, english, turkish) in Pairs(table))
        {
            var number = kind == 'T' && key.Length > 1 ? key[1..] : "";
            text.Append(CultureInfo.InvariantCulture, $"{kind}\t{number}\t{Q7Lang.Escape(english)}\t{Q7Lang.Escape(turkish)}\n");
            Rows++;
        }
    }

    // The Turkish texts of a table with their English ones, empty where there is none.
    private static IEnumerable<(string Key, string English, string Turkish)> Pairs(string table)
    {
        if (Locale.Table(table, English) is not { } english || Locale.Table(table, Turkish) is not { } turkish)
            yield break;
        foreach (var entry in turkish.Entries)
        {
            if (entry.Text.Length > 0)
                yield return (entry.Key, english.Find(entry.Key) ?? "", entry.Text);
        }
    }

    private static void Follow(int from, int to) => Locale.Current = to == 1 ? Turkish : English;

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Locale.Fallback = null;
        Locale.Current = "en";
        s_CodeTr = null;
        Rows = 0;
        Source = "";
    }
}
