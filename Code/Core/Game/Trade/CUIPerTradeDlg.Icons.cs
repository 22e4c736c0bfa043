using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;
using static Velquor.Core.SubProcPerTradeDef;

namespace Velquor.Core;

// Dragging an item from the bag onto the player's offers.
public sealed partial class CUIPerTradeDlg
{
    private static __IconItemSkill? Selected => s_sSelectedIconInfo.UIWndSelect.UIWnd == UIWND_PER_TRADE ? s_sSelectedIconInfo.pItemSelect : null;

    private CQ7UIArea? FirstCell => GetChildAreaByiOrder(UI_AREA_TYPE_PER_TRADE_MY, 0);

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon) =>
        RecordOf(m_pPerTradeMy, icon) ?? RecordOf(m_pPerTradeOther, icon) ?? RecordOf(m_pPerTradeInv, icon);

    /// <summary>The cell of the bag that holds a record; -1 for none, and for every other district.</summary>
    public int GetItemiOrder(__IconItemSkill? item, byte district) =>
        item != null && district == UIWND_DISTRICT_PER_TRADE_INV ? Array.IndexOf(m_pPerTradeInv, item) : -1;

    /// <summary>A slot's rectangle around the pointer.</summary>
    public _RECT GetSampleRect() => AroundPointer(FirstCell);

    /// <summary>What was offered stays so until the trade ends.</summary>
    public PlacingAction? ActionOf(CQ7UIBase icon) => RecordOf(m_pPerTradeInv, icon) == null ? PlacingAction.None : PlacingAction.Place;

    public override void IconRestore()
    {
        if (GetItemiOrder(Selected, UIWND_DISTRICT_PER_TRADE_INV) is >= 0 and var cell)
            Selected!.ShowIcon(this, GetChildAreaByiOrder(UI_AREA_TYPE_PER_TRADE_INV, cell));
    }

    /// <summary>Any of the player's offer slots takes the item; it comes to lie on its like, else in the first empty one.</summary>
    public override bool ReceiveIconDrop(__IconItemSkill? item, _POINT point)
    {
        var isOnOffers = Enumerable.Range(0, MAX_ITEM_PER_TRADE).Any(slot => OwnArea(slot)?.IsIn(point.x, point.y) == true);
        return m_bVisible && item == Selected && isOnOffers && BeginOffer(item);
    }

    public override void CancelIconDrop(__IconItemSkill? item) => Rest();

    public override void AcceptIconDrop(__IconItemSkill? item) => Rest();

    private static __IconItemSkill? RecordOf(__IconItemSkill?[] slots, CQ7UIBase icon)
    {
        foreach (var item in slots)
        {
            if (item?.pUIIcon == icon)
                return item;
        }
        return null;
    }

    private bool ReceiveIconMessage(CQ7UIBase sender, uint message)
    {
        if (message == UIMSG_ICON_DOWN_FIRST)
            return PickUp(RecordOf(m_pPerTradeInv, sender));
        if (message == UIMSG_ICON_RUP)
            BeginOffer(RecordOf(m_pPerTradeInv, sender));
        return GoOnDragging(Selected, sender, message, FirstCell);
    }

    private bool PickUp(__IconItemSkill? item)
    {
        AllHighLightIconFree();
        s_sSelectedIconInfo.pItemSelect = null;
        if (item == null || m_pSubProcPerTrade.m_ePerTradeState != PER_TRADE_STATE_NORMAL)
        {
            SetState(UI_STATE_COMMON_NONE);
            return false;
        }
        var cell = GetItemiOrder(item, UIWND_DISTRICT_PER_TRADE_INV);
        BeginDrag(item, new __UIWndIconInfo { UIWnd = UIWND_PER_TRADE, UIWndDistrict = UIWND_DISTRICT_PER_TRADE_INV, iOrder = cell }, FirstCell);
        return true;
    }
}
