/*
 * Checks the building blocks that lay out phone windows, and the watching that runs a layout again
 * when content changes. Tests build small trees of boxes and texts under the window's entity, call
 * a layout method and compare places measured relative to that entity through At. Several layouts
 * run twice on the same tree, because an arrangement has to set places outright and must not add
 * to its last result.
 */
using System.Numerics;
using Velquor.UI.Mobil;
using static Velquor.UI.Mobil.MobilPencereDuzen;

namespace Velquor.Tests.View;

/// <summary>What arrangements of phone windows are built of.</summary>
public sealed class ArrangementTests : PhoneTest
{
    private Entity Root => Window.Entity;

    // Places on the screen are floats; what arrangements give are whole numbers.
    private RectF At(Entity node)
    {
        var box = Yer(node, Root);
        return new RectF(Whole(box.X), Whole(box.Y), Whole(box.Width), Whole(box.Height));

        // Rounds only what is within 0.001 of a whole number, so a place that is truly off still
        // fails the comparison.
        static float Whole(float value) => Math.Abs(value - MathF.Round(value)) < 0.001f ? MathF.Round(value) : value;
    }

    [Fact]
    public void Tabs_share_their_row_by_their_captions_and_end_where_it_ends()
    {
        Entity[] tabs = [Tab("Bag"), Tab("Everything"), Tab("Off"), Tab("Sold")];
        // A tab that is switched off gets no share of the row; the gap between its neighbours
        // stays 10.
        tabs[2].Active = false;
        Sekmeler(Root, tabs, 52, 757, 100, 71, 10, 12);
        var boxes = new[] { tabs[0], tabs[1], tabs[3] }.Select(At).ToArray();
        Assert.Equal((52, 757, 100, 71), (boxes[0].X, boxes[2].Max.X, boxes[0].Y, boxes[0].Height));
        Assert.True(boxes[1].Width > boxes[0].Width + 40);
        Assert.Equal([10f, 10f], [boxes[1].X - boxes[0].Max.X, boxes[2].X - boxes[1].Max.X]);
        // Too long for the row: none goes beyond its end.
        Sekmeler(Root, tabs, 0, 300, 0, 71, 10, 12);
        // The lower bound of 20 catches tabs squeezed to nothing at the left edge.
        Assert.All(tabs.Where(tab => tab.Active), tab => Assert.InRange(At(tab).Max.X, 20, 300));

        Entity Tab(string caption)
        {
            var tab = Box("tab", Root, 0, 0, 100, 40);
            Text(caption, 100, 40, parent: tab);
            return tab;
        }
    }

    [Fact]
    public void A_stack_leaves_no_room_for_what_is_switched_off_and_follows_the_length_of_texts()
    {
        var text = Text("Word", 300, 30);
        var blank = Text(" ", 300, 30);
        Entity[] cells = [.. Enumerable.Range(0, 6).Select(i => Box("cell" + i, Root, 0, 0, 10, 10))];
        cells[2].Active = false;
        Entity a = Box("a", Root, 0, 0, 10, 10), b = Box("b", Root, 0, 0, 10, 10);
        // Named after cell5, this box has to follow that cell to its place in the grid.
        var ground = Box("zemin:cell5", Root, 0, 0, 10, 10);

        // Starts at y 50, x 20, with width 300 and gap 10. One line of text takes at least 44, so
        // the next free y is 50 + 44 + 10 = 104 or a little more.
        var stack = new Yigin(Root, 50, 20, 300, 10).Yazi(text.Entity, 44, 260);
        Assert.InRange(stack.y, 104, 110);
        // Set to a round number so that the sums below do not depend on how the font measures.
        stack.y = 100;
        // The blank text takes no room. The buttons are (300 - 20) / 2 = 140 wide and end the row
        // at 100 + 71 + 10 = 181. Five active cells in two columns make three rows; cell5 is the
        // fifth, so it opens the third row at 181 + 2 * 34 = 249.
        stack.Yazi(blank.Entity, 0, 260).IkiDugme(a, b, 71, 20).Izgara(cells, 2, 30, 4);
        Assert.Equal([new(20, 100, 140, 71), new(180, 100, 140, 71), new(20, 249, 148, 30), new(20, 249, 148, 30)], new[] { a, b, cells[5], ground }.Select(At));
        Assert.Equal(100 + 81 + 3 * 30 + 2 * 4 + 10, stack.y);
        a.Active = false;
        // With its partner off, the remaining button takes the full width of 300.
        stack.IkiDugme(a, b, 71, 20);
        Assert.Equal((20, 300), (At(b).X, At(b).Width));

        text.Text = string.Join(' ', Enumerable.Repeat("Word", 100));
        stack.y = 0;
        // A hundred words would be taller, but the height stops at 260; the gap makes it 270.
        Assert.Equal(270, stack.Yazi(text.Entity, 44, 260).y);
    }

