namespace Velquor.Core;

/// <remarks>
/// Texts of the code that are on the screen already have to follow the language, and nothing else may: a player can be called
/// "Party". So a text is known by its object: those of the code are literals, or the in-game forms that <see cref="L"/> made of them.
/// </remarks>
public static partial class Q7Lang
{
    // Longer ones are sentences that somebody put together.
    private const int LongestToFollow = 220;

    /// <summary>The text for the current language out of a pair that stands in the code, in Unicode, for what the engine shows alone.</summary>
    public static string LUnicode(string en, string tr)
    {
        KodKaydet85(en, tr);
        return IsTurkish ? HostCodeOverride?.Invoke(en) ?? tr : en;
    }

    /// <summary>Whether this very object is a text of the code, and not one that only reads the same.</summary>
    public static bool IsOfCode(string text) =>
        ReferenceEquals(string.IsInterned(text), text) || s_gameForms.TryGetValue(FromGame(text), out var form) && ReferenceEquals(form, text);

    /// <summary>What a text of the code says in the current language; null for all others, and while there is no other wording.</summary>
    /// <param name="text">The object that is shown.</param>
    /// <param name="inGameForm">The form of the answer; else it is in Unicode.</param>
    public static string? Follow(string text, bool inGameForm)
    {
        if (text.Length is 0 or > LongestToFollow || !IsOfCode(text))
            return null;
        var plain = FromGame(text);
        if (!(IsTurkish ? KodEnTr85 : KodTrEn85).TryGetValue(WithoutSpace(plain), out var wording))
            return null;
        if (IsTurkish)
            wording = HostCodeOverride?.Invoke(plain) ?? wording;
        return inGameForm ? GameForm(wording) : wording;
    }

    /// <summary>The Turkish wording of a numbered text, whatever the language; null when there is none.</summary>
    public static string? Turkish(uint id)
    {
        EnsureTables();
        return s_numbered.GetValueOrDefault(id);
    }
}
