using System.Text;
using System.Text.RegularExpressions;

namespace Velquor.Core;

/// <summary>Texts that name keys. Where the player has chosen other keys, they name those.</summary>
public static partial class KeyTexts
{
    /// <summary>What the player has put in place of a usual key, empty for nothing; null while it is that one.</summary>
    public static Func<string, string?>? HostOwnKey;

    private static readonly HashSet<CQ7UIString> s_texts = [];

    /// <summary>Has a text of a layout name the player's keys from now on.</summary>
    public static void Follow(CQ7UIString? text)
    {
        if (text?.m_szStringUif == null)
            return;
        s_texts.Add(text);
        Show(text);
    }

    /// <summary>A text of the tables, in which the usual keys stand in braces, with the player's keys: "{M} opens the map".</summary>
    public static string OfTable(string text) =>
        KeyInBraces().Replace(text, static key => key.Groups[1].Value + InSentence(key.Groups[2].Value, key.Groups[1].Success));

    /// <summary>The player has changed a key, or the language.</summary>
    public static void ShowAll()
    {
        foreach (var text in s_texts)
            Show(text);
    }

    private static void Show(CQ7UIString text)
    {
        var usual = Q7Lang.Ui(text.m_szStringUif);
        // One key alone stands on a slot or before a field, which have no room for "Numpad 5".
        text.SetString(KeyAlone().Match(usual) is { Success: true } key ? key.Groups[1].Value + Short(Own(key.Groups[2].Value)) : WithOwnKeys(usual));
    }

    private static string Own(string usual) => HostOwnKey?.Invoke(usual) ?? usual;

    private static string InSentence(string usual, bool isInBrackets) => Own(usual) switch
    {
        "" when isInBrackets => Q7Lang.L("no key", "tuş yok"),
        "" => Q7Lang.L("(no key)", "(tuş yok)"),
        "Space" when Q7Lang.IsTurkish => "boşluk",
        var key => key,
    };

    private static string Short(string key)
    {
        const int longest = 5;
        return key.Length == 0 ? "–"
            : key.Length <= longest ? key
            : key.Contains(' ') ? string.Concat(key.Split(' ').Select(static word => word[..1]))
            : key[..longest];
    }

    /// <summary>A text with the player's keys, in which all words of capitals and digits are keys: W, 1, F10.</summary>
    public static string WithOwnKeys(string text)
    {
        if (HostOwnKey == null)
            return text;
        var shown = new StringBuilder();
        for (var (at, end) = (0, 0); at < text.Length; at = end)
        {
            end = at + 1;
            if (char.IsLetterOrDigit(text[at]))
            {
                while (end < text.Length && char.IsLetterOrDigit(text[end]))
                    end++;
            }
            var word = text[at..end];
            var isKey = word.All(static sign => char.IsAsciiLetterUpper(sign) || char.IsAsciiDigit(sign));
            shown.Append(isKey ? InSentence(word, at > 0 && text[at - 1] is '(' or '[') : word);
        }
        return shown.ToString();
    }

    [GeneratedRegex(@"([(\[])?\{(\w+)\}")]
    private static partial Regex KeyInBraces();

    [GeneratedRegex(@"^(Alt \+ )?([A-Z]|F?[0-9]+)$")]
    private static partial Regex KeyAlone();

    [Reset(Lifetime.Character)]
    private static void ForgetTexts() => s_texts.Clear();

    [Reset(Lifetime.Host)]
    private static void ResetHooks() => HostOwnKey = null;
}
