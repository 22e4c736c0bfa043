/*
 * Turns drags and right clicks on icons into moves between the bag and the storage. PlaceOf finds
 * the slot of an icon and PlaceAt the slot under a point, both for the page that shows. A drag
 * runs from PickUp to ReceiveIconDrop, a right click through MoveToOtherSide, and both end in
 * Move. Move settles the final slot with Destination, then either opens the count question or
 * calls Request, which sends the move and shows it.
 */
using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

// Dragging and right-clicking icons, and the slot that an item then goes to.
public sealed partial class CUIWareHouseDlg
{
    private const int TextNoFreeSlot = 2301;

    /// <summary>A slot of the bag, or of the storage as page × slots + slot.</summary>
    private readonly record struct Place(bool IsBag, int Index);

    /// <summary>
    /// With 24 slots a page, page 2 starts at index 48.
    /// </summary>
    private int FirstOfPage => m_iCurPage * m_iSlots25;

    /// <summary>
    /// The selection is shared and several storages use the same window id, so the icon's parent
    /// decides whether it is this window's.
    /// </summary>
    private __IconItemSkill? Selected =>
        s_sSelectedIconInfo is { UIWndSelect.UIWnd: UIWND_WARE_HOUSE, pItemSelect: { } item } && item.pUIIcon?.m_pParent == this ? item : null;

    private CQ7UIArea? FirstCell => GetChildAreaByiOrder(UI_AREA_TYPE_TRADE_NPC, 0);

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => PlaceOf(icon) is { } place ? At(place) : null;

    public override void IconRestore()
    {
        if (PlaceOf(Selected?.pUIIcon) is { } place && CellOf(place) is { } cell)
            At(place)!.PlaceIcon(cell.m_rcRegion);
    }

    /// <summary>Always false: the icon is back on its cell already, and moves with its item.</summary>
    public override bool ReceiveIconDrop(__IconItemSkill? item, _POINT point)
    {
        if (!m_bVisible || m_bSistem79 || item == null)
            return false;
        // A drag that began in the inventory window is not in Selected, which wants this window's
        // id, so the compact form handles it apart.
        if (m_bCompact25 && s_sSelectedIconInfo.UIWndSelect is { UIWnd: UIWND_INVENTORY, UIWndDistrict: UIWND_DISTRICT_INVENTORY_INV } inBag)
            CompactDropFromBag25(inBag.iOrder, item, point);
        else if (item == Selected && PlaceOf(item.pUIIcon) is { } from && (PlaceAt(point) ?? PlaceOfKey(item, point)) is { } to)
            Move(from, to);
        return false;
    }

    public override void CancelIconDrop(__IconItemSkill? item) => Rest();

    public override void AcceptIconDrop(__IconItemSkill? item) => Rest();

    private __IconItemSkill? At(Place place) => place.IsBag ? Inventory.BagSlot(place.Index) : Stored(place.Index);

    /// <summary>
    /// The page is dropped: with 24 slots a page, index 50 gives cell 2. The result is therefore
    /// right only for a place on the page that shows.
    /// </summary>
    private CQ7UIArea? CellOf(Place place) => place.IsBag
        ? GetChildAreaByiOrder(UI_AREA_TYPE_TRADE_MY, place.Index)
        : GetChildAreaByiOrder(UI_AREA_TYPE_TRADE_NPC, place.Index % m_iSlots25);

    /// <summary>
    /// One loop serves both sides, which may differ in size, so each side checks its own bound
    /// before its array is read. Null for a null icon or one that is in neither.
    /// </summary>
    private Place? PlaceOf(CQ7UIBase? icon)
    {
        for (var slot = 0; icon != null && slot < Math.Max(BagSlots, m_iSlots25); slot++)
        {
            if (slot < m_iSlots25 && m_pMyWare[m_iCurPage, slot]?.pUIIcon == icon)
                return new Place(false, FirstOfPage + slot);
            if (slot < BagSlots && m_pMyWareInv[slot]?.pUIIcon == icon)
                return new Place(true, slot);
        }
        return null;
    }

    private Place? PlaceAt(_POINT point)
    {
        // The compact form leaves the bag to the inventory window, so its own bag cells must not
        // catch a drop.
        return First(false, FirstOfPage, m_iSlots25, IsPointedAt) ?? (m_bCompact25 ? null : First(true, 0, BagSlots, IsPointedAt));

        bool IsPointedAt(Place place) => CellOf(place)?.IsIn(point.x, point.y) == true;
    }

