/*
 * Shows the items of a loot box in six slots and turns a click on an icon into a request for that
 * item. To show a box, EnterDroppedState must come before AddToItemTable, because it empties the
 * slots; InitIconUpdate then puts the icons in their places. An item and its "asked for" flag
 * share a slot number in two arrays, and EmptySlot clears both together. While m_bFenwyrdOto25 is
 * set, the window counts as visible but neither draws nor takes the mouse, so the automatic looter
 * works on the same slots as the player.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

/// <summary>The loot window: it shows what the box of a corpse holds, and a click asks the server for an item.</summary>
public sealed partial class CUIDroppedItemDlg : CQ7UIWndBase
{
    public const int Slots = 6;

    /// <summary>The item that stands for money.</summary>
    public const uint GoldItem = 900_000_000;

    private const int TwoColumnsWidth = 104, CellsOfTwoColumns = 8, AbovePointer = 150;
    private const byte CountedClass = 255;

    public readonly __IconItemSkill?[] m_pMyDroppedItem = new __IconItemSkill?[Slots];

    /// <summary>Whether a slot's item was asked for and the answer is still to come.</summary>
    public readonly bool[] m_bSendedIconArray = new bool[Slots];

    /// <summary>The box that shows, or is being opened.</summary>
    public int m_iItemBundleID;

    public CUIImageTooltipDlg? m_pUITooltipDlg;

    // The slot on which the last press began.
    private int m_iBackupiOrder;

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    private static CUIInventory? Inventory => Main?.m_pUIInventory;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        // Goes through the children, so the base must have read the layout first.
        OfflineTwoColumns();
        return true;
    }

    public override void InitIconWnd(byte kind)
    {
        m_pUITooltipDlg = CUIImageTooltipDlg.Of(this);
        base.InitIconWnd(kind);
    }

    public override void Release()
    {
        base.Release();
        m_pUITooltipDlg = null;
        Array.Clear(m_pMyDroppedItem);
        Array.Clear(m_bSendedIconArray);
        // With no requests left, an answer that comes later finds no slot through Answered, which
        // then gives -1.
        _asked.Clear();
        ForgetAutomaticLooting();
    }

    /// <summary>Shows the window, still empty, above a point of the screen.</summary>
    public void EnterDroppedState(int x, int y)
    {
        SetVisible(true);
        if (!m_bFenwyrdOto25)
        {
            // It may have been open unseen, for the automatic looter.
            UiNative25.Sink?.VisibleChanged(this);
            CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
        }
        var (width, height) = WindowSetUp.Screen;
        // The inner Min keeps the right and lower edges on the screen, the outer Max the left and
        // upper ones. On a screen of 1024 by 768, a window of 104 by 200 asked for at (1000, 100)
        // lands at (920, 0): 1000 is cut to 1024 - 104, and 100 - 150 is raised to 0.
        if (COfflineUI.Mobil25)
            SetPosCenter();
        else
            SetPos(Math.Max(0, Math.Min(x, width - GetWidth())), Math.Max(0, Math.Min(y - AbovePointer, height - GetHeight())));
        // Goes through EmptySlot instead of clearing the array, so that the icons of the former
        // box are released too.
        for (var slot = 0; slot < Slots; slot++)
            EmptySlot(slot);
        Array.Clear(_lacksRoom);
        // An answer for the former box can no longer match a request; TakenFrom then searches the
        // slots only if the answer names the box that shows.
        _asked.Clear();
        AllHighLightIconFree();
    }

    /// <summary>
    /// The items and the list of requests stay as they are. An answer can so still find its item
    /// after closing, and FenwyrdBitti25 can see whether a box that was cut short still held
    /// something wanted.
    /// </summary>
    public void LeaveDroppedState()
    {
        SetVisible(false);
        Array.Clear(m_bSendedIconArray);
    }

    /// <summary>The corpse goes, and with it whatever nobody has taken. What the player has just asked for may still come.</summary>
    public void LoseBox()
    {
        // Items already asked for don't count as lost. With two items left and one of them asked
        // for, the message appears; with both asked for, it doesn't.
        if (!m_bFenwyrdOto25 && Array.Exists(m_pMyDroppedItem, item => item != null && !_asked.Contains(item)))
            COffline2622Window.SystemMsg(Q7Lang.L("Too late: the box has gone, with all that was left in it.", "Geç kaldın: kutu, içinde kalanlarla birlikte yok oldu."));
        LeaveDroppedState();
    }

    public override void SetVisibleWithNoSound(bool visible, bool work = false, bool refocus = false)
    {
        base.SetVisibleWithNoSound(visible, work, refocus);
        // Runs on showing as well as on hiding: AskFor turns down a slot whose flag is set, so a
        // leftover flag would make its item impossible to click.
        Array.Clear(m_bSendedIconArray);
    }

    /// <summary>
    /// The slot must be from 0 to 5. An item that NewItem can't make leaves the slot null, and an
    /// item already there is replaced without its icon being released, so the slot should have been
    /// emptied before.
    /// </summary>
    public void AddToItemTable(uint id, int count, int slot) => m_pMyDroppedItem[slot] = NewItem(id, count, nameof(AddToItemTable));

    public override void InitIconUpdate()
    {
        // Slot and drop area are matched by order number alone, so the areas in the layout must be
        // numbered like the slots.
        for (var slot = 0; slot < Slots; slot++)
            m_pMyDroppedItem[slot]?.ShowIcon(this, GetChildAreaByiOrder(UI_AREA_TYPE_DROP_ITEM, slot), greyWhenWornOut: false);
    }

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => SlotOf(icon) is >= 0 and var slot ? m_pMyDroppedItem[slot] : null;

    /// <summary>Nothing can be put into a box: the icon goes back to where it came from.</summary>
    public override bool ReceiveIconDrop(__IconItemSkill? item, _POINT point)
    {
        // For any other source window this is null, and no drop is cancelled.
        CQ7UIWndBase? source = s_sSelectedIconInfo.UIWndSelect.UIWnd switch
        {
            UIWND_INVENTORY => Inventory,
            UIWND_TRANSACTION => Main?.m_pUITransactionDlg,
            _ => null,
        };
        if (m_bVisible)
            source?.CancelIconDrop(item);
        return false;
    }

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (sender == null)
            return false;
        var slot = SlotOf(sender);
        if (message is UIMSG_ICON_DOWN_FIRST or UIMSG_ICON_RDOWN_FIRST && slot >= 0)
            m_iBackupiOrder = slot;
        if (message is UIMSG_ICON_UP or UIMSG_ICON_DBLCLK)
            SetState(UI_STATE_COMMON_NONE);
        // Both messages need the release to be on the slot where the press began: pressing on slot
        // 2 and letting go on slot 3 asks for nothing. A sender that is no icon of the box gives
        // -1, which never equals m_iBackupiOrder, as that takes no negative value.
        if (message is UIMSG_ICON_UP or UIMSG_ICON_RUP && slot == m_iBackupiOrder)
            AskFor(slot);
        return true;
    }

    /// <summary>
    /// While the looter has the box, keys go straight to the base, so that none of them hides the
    /// window through HidesBy in the middle of the taking.
    /// </summary>
    public override bool OnKeyPress(int key) => (!m_bFenwyrdOto25 && this.HidesBy(key)) || base.OnKeyPress(key);

    // While the automatic looter has it, the window is unseen and must not catch clicks.
    public override int MouseProc(int flags, _POINT current, _POINT previous) =>
        m_bVisible && !m_bFenwyrdOto25 ? MouseProcBase(flags, current, previous) : UI_MOUSEPROC_NONE;

    public override void OnRender()
    {
        if (!m_bVisible || m_bFenwyrdOto25)
            return;
        // Count texts are passed over here and drawn by ShowCount afterwards, so that the numbers
        // lie on top of the other children.
        foreach (var child in m_Children.BackToFront)
        {
            if (child.m_bVisible && child != m_pUITooltipDlg && !IsCountText(child))
                child.Render();
        }
        __IconItemSkill? pointedAt = null;
        for (var slot = 0; slot < Slots; slot++)
        {
            ShowCount(slot);
            // An empty slot or a missing icon gives null, and null > 0 is false. If several icons
            // are highlighted, the last slot wins.
            if ((m_pMyDroppedItem[slot]?.pUIIcon?.m_dwStyle & UISTYLE_ICON_HIGHLIGHT) > 0)
                pointedAt = m_pMyDroppedItem[slot];
        }
        if (pointedAt != null && !COfflineUI.Mobil25)
            m_pUITooltipDlg?.DisplayTooltipsEnable(CUIManager.MousePoint.x, CUIManager.MousePoint.y, pointedAt, false, true);
        else if (m_pUITooltipDlg is { m_bVisible: true } tooltip)
            tooltip.DisplayTooltipsDisable();
    }

    protected override void OnHidden25() => m_pUITooltipDlg?.SetVisible(false);

    // An item of a box is as good as new.
    private static __IconItemSkill? NewItem(uint id, int count, string caller)
    {
        if (CGameBase.BasicRowOf(id) is not { } basic || CGameBase.FindItemExt25(basic, id) is not { } ext)
        {
            Complain("item pointer not in the table!!", caller + " - Invalidate ItemID", id);
            return null;
        }
        // Pets and costumes pass whatever their type. Other items of unknown type give null
        // without a log entry, unlike an id that is missing from the tables.
        var isKnown = CGameBase.IsPetOrCostume(basic) || TypeOf(basic, ext) != GameDef.ITEM_TYPE_UNKNOWN;
        return isKnown ? CGameProcMain.MakeInvIcon25(id, count, basic.siMaxDurability + ext.siMaxDurability) : null;
    }

    /// <summary>
    /// Wanted here is the type that the call returns; the names it also produces are discarded.
    /// </summary>
    private static int TypeOf(__TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext) =>
        CGameBase.MakeResrcFileNameForUPC(basic, ext, false, out _, false, out _, out _, out _);

    private static void Complain(string assertion, string what, long value)
    {
        DebugUtils.__ASSERT(false, assertion);
        CLogWriter.Write("CUIDroppedItemDlg::{} : {}", what, value);
    }

    // Some layouts have cells for larger boxes than the server ever sends.
    private void OfflineTwoColumns()
    {
        const string cellPicture = "img_";
        foreach (var child in m_Children)
        {
            // Pictures carry a prefix before the cell number, areas and texts the bare number. So
            // "img_9" and "9" are hidden, "img_7" stays, and an id without a number fails to parse
            // and stays as well.
            var number = child switch
            {
                CQ7UIImage when child.m_szID.StartsWith(cellPicture, StringComparison.Ordinal) => child.m_szID[cellPicture.Length..],
                CQ7UIArea or CQ7UIString => child.m_szID,
                _ => "",
            };
            if (int.TryParse(number, CultureInfo.InvariantCulture, out var cell) && cell >= CellsOfTwoColumns)
                child.SetVisible(false);
        }
        SetSize(TwoColumnsWidth, GetHeight());
    }

    /// <summary>
    /// The icon must not be null: an empty slot yields null too and would match. ReceiveMessage
    /// therefore turns away a missing sender first.
    /// </summary>
    private int SlotOf(CQ7UIBase icon)
    {
        for (var slot = 0; slot < Slots; slot++)
        {
            if (m_pMyDroppedItem[slot]?.pUIIcon == icon)
                return slot;
        }
        return -1;
    }

    private void EmptySlot(int slot)
    {
        // Callers pass on the result of a search unchecked, and -1 means that nothing was found.
        if (slot < 0)
            return;
        // The icon is released while the slot still refers to the item.
        m_pMyDroppedItem[slot]?.ReleaseIcon();
        (m_pMyDroppedItem[slot], m_bSendedIconArray[slot]) = (null, false);
    }

    /// <summary>
    /// The pattern fits an id of exactly one digit: "3" is a count text, "12" is not.
    /// </summary>
    private static bool IsCountText(CQ7UIBase child) => child is CQ7UIString { m_szID: [>= '0' and <= '9'] };

    private void ShowCount(int slot)
    {
        if (GetChildStringByiOrder(slot) is not { } text)
            return;
        var item = m_pMyDroppedItem[slot];
        // && binds before ||, so AdetGizli82 can hide the count of the special class but not that
        // of a stackable item.
        var isCounted = item != null && (item.IsStackable() || item.pItemBasic?.byClass == CountedClass && !CUIInventory.AdetGizli82(item));
        var isDragged = m_eState == UI_STATE_ICON_MOVING && s_sSelectedIconInfo.pItemSelect == item;
        // The item can't be null behind the !, because isCounted is false without one. Hiding the
        // text also removes the number of an item that has gone.
        text.SetVisible(isCounted && item!.pUIIcon is { m_bVisible: true } && !isDragged);
        if (!text.m_bVisible)
            return;
        text.SetStringAsInt(CUIInventory.GosterilenAdet25(item));
        text.Render();
    }
}
