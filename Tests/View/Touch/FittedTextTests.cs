/*
 * Fits one-line texts into boxes of given sizes and checks which way out was taken: kept whole,
 * made smaller, broken into two lines, scrolled or cut with an ellipsis. Text and Box from
 * PhoneTest build the objects under the shared Window, Loop.Step lets the fitting run, and
 * MobilYaziSigdir.Karar then names the decision as a word. The tests step before they look,
 * because a new text, box or parent takes effect in later frames. A text made at size 20 comes out
 * at 32 when it fits.
 */
using System.Numerics;
using Velquor.UI.Mobil;

namespace Velquor.Tests.View;

public sealed class FittedTextTests : PhoneTest
{
    private const string Sentence = "Drag the items for sale into the slots and enter a price for each of them";

    /// <summary>
    /// The rows go from gentle to harsh. The sentence in a box 400 wide stays whole at a height of
    /// 130, shrinks at 90 and scrolls at 50, and twice the sentence scrolls at 90 too. In the same
    /// 400 × 50 box it gets an ellipsis instead when it is named h2 or stands in a stack.
    /// </summary>
    [Theory]
    [InlineData("Ferry", 200, 40, "label", "sığdı")]
    [InlineData("Ferry office", 210, 60, "large", "küçüldü")]
    [InlineData("Ferry office", 150, 40, "label", "küçüldü (alt)")]
    [InlineData("Ferry office and mill", 150, 40, "label", "…")]
    [InlineData("Ferry office and mill", 190, 60, "button", "iki satır")]
    [InlineData("Ferryofficeandmill", 190, 60, "button", "…")]
    [InlineData(Sentence, 400, 50, "label", "kayar")]
    [InlineData(Sentence, 400, 50, "h2", "…")]
    [InlineData(Sentence, 400, 50, "list", "…")]
    [InlineData(Sentence, 400, 130, "label", "sığdı")]
    [InlineData(Sentence, 400, 90, "label", "küçüldü")]
    [InlineData(Sentence + Sentence, 400, 90, "label", "kayar")]
    [InlineData("Two\nlines", 400, 60, "label", "küçüldü")]
    [InlineData("Ferry\\noffice", 130, 90, "label", "sığdı")]
    [InlineData("  ", 400, 50, "label", "boş")]
    [InlineData("Ferry", 5, 50, "label", "kutusuz")]
    public void A_text_that_is_too_long_takes_the_gentlest_way_that_is_left(string words, float width, float height, string kind, string decision)
    {
        var parent = Box("around", Window.Entity, 0, 0, width, height);
        // The kind is also the name of the text, so these two rows differ from the others by both
        // name and parent component.
        if (kind == "button")
            parent.Add<GuiButton>();
        if (kind == "list")
            parent.Add<GuiStack>();
        var text = Text(words, width, height, kind, parent);
        text.Size = kind == "large" ? 45 : 20;
        Loop.Step(3);
        Assert.Equal(decision, MobilYaziSigdir.Karar(text));
        // Blank words and a box 5 wide leave nothing to measure, so the checks of a fitted size
        // end here.
        if (decision is "boş" or "kutusuz")
            return;
        // The lowest size is 32 × 0.82 = 26.24, with 0.1 to spare for rounding. A text that began
        // at 45 may keep more than 32.
        Assert.InRange(text.Size, 32 * 0.82f - 0.1f, kind == "large" ? 45 : 32);
        // Measured at the width of the box with no limit in height, so Y tells how high the words
        // stand at the size that was chosen.
        var needed = text.Preferred(text.Text, width, float.PositiveInfinity);
        if (decision is not ("…" or "kayar"))
            Assert.True(needed.X <= width + 1 && needed.Y <= height + 4, $"{needed} in {width} × {height}");
        if (decision == "…")
            Assert.Equal(TextOverflow.Ellipsis, text.Overflow);
    }

    [Fact]
    public void A_fitted_text_is_fitted_again_when_it_changes_and_costs_nothing_at_rest()
    {
        var text = Text("Ferry office", 200, 40);
        // Watched is shared by the whole process, which is why the name is taken out again below.
        WindowSteps.Watched.Add("sign");
        Watch(); // with all that is read and arranged once
        var (size, rebuilds) = (text.Size, GuiCanvas.Rebuilds);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Watch();
        // The difference is worked out before Assert is called, so what Assert allocates itself is
        // not counted.
        Assert.Equal((0, rebuilds), (GC.GetAllocatedBytesForCurrentThread() - before, GuiCanvas.Rebuilds));
        WindowSteps.Watched.Remove("sign");

        text.Text = "Ferry office of Pim";
        Loop.Step(3);
        Assert.NotEqual(size, text.Size);
        // The old words must give exactly the old size, so a fitting may not start from the size
        // the last one left.
        text.Text = "Ferry office";
        Loop.Step(3);
        Assert.Equal(size, text.Size);
        // Here only the box changes, and that alone must bring the text back to 32.
        text.Entity.Rect!.Size = new Vector2(400, 40);
        Loop.Step(3);
        Assert.Equal((32, "sığdı"), (text.Size, MobilYaziSigdir.Karar(text)));
    }