    /// <summary>
    /// The cast to a nullable makes a failed search give null. Without it the default Place would
    /// come back, which is slot 0 of the storage.
    /// </summary>
    private static Place? First(bool isBag, int start, int count, Func<Place, bool> fits) =>
        Enumerable.Range(start, count).Select(index => new Place(isBag, index)).Where(fits).Cast<Place?>().FirstOrDefault();

    private bool IsEmpty(Place place) => At(place) == null;

    private bool ReceiveIconMessage(CQ7UIBase sender, uint message) =>
        message == UIMSG_ICON_DOWN_FIRST ? PickUp(sender) : GoOnDragging(Selected, sender, message, FirstCell);

    private bool PickUp(CQ7UIBase icon)
    {
        AllHighLightIconFree();
        if (PlaceOf(icon) is not { } place || At(place) is not { } item)
        {
            SetState(UI_STATE_COMMON_NONE);
            return false;
        }
        // The selection holds the slot within the page, while Place counts through all pages.
        var (district, order) = place.IsBag ? (UIWND_DISTRICT_TRADE_MY, place.Index) : (UIWND_DISTRICT_TRADE_NPC, place.Index - FirstOfPage);
        BeginDrag(item, new __UIWndIconInfo { UIWnd = UIWND_WARE_HOUSE, UIWndDistrict = district, iOrder = order }, FirstCell);
        return true;
    }

    private void RightClickMove25(CQ7UIBase icon)
    {
        if (!s_bWaitFromServer && PlaceOf(icon) is { } from)
            MoveToOtherSide(from);
    }

    // To an empty slot, of the page that shows if it has one. A stack needs none: it joins its like.
    private void MoveToOtherSide(Place from)
    {
        var (toBag, item) = (!from.IsBag, At(from));
        var all = toBag ? BagSlots : m_pMyWare.Length;
        var onPage = toBag ? null : First(false, FirstOfPage, m_iSlots25, IsEmpty);
        // The like stack matters here only when no slot is empty; with an empty one, Destination
        // still prefers the stack later. A null item matches nothing, and Move then stops at the
        // empty source.
        if ((onPage ?? First(toBag, 0, all, IsEmpty) ?? First(toBag, 0, all, IsLike)) is { } to)
            Move(from, to);
        else if (toBag)
            Warn(TextNoFreeSlot);
        else
            Warn(Q7Lang.L("The storage is full.", "Depo dolu."));

        bool IsLike(Place place) => item?.IsStackable() == true && At(place)?.GetItemID() == item.GetItemID();
    }

    private void Move(Place from, Place pointed)
    {
        // VipKeyDrop25 runs last, once the move is known to have an item and to be allowed; when
        // it returns true, nothing more is done here.
        if (from == pointed || !Inventory.MayAsk() || At(from) is not { } item || m_bVip25 && VipKeyDrop25(item, from, pointed))
            return;
        // An open question belongs to an earlier move, so it goes before this one may ask its own.
        CloseCount();
        if (from.IsBag == pointed.IsBag)
        {
            // Only the bag swaps.
            if (from.IsBag || IsEmpty(pointed))
                Request(from, pointed, item.iCount);
        }
        else if (Destination(item, pointed) is { } to)
        {
            // A single stackable item skips the question but still needs the stack and weight
            // checks of MayMove. Other items are checked for weight only on their way into the
            // bag.
            if (item.IsStackable() && item.iCount > 1)
                AskCount(item, from, to);
            else if (item.IsStackable() ? MayMove(item, 1, to) : from.IsBag || Inventory.CheckWeightValidate(item))
                Request(from, to, item.iCount);
        }
    }

    // Its stack, else the slot that was pointed at, else the first empty one. A new stack looks for that on the first page alone.
    private Place? Destination(__IconItemSkill item, Place pointed)
    {
        var all = pointed.IsBag ? BagSlots : m_pMyWare.Length;
        // The stack wins even over an empty slot that was pointed at: a drop on empty slot 30 goes
        // to 5 if its like lies there. Whether the stack has room is left to MayMove.
        if (item.IsStackable() && First(pointed.IsBag, 0, all, place => At(place)?.GetItemID() == item.GetItemID()) is { } stack)
            return stack;
        // Null when no empty slot is found, and Move then does nothing.
        return IsEmpty(pointed) ? pointed : First(pointed.IsBag, 0, item.IsStackable() && !pointed.IsBag ? m_iSlots25 : all, IsEmpty);
    }
}
