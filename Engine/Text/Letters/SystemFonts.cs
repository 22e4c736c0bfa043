using SkiaSharp;

namespace Ombra;

/// <summary>Finds the one font with which all texts are measured and drawn: the one beside the program, or else one of the system's.</summary>
internal static class SystemFonts
{
    private const string Letters = "ABCabc0189çğıöşüÇĞİÖŞÜâîûÂÎÛ";

    /// <summary>What texts hold besides letters. A font that lacks some of them gets others behind it.</summary>
    internal const string Signs = "·•×±°²µ§–—−…‘’“”‹›«»←↑→↓↔↕▲▼◀▶◄►◆★☆✓≡≠≤≥€₺";

    // In the order of preference; the last ones belong to Windows, macOS and Android.
    private static readonly string[] Families = ["DejaVu Sans", "Noto Sans", "Liberation Sans", "Segoe UI", "Arial", "Helvetica Neue", "Roboto"];

    internal static FontFace Find()
    {
        var system = Find(Families);
        if (Own(Path.Combine(Files.Program, "fonts")) is { } own)
        {
            own.Fallbacks.Add(system);
            return own;
        }
        EngineLog.Warn($"The font Lato is neither beside the program nor in the system, so texts are written in {system.Name}.");
        if (!Letters.All(system.Has))
            EngineLog.Error("The system has no font with Turkish letters, so texts show boxes. Install one, such as DejaVu Sans.");
        return system;
    }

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

    /// <summary>The font that windows are laid out with, from a folder or from the system; null where neither has it.</summary>
    internal static FontFace? Own(string folder)
    {
        // So large that small letters are as high as DejaVu's, and texts are hardly ever wider. Lines stand as far apart as there.
        const float scale = 1.06f, rise = 0.928f, fall = -0.236f;
        return Open(folder, "Medium", SKFontStyleWeight.Medium) is { } plain && HasLetters(plain)
            ? new FontFace(plain, scale)
            {
                Rise = rise, Fall = fall, Lead = 0,
                Bold = Open(folder, "Bold", SKFontStyleWeight.Bold) is { } bold && HasLetters(bold) ? new FontFace(bold, scale) : null,
            }
            : null;
    }

    private static SKTypeface? Open(string folder, string name, SKFontStyleWeight weight)
    {
        var file = Path.Combine(folder, $"Lato-{name}.ttf");
        return File.Exists(file) ? SKTypeface.FromFile(file) : Match("Lato", weight);
    }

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
