/*
 * Checks which events a UiSlotGrid raises for the gestures of a pointer, and what a UiSlot draws
 * for its contents. Listen turns each event into a short line in _events; Expect compares the list
 * and empties it, so a call covers just what happened since the one before. Grid opens a window
 * with two usable cells, made into slots from its areas or, for touch, through ForBridge. The
 * order of gestures matters, because the pointer stays where the last one left it.
 */
using System.Numerics;

namespace Velquor.Tests.View;

/// <summary>Slots of the engine's own windows.</summary>
public sealed class SlotGridTests : TouchTest
{
    private readonly List<string> _events = [];

    [Fact]
    public void Each_gesture_of_a_mouse_is_told()
    {
        var grid = Grid("chest", touch: false);
        grid[0]!.Set("eel", null, 1, false);
        Point(grid[0]!.Entity);
        Hold(true);
        Hold(false);
        Hold(true);
        Hold(false);
        // Presses the right button while the left one is up; the next call lets go of it.
        Hold(false, right: true);
        Hold(false);
        Point(Set.Layers[0].Entity, 0.99f, 0.01f);
        // The second click in quick succession is told as a double click only, without another
        // "click 0" before it.
        Expect("hover 0 True", "click 0", "double 0", "right 0", "hover 0 False");

        Drag(grid[0]!.Entity, grid[1]!.Entity);
        Expect("hover 0 True", "start 0", "hover 0 False", "hover 1 True", "drop 0 1");
        Drag(grid[0]!.Entity, Set.Layers[0].Entity);
        // The pointer first leaves slot 1, where the last drag ended. A drop on no slot has a null
        // target, so nothing follows the space.
        Expect("hover 1 False", "hover 0 True", "start 0", "hover 0 False", "drop 0 ");
        Drag(grid[1]!.Entity, grid[0]!.Entity); // it is empty
        Expect("hover 1 True", "hover 1 False", "hover 0 True");

        grid.SimulateHover(grid[1]!, true);
        grid.RightClick(grid[1]!);
        // Both calls raise their events without a pointer, and for an empty slot too.
        Expect("hover 1 True", "right 1");
    }

    [Fact]
    public void The_ring_of_skills_aims_and_knows_no_double_click()
    {
        var grid = Grid("re_hotkey", touch: true);
        grid[0]!.Set("spark", null, 1, false);
        Tap(grid[0]!.Entity);
        Hold(true);
        Hold(false);
        Expect("click 0", "click 0");
        var aimed = 0;
        // Returning true hands the drag over to the aiming handlers. One move adds 1 and the
        // release adds 10, which makes 11, and the grid tells nothing of its own.
        UiSlot.AlanNisanBasla = (_, _) => true;
        UiSlot.AlanNisanSurukle = _ => aimed++;
        UiSlot.AlanNisanBirak = _ => aimed += 10;
        Drag(grid[0]!.Entity, grid[1]!.Entity);
        // The handlers are static, so they are taken off before the asserts, which throw when they
        // fail.
        UiSlot.AlanNisanBasla = null;
        UiSlot.AlanNisanSurukle = null;
        UiSlot.AlanNisanBirak = null;
        Assert.Equal(11, aimed);
        Expect();
        grid[0]!.SetHighlight(true);
        Assert.Null(grid[0]!.Entity.Parent!.Child("mobil_secim"));
    }

