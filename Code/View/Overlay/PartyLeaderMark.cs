/*
 * Paints the mark pixel by pixel when PartyTex is first read, then hands out that texture for as
 * long as it lives. ColorAt decides each pixel: frame first, then letter, then shade or red.
 */
using System.Runtime.InteropServices;

namespace Velquor.View;

/// <summary>The mark of a party's leader: a golden P on red.</summary>
public static class PartyLeaderMark
{
    /// <summary>
    /// Leaves a frame three pixels wide, 0 to 2 and 29 to 31.
    /// </summary>
    private const int Side = 32, FirstInside = 3, LastInside = 28;

    // Each of its dots is two pixels wide and high; this is its top left.
    private const int LetterLeft = 9, LetterTop = 26;

    private static readonly string[] s_letter =
        ["XXXXXX.", "XX...XX", "XX...XX", "XX...XX", "XX...XX", "XXXXXX.", "XX.....", "XX.....", "XX.....", "XX.....", "XX....."];

    private static readonly Color32 s_gold = new(255, 232, 0, 255), s_red = new(224, 8, 8, 255), s_shade = new(120, 0, 0, 255);

    private static Texture? s_partyTex;

    public static Texture PartyTex => s_partyTex ? s_partyTex : s_partyTex = Paint();

    private static Texture Paint()
    {
        var pixels = new Color32[Side * Side];
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = ColorAt(i % Side, i / Side);
        var texture = new Texture(Side, Side) { Name = "party leader", Filter = TextureFilter.Point, Wrap = TextureWrap.Clamp };
        texture.Set(MemoryMarshal.AsBytes(pixels.AsSpan()));
        texture.Finish(keepPixels: false);
        return texture;
    }

    // Rows count from the bottom.
    private static Color32 ColorAt(int x, int y)
    {
        if (x is < FirstInside or > LastInside || y is < FirstInside or > LastInside)
            return s_gold;
        // Rows 26 and 25 show the letter's first line, rows 6 and 5 its last. The two comparisons
        // are needed because integer division rounds towards zero: x = 8 would give column 0 and
        // widen the letter.
        if (x >= LetterLeft && y <= LetterTop && s_letter.ElementAtOrDefault((LetterTop - y) / 2)?.ElementAtOrDefault((x - LetterLeft) / 2) == 'X')
            return s_gold;
        return x == FirstInside || y == LastInside ? s_shade : s_red;
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_partyTex = null;
}
