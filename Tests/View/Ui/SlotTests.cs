/*
 * Drives item icons through taps, long presses and drags, and checks which messages their window
 * receives and where the icon ends up. The constructor opens a bag at x 100 and a shop at x 500,
 * each with two slots, and puts _eel into the bag's first slot. A finished drag sends
 * UIMSG_ICON_DOWN_FIRST and then UIMSG_ICON_UP to the window the icon came from; IconWindow
 * answers the second by calling Takes on the window in CUIManager.s_pDropHedef25. An icon that no
 * Takes has moved must be back in its old place afterwards.
 */
using System.Numerics;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Tests.View;

/// <summary>Items in slots, under a finger: each slot is 40 pixels wide, and an icon lies in its middle.</summary>
public sealed class SlotTests : TouchTest
{
    private readonly IconWindow _bag, _shop;
    private readonly CQ7UIIcon _eel;

    public SlotTests()
    {
        (_bag, _shop) = (Window("bag", 100), Window("shop", 500));
        _eel = Icon(_bag, 0, "eel");
    }

    [Theory]
    [InlineData("12", 12)]
    [InlineData("a_12", 12)]
    [InlineData("a_", 0)]
    [InlineData("b_3", -1)]
    [InlineData("a3", -1)]
    public void An_area_is_a_slot_by_its_id(string id, int index)
    {
        Template("chest", kids: Node(UiNodeType.Area, id, 0, 0, 40, 40));
        // -1 stands for an area without a UiSlot. A bare number or one after "a_" makes a slot,
        // and "a_" alone is slot 0.
        Assert.Equal(index, Go(Load(new CQ7UIBase(), "chest").m_Children[0]).Get<UiSlot>()?.Index ?? -1);
    }

    [Fact]
    public void A_tap_chooses_a_long_press_uses_and_a_second_tap_asks_for_more()
    {
        var slot = Slot(_bag, 0);
        Tap(slot.Entity);
        Assert.Equal((slot, true), (slot.Grid!.Sticky, UiSlotGrid.SeciliVar));
        Assert.True(Lit(_eel));
        // The game's cursor is put in the middle of the slot, at 100 + 20 and 50 + 20.
        Assert.Equal(new _POINT(120, 70), TouchInput.Cursor);
        Assert.Empty(_bag.News);
        // The first tap only chose the slot and sent nothing; this one, on the chosen slot,
        // reaches the window as a double click.
        Hold(true);
        Hold(false);
        Assert.Equal([("eel", UIMSG_ICON_DBLCLK)], _bag.News);

        _bag.News.Clear();
        Hold(true);
        // Steps the loop with the finger down until 0.6 seconds have passed, which the window
        // hears as the right button going down and up.
        for (var start = Clock.Unscaled; Clock.Unscaled - start < 0.6;)
            Loop.Step();
        Hold(false);
        Assert.Equal([("eel", UIMSG_ICON_RDOWN_FIRST), ("eel", UIMSG_ICON_RUP)], _bag.News);

        Icon(_shop, 1, "oar");
        Tap(Slot(_shop, 1).Entity);
        // A choice in another window takes both the choice and the highlight away from the first.
        Assert.Equal((null, false), (slot.Grid.Sticky, Lit(_eel)));
    }

    [Fact]
    public void An_item_that_the_shop_takes_stays_there()
    {
        // Runs in the middle of the drop, while the bag handles UIMSG_ICON_UP. The new parent and
        // region set here must survive the end of the drag.
        _shop.Takes = icon =>
        {
            icon.SetParent(_shop);
            icon.SetRegion(Inside(_shop, 1));
        };
        Drag(Slot(_bag, 0).Entity, Slot(_shop, 1).Entity);
        Assert.Equal([("eel", UIMSG_ICON_DOWN_FIRST), ("eel", UIMSG_ICON_UP)], _bag.News);
        Assert.Equal((_shop, new _RECT(544, 54, 576, 86)), (_eel.m_pParent, _eel.m_rcRegion));
        // The icon's entity has moved under the shop's as well, and the drop target is cleared
        // once the drop is over.
        Assert.Equal((Go(_shop), null), (Go(_eel).Parent, CUIManager.s_pDropHedef25));
        Assert.Equal(UI_STATE_COMMON_NONE, _bag.m_eState);
    }

