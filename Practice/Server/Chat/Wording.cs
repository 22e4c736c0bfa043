using System.Globalization;

namespace Velquor.Practice.Server;

/// <summary>What the realm says has its English words first and its Turkish ones behind a stroke. Whose language is known reads only that.</summary>
internal static class Wording
{
    public const string English = "EN", Turkish = "TR";

    private const string Between = " / ", Amount = "{0}", Reader = "<selfname>";

    private static readonly NumberFormatInfo s_turkishNumbers = new() { NumberGroupSeparator = ".", NumberDecimalSeparator = "," };

    public static string For(Visitor visitor, string text)
    {
        text = WithReader(visitor, text);
        if (visitor.Language is not { } language)
            return text;
        var (english, turkish) = Apart(text);
        return language == Turkish ? turkish : english;
    }

    /// <summary>A text with the player's own name where it stands in that of an item, as his client shows it.</summary>
    public static string WithReader(Visitor visitor, string text) => text.Replace(Reader, visitor.Character?.Name, StringComparison.Ordinal);

    /// <summary>Two texts as one, each language's words behind its own.</summary>
    public static string Join(string first, string second)
    {
        var ((english, turkish), (more, moreTurkish)) = (Apart(first), Apart(second));
        (english, turkish) = ($"{english} {more}".TrimEnd(), $"{turkish} {moreTurkish}".TrimEnd());
        return english == turkish ? english : english + Between + turkish;
    }

    /// <summary>A text in which "{0}" stands for an amount, as each language writes it.</summary>
    public static string WithAmount(string text, long amount)
    {
        var (english, turkish) = Apart(text);
        return In(english, NumberFormatInfo.InvariantInfo) + Between + In(turkish, s_turkishNumbers);

        string In(string words, NumberFormatInfo numbers) => words.Replace(Amount, amount.ToString("N0", numbers), StringComparison.Ordinal);
    }

    // A text without a stroke is the same in both.
    private static (string English, string Turkish) Apart(string text) =>
        text.IndexOf(Between, StringComparison.Ordinal) is > 0 and var stroke ? (text[..stroke], text[(stroke + Between.Length)..]) : (text, text);
}