    [Fact]
    public void Arranging_a_second_time_changes_nothing()
    {
        var button = Box("btn", Root, 10, 10, 100, 40);
        (button.Add<GuiImage>().Color, button.Add<GuiButton>().Look) = (Color.White, GuiLook.Swap);
        var own = Text("Old", 100, 40, parent: button);
        var banner = Box("banner", Root, 0, 0, 300, 150);
        var picture = Box("arkaplan", banner, 0, 0, 5, 5);
        var taps = 0;
        // The patch moves from y 6 to 7 in the second round, which shows that the existing child
        // is found by name and updated.
        for (var i = 0; i < 2; i++)
        {
            YazisizDugme(Window, button, 20, 30, 200, 71, "Go");
            KirmiziDugme(button, "Go on");
            Yama(Root, "patch", 5, 6 + i, 50, 60, Color.Black, "Here");
            DokunAlan(Root, Root, "touch", 0, 0, 200, 100, () => taps++);
            KayY(banner, Root, 10);
            Afis(banner);
        }
        Loop.Step(3);
        Assert.Equal(["Go on"], Shown(button));
        // The button's own caption is switched off, not removed, so it must not show beside the
        // new one.
        Assert.False(own.Enabled);
        Assert.Equal(new RectF(5, 7, 50, 60), At(Root.Child("patch")!));
        // The banner stands at y 10 after both rounds. The picture keeps 6 free above and below,
        // 150 - 12 = 138, and is centred across: (300 - 184) / 2 = 58.
        Assert.Equal(new RectF(58, 16, 184, 138), At(picture));
        Assert.Equal(4, Root.ChildCount);
        Tap(Root.Child("touch")!);
        // One tap counts once, although the touch area was set up twice.
        Assert.Equal(1, taps);

        static IEnumerable<string> Shown(Entity node)
        {
            List<GuiText> texts = [];
            node.All(texts);
            return texts.Where(text => text.Enabled).Select(text => text.Text);
        }
    }

    [Fact]
    public void Needs_that_say_nothing_are_hidden()
    {
        var group = Box("group_0", Root, 0, 0, 300, 200);
        Entity[] names = [Box("span 1", group, 0, 0, 100, 30), Need("3 eels"), Box("span 2", group, 0, 0, 100, 30), Need(" "), Box("span 3", group, 0, 0, 100, 30), Need("A boat")];
        // Each need belongs to the span before it. The blank one hides with its span, which leaves
        // two rows.
        Assert.Equal(2, GereksinimSatirSayisi([group]));
        Assert.Equal(10 + 92, GereksinimSatirlari(Root, [group], 20, 10, 600));
        // Hidden nodes have alpha 0; a node without a GuiGroup counts as fully visible.
        Assert.Equal([1, 1, 0, 0, 1, 1], names.Select(node => node.Get<GuiGroup>()?.Alpha ?? 1));
        Assert.Equal([new(20, 10, 600, 92), new(20, 62, 300, 30), new(300, 62, 320, 30)], new[] { group, names[4], names[5] }.Select(At));

        Entity Need(string text) => Text(text, 100, 30, "need", group).Entity;
    }

    [Fact]
    public void The_menu_of_commands_ends_below_the_last_one_that_shows()
    {
        PencereBoyut(Window, 500, 700);
        var (store, forum) = (Command("btn_magaza", 110), Command("btn_forum", 400));
        // Its y of 400 must not stretch the window: the height is the store row's end plus 40, so
        // 110 + 70 + 40 = 220.
        forum.Active = false;
        for (var i = 0; i < 2; i++)
        {
            CommandMenuArrangement.Arrange(Window);
            Assert.Equal(new Vector2(430, 220), Window.Rect.Rect.Size);
            // The icon of 52 is centred in the row of 70, which leaves 9 above it: 110 + 9 = 119.
            Assert.Equal([new(40, 110, 350, 70), new(49, 119, 52, 52), new(115, 110, 263, 70)], new[] { store, Bul(store, "img")!, Bul(store, "metin")! }.Select(At));
            Assert.Equal((1, 1.4f, 400), (Bul(store, "img")!.LocalScale.X, Bul(forum, "img")!.LocalScale.X, At(forum).Y));
        }

        Entity Command(string name, float y)
        {
            var row = Box(name, Root, 10, y, 300, 70);
            Box("img", Box("span.koi", row, 0, 0, 20, 20), 0, 0, 20, 20).Add<GuiImage>();
            Text("Go", 100, 40, "metin", row);
            return row;
        }
    }

    [Fact]
    public void A_window_of_the_desktop_grows_in_the_middle_of_the_screen()
    {
        PlatformUi.Register(new MobilPlatformUi());
        Window.Root!.mobil = MobilKural.Yuzer;
        // The size is made whole, so 300.5 becomes 300.
        PencereBoyut(Window, 400, 300.5f);
        Assert.Equal(new Vector2(400, 300), Window.Rect.Rect.Size);
        Assert.Equal(MobilPlatformUi.MerkezKonum(Window), Window.Rect.Pos);
        // The window grows by its scale; its own size stays 400 by 300.
        Assert.True(Window.Entity.LocalScale.X > 1);
    }

    [Fact]
    public void A_watched_window_is_arranged_again_for_what_it_holds_and_not_for_what_became_of_its_texts()
    {
        var texts = new[] { Text("Drag the items for sale into the slots and enter a price for each", 300, 40), Text("Ferry office and mill", 150, 40) };
        var runs = 0;
        WindowSteps.Watched.Add("sign");
        // The arrangement itself alters the texts it is watched for. Those changes must not set it
        // off again, or it would run without end.
        WindowSteps.Arrangements["sign"] = _ =>
        {
            runs++;
            foreach (var text in texts)
            {
                MobilMetinKaydir.Coz(text);
                YaziBoyu(text, 150, 0);
                YaziAyar(text.Entity, TextAlign.Left | TextAlign.Midline);
            }
        };
        Watch();
        Assert.InRange(runs, 1, 2);
        // In a width of 150 the long text gets "kayar" and the shorter one "…".
        Assert.Equal(["kayar", "…"], texts.Select(MobilYaziSigdir.Karar));
        runs = 0;
        // New content from outside, unlike the arrangement's own changes, calls for exactly one
        // more run.
        texts[1].Text = "Mill";
        Watch();
        Assert.Equal(1, runs);
        // Both tables are static, so the entries are taken out for the tests that follow.
        WindowSteps.Watched.Remove("sign");
        WindowSteps.Arrangements.Remove("sign");
    }
}
