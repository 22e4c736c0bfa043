namespace Ombra;

/// <summary>What decides how a text is taken apart and how wide its characters are. The gaps are hundredths of the font size.</summary>
internal readonly record struct TextForm(
    FontFace Font, FontBits Bits = FontBits.None, bool Rich = false, bool Codes = false, float WordGap = 0, float CharGap = 0);
