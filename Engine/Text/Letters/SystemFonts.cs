using SkiaSharp;

namespace Ombra;

/// <summary>Finds the one font of the system with which all texts are measured and drawn.</summary>
internal static class SystemFonts
{
    private const string Letters = "ABCabc0189çğıöşüÇĞİÖŞÜâîûÂÎÛ";

    /// <summary>What texts hold besides letters. A font that lacks some of them gets others behind it.</summary>
    internal const string Signs = "·•×±°²µ§–—−…‘’“”‹›«»←↑→↓↔↕▲▼◀▶◄►◆★☆✓≡≠≤≥€₺";

    // In the order of preference; the last ones belong to Windows, macOS and Android.
    private static readonly string[] Families = ["DejaVu Sans", "Noto Sans", "Liberation Sans", "Segoe UI", "Arial", "Helvetica Neue", "Roboto"];

    internal static FontFace Find() => Find(Families);

    internal static FontFace Find(IEnumerable<string> families)
    {
        var fonts = SKFontManager.Default;
        var typeface = families.Select(family => Match(fonts, family)).FirstOrDefault(static t => t is not null && HasLetters(t))
            ?? fonts.MatchCharacter('ğ') ?? SKTypeface.Default;
        if (!HasLetters(typeface))
            EngineLog.Error("The system has no font with Turkish letters, so texts show boxes. Install one, such as DejaVu Sans.");

        var face = new FontFace(typeface);
        foreach (var sign in Signs)
            if (!face.Has(sign) && fonts.MatchCharacter(sign) is { } other)
                face.Fallbacks.Add(new FontFace(other));
        return face;
    }

    private static bool HasLetters(SKTypeface typeface)
    {
        using var font = new SKFont(typeface);
        return font.ContainsGlyphs(Letters);
    }

    // The system may answer with another family that it finds similar.
    private static SKTypeface? Match(SKFontManager fonts, string family) =>
        fonts.MatchFamily(family) is { } found && string.Equals(found.FamilyName, family, StringComparison.OrdinalIgnoreCase) ? found : null;
}
