/*
 * Works out from Preferred how high a text would be and compares that with where it or its
 * neighbours end up. For scrolling, MobilMetinKaydir.Bagla ties a text to a bar and to a surface
 * for the finger, and Margins.Y runs from 0 at the top to minus the hidden height at the end. For
 * growing, MobilRefMetinBuyut on a note pushes down what is below and stretches the panel. A new
 * text needs a step or two before the numbers are right.
 */
using System.Numerics;
using Velquor.UI.Mobil;

namespace Velquor.Tests.View;

/// <summary>Texts that are higher than their boxes: those that scroll, and those that have the window grow.</summary>
public sealed class LongTextTests : PhoneTest
{
    private static readonly string s_long = string.Join('\n', Enumerable.Repeat("The ferry has left without you.", 30));

    [Fact]
    public void A_bar_and_the_finger_move_one_text()
    {
        var text = Text("Short", 400, 100);
        text.Wrap = true;
        text.Align = TextAlign.Left | TextAlign.Top;
        var bar = Box("bar", Window.Entity, 410, 0, 20, 100).Add<GuiScrollBar>();
        bar.Knob = Box("knob", bar.Entity, 0, 0, 20, 4).Rect;
        MobilMetinKaydir.Bagla(text, bar, null);
        Loop.Step();
        // A short text has nothing to scroll, so the bar is hidden until a longer one comes.
        Assert.False(bar.Entity.Active);
        var handle = bar.Knob!.Rect.Size;

        text.Text = s_long;
        Loop.Step(2);
        var hidden = text.Preferred(s_long, 400, 0).Y - WholeLines();
        Assert.True(bar.Entity.Active);
        // The knob keeps its size however long the text is.
        Assert.Equal(handle, bar.Knob.Rect.Size);
        bar.Value = 0.5f;
        Assert.Equal(-hidden / 2, text.Margins.Y, 0.5f);
        var drag = Window.Entity.Child("mobil_metin_surukle")!;
        Point(drag, 0.5f, 0.5f);
        Hold(true);
        Point(drag, 0.5f, 0.3f);
        // Pulling down far past the edge stops at the top, and the bar follows the finger to 0.
        Point(drag, 0.5f, -500);
        Hold(false);
        Assert.Equal((0, 0), (text.Margins.Y, bar.Value));

        // The hidden height changes with the size, so the end of the bar must lead to a new margin
        // without a new text.
        text.Size *= 2;
        Loop.Step();
        bar.Value = 1;
        Assert.Equal(WholeLines() - text.Preferred(s_long, 400, 0).Y, text.Margins.Y, 0.5f);
        // Hiding and showing the window brings the text back to its top.
        Window.Entity.Active = false;
        Window.Entity.Active = true;
        Loop.Step();
        Assert.Equal((0, 0), (text.Margins.Y, bar.Value));
        // Scrolls to the end first, so that Coz has a margin to take back.
        bar.Value = 1;

        MobilMetinKaydir.Coz(text);
        // The two children are the text and the bar: the surface for the finger is gone, and the
        // bar no longer moves the text.
        Assert.Equal((Window.Entity, 2), (text.Entity.Parent, Window.Entity.ChildCount));
        bar.Value = 0.5f;
        Assert.Equal(0, text.Margins.Y);

        // How much of the box shows: no line is cut through.
        float WholeLines()
        {
            var line = text.Preferred("A", 400, 0).Y;
            // The first line is measured apart from the step between lines. With a line of 30 and
            // a step of 28, 30 + 2 × 28 = 86 of the 100 show.
            var step = text.Preferred("A\nA", 400, 0).Y - line;
            return line + MathF.Floor((100 - line) / step) * step;
        }
    }

