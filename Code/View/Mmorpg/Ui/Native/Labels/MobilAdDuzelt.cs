using System.Buffers;
using System.Text.RegularExpressions;

namespace Velquor.View;

/// <summary>Writes some names in the labels of windows as the small screens have them. In English: "mobile: mend names".</summary>
public static class MobilAdDuzelt
{
    // In English: "rule".
    private static readonly (Regex Pattern, string Wording)[] s_Kural =
    [
        (new(@"\bWP\b", RegexOptions.CultureInvariant), "NP"),
        (new("Wendmere Hollow", RegexOptions.CultureInvariant), "Thessmoor Land"),
        (new("Tirnavel Cash", RegexOptions.CultureInvariant), "Velquor Cash"),
        (new(@"\bTirnavel\b(?! (Cash|Ridod|Royale)\b)", RegexOptions.CultureInvariant), "Velquor"),
        (new("Elmas (bakımda|yükle|ile|bakiyesi)", RegexOptions.CultureInvariant), "TC $1"),
        (new(@"\bElmas:", RegexOptions.CultureInvariant), "TC:"),
    ];

    // Most labels have none of these.
    private static readonly SearchValues<string> s_words = SearchValues.Create(["WP", "Wendmere", "Tirnavel", "Elmas"], StringComparison.Ordinal);

    private static readonly List<GuiLocalized> s_found = [];

    /// <summary>A label with its names mended. In English: "mend".</summary>
    public static string Duzelt(string? text)
    {
        if (text == null || !text.AsSpan().ContainsAny(s_words))
            return text ?? "";
        foreach (var (pattern, wording) in s_Kural)
            text = pattern.Replace(text, wording);
        return text;
    }

    /// <summary>Mends the labels that a window has from its layout. What the game writes stays, for it may come from a player. In English: "apply".</summary>
    public static void Uygula(UiWindow? w)
    {
        if (!w)
            return;
        w.Entity.All(s_found, inactive: true);
        foreach (var label in s_found)
        {
            // As long as it is the layout's, it is the very text of the table.
            if (label.Entity.Get<GuiText>() is { } text && label.FullKey is { } key && ReferenceEquals(text.Text, Locale.Find(label.Table, key)))
                text.Text = Duzelt(text.Text);
        }
        s_found.Clear();
    }
}
