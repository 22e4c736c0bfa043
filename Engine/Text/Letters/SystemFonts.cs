using SkiaSharp;

namespace Ombra;

/// <summary>Finds the fonts with which texts are measured and drawn: those beside the program, or else what the system has.</summary>
internal static class SystemFonts
{
    internal const string TitleFamily = "Vollkorn";

    private const string Letters = "ABCabc0189çğıöşüÇĞİÖŞÜâîûÂÎÛ";

    /// <summary>What texts hold besides letters. A font that lacks some of them gets others behind it.</summary>
    internal const string Signs = "·•×±°²µ§–—−…‘’“”‹›«»←↑→↓↔↕▲▼◀▶◄►◆★☆✓≡≠≤≥€₺";

    // In the order of preference; the last ones belong to Windows, macOS and Android.
    private static readonly string[] Families = ["DejaVu Sans", "Noto Sans", "Liberation Sans", "Segoe UI", "Arial", "Helvetica Neue", "Roboto"];

    private static string Folder => Path.Combine(Files.Program, "fonts");

    /// <summary>The font of all texts.</summary>
    internal static FontFace Find()
    {
        var system = Find(Families);
        if (Open(Folder, "Lato", SKFontStyleWeight.Medium) is { } plain)
            return Fitted(plain, Open(Folder, "Lato", SKFontStyleWeight.Bold), 1.06f, system);
        EngineLog.Warn($"The font Lato is neither beside the program nor in the system, so texts are written in {system.Name}.");
        if (!Letters.All(system.Has))
            EngineLog.Error("The system has no font with Turkish letters, so texts show boxes. Install one, such as DejaVu Sans.");
        return system;
    }

    /// <summary>The font of headings: that of all texts where there is no other. Its own figures hang below the line, so they come from there too.</summary>
    internal static FontFace Title(FontFace others) =>
        Open(Folder, TitleFamily, SKFontStyleWeight.Bold) is { } bold ? Fitted(bold, bold, 1.08f, others, "0123456789") : others;

    internal static FontFace Find(IEnumerable<string> families)
    {
        var fonts = SKFontManager.Default;
        var typeface = families.Select(static family => Match(family)).FirstOrDefault(static t => t is not null && HasLetters(t))
            ?? fonts.MatchCharacter('ğ') ?? SKTypeface.Default;
        var face = new FontFace(typeface);
        foreach (var sign in Signs)
            if (!face.Has(sign) && fonts.MatchCharacter(sign) is { } other)
                face.Fallbacks.Add(new FontFace(other));
        return face;
    }

    /// <summary>Opens a font of a folder, or else of the system; null where neither has it with all letters.</summary>
    internal static SKTypeface? Open(string folder, string family, SKFontStyleWeight weight)
    {
        var file = Path.Combine(folder, $"{family}-{weight}.ttf");
        return (File.Exists(file) ? SKTypeface.FromFile(file) : Match(family, weight)) is { } found && HasLetters(found) ? found : null;
    }

    // Windows were laid out with DejaVu. The scale makes small letters nearly as high, with texts that are hardly ever wider; lines stand as far apart.
    private static FontFace Fitted(SKTypeface plain, SKTypeface? bold, float scale, FontFace others, string without = "") => new(plain, scale)
    {
        Rise = 0.928f, Fall = -0.236f, Lead = 0, Bold = bold is null ? null : new FontFace(bold, scale), Fallbacks = { others }, Without = without,
    };

    private static bool HasLetters(SKTypeface typeface)
    {
        using var font = new SKFont(typeface);
        return font.ContainsGlyphs(Letters);
    }

    // The system may answer with another family that it finds similar.
    private static SKTypeface? Match(string family, SKFontStyleWeight weight = SKFontStyleWeight.Normal) =>
        SKFontManager.Default.MatchFamily(family, new SKFontStyle(weight, SKFontStyleWidth.Normal, SKFontStyleSlant.Upright)) is { } found
        && string.Equals(found.FamilyName, family, StringComparison.OrdinalIgnoreCase) ? found : null;
}
