using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.View;

// Slots of bags, shops and the like, where fingers play: what happens to a slot of the engine reaches the game as the messages
// of the icon that lies there, with the game's pointer on it.
public sealed partial class PortBridge
{
    // Of windows with such a class one tap already picks up and lets go.
    private static readonly string[] s_TapClickTypes = ["DroppedItem", "Merchant", "BuyStore", "Commander", "HotKey", "Hotkey", "Pet", "Chaotic"];

    private readonly Dictionary<UiSlot, CQ7UIArea> _slotAreas = [];
    private readonly Dictionary<Node, UiSlotGrid> _grids = [];

    /// <summary>The area that a slot stands for, null for a slot without one.</summary>
    public CQ7UIArea? AreaOf(UiSlot? slot) => slot is null ? null : _slotAreas.GetValueOrDefault(slot);

    /// <summary>The icon in a slot: that of the owner's, or of a control above it in the same window, whose middle lies in the slot.</summary>
    public CQ7UIIcon? IconIn(CQ7UIBase? owner, UiSlot? slot)
    {
        if (AreaOf(slot) is not { } area)
            return null;
        for (; owner is { HoldsWindows25: false }; owner = owner.m_pParent)
        {
            if (IconAt(owner, area.m_rcRegion) is { } icon)
                return icon;
            if (_nodes.GetValueOrDefault(owner)?.Window is not null)
                return null;
        }
        return null;
    }

    /// <summary>Takes over the new id that the game gave a copy.</summary>
    public void CloneRenamed(CQ7UIBase ui)
    {
        if (!Find(ui, out var node) || ui.m_szID.Length == 0)
            return;
        node.Go.Name = ui.m_szID;
        if (node.Meta)
            node.Meta.id = ui.m_szID;
        CQ7UIBase.s_MobilKopyaBagla25?.Invoke(node.Go);
        FreeSlot(node);
        BindArea(node);
    }

    /// <summary>Puts the game's pointer to a point of its screen for this frame.</summary>
    internal static void PutPointer(_POINT point)
    {
        TouchInput.HoldCursor(point);
        CGameProcedure.s_pLocalInput?.MouseSetPos(point);
    }

    private static void PointAtTapped(CQ7UIIcon ic)
    {
        var middle = MiddleOf(ic.m_rcRegion);
        TouchInput.HoldCursor(middle);
        UiNative25.Tapped = (ic, middle);
    }

    // An area whose id has a number is a slot.
    private void BindArea(Node n)
    {
        if (!UiNative25.PortMouse && n is { Ui: CQ7UIArea area, Meta.type: UiNodeType.Area } && SlotIndexOf(area.m_szID, out var index))
            BindSlot(n, area, index);
    }

    private static bool SlotIndexOf(string id, out int idx)
    {
        const string mark = "a_";
        if (int.TryParse(id, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out idx))
            return true;
        if (!id.StartsWith(mark, StringComparison.Ordinal))
            return false;
        var digits = id.Length;
        while (digits > mark.Length && char.IsAsciiDigit(id[digits - 1]))
            digits--;
        _ = int.TryParse(id.AsSpan(digits), NumberStyles.None, CultureInfo.InvariantCulture, out idx);
        return true;
    }

    private void BindSlot(Node n, CQ7UIArea area, int index) => _slotAreas[n.Slot = SlotGridFor(n).Add(n.Go, index)] = area;

    private void FreeSlot(Node n)
    {
        if (n.Slot is not { } slot)
            return;
        if (slot.Grid?.Sticky == slot)
            slot.Grid.ClearSticky();
        slot.Grid?.Slots.Remove(slot);
        _slotAreas.Remove(slot);
        n.Slot = null;
    }

