/*
 * Compares pixels of drawn text to check its sharpness, the order of letter, outline and shadow,
 * and that letters survive the emptying of their page. Put hangs each text below one shared
 * canvas, and Shot yields the picture that the window then shows. Most checks take a picture
 * first, change the scene and demand the same pixels again.
 */
namespace Velquor.Tests.Engine.Text;

/// <summary>Letters on the pixels of a real window.</summary>
public class LetterPictureTests : Drawing.DrawingTest
{
    private static readonly Color Red = new(1, 0, 0), Green = new(0, 1, 0), Blue = new(0, 0, 1);

    private readonly Entity root;

    public LetterPictureTests() => root = new Entity("canvas", rect: true).Add<GuiCanvas>().Entity;

    // The upper left corner of the text's room is this point of the window.
    private GuiText Put(Vector2 at, string words, float size)
    {
        var rect = new Entity("text", root, rect: true).Rect!;
        // Both anchors in the canvas's lower left corner make Pos count from there, in window
        // pixels while the canvas is not scaled.
        rect.AnchorMin = default;
        rect.AnchorMax = default;
        rect.Pivot = new(0, 1);
        rect.Pos = at;
        rect.Size = new(190, 60);
        var text = rect.Entity.Add<GuiText>();
        text.Text = words;
        text.Size = size;
        text.Wrap = false;
        return text;
    }

    [Fact]
    public void A_text_between_two_pixels_is_as_sharp_as_on_them()
    {
        var text = Put(new(10, 90), "Kılıç ğüş 12", 12);
        var expected = Shot().Pixels;
        // Without partly covered pixels, a blank picture would pass the comparisons below.
        Assert.Contains(expected, static part => part is > 0 and < 255);
        // The fractions must be rounded away, back to (10, 90).
        text.Entity.Rect!.Pos = new(10.3f, 90.2f);
        Assert.Equal(expected, Shot().Pixels);
        root.LocalScale = new(0.5f);
        // Halved by the canvas, size 24 and place (20, 180) are again 12 and (10, 90).
        text.Size = 24;
        text.Entity.Rect.Pos = new(20, 180);
        root.Get<GuiCanvas>()!.Entity.Add<Half>();
        Assert.Equal(expected, Shot().Pixels);
    }

    private sealed class Half : GuiScaler
    {
        public override float Factor() => 0.5f;
    }

    [Fact]
    public void Shadow_and_outline_lie_behind_letters_that_have_their_own_colours()
    {
        var text = Put(new(20, 90), "■<color=#0000FF>■</color>", 40);
        text.Color = Red;
        var style = text.OwnStyle();
        style.OutlineWidth = 1;
        style.OutlineColor = Green;
        style.ShadowColor = new(1, 1, 1, 0.5f);
        style.ShadowOffset = new(0, -2);
        Assert.True(text.Font.TryGlyph('■', 40, FontBits.None, out var box));
        // The baseline lies one ascent below the text's upper edge at 90, and MinY leads from it
        // to the lower edge of the square.
        int middle = 20 + (box.MinX + box.MaxX) / 2, bottom = 90 - (int)MathF.Round(text.Font.Ascent * 0.4f) + box.MinY;
        var shot = Shot();
        // Going down from that edge: 2 above it is letter, 2 below outline, 6 below shadow, whose
        // half white on black gives 128, and 12 below background.
        Assert.Equal([(Color32)Red, (Color32)Green, new Color32(128, 128, 128), new Color32(0, 0, 0)],
            [shot[middle, bottom + 2], shot[middle, bottom - 2], shot[middle, bottom - 6], shot[middle, bottom - 12]]);
        Assert.Equal((Color32)Blue, shot[middle + (int)box.Advance, bottom + 2]);
        Assert.NotSame(style, Put(default, "", 1).SharedStyle);
        // What is faded does not show its outline through.
        (style.ShadowColor, text.Alpha) = (Color.Clear, 0.5f);
        // Half of red on black is 128; an outline shining through would add green.
        Assert.Equal(new Color32(128, 0, 0), Shot()[middle, bottom + 2]);
    }

    [Fact]
    public void Letters_stay_when_so_many_others_were_made_that_their_page_is_emptied()
    {
        Put(new(10, 90), "Sandık", 20);
        var expected = Shot().Pixels;
        long made = 0;
        for (var i = 0; made < GlyphSheet.MostPixels; i++)
        {
            // The pair i % 4 and i / 4 differs for each i, so no key comes twice and each picture
            // has to be made.
            var place = GlyphSheet.Find(new GlyphKey(FontFace.Default, '■', FontBits.None, 1000, i % 4, i / 4)).Place;
            made += place.Width * place.Height;
            if (i % 8 == 7)
                Ombra.Loop.Step();
        }
        Assert.Equal(expected, Shot().Pixels);
    }
}