    [Fact]
    public void An_item_that_nobody_takes_goes_back()
    {
        var before = _eel.m_rcRegion;
        // No Takes is set, so the drop is announced but nobody moves the icon.
        Drag(Slot(_bag, 0).Entity, Slot(_shop, 1).Entity);
        Assert.Equal((_bag, before), (_eel.m_pParent, _eel.m_rcRegion));
        Drag(Slot(_bag, 0).Entity, Set.Layers[0].Entity); // on no window
        Assert.Equal((before, before), (_eel.m_rcRegion, _eel.m_rcMovable));

        // In the same window its own code has the word.
        Drag(Slot(_bag, 0).Entity, Slot(_bag, 1).Entity);
        Assert.Equal((before, before), (_eel.m_rcRegion, _eel.m_rcMovable));
        _bag.Takes = icon => icon.SetRegion(Inside(_bag, 1));
        Drag(Slot(_bag, 0).Entity, Slot(_bag, 1).Entity);
        // 100 + 40 + 4: the bag moved the icon to its second slot, and it is not put back.
        Assert.Equal(144, _eel.m_rcRegion.left);
    }

    [Fact]
    public void A_drag_that_breaks_off_has_never_been()
    {
        var slot = Slot(_bag, 0);
        var drag = slot.Grid!.Drag!;
        // The icon needs a visible picture here, because a drag hides the image and breaking off
        // has to bring it back.
        Go(_eel).Get<GuiImage>()!.Sprite = new Sprite(Texture.White, new RectF(0, 0, 1, 1), default);
        Go(_eel).Get<GuiImage>()!.Enabled = true;
        // Two ways of breaking off: the explicit cancel, and hiding the window in the middle of
        // the drag.
        foreach (var breaks in (Action[])[() => Assert.True(PortBridge.SuruklemeIptal82()), () => _bag.SetVisible(false)])
        {
            _bag.SetVisible(true);
            Point(slot.Entity);
            Hold(true);
            Point(Slot(_shop, 0).Entity);
            Assert.Equal((true, false, UI_STATE_ICON_MOVING), (drag.IsDragging, Go(_eel).Get<GuiImage>()!.Enabled, _bag.m_eState));
            breaks();
            Assert.Equal((false, true, UI_STATE_COMMON_NONE), (drag.IsDragging, Go(_eel).Get<GuiImage>()!.Enabled, _bag.m_eState));
            // The finger is lifted only after the drag has ended; this late release must not send
            // UIMSG_ICON_UP.
            Hold(false);
        }
        // One IconRestore for each of the two ways.
        Assert.Equal(2, _bag.Restored);
        Assert.DoesNotContain(("eel", UIMSG_ICON_UP), _bag.News);
        // With no drag going on there is nothing to cancel, and the answer is false.
        Assert.False(PortBridge.SuruklemeIptal82());
    }

    [Fact]
    public void What_its_window_does_not_let_go_of_is_not_dragged()
    {
        _bag.LetsGo = false;
        _shop.Takes = icon => icon.SetParent(_shop);
        Drag(Slot(_bag, 0).Entity, Slot(_shop, 1).Entity);
        // The bag left its moving state while handling this first message, so the drag never
        // began: no UIMSG_ICON_UP, no restore, and the shop, though willing, was not asked.
        Assert.Equal([("eel", UIMSG_ICON_DOWN_FIRST)], _bag.News);
        Assert.Equal((_bag, 0), (_eel.m_pParent, _bag.Restored));
    }

    [Fact]
    public void A_window_whose_icons_are_made_anew_can_be_tapped_after_the_drag()
    {
        Point(Slot(_bag, 0).Entity);
        Hold(true);
        Point(Slot(_shop, 0).Entity);
        // The icon loses its window while it is being dragged. The release must still bring the
        // bag out of its moving state.
        _eel.SetParent(null);
        Hold(false);
        Assert.Equal(UI_STATE_COMMON_NONE, _bag.m_eState);
    }

    [Fact]
    public void Nothing_moves_while_the_server_is_asked()
    {
        CQ7UIBase.s_bWaitFromServer = true;
        Drag(Slot(_bag, 0).Entity, Slot(_shop, 1).Entity);
        Assert.Empty(_bag.News);
    }

    [Fact]
    public void An_icon_outside_of_slots_is_chosen_and_then_used()
    {
        var lamp = Icon(_bag, 3, "lamp"); // there are two slots
        Tap(Go(lamp));
        Assert.Equal((lamp, true), (Bridge.TapSelIcon, Lit(lamp)));
        Assert.True(Go(_bag).Child("mobil_secim")!.Active);
        Assert.True(Bridge.IconTapAction());
        Assert.Equal([("lamp", UIMSG_ICON_RDOWN_FIRST), ("lamp", UIMSG_ICON_RUP)], _bag.News);
        // Using the icon ended the choice, so the second call finds nothing to act on.
        Assert.Equal((null, false, false), (Bridge.TapSelIcon, Lit(lamp), Bridge.IconTapAction()));
        Tap(Go(lamp));
        // A disposed icon must not remain the chosen one.
        lamp.Dispose();
        Assert.Null(Bridge.TapSelIcon);
    }

