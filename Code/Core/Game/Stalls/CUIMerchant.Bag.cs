namespace Velquor.Core;

// The bag goes on behind the window: a potion is drunk, loot comes, and the server may send all of it anew.
public sealed partial class CUIMerchant
{
    private void FollowBag()
    {
        for (var slot = 0; slot < INV_COUNT; slot++)
        {
            var item = StallBagView.ItemAt(slot);
            if (item != m_Inv[slot] || m_InvLeft[slot] != CountOf(item) - Placed(slot))
                TakeSlotAnew(slot, item);
        }
    }

    private static int CountOf(__IconItemSkill? item) => item == null ? 0 : Math.Max(1, item.iCount);

    private int Placed(int bagSlot)
    {
        var count = 0;
        foreach (var entry in m_Slots)
            count += entry?.BagPos == bagSlot ? entry.Count : 0;
        return count;
    }

    // What the bag no longer has leaves the stall.
    private void TakeSlotAnew(int slot, __IconItemSkill? item)
    {
        var isSame = item?.GetItemID() == m_Inv[slot]?.GetItemID();
        if (!isSame && slot == m_iPendingInv)
            TakeQuestionBack();
        var carried = isSame ? CountOf(item) : 0;
        while (Placed(slot) > carried)
            RemoveSlot(Array.FindLastIndex(m_Slots, entry => entry?.BagPos == slot));
        if (item != m_Inv[slot])
        {
            DeleteIcon(m_InvIcons[slot]);
            m_Inv[slot] = item;
            m_InvIcons[slot] = item == null ? null : MakeIcon(item, m_pAreaInv[slot], m_pStrCount[slot]);
        }
        m_InvLeft[slot] = CountOf(item) - Placed(slot);
        UpdateInvCount(slot);
    }

    // How many, and at what price, was asked of what lay in the slot before.
    private void TakeQuestionBack()
    {
        foreach (var question in m_Children.OfType<CUIMerchantInput>())
        {
            question.Drop();
            if (!question.m_bVisible)
                continue;
            question.TakeNewMeaning();
            question.Finish(CUIStallQuestion.CALLBACK_CANCEL);
        }
    }
}
