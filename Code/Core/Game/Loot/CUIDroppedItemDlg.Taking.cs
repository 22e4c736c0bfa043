using static Velquor.Core.TextResources;

namespace Velquor.Core;

// Asking for an item, and what the answers do to the box and the bag.
public sealed partial class CUIDroppedItemDlg
{
    private const uint GoldText = 6067, ItemText = 6069, OtherTakesText = 3413;
    private const uint GainColor = 0xFF9B9BFF, RefusalColor = 0xFFFF3B3B;
    private const string BadItem = "Invalidate Item ID From Server.. ", UnknownItem = "item pointer not in the table!!";

    // What was asked for, oldest first. Taking sets no lock, so the pending move of the item windows may be another's by then.
    private readonly List<__IconItemSkill> _asked = [];

    /// <summary>The first slot of the bag with the same kind of item, else the first empty one, else -1.</summary>
    public static int GetInventoryEmptyInviOrder(__IconItemSkill? item)
    {
        if (Inventory is not { } inventory)
            return -1;
        var same = item == null ? -1 : Array.FindIndex(inventory.Bag, carried => carried != null && carried.pItemBasic == item.pItemBasic);
        return same >= 0 ? same : inventory.FirstFreeInv();
    }

    /// <summary>Applies the answer to a request for an item.</summary>
    /// <param name="result">What became of it.</param>
    /// <param name="id">The item.</param>
    /// <param name="gold">All that the player has now.</param>
    /// <param name="bagPos">The slot of the bag that holds the item now.</param>
    /// <param name="count">How many that slot holds now.</param>
    /// <param name="name">The member of the party who got it.</param>
    /// <param name="bundle">The box, as far as the server tells it.</param>
    public void GetItemByIDToInventory(LootResult result, uint id, int gold, int bagPos, int count, string name, int bundle = 0)
    {
        var mayBeEmpty = result switch
        {
            LootResult.Refused => TakeRefusal(Inventory?.FirstFreeInv() < 0 ? IDS_INV_ITEM_FULL : 0, GainColor, mayBeEmpty: false),
            LootResult.Taken when id == GoldItem => TakeGold(gold, TakenFrom(id, bundle)),
            LootResult.Taken => TakeItem(id, bagPos, count, TakenFrom(id, bundle)),
            LootResult.GoldShared => TakeGold(gold - (Main?.m_pSubProcPerTrade.MoneyOnItsWay ?? 0), SharedFrom(bundle)),
            LootResult.TakenByOther => LoseToOther(id, name, bundle),
            LootResult.Gone => LoseAsked(),
            LootResult.Handed => TakeHanded(id, bagPos, count),
            LootResult.TooHeavy => TakeRefusal(IDS_ITEM_TOOMANY_OR_HEAVY, RefusalColor, mayBeEmpty: true),
            LootResult.BagFull => TakeRefusal(IDS_INV_ITEM_FULL, RefusalColor, mayBeEmpty: true),
            _ => true,
        };
        Main?.m_pUISkillTreeDlg?.UpdateDisableCheck();
        Main?.m_pUIHotKeyDlg?.UpdateDisableCheck();
        if (!mayBeEmpty || Array.Exists(m_pMyDroppedItem, item => item != null))
            return;
        LeaveDroppedState();
        CGameBase.s_pOPMgr?.CorpseRemoveByBundle(m_iShownBundle);
    }

    /// <summary>Closes the window when the box that it shows is empty. Nothing tells it what the player's own pet has brought him.</summary>
    public void CloseEmptied(int bundle)
    {
        if (m_bVisible && bundle == m_iShownBundle && (!m_bFenwyrdOto25 || Array.TrueForAll(m_pMyDroppedItem, item => item == null)))
            LeaveDroppedState();
    }

    private static uint NumberOnWire(__IconItemSkill item) => TypeOf(item.pItemBasic, item.pItemExt) == GameDef.ITEM_TYPE_GOLD ? GoldItem : item.GetItemID();

    private static void Tell(uint color, uint text, params ReadOnlySpan<object?> values) => Main?.MsgOutput(fmt.format_text_resource(text, values), color);

    private void AskFor(int slot)
    {
        if (m_pMyDroppedItem[slot] is not { } item || m_bSendedIconArray[slot])
            return;
        m_bSendedIconArray[slot] = true;
        _asked.Add(item);
        Bundles.Pick(m_iShownBundle, NumberOnWire(item), slot);
    }

    // The slot that an answer is for: the oldest request, or the oldest for the item that it names. -1 for none.
    private int Answered(uint id = 0)
    {
        var index = _asked.FindIndex(item => id == 0 || NumberOnWire(item) == id);
        if (index < 0)
            return -1;
        var slot = -1;
        // Requests before it will not be answered any more.
        foreach (var item in _asked.Take(index + 1))
        {
            slot = Array.IndexOf(m_pMyDroppedItem, item);
            if (slot >= 0)
                m_bSendedIconArray[slot] = false;
        }
        _asked.RemoveRange(0, index + 1);
        return slot;
    }