    private UiSlotGrid SlotGridFor(Node areaNode)
    {
        var owner = areaNode.Parent ?? areaNode;
        if (_grids.TryGetValue(owner, out var known))
            return known;
        var ui = owner.Ui;
        var grid = _grids[owner] = UiSlotGrid.ForBridge(WindowOf(owner), Set);
        CQ7UIIcon? lit = null;
        grid.Occupied = slot => IconIn(ui, slot) != null;
        grid.DragSpriteOf = slot => IconIn(ui, slot) is { } icon && Find(icon, out var node) ? node.Img?.Sprite : null;
        grid.Dropped += (_, dst) => OnIconDrop(dst);
        grid.DoubleClicked += slot => IconIn(ui, slot)?.NotifyParent25(UIMSG_ICON_DBLCLK);
        if (WindowPortOf(owner) is { } window && TapClicks(window))
            grid.Clicked += slot => PressRelease(IconIn(ui, slot), window.TakesEarlyPresses);
        grid.RightClicked += slot => Use(IconIn(ui, slot));
        grid.DragStarted += slot => DragStarted(IconIn(ui, slot), ui);
        grid.DragAborted += _ => DragAborted();
        grid.Hovered += (slot, on) =>
        {
            if (on && grid.StickyHover)
                IconTapClear(); // or its card would act on the icon chosen before
            Hover(grid, slot, on, IconIn(ui, slot), ui, ref lit);
        };
        return grid;
    }

    private static bool TapClicks(CQ7UIBase window) => Array.Exists(s_TapClickTypes, type => window.GetType().Name.Contains(type, StringComparison.Ordinal));

    private static void PressRelease(CQ7UIIcon? ic, bool mayWait)
    {
        if (ic?.m_pParent is not { m_eState: UI_STATE_COMMON_NONE } parent || (ic.IsTooEarly && !mayWait) || ic.IsBehindQuestion)
            return;
        PutPointer(MiddleOf(ic.m_rcRegion));
        parent.SetState(UI_STATE_ICON_MOVING);
        ic.NotifyParent25(UIMSG_ICON_DOWN_FIRST);
        if (parent.m_eState == UI_STATE_ICON_MOVING)
            parent.SetState(UI_STATE_COMMON_NONE);
        ic.NotifyParent25(UIMSG_ICON_UP);
    }

    // What a right click does in most windows.
    private static void Use(CQ7UIIcon? ic)
    {
        if (ic == null || ic.IsBehindQuestion)
            return;
        if (CQ7UIBase.MustWait)
        {
            ic.RightClickOnceAnswered();
            return;
        }
        if (!UiNative25.PortMouse)
            PutPointer(MiddleOf(ic.m_rcRegion));
        ic.NotifyParent25(UIMSG_ICON_RDOWN_FIRST);
        ic.NotifyParent25(UIMSG_ICON_RUP);
    }

    private static void Hover(UiSlotGrid grid, UiSlot slot, bool on, CQ7UIIcon? ic, CQ7UIBase owner, ref CQ7UIIcon? lit)
    {
        if (!on)
        {
            if (lit != ic)
                Light(lit, false);
            lit = null;
            Light(ic, false);
            if (!grid.StickyHover)
                return;
            TouchInput.CursorAway();
            slot.SetHighlight(false);
            return;
        }
        if (ic == null)
            return;
        var isFree = owner.m_eState == UI_STATE_COMMON_NONE;
        Light(ic, isFree);
        if (isFree)
            lit = ic;
        if (!grid.StickyHover)
            return;
        PointAtTapped(ic);
        slot.SetHighlight(true);
    }

    private static void Light(CQ7UIIcon? ic, bool on) => ic?.SetStyle(on ? ic.m_dwStyle | UISTYLE_ICON_HIGHLIGHT : ic.m_dwStyle & ~UISTYLE_ICON_HIGHLIGHT);

    private static CQ7UIIcon? IconAt(CQ7UIBase owner, in _RECT r)
    {
        foreach (var child in owner.m_Children)
        {
            if (child is CQ7UIIcon { m_bVisible: true } icon && IsInside(r, MiddleOf(icon.m_rcRegion)))
                return icon;
        }
        return null;
    }

    private static _POINT MiddleOf(in _RECT region) => new((region.left + region.right) / 2, (region.top + region.bottom) / 2);
}