    [Fact]
    public void What_fits_at_the_usual_size_stays_whole_for_whoever_wants_larger_texts()
    {
        // The same words and box as a row of the theory, which must end in the same decision with
        // the larger factor and not in an ellipsis.
        UiYaziStandardi.CarpanAyarla(1.3f);
        var text = Text("Ferry office", 150, 40);
        Loop.Step(3);
        Assert.Equal("küçüldü (alt)", MobilYaziSigdir.Karar(text));
    }

    [Fact]
    public void A_larger_font_makes_no_text_smaller_that_takes_two_lines()
    {
        var text = Text("Ferry office and mill", 260, 74);
        text.Overflow = TextOverflow.Ellipsis;
        Loop.Step(3);
        var usual = text.Size;
        UiYaziStandardi.CarpanAyarla(1.3f);
        // The factor changes neither words nor box, so the window is told to fit anew.
        MobilYaziSigdir.Yenile(Window);
        Loop.Step(3);
        // The upper end is 32 × 1.3 = 41.6, rounded up.
        Assert.InRange(text.Size, usual, 42);
    }

    [Fact]
    public void A_text_that_was_hidden_right_after_its_layout_is_fitted_when_it_shows_again()
    {
        var text = Text("Ferry office", 150, 40);
        // One step instead of three, so that the text is hidden before its fitting is through.
        Loop.Step();
        text.Entity.Active = false;
        Loop.Step(2);
        text.Entity.Active = true;
        Loop.Step(3);
        Assert.Equal("küçüldü (alt)", MobilYaziSigdir.Karar(text));
    }

    [Fact]
    public void A_caption_gets_smaller_rather_than_touch_the_edges_of_its_button()
    {
        var label = Text("Ferry", 90, 40);
        // Scales the measured width to size 32. The button is 2 wider than that, so the caption
        // would just fit, yet it has to shrink to keep off the edges.
        var needed = label.Preferred("Ferry", 999, 999).X * 32 / label.Size;
        var button = Box("button", Window.Entity, 0, 0, needed + 2, 40);
        button.Add<GuiButton>();
        var caption = Text("Ferry", needed + 2, 40, parent: button);
        Loop.Step(3);
        Assert.Equal(32, label.Size);
        Assert.InRange(caption.Size, 27, 30);
    }

    [Fact]
    public void A_sentence_scrolls_under_the_finger_until_a_short_one_takes_its_place()
    {
        var text = Text(Sentence, 400, 50);
        Loop.Step(3);
        var drag = Window.Entity.Child("mobil_metin_surukle")!;
        var arrow = drag.Child("mobil_metin_ok")!;
        Assert.True(arrow.Active);
        Point(drag, 0.5f, 0.1f);
        Hold(true);
        Point(drag, 0.5f, 0.9f);
        // Far past the upper edge, so the text comes to its end and the arrow, which promises
        // more, goes.
        Point(drag, 0.5f, 5);
        Hold(false);
        Assert.True(text.Margins.Y < -30);
        Assert.False(arrow.Active);

        var size = text.Size;
        // Applying the standard again by force must not undo the size that the fitting chose.
        UiYaziStandardi.ApplyWindow(Window, force: true);
        Loop.Step(3);
        Assert.Equal(size, text.Size);

        text.Text = Sentence + "!";
        Loop.Step(2);
        Assert.Equal(0, text.Margins.Y);

        // A text that fits again gets back its size, parent and alignment, and the surface for the
        // finger is removed.
        text.Text = "Short";
        Loop.Step(4);
        Assert.Equal((32, Window.Entity, TextAlign.Left | TextAlign.Middle), (text.Size, text.Entity.Parent, text.Align));
        Assert.Null(Window.Entity.Child("mobil_metin_surukle"));
    }

    [Fact]
    public void Texts_that_are_laid_out_by_hand_or_belong_to_the_player_stay()
    {
        var around = Box("around", Window.Entity, 0, 0, 200, 40);
        around.Add<MobilYaziSerbest>();
        var below = Text(Sentence, 200, 40, parent: around);
        var edit = Box("edit", Window.Entity, 0, 0, 200, 40);
        edit.Add<GuiInput>();
        var typed = Text(Sentence, 200, 40, parent: edit);
        var button = Box("button", Window.Entity, 0, 0, 160, 40);
        var caption = Text("Add", 160, 40, parent: button);
        // A caption written this way is outside the fitting too, but still has to leave its first
        // size of 20 for one between 22 and 31.
        UiNative25.Nodes!.Caption(button, "Arkadaş ekle");
        Loop.Step(3);
        Assert.Equal(["dışarıda", "dışarıda", "dışarıda"], new[] { below, typed, caption }.Select(MobilYaziSigdir.Karar));
        Assert.Equal((20, 20, "Arkadaş ekle"), (below.Size, typed.Size, caption.Text));
        Assert.InRange(caption.Size, 22, 31);
    }
}
