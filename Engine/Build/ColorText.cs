/*
 * Parses a hash sign and six or eight hex digits, alpha first; six digits get full alpha, so
 * "#FF8000" becomes 0xFFFF8000: red 255, green 128, blue 0, alpha 255.
 */
using System.Globalization;

namespace Ombra;

/// <summary>Colours as sources write them: "#RRGGBB" or "#AARRGGBB".</summary>
public static class ColorText
{
    public static bool TryRead(string text, out Color color)
    {
        color = default;
        if (text.Length is not (7 or 9) || text[0] != '#' ||
            !uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var argb))
            return false;
        if (text.Length == 7)
            argb |= 0xFF000000;
        color = new Color32((byte)(argb >> 16), (byte)(argb >> 8), (byte)argb, (byte)(argb >> 24));
        return true;
    }
}
