using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// Shop, storages and trade show the bag in cells of their own, and borrow its records meanwhile. An answer may come after
// they gave them back, or while another has them, so whoever reads or changes the bag goes through these members.
public sealed partial class CUIInventory
{
    private (CQ7UIWndBase Window, __IconItemSkill?[] Slots, int AreaType)? _loan;

    /// <summary>The 28 records of the bag, wherever they are now. Do not keep the array.</summary>
    public __IconItemSkill?[] Bag => _loan?.Slots ?? m_pMyInvWnd;

    /// <summary>The window that shows the bag now.</summary>
    public CQ7UIWndBase BagHolder => _loan?.Window ?? this;

    /// <summary>The record in a slot of the bag; null for an empty slot and for one that the bag does not have.</summary>
    public __IconItemSkill? BagSlot(int slot) => InRange25(slot, BagSlots) ? Bag[slot] : null;

    /// <summary>The cell that shows a slot of the bag now.</summary>
    public CQ7UIArea? BagCell(int slot) => BagHolder.GetChildAreaByiOrder(_loan?.AreaType ?? UI_AREA_TYPE_INV, slot);

    /// <summary>Puts a record, or none, into a slot of the bag and shows it there. The record that lay there loses its icon.</summary>
    public void SetBagSlot(int slot, __IconItemSkill? item)
    {
        if (!InRange25(slot, BagSlots))
            return;
        BeforeServerWrites(InBag, slot);
        var old = Bag[slot];
        Bag[slot] = item;
        if (old != null && Array.IndexOf(Bag, old) < 0)
            old.ReleaseIcon();
        item?.ShowIcon(BagHolder, BagCell(slot));
    }

    /// <summary>Takes the record out of a slot of the bag, with its icon, for another place to show it.</summary>
    public __IconItemSkill? TakeBagSlot(int slot)
    {
        BeforeServerWrites(InBag, slot);
        var item = BagSlot(slot);
        if (item != null)
            Bag[slot] = null;
        return item;
    }

    /// <summary>Exchanges what two slots of the bag hold; either may be empty.</summary>
    public void SwapBagSlots(int first, int second)
    {
        if (!InRange25(first, BagSlots) || !InRange25(second, BagSlots))
            return;
        var (one, other) = (TakeBagSlot(first), TakeBagSlot(second));
        SetBagSlot(first, other);
        SetBagSlot(second, one);
    }

    /// <summary>
    /// Moves the bag's records into the 28 slots of another window, with icons on its cells of a type. A window that has the bag closes, since it
    /// is of no use without.
    /// </summary>
    public void LendBag(CQ7UIWndBase to, __IconItemSkill?[] slots, int areaType)
    {
        if (_loan is { Window: { m_bVisible: true } holder } && holder != to)
            holder.SetVisible(false);
        MoveBag((to, slots, areaType));
    }

    /// <summary>Ends the loan to a window; nothing happens when that window does not have the bag.</summary>
    public void TakeBackBag(CQ7UIWndBase from)
    {
        if (_loan?.Window == from)
            MoveBag(null);
    }

    private void MoveBag((CQ7UIWndBase, __IconItemSkill?[], int)? loan)
    {
        CUIItemDestroyConfirm25.Close25();
        __IconItemSkill?[] records = [.. Bag];
        Array.Clear(Bag);
        _loan = loan;
        EmptySlots(InBag);
        records.CopyTo(Bag, 0);
        ShowSlots(InBag);
    }
}
