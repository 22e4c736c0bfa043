namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>How many of an item, of any grade, the bag holds.</summary>
    public int OfflineCountInBag25(uint item) =>
        m_pUIInventory.Bag.Sum(held => held?.pItemBasic != null && BaseNumber(held.GetItemID()) == BaseNumber(item) ? Math.Max(1, held.iCount) : 0);

    /// <summary>Writes a slot of the bag, with the durability of the item before. Item 0 or count 0 empties it.</summary>
    public void SetBagItem25(int position, uint item, int count)
    {
        var before = m_pUIInventory.TakeBagSlot(position);
        before?.ReleaseIcon();
        var now = count > 0 ? MakeInvIcon25(item, count, before?.iDurability ?? 1) : null;
        now?.byFlag25 = before?.byFlag25 ?? default; // what it was made of may have been bound
        m_pUIInventory.SetBagSlot(position, now);
    }
}
