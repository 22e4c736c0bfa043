using System.Globalization;
using System.Text;

namespace Velquor.Core;

/// <remarks>
/// The tables come as lines of four fields between tabs: kind, number, English, Turkish, with "\\", "\t", "\r" and "\n" for
/// those characters. "T" lines are found by number, "U" (windows) and "C" (content) by their English text. "K" lines hold
/// an English text of a window and its Turkish one.
/// </remarks>
public static partial class Q7Lang
{
    private static readonly Dictionary<uint, string> s_numbered = [];
    private static readonly Dictionary<string, string> s_windows = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, string> s_content = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, string> s_code = new(StringComparer.Ordinal);
    private static bool s_loaded;

    /// <summary>Gives the tables of a language, null without them. Asked once, for Turkish.</summary>
    public static Func<int, string?>? HostLoadTable;

    /// <summary>Whether the windows for small screens are in use, which have their own wording.</summary>
    public static bool Mobil;

    /// <summary>The texts for small screens by the key of the string tables ("T" and the number of a text).</summary>
    public static readonly Dictionary<string, (string En, string Tr)> MobileTexts = new(StringComparer.Ordinal);

    /// <summary>A numbered text: its own wording for small screens, else the Turkish text, else <paramref name="en"/>.</summary>
    public static string Text(uint id, string? en)
    {
        if (Mobil && MobilTabloMetni("T" + id.ToString(CultureInfo.InvariantCulture)) is { } mobile)
            return mobile;
        return IsTurkish && s_numbered.TryGetValue(id, out var text) ? text : en ?? "";
    }

    /// <summary>A text of a window, found by its English wording, which comes back when there is no other.</summary>
    public static string Ui(string? en) => Ui(en, Current);

    /// <summary>A text of a window as another language than the present one has it.</summary>
    internal static string Ui(string? en, int language)
    {
        if (string.IsNullOrEmpty(en) || !Mobil && language != 1)
            return UifTextMap.English(en ?? "");
        UifTextMap.Ensure();
        var key = Plain(en);
        if (Mobil && UifTextMap.Mobile(key) is { } mobile)
            return mobile;
        if (language != 1)
            return UifTextMap.English(en);
        return s_windows.TryGetValue(key, out var text) ? text : UifTextMap.Turkish(key) ?? UifTextMap.English(en);
    }

    /// <summary>The Turkish wording of a progress or developer text; the first number in it may differ from the table's.</summary>
    public static string Code(string? en)
    {
        if (string.IsNullOrEmpty(en) || !IsTurkish)
            return en ?? "";
        if (s_code.TryGetValue(en, out var known))
            return known;

        var text = CodeEntry(en);
        var start = en.AsSpan().IndexOfAnyInRange('0', '9');
        if (text == null && start >= 0)
        {
            var end = en.AsSpan(start).IndexOfAnyExceptInRange('0', '9');
            end = end < 0 ? en.Length : start + end;
            text = CodeEntry(en[..start] + "{0}" + en[end..])?.Replace("{0}", en[start..end]);
        }
        if (s_code.Count >= MaxPairs)
            s_code.Clear();
        return s_code[en] = text ?? en;
    }

    /// <summary>The wording for small screens under a key of the string tables; null otherwise, and while they are not in use.</summary>
    /// <remarks>In English: "mobile table text".</remarks>
    public static string? MobilTabloMetni(string? key) =>
        Mobil && !string.IsNullOrEmpty(key) && MobileTexts.TryGetValue(key, out var text) ? GameForm(IsTurkish ? text.Tr : text.En) : null;

    /// <summary>A text as a field of the tables' lines.</summary>
    public static string Escape(string? text) =>
        (text ?? "").Replace("\\", "\\\\").Replace("\t", "\\t").Replace("\r", "\\r").Replace("\n", "\\n");

    /// <summary>Forgets the tables and every recorded text, so that the next switch to Turkish loads anew.</summary>
    internal static void Reset()
    {
        SetLanguage(0);
        s_loaded = false;
        s_numbered.Clear();
        s_windows.Clear();
        s_content.Clear();
        s_code.Clear();
        s_gameForms.Clear();
        s_recorded.Clear();
        KodEnTr85.Clear();
        KodTrEn85.Clear();
        MobileTexts.Clear();
        UifTextMap.Reset();
        Mobil = false;
    }

    private static string? CodeEntry(string en)
    {
        var text = HostCodeOverride?.Invoke(en);
        if (text != null)
            return ToGame(text);
        UifTextMap.Ensure();
        return s_content.GetValueOrDefault(en) ?? s_windows.GetValueOrDefault(en) ?? UifTextMap.Turkish(en);
    }

    private static void EnsureTables()
    {
        if (s_loaded || HostLoadTable == null)
            return;
        s_loaded = true;
        var text = (HostLoadTable(1) ?? "").AsSpan();
        foreach (var line in text.Split('\n'))
            AddLine(text[line].TrimEnd('\r'));
    }

    private static void AddLine(ReadOnlySpan<char> line)
    {
        if (line.Length < 2 || line[0] == '#')
            return;
        Span<Range> fields = stackalloc Range[5];
        var count = line.Split(fields, '\t');
        if (line[fields[0]] is "K" && count >= 3)
        {
            UifTextMap.Add(Unescaped(line[fields[1]]), Unescaped(line[fields[2]]));
            return;
        }
        if (count < 4 || line[fields[3]].IsEmpty)
            return;
        var text = ToGame(Unescaped(line[fields[3]]));
        switch (line[fields[0]])
        {
            case "T" when uint.TryParse(line[fields[1]], NumberStyles.None, CultureInfo.InvariantCulture, out var id):
                s_numbered[id] = text;
                break;
            case "U":
                s_windows[Unescaped(line[fields[2]])] = text;
                break;
            case "C":
                s_content[Unescaped(line[fields[2]])] = text;
                break;
        }
    }

    private static string Unescaped(ReadOnlySpan<char> field)
    {
        if (!field.Contains('\\'))
            return field.ToString();
        var text = new StringBuilder(field.Length);
        for (var i = 0; i < field.Length; i++)
        {
            if (field[i] != '\\' || i + 1 == field.Length)
            {
                text.Append(field[i]);
                continue;
            }
            i++;
            text.Append(field[i] switch { 't' => '\t', 'r' => '\r', 'n' => '\n', var c => c });
        }
        return text.ToString();
    }
}
