using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

// Moving items between the bag and the offers. The slots of the offers hold copies, so a record of the bag returns as it was.
public sealed partial class CUIPerTradeDlg
{
    private const byte SmallStack = 3;

    // The stack whose count is being asked for, and the slot that waits for it.
    private (__IconItemSkill Item, int Slot)? _counted;

    public bool IsAskingForCount => _counted != null && s_pCountableItemEdit is { m_bVisible: true };

    /// <summary>A count that the stack does not have leaves the dialog open.</summary>
    public void ItemCountOK()
    {
        var count = s_pCountableItemEdit?.GetQuantity() ?? 0;
        if (_counted is not var (item, slot) || !CCountableItemEditDlg.Takes(count, item.iCount) || !MayOffer(item))
            return;
        Offer(item, count, slot);
        ItemCountCancel();
    }

    public void ItemCountCancel()
    {
        if (_counted is var (item, slot))
        {
            PlayItemSound(item.pItemBasic);
            Reduce(slot, 0);
        }
        _counted = null;
        s_pCountableItemEdit?.Close();
    }

    /// <summary>Returns an offer to its cell; false when something else lies there by now.</summary>
    public bool TakeBack(TradeOffer offer)
    {
        var (item, there) = (offer.Item!, Inventory.BagSlot(offer.Cell));
        Reduce(offer.Slot, item.IsStackable() ? offer.Count : item.iCount);
        if (there == null)
        {
            item.iCount = item.IsStackable() ? offer.Count : item.iCount;
            PutIntoBag(offer.Cell, item);
            return true;
        }
        if (!AreOneStack(there, item.GetItemID()))
            return false;
        there.iCount += offer.Count;
        return true;
    }

    public void ShowOthersOffer(uint number, int count, int durability, ItemUnique? unique = null)
    {
        if (CGameProcMain.MakeInvIcon25(number, count, durability, unique) is not { } item || SlotFor(m_pPerTradeOther, item) is not (>= 0 and var slot))
            return;
        if (m_pPerTradeOther[slot] is { } stack)
        {
            stack.iCount += count;
            return;
        }
        item.iCount = item.IsStackable() ? count : 1;
        Show(m_pPerTradeOther[slot] = item, GetChildAreaByiOrder(UI_AREA_TYPE_PER_TRADE_OTHER, slot));
    }

    /// <summary>Puts what the trade has brought into a cell of the bag, as far as that can show it.</summary>
    public void Receive(int cell, uint number, int count, int durability, ItemUnique? unique = null)
    {
        if (Inventory.BagSlot(cell) is { } stack && AreOneStack(stack, number))
        {
            stack.iCount = Math.Min(stack.iCount + count, stack.pItemBasic!.byContable == SmallStack
                ? Q7UIWndBaseDef.UIITEM_COUNT_FEW : Q7UIWndBaseDef.UIITEM_COUNT_MANY);
        }
        else if ((uint)cell < CUIInventory.BagSlots)
        {
            PutIntoBag(cell, CGameProcMain.MakeInvIcon25(number, count, durability, unique));
        }
    }

    private static bool AreOneStack(__IconItemSkill? stack, uint number) => stack?.GetItemID() == number && stack.IsStackable();

    private static int SlotFor(__IconItemSkill?[] slots, __IconItemSkill item) =>
        Array.FindIndex(slots, stack => AreOneStack(stack, item.GetItemID())) is >= 0 and var slot ? slot : Array.IndexOf(slots, null);

    // Not through SetBagSlot: that is the server's way into the bag.
    private static void PutIntoBag(int cell, __IconItemSkill? item)
    {
        Inventory.Bag[cell]?.ReleaseIcon();
        Inventory.Bag[cell] = item;
        item?.ShowIcon(Inventory.BagHolder, Inventory.BagCell(cell));
    }

    private CQ7UIArea? OwnArea(int slot) => GetChildAreaByiOrder(UI_AREA_TYPE_PER_TRADE_MY, slot);

    private void Show(__IconItemSkill offered, CQ7UIArea? area)
    {
        offered.ShowIcon(this, area);
        offered.pUIIcon!.m_rcMovable = default;
    }

    private bool MayOffer(__IconItemSkill? item) => GetItemiOrder(item, UIWND_DISTRICT_PER_TRADE_INV) >= 0 && m_pSubProcPerTrade.MayOffer();

    // True when the item has left the bag; a stack stays until its count is typed.
    private bool BeginOffer(__IconItemSkill? item)
    {
        Rest();
        if (_counted != null || !MayOffer(item))
            return false;
        var slot = SlotFor(m_pPerTradeMy, item!);
        if (slot < 0)
        {
            COffline2622Window.SystemMsg(Q7Lang.Fill(Q7Lang.L("You cannot offer more than {0} kinds of items in one trade.", "Bir takasta en çok {0} çeşit eşya koyabilirsin."),
                m_pPerTradeMy.Length));
            return false;
        }
        if (m_pPerTradeMy[slot] == null)
        {
            var copy = m_pPerTradeMy[slot] = item!.Clone(this);
            copy.iCount = item.IsStackable() ? 0 : item.iCount;
            Show(copy, OwnArea(slot));
        }
        if (!item!.IsStackable() || item.iCount == 1)
        {
            Offer(item, 1, slot);
            return true;
        }
        _counted = (item, slot);
        TakeConfirmationBack();
        s_pCountableItemEdit?.Open(UIWND_PER_TRADE, UIWND_DISTRICT_PER_TRADE_MY, false, false);
        s_pCountableItemEdit?.SetQuantity(item.iCount);
        return false;
    }

    private void Offer(__IconItemSkill item, int count, int slot)
    {
        var cell = GetItemiOrder(item, UIWND_DISTRICT_PER_TRADE_INV);
        if (item.IsStackable())
        {
            item.iCount -= count;
            m_pPerTradeMy[slot]!.iCount += count;
        }
        if (!item.IsStackable() || item.iCount == 0)
            PutIntoBag(cell, null);
        m_pSubProcPerTrade.Offer(new TradeOffer(item, count, cell, slot));
    }

    private void Reduce(int slot, int count)
    {
        if (m_pPerTradeMy[slot] is not { } offered || (offered.iCount -= count) > 0)
            return;
        offered.ReleaseIcon();
        m_pPerTradeMy[slot] = null;
    }

    private void EmptyOffers()
    {
        foreach (var item in m_pPerTradeMy.Concat(m_pPerTradeOther))
            item?.ReleaseIcon();
        Array.Clear(m_pPerTradeMy);
        Array.Clear(m_pPerTradeOther);
    }
}