    // The box may have opened once more since the item was asked for, and shows it again.
    private int TakenFrom(uint id, int bundle)
    {
        var slot = Answered(id);
        return slot < 0 && bundle == m_iShownBundle ? ShownSlotOf(id, bundle) : slot;
    }

    // These answers also come when another member of the party has asked.
    private int ShownSlotOf(uint id, int bundle)
    {
        // Not every server names the box there, so another number counts only when such a box lies about.
        var isOther = bundle != m_iShownBundle && CGameBase.s_pOPMgr?.HasBundle(bundle) == true;
        return m_bVisible && !isOther ? Array.FindIndex(m_pMyDroppedItem, item => item != null && NumberOnWire(item) == id) : -1;
    }

    // Whoever has asked for the money himself gets no other answer: the next one is for what he asked for after it.
    private int SharedFrom(int bundle)
    {
        var slot = ShownSlotOf(GoldItem, bundle);
        if (slot >= 0)
            _asked.Remove(m_pMyDroppedItem[slot]!);
        return slot;
    }

    private bool TakeRefusal(uint text, uint color, bool mayBeEmpty)
    {
        if (text != 0 && IsRefusalNews())
            Tell(color, text);
        _asked.RemoveRange(0, Math.Max(0, _asked.FindIndex(item => m_pMyDroppedItem.Contains(item)))); // what is refused still lies there
        if (Answered() is >= 0 and var slot)
            _lacksRoom[slot] = m_bFenwyrdOto25 || m_bMobilTakeAll25;
        return mayBeEmpty;
    }

    private bool TakeGold(int total, int slot)
    {
        if (CGameBase.s_pPlayer?.m_InfoExt is { } own)
        {
            if (total != own.iGold) // else the party's find was too small for a share, or his purse is full
                Tell(GainColor, GoldText, total - own.iGold);
            Main?.SetMoney(total);
        }
        if (slot < 0)
            return false;
        EmptySlot(slot);
        PlayGoldSound();
        return true;
    }

    private bool TakeItem(uint id, int bagPos, int count, int slot)
    {
        if (CGameBase.BasicRowOf(id) is not { } basic)
        {
            Complain(BadItem, "GetItemByIDToInventory - Invalidate Item ID", id);
            return false;
        }
        if (bagPos is < 0 or >= CUIInventory.BagSlots)
        {
            Complain("Invalidate Item Pos From Server.. ", "GetItemByIDToInventory - Invalidate Pos", bagPos);
            return false;
        }
        PutIntoBag(id, count, bagPos);
        PlayItemSound(basic);
        Tell(GainColor, ItemText, ContentText.ItemName(id));
        CGameProcMain.MobilEsyaAlindi25?.Invoke(Inventory?.BagSlot(bagPos)?.szIconFN ?? "", CGameProcMain.MobilEsyaAdi25(basic, id), count);
        EmptySlot(slot);
        return true;
    }

    private bool TakeHanded(uint id, int bagPos, int count)
    {
        if (id == GoldItem)
        {
            Complain(BadItem, "GetItemByIDToInventory - ID Pos", bagPos);
            return false;
        }
        _asked.RemoveAll(item => item.GetItemID() == id);
        return TakeItem(id, bagPos, count, -1);
    }

    private bool LoseToOther(uint id, string name, int bundle)
    {
        if (CGameBase.BasicRowOf(id) is not { } basic || CGameBase.FindItemExt25(basic, id) == null)
        {
            Complain(UnknownItem, "GetItemByIDToInventory - NULL Icon", id);
            return false;
        }
        Tell(GainColor, OtherTakesText, name, ContentText.ItemName(id));
        if (ShownSlotOf(id, bundle) is >= 0 and var slot)
        {
            PlayItemSound(basic);
            EmptySlot(slot);
        }
        return false;
    }

    private bool LoseAsked()
    {
        // Most often somebody else was faster, and that was told before.
        if (_asked.Find(item => !m_pMyDroppedItem.Contains(item)) is { } lost)
            _asked.Remove(lost);
        else
            EmptySlot(Answered());
        return false;
    }

    private static void PutIntoBag(uint id, int count, int pos)
    {
        if (Inventory is not { } inventory)
            return;
        if (inventory.BagSlot(pos) is { } stack)
        {
            if (stack.GetItemID() == id)
            {
                stack.iCount = count;
                return;
            }
            inventory.YuvaBosalt82(pos);
        }
        inventory.SetBagSlot(pos, NewItem(id, count, "AddToItemTableToInventory"));
    }
}