    [Fact]
    public void Goods_are_bought_by_dragging_them_to_the_other_side()
    {
        CGameProcedure.s_pProcMain = new CGameProcMain { m_pUITransactionDlg = new CUITransactionDlg() };
        Template("re_transaction", size: "400, 100", kids: string.Join(',', Node(UiNodeType.Area, "0", 0, 0, 40, 40, meta: $""", "areaType": {Q7UIDef.UI_AREA_TYPE_TRADE_NPC} """), Node(UiNodeType.Area, "1", 300, 0, 40, 40)));
        var window = Load(new CQ7UIBase(), "re_transaction");
        var icon = new CQ7UIIcon();
        icon.Init(window);
        icon.SetRegion(new _RECT(104, 54, 136, 86));
        var (good, own) = (Go(window.GetChildByID("0")!), Go(window.GetChildByID("1")!));
        Listen(good.Get<UiSlot>()!.Grid!);
        Drag(good, own);
        // Dragging the good across is told as a right click on it, with neither a start nor a
        // drop.
        Expect("right 0");
        Point(good);
        Hold(true);
        // 0.4 of a window 400 wide is 160, between the slots at 0 to 40 and 300 to 340. Letting go
        // there buys nothing.
        Point(Go(window), 0.4f);
        Hold(false);
        Expect();
        // With this on, a single tap is already told as a right click, and a second one soon after
        // as a double click.
        CUITransactionDlg.MobilCokluSec25 = true;
        Tap(good);
        Tap(good);
        Expect("right 0", "double 0");
        CUITransactionDlg.MobilCokluSec25 = false;
        CGameProcedure.s_pProcMain = null;
    }

    [Fact]
    public void A_slot_shows_what_lies_in_it()
    {
        Picture("ui/simge/esya/itemicon_eel", 32, 32);
        Picture("ui/simge/esya/itemicon_noimage", 16, 16);
        var slot = Grid("chest", touch: false)[0]!;
        slot.Set("eel", "ui/simge/esya/itemicon_eel", 2, true);
        slot.Set("eel", "ui/simge/esya/itemicon_none", 2, true); // before the other one has come
        StepUntil(() => slot.icon!.Sprite);
        // itemicon_none has no picture, so the 16 pixels of itemicon_noimage are shown; 32 would
        // mean that the earlier request had won. The last argument of Set darkens the icon to
        // 0.45.
        Assert.Equal((16f, 0.45f, "2"), (slot.icon!.Sprite!.Pixels.Width, slot.icon.Color.R, slot.count!.Text));
        slot.Set("eel", "ui/simge/esya/itemicon_none", 1, false);
        // A count of 1 is not shown.
        Assert.False(slot.count.Entity.Active);
        slot.Clear();
        Assert.Equal((false, true), (slot.icon.Enabled, slot.IsEmpty));
    }

    private UiSlotGrid Grid(string id, bool touch)
    {
        Template(id, kids: string.Join(',', Node(UiNodeType.Area, "cell1", 50, 0, 40, 40), Node(UiNodeType.Area, "cell0", 0, 0, 40, 40), Node(UiNodeType.Area, "cellar", 0, 50, 40, 40), Node(UiNodeType.Area, "cell9", 0, 50, 40, 40)));
        Set.Open(id);
        StepUntil(() => Set.IsOpen(id));
        var window = Set.Find(id)!;
        var grid = touch ? UiSlotGrid.ForBridge(window, Set) : UiSlotGrid.FromAreas(window, "cell", 9);
        if (touch)
            foreach (var n in (int[])[0, 1])
                grid.Add(window.Node($"cell{n}")!, n);
        // The slots are ordered by number, not as in the template. From areas, cellar is left out
        // as it has no number, and cell9 as nine slots end at 8.
        Assert.Equal([0, 1], grid.Slots.Select(slot => slot.Index));
        Listen(grid);
        return grid;
    }

    private void Listen(UiSlotGrid grid)
    {
        grid.Clicked += slot => _events.Add($"click {slot.Index}");
        grid.DoubleClicked += slot => _events.Add($"double {slot.Index}");
        grid.RightClicked += slot => _events.Add($"right {slot.Index}");
        grid.DragStarted += slot => _events.Add($"start {slot.Index}");
        grid.Dropped += (from, to) => _events.Add($"drop {from.Index} {to?.Index}");
        grid.Hovered += (slot, on) => _events.Add($"hover {slot.Index} {on}");
    }

    /// <summary>
    /// Without arguments it demands that nothing was told.
    /// </summary>
    private void Expect(params string[] events)
    {
        Assert.Equal(events, _events);
        _events.Clear();
    }
}