    [Fact]
    public void An_icon_is_chosen_no_more_once_a_slot_is_and_the_other_way_round()
    {
        var (lamp, slot) = (Icon(_bag, 3, "lamp"), Slot(_bag, 0));
        Tap(Go(lamp));
        Tap(slot.Entity);
        Assert.Equal((null, false, slot), (Bridge.TapSelIcon, Lit(lamp), UiSlotGrid.Secili));
        Tap(Go(lamp));
        Assert.Equal((lamp, false, null), (Bridge.TapSelIcon, Lit(_eel), UiSlotGrid.Secili));
    }

    [Fact]
    public void Some_windows_take_a_tap_as_a_whole_drag()
    {
        var loot = Window("loot", 700, new MerchantWindow());
        Icon(loot, 1, "reed");
        Tap(Slot(loot, 1).Entity);
        // A single tap sends both messages of a drag, without a slot being chosen first.
        Assert.Equal([("reed", UIMSG_ICON_DOWN_FIRST), ("reed", UIMSG_ICON_UP)], loot.News);
    }

    [Fact]
    public void A_copied_slot_has_a_number_of_its_own_and_ends_with_its_control()
    {
        var grid = Slot(_bag, 0).Grid!;
        var copy = COfflineUI.CloneAt(_bag.GetChildByID("1"), _bag, 180, 50)!;
        copy.m_szID = "a_7";
        // The copy starts out with the id "1", and its number is read from the id, so the new id
        // has to be set before this call.
        Bridge.CloneRenamed(copy);
        Assert.Equal([0, 1, 7], grid.Slots.Select(slot => slot.Index).Order());
        Assert.Same(copy, Bridge.AreaOf(grid.ByIndex(7)));
        copy.Dispose();
        Assert.Equal(2, grid.Count);
        Assert.Null(Bridge.AreaOf(grid.ByIndex(7)));
    }

    /// <summary>
    /// Slot 0 covers 0 to 40 and slot 1 covers 40 to 80 of the window, which is then moved to the
    /// given left edge and 50 from the top.
    /// </summary>
    private T Window<T>(string id, int left, T window) where T : IconWindow
    {
        Template(id, kids: string.Join(',', Node(UiNodeType.Area, "0", 0, 0, 40, 40), Node(UiNodeType.Area, "1", 40, 0, 40, 40)));
        Load(window, id);
        window.SetPos(left, 50);
        return window;
    }

    private IconWindow Window(string id, int left) => Window(id, left, new IconWindow());

    private static CQ7UIIcon Icon(IconWindow window, int cell, string id)
    {
        var icon = new CQ7UIIcon();
        icon.Init(window);
        icon.m_szID = id;
        icon.SetRegion(Inside(window, cell));
        return icon;
    }

    /// <summary>
    /// An icon 32 wide in a slot 40 wide leaves 4 on each side: cell 1 of the shop begins at 500 +
    /// 40 + 4 = 544. A cell beyond 1 gives a place outside the slots.
    /// </summary>
    private static _RECT Inside(IconWindow window, int cell) => CQ7UIBase.Offset(new _RECT(4, 4, 36, 36), window.m_rcRegion.left + 40 * cell, window.m_rcRegion.top);

    private static UiSlot Slot(CQ7UIBase window, int cell) => Go(window.GetChildByID($"{cell}")!).Get<UiSlot>()!;

    private static bool Lit(CQ7UIIcon icon) => (icon.m_dwStyle & UISTYLE_ICON_HIGHLIGHT) != 0;

    /// <summary>
    /// A window that notes each message and whose answer to a drag can be set: LetsGo decides
    /// whether it may start, Takes what happens to an icon dropped on it.
    /// </summary>
    private class IconWindow : CQ7UIWndBase
    {
        public List<(string Id, uint Message)> News { get; } = [];
        public Action<CQ7UIIcon>? Takes { get; set; }
        public bool LetsGo { get; set; } = true;
        public int Restored { get; private set; }

        public override bool ReceiveMessage(CQ7UIBase sender, uint message)
        {
            News.Add((sender.m_szID, message));
            // Leaving the moving state is how a window refuses to let its icon be dragged.
            if (!LetsGo)
                SetState(UI_STATE_COMMON_NONE);
            // The message comes to the icon's own window, but Takes is that of the drop target. A
            // null target, or one that is no IconWindow, takes nothing.
            if (message == UIMSG_ICON_UP)
                (CUIManager.s_pDropHedef25 as IconWindow)?.Takes?.Invoke((CQ7UIIcon)sender);
            return true;
        }

        public override void IconRestore() => Restored++;

        public override void InitIconUpdate()
        {
        }

        public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => null;
    }

    /// <summary>
    /// Adds no members; only its type sets it apart from IconWindow.
    /// </summary>
    private sealed class MerchantWindow : IconWindow;
}
