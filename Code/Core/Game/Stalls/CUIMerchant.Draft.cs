namespace Velquor.Core;

// What is on the stall when something closes the window is there again the next time.
public sealed partial class CUIMerchant
{
    private const int DraftWidth = 7;

    public override void Release()
    {
        KeepDraft(); // the line may be lost
        base.Release();
    }

    /// <summary>Empties the stall for good, once it has opened or the player has had enough of it.</summary>
    public void Empty()
    {
        Clear();
        m_pEdit_Message?.SetString("");
    }

    private static uint Holds(__IconItemSkill item) => item.pUnique25?.Id ?? 0;

    private void GiveUp()
    {
        Empty();
        Cancel25();
    }

    private void KeepDraft()
    {
        StallDraft.Goods.Keep(m_Slots.Index().Where(static slot => slot.Item != null).Select(static slot => Row(slot.Index, slot.Item!)), m_pEdit_Message?.GetString() ?? "");

        static long[] Row(int slot, Entry entry) =>
            [slot, entry.Item.GetItemID(), Holds(entry.Item), entry.BagPos, entry.Count, entry.Price, Convert.ToInt64(entry.TC)];
    }

    // As far as the bag still has it.
    private void LayOutDraft()
    {
        var (rows, sign) = StallDraft.Goods.Take(DraftWidth);
        m_pEdit_Message?.SetString(sign);
        foreach (var row in rows)
        {
            var (slot, bagSlot, count, price) = ((int)row[0], FindAgain((uint)row[1], (uint)row[2], (int)row[3]), (int)row[4], (int)row[5]);
            if (IsSlot(slot) && m_Slots[slot] == null && bagSlot >= 0 && count > 0 && price > 0)
                Place(slot, bagSlot, Math.Min(count, m_InvLeft[bagSlot]), price, isTC: row[6] != 0);
        }
    }

    // The slot of the bag where such an item lies: if possible the one that it had. Two pets are not the same.
    private int FindAgain(uint number, uint holds, int bagSlot)
    {
        return IsThere(bagSlot) ? bagSlot : Enumerable.Range(0, INV_COUNT).FirstOrDefault(IsThere, -1);

        bool IsThere(int slot) => HasLeft(slot, 1) && m_Inv[slot]!.GetItemID() == number && Holds(m_Inv[slot]!) == holds;
    }
}
