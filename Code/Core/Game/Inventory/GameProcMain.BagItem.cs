namespace Velquor.Core;

public partial class CGameProcMain
{
    /// <summary>Writes a slot of the bag, with the durability of the item before. Item 0 or count 0 empties it.</summary>
    public void SetBagItem25(int position, uint item, int count)
    {
        var before = m_pUIInventory.TakeBagSlot(position);
        before?.ReleaseIcon();
        m_pUIInventory.SetBagSlot(position, count > 0 ? MakeInvIcon25(item, count, before?.iDurability ?? 1) : null);
    }
}
