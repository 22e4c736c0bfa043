namespace Velquor.Core;

/// <summary>The language of the client, and the texts that depend on it.</summary>
public static partial class Q7Lang
{
    /// <summary>The codes of the languages, by number.</summary>
    public static readonly string[] LanguageCodes = ["EN", "TR"];

    /// <summary>Told the old and the new language after each switch, in the order of subscription.</summary>
    public static event Action<int, int>? Changed;

    /// <summary>The Turkish text that the host's tables have for an English one of the code, null when they lack it.</summary>
    public static Func<string, string?>? HostCodeOverride;

    /// <summary>The language: 0 English, 1 Turkish.</summary>
    public static int Current { get; private set; }

    /// <summary>Whether the language is Turkish.</summary>
    public static bool IsTurkish => Current == 1;

    /// <summary>The language that a text names: 1 for "TR" in any case or "1", else 0.</summary>
    public static int ParseCode(string? text)
    {
        var code = text.AsSpan().Trim();
        return code.Equals("TR", StringComparison.OrdinalIgnoreCase) || code is "1" ? 1 : 0;
    }

    /// <summary>Switches the language; anything but 1 is English.</summary>
    public static void SetLanguage(int language)
    {
        var old = Current;
        Current = language == 1 ? 1 : 0;
        if (Current != old)
            Changed?.Invoke(old, Current);
    }

    /// <summary>The text for the current language out of a pair that stands in the code, in in-game form.</summary>
    public static string L(string? en, string? tr)
    {
        if (!IsTurkish)
            return ToGame(en);
        return ToGame((en != null ? HostCodeOverride?.Invoke(en) : null) ?? tr ?? en);
    }
}
