using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

// Dragging icons, and moving an item within the bag.
public sealed partial class CUITransactionDlg
{
    private const byte MoveItem = 1, BagToBag = 3;

    /// <summary>The next answer to an item move is this window's.</summary>
    public bool m_bWaitTradeMove25;

    // The move that is out, and whether the bag shows it as made.
    private (int From, int To, bool IsShown)? _move;

    private readonly record struct Cell(byte District, int Order, __IconItemSkill Item)
    {
        public bool IsWare => District == UIWND_DISTRICT_TRADE_NPC;
    }

    private static __IconItemSkill? Selected => s_sSelectedIconInfo.UIWndSelect.UIWnd == UIWND_TRANSACTION ? s_sSelectedIconInfo.pItemSelect : null;

    private CQ7UIArea? FirstCell => GetChildAreaByiOrder(UI_AREA_TYPE_TRADE_NPC, 0);

    private CQ7UIIcon? DraggedIcon => m_eState == UI_STATE_ICON_MOVING ? Selected?.pUIIcon : null;

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) => CellOf(icon)?.Item;

    public override void IconRestore()
    {
        if (CellOf(Selected?.pUIIcon) is { } cell && GetChildAreaByiOrder(cell.IsWare ? UI_AREA_TYPE_TRADE_NPC : UI_AREA_TYPE_TRADE_MY, cell.Order) is { } area)
            cell.Item.PlaceIcon(area.m_rcRegion);
    }

    public override bool ReceiveIconDrop(__IconItemSkill? item, _POINT point)
    {
        if (!m_bVisible || item != Selected || CellOf(item?.pUIIcon) is not { } from || m_bWaitCart25)
            return false;
        if (!ReceiveIconDrop25(from, point) && CellAt(UI_AREA_TYPE_TRADE_MY, BagSlots, point) is >= 0 and var to)
            MoveInBag(from, to);
        return false;
    }

    public override void CancelIconDrop(__IconItemSkill? item) => Rest();

    public override void AcceptIconDrop(__IconItemSkill? item) => Rest();

    public void ReceiveResultTradeMoveSuccess() => EndMove(isMade: true);

    public void ReceiveResultTradeMoveFail() => EndMove(isMade: false);

    /// <summary>Undoes the awaited move until its answer comes: what the server writes into the bag before that is meant for the old slots.</summary>
    public void TakeBackMove() => ShowMove(false);

    // Null for an icon of the cart, and for any other control.
    private Cell? CellOf(CQ7UIBase? icon)
    {
        for (var order = 0; icon != null && order < BagSlots; order++)
        {
            if (order < CellsOfPage && m_pMyTrade[m_iCurPage, order] is { } ware && ware.pUIIcon == icon)
                return new Cell(UIWND_DISTRICT_TRADE_NPC, order, ware);
            if (m_pMyTradeInv[order] is { } carried && carried.pUIIcon == icon)
                return new Cell(UIWND_DISTRICT_TRADE_MY, order, carried);
        }
        return null;
    }

    private int CellAt(int areaType, int cells, _POINT point)
    {
        for (var order = 0; order < cells; order++)
        {
            if (GetChildAreaByiOrder(areaType, order)?.IsIn(point.x, point.y) == true)
                return order;
        }
        return -1;
    }

    private bool ReceiveIconMessage(CQ7UIBase sender, uint message) =>
        message == UIMSG_ICON_DOWN_FIRST ? PickUp(sender) : GoOnDragging(Selected, sender, message, FirstCell);

    // An icon of the cart is not carried, but its press goes on: it may become a double click.
    private bool PickUp(CQ7UIBase icon)
    {
        AllHighLightIconFree();
        s_sSelectedIconInfo.pItemSelect = null;
        if (CellOf(icon) is not { } cell)
            return false;
        BeginDrag(cell.Item, new __UIWndIconInfo { UIWnd = UIWND_TRANSACTION, UIWndDistrict = cell.District, iOrder = cell.Order }, FirstCell);
        return true;
    }

    // The cart knows what it sells by its slot, so that must stay where it is.
    private void MoveInBag(Cell from, int to)
    {
        if (to == from.Order || CartCellUsed25(from.Order) || CartCellUsed25(to) || !Inventory.MayAsk())
            return;
        DropQuestions();
        _move = (from.Order, to, false);
        ShowMove(true);
        SendToServerMoveMsg(from.Item.GetItemID(), from.Order, to);
    }

    private void SendToServerMoveMsg(uint itemID, int startpos, int destpos)
    {
        (m_bWaitTradeMove25, s_bWaitFromServer) = (true, true);
        CGameProcMain.Send(PacketWriter.Of(Packets.WIZ_ITEM_MOVE).U8(MoveItem).U8(BagToBag).U32(itemID).U8((byte)startpos).U8((byte)destpos));
    }

    private void ShowMove(bool isMade)
    {
        if (_move is not var (from, to, isShown) || isShown == isMade)
            return;
        _move = null; // the swap is a write too, which would take itself back
        Inventory.SwapBagSlots(from, to);
        _move = (from, to, isMade);
    }

    private void EndMove(bool isMade)
    {
        ShowMove(isMade);
        _move = null;
        m_bWaitTradeMove25 = false;
        s_bWaitFromServer = false;
        AbortDrag();
    }
}