    [Fact]
    public void The_arrow_that_promises_more_hides_no_words()
    {
        var text = Text(s_long, 400, 100);
        text.Wrap = true;
        MobilMetinKaydir.Bagla(text, null, null)!.OkGoster();
        var line = text.Preferred("A\nA", 999, 999).Y - text.Preferred("A", 999, 999).Y;
        var arrow = Window.Entity.Child("mobil_metin_surukle")!.Child("mobil_metin_ok")!.Rect!;
        // At 3.05 lines hardly anything is free below the third line, so the words give up the
        // arrow's width at the side. At 3.95 the arrow fits into the empty part below and the
        // margin stays 0.
        foreach (var (lines, room) in (ReadOnlySpan<(float, float)>)[(3.05f, arrow.Size.X), (3.95f, 0)])
        {
            text.Entity.Rect!.SetHeight(lines * line);
            Loop.Step(2);
            Assert.Equal(room, text.Margins.Z, 0.1f);
        }
    }

    [Fact]
    public void A_box_becomes_a_view_of_its_text()
    {
        var box = Box("list", Window.Entity, 0, 0, 400, 200);
        var text = Text(s_long, 10, 10, parent: box);
        MobilKaydirmaliYazi.Kur(box.Rect, text.Entity.Rect);
        Loop.Step(2);
        // The text takes the width of its box less 32.
        Assert.Equal(368, text.Entity.Rect!.Size.X);
        Assert.True(text.Entity.Rect.Size.Y > 900);
        box.Get<GuiScrollView>()!.Place = Vector2.Zero;
        // More than 900 of text in a view of 200 leaves over 700 to scroll, and Place zero is the
        // end of it.
        Assert.True(text.Entity.Rect.Pos.Y > 700);
    }

    [Fact]
    public void What_stands_below_a_note_makes_room_for_it_and_comes_back()
    {
        var panel = Box("panel", Window.Entity, 0, 0, 400, 300);
        var ground = Box("ground", panel, 0, 0, 400, 300);
        var note = Text("Short", 400, 60, "txt_note", panel);
        var below = Box("below", panel, 0, 80, 400, 60);
        note.Entity.Add<MobilRefMetinBuyut>();
        Loop.Step(2);
        Assert.Equal(new Vector3(300, -80, 300), Heights());
        foreach (var text in (string[])[s_long, "Short"])
        {
            note.Text = text;
            Loop.Step(2);
            // A note that needs 100 grows by 100 + 4 - 60 = 44, so the panel goes from 300 to 344
            // and the box below from -80 to -124. A short one gives 0 and the first places come
            // back.
            var more = Math.Max(0, note.Preferred(text, 400, 0).Y + 4 - 60);
            Assert.Equal(0, Vector3.Distance(new Vector3(300 + more, -80 - more, 300 + more), Heights()), 0.001f);
        }

        Vector3 Heights() => new(panel.Rect!.Rect.Height, below.Rect!.Pos.Y, ground.Rect!.Rect.Height);
    }

    [Fact]
    public void Two_notes_of_a_panel_that_grew_leave_it_as_it_was()
    {
        var panel = Box("panel", Window.Entity, 0, 0, 400, 300);
        GuiText[] notes = [Text("Short", 400, 60, "txt_note", panel), Text("Short", 400, 60, "txt_subtitle", panel)];
        notes[1].Entity.Rect!.Pos = new Vector2(0, -80);
        var below = Box("below", panel, 0, 160, 400, 60);
        foreach (var note in notes)
            note.Entity.Add<MobilRefMetinBuyut>();
        foreach (var text in (string[])["Short", s_long, "Short"])
        {
            foreach (var note in notes)
                note.Text = text;
            Loop.Step(2);
            // Both notes grow alike, so the second moves down by half of this and the box below by
            // all of it.
            var more = 2 * Math.Max(0, notes[0].Preferred(text, 400, 0).Y + 4 - 60);
            Assert.Equal(300 + more, panel.Rect!.Rect.Height, 0.1f);
            Assert.Equal(-160 - more, below.Rect!.Pos.Y, 0.1f);
            Assert.Equal(-80 - more / 2, notes[1].Entity.Rect!.Pos.Y, 0.1f);
        }
    }
}
