/*
 * Checks where rows end up when some of them are hidden. Cell makes boxes that all start in the
 * corner of the window under the names the arrangements look for, a static arrangement method then
 * places them, and At reads the place from the window's upper left corner. Which cells are active
 * has to be set before the arrangement runs.
 */
using Velquor.UI.Mobil;
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.Tests.View;

/// <summary>Panels of the townsfolk, whose rows come and go.</summary>
public sealed class PanelArrangementTests : PhoneTest
{
    private Entity Root => Window.Entity;

    /// <summary>
    /// A hidden choice takes 66 from both heights: the buttons go from 409 to 343 to 277, the bag
    /// from 566 to 500 to 434.
    /// </summary>
    [Theory]
    [InlineData(true, true, 409, 566)]
    [InlineData(true, false, 343, 500)]
    [InlineData(false, false, 277, 434)]
    public void What_is_below_the_choices_closes_up_when_they_hide(bool first, bool second, float buttons, float bag)
    {
        Cell("chk_elle").Active = first;
        Cell("btn_depo").Active = second;
        var start = Cell("btn_baslat");
        Entity[] cells = [.. Enumerable.Range(0, 28).Select(i => Cell("canta_" + i))];
        // The second run must change nothing, so places may not be counted from where the first
        // one left them.
        for (var i = 0; i < 2; i++)
            PieceBreakingArrangement.Stacks(Window);
        Assert.Equal((52, buttons), At(start));
        Assert.Equal(bag, At(cells[0]).Y);
    }

    [Fact]
    public void The_generators_two_buttons_share_the_row_of_the_third()
    {
        Entity start = Cell("btn_start"), drops = Cell("btn_drop"), stop = Cell("btn_stop");
        PieceBreakingArrangement.Generator(Window);
        Assert.Equal([(52, 277), (276, 277), (500, 277)], new[] { start, drops, stop }.Select(At));
        drops.Active = false;
        PieceBreakingArrangement.Generator(Window);
        // The two that are left share the whole row: 52 + 320 + a gap of 16 = 388.
        Assert.Equal([(52, 277), (388, 277)], new[] { start, stop }.Select(At));
        Assert.Equal(320, start.Rect!.Rect.Width);
    }

    [Fact]
    public void A_lesson_ends_below_what_it_takes()
    {
        var names = Enumerable.Range(0, 4).Select(i => Text("Eel skin", 10, 10, "txt_esya_" + i)).ToArray();
        var (frame, hint) = (Cell("div.sink"), Text("Bring them dry.", 10, 10, "txt_ipucu"));
        LastLessonsArrangement.Arrange(Window);
        Assert.Equal((58, 490), At(hint.Entity));
        foreach (var name in names)
            name.Entity.Active = false;
        LastLessonsArrangement.Arrange(Window);
        // Four names gone bring the hint up by 176, which is 44 for one row.
        Assert.Equal((58, 314), At(hint.Entity));
        Assert.Equal(66, frame.Rect!.Rect.Height);
    }

    private Entity Cell(string name) => Box(name, Root, 0, 0, 90, 90);

    private (float X, float Y) At(Entity node)
    {
        var box = Yer(node, Root);
        return (MathF.Round(box.X, 2), MathF.Round(box.Y, 2));
    }
}
