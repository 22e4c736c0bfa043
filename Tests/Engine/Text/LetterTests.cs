/*
 * Checks the fonts themselves: that characters can be told apart when small, that the game's
 * families fit the room of DejaVu Sans, and that a font borrows what it lacks from its fallbacks.
 * The first test paints glyphs through GlyphPainter, the others compare advances and line heights
 * of FontFace. They depend on the fonts installed on the system.
 */
namespace Velquor.Tests.Engine.Text;

public class LetterTests : EngineTest
{
    private const string Letters = "abcçdefgğhıijklmnoöprsştuüvyzqwxâîûABCÇDEFGĞHIİJKLMNOÖPRSŞTUÜVYZQWXÂÎÛ0123456789",
        Signs = "·•×–—…“”’‹›→↕▲▼◀▶◄◆★✓≡±°²";

    [Fact]
    public void Every_letter_and_sign_of_the_windows_can_be_told_from_all_others_at_12_pixels()
    {
        // From what is seen to its character. Width and bottom belong to the key, because the
        // pixels alone tell neither where a row ends nor how high the sign stands.
        var pictures = new Dictionary<string, char>();
        foreach (var c in Letters + Signs)
        {
            Assert.True(FontFace.Default.Has(c), $"no font has {c}");
            var picture = GlyphPainter.Paint(new GlyphKey(FontFace.Default, c, FontBits.None, 48), out var width, out _, out _, out var bottom);
            // What one sees: sixteen shades of grey are plenty.
            var seen = $"{width} {bottom} " + string.Concat(picture.ToArray().Select(static p => (char)('a' + p / 16)));
            Assert.True(pictures.TryAdd(seen, c), $"{c} looks like {pictures.GetValueOrDefault(seen)}");
        }
    }

    [Theory]
    [InlineData("Lato", "Karakterini seç ve oyuna başla", FontBits.None)]
    [InlineData("Lato", "Saldırı gücü: 1,234,567", FontBits.Bold)]
    [InlineData("Vollkorn", "Görev günlüğü", FontBits.Bold)]
    public void Texts_have_the_games_own_letters_in_the_room_that_windows_were_laid_out_with(string family, string text, FontBits bits)
    {
        FontFace own = FontFace.Named(family), old = SystemFonts.Find(["DejaVu Sans"]);
        Assert.StartsWith(family, own.Name); // otherwise the system lacks the packages that scripts/packages names
        // The words may be up to 15 percent narrower than in the old font but not wider, or they
        // would outgrow their windows.
        Assert.InRange(text.Sum(c => own.Letter(c, bits).Advance) / text.Sum(c => old.Letter(c, bits).Advance), 0.85f, 1);
        Assert.Equal(old.LineHeight, own.LineHeight, 0.1f);
    }

    [Fact]
    public void What_the_first_font_lacks_comes_from_another_one()
    {
        var poor = SystemFonts.Find(["DejaVu Sans Mono"]);
        // Takes the first candidate that this font lacks and the default has; First throws if
        // there is none.
        var missing = "ﬀﬁ⟶♔☂ϐѴ".First(c => !poor.TryAdvance(c, out _, out _) && FontFace.Default.Has(c));
        Assert.False(poor.Has(missing));
        // Read before the fallback is added, for afterwards the same call yields the borrowed
        // letter's advance instead of 0.5.
        var box = poor.Letter(missing, FontBits.None).Advance;
        poor.Fallbacks.Add(FontFace.Default);
        Assert.True(poor.TryGlyph(missing, 100, FontBits.None, out var glyph));
        Assert.Equal((0.5f, FontFace.Default.Letter(missing, FontBits.None).Advance), (box, poor.Letter(missing, FontBits.None).Advance));
        Assert.True(glyph.MaxX > glyph.MinX);
    }
}
