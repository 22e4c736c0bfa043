using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// How many there are of an item and how worn it is: what the server changes of that, and what others ask.
public sealed partial class CUIInventory
{
    /// <summary>Items of this class that do not stack count their uses in their durability.</summary>
    public const int ITEM_CLASS_CONSUMABLE25 = 255;

    /// <summary>The number to write on an item's icon, -1 for none. In English: "the count that is shown".</summary>
    public static int GosterilenAdet25(__IconItemSkill? item) =>
        item?.pItemBasic is { } basic && !AdetGizli82(item) && (basic.byClass == ITEM_CLASS_CONSUMABLE25 || item.IsStackable()) ? UsesOf(item) : -1;

    /// <summary>Whether it is one of the spirits of the auto-hunt. In English: "the count is hidden".</summary>
    public static bool AdetGizli82(__IconItemSkill? item) => item?.GetItemID() is 810305000 or 810378000 or 900772000;

    /// <summary>How many there are of an item among some records, in all its stacks; -1 for none. In English: "borrowed count".</summary>
    public static int OduncAdet80(__IconItemSkill?[]? records, uint item)
    {
        var count = -1;
        foreach (var record in records ?? [])
        {
            if (record?.pItemBasic != null && record.GetItemID() == item)
                count = Math.Max(0, count) + UsesOf(record);
        }
        return count;
    }

    /// <summary>The same in the bag that an open storage has borrowed. In English: "borrowing storage".</summary>
    public static int OduncDepo87(CUIWareHouseDlg? storage, uint item) =>
        storage is { m_bVisible: true } && Main?.m_pUIInventory is { } inventory && inventory.BagHolder == storage
            ? OduncAdet80(inventory.Bag, item) : -1;

    /// <summary>How many there are of an item in the bag, whoever has borrowed that.</summary>
    public int GetCountInInvByID(uint item) => Math.Max(0, OduncAdet80(Bag, item));

    /// <summary>How many items of a basic row are worn or in the bag.</summary>
    public int GetIndexItemCount(uint basicId) => CountIn(m_pMySlot, basicId) + CountIn(Bag, basicId);

    public bool HasAnyItemInSlot() => Array.Exists(m_pMySlot, item => item != null);

    /// <summary>Whether the character can carry one more of an item; the player is told when not.</summary>
    public bool CheckWeightValidate(__IconItemSkill? item)
    {
        if (item?.pItemBasic is not { } basic || Me?.m_InfoExt is not { } own)
            return false;
        if (own.iWeight + basic.siWeight <= own.iWeightMax)
            return true;
        Warn(TextResources.IDS_ITEM_WEIGHT_OVERFLOW);
        return false;
    }

    /// <summary>The server tells what a slot of the bag or the equipment holds now; a count of 0 empties it.</summary>
    /// <param name="district">The group of slots.</param>
    /// <param name="slot">The slot in it.</param>
    /// <param name="count">How many there are.</param>
    /// <param name="number">The item.</param>
    /// <param name="durability">How whole it is.</param>
    /// <param name="isNew">Something was put there. Else what lay there may have become another item, and keeps its flag, of which the server does not tell.</param>
    public void ItemCountChange(byte district, int slot, int count, uint number, int durability, bool isNew = false)
    {
        if (district is not (Worn or InBag) || !InRange25(slot, DistrictArray(district)!.Length))
        {
            Log.warn("A stack change names the slot {} of the section {}, which does not exist", slot, district);
            return;
        }
        BeforeServerWrites(district, slot);
        if (count > 0 && ItemAt(district, slot) is { } item && item.GetItemID() == number)
        {
            item.iCount = count;
            if (district == InBag)
                item.iDurability = durability;
            return;
        }
        var flag = isNew ? default : ItemAt(district, slot)?.byFlag25 ?? default;
        EmptySlot(district, slot);
        if (count <= 0)
            return;
        if (CGameProcMain.MakeInvIcon25(number, count, durability) is not { } made)
        {
            DebugUtils.__ASSERT(false, "NULL Item");
            CLogWriter.Write("MyInfo - Inv - Unknown Item {}, IDNumber", number);
            return;
        }
        made.byFlag25 = flag;
        DistrictArray(district)![slot] = made;
        ShowSlot(district, slot, greyWhenWornOut: false);
    }

    /// <summary>The server tells how worn the item in an equipment slot is.</summary>
    public void DurabilityChange(int slot, int durability)
    {
        // Blows fall while somebody changes his armour. The slot is meant as it was before the awaited move, which goes on.
        var wasShown = ShowMove(false);
        SetWornDurability(slot, durability);
        ShowMove(wasShown);
    }

    /// <summary>The answer to a repair.</summary>
    public void ReceiveResultFromServer(int result, int gold) => m_cItemRepairMgr.ReceiveResultFromServer(result, gold);

    private void SetWornDurability(int slot, int durability)
    {
        if (!InRange25(slot, m_pMySlot.Length))
        {
            CLogWriter.Write("Durability Change Item Index Weird. Slot({}) Durability({})", (sbyte)slot, durability);
            DebugUtils.__ASSERT(false, "Durability Change Item Index Weird.");
        }
        else if (m_pMySlot[slot] is not { } item)
        {
            CLogWriter.Write("Durability Change Item ... NULL Slot. Slot({}) Durability({})", slot, durability);
            DebugUtils.__ASSERT(false, "Durability Change Item NULL Slot.");
        }
        else if ((item.iDurability = durability) == 0)
        {
            ShowWornOut(item, slot);
        }
        else
        {
            item.pUIIcon?.SetStyle(item.pUIIcon.m_dwStyle & ~UISTYLE_DURABILITY_EXHAUST); // a hammer may have mended it
        }
    }

    private static void ShowWornOut(__IconItemSkill item, int slot)
    {
        if (item is not { pUIIcon: { } icon, pItemBasic: { } basic })
        {
            CLogWriter.Write("Durability Change Item NULL icon or NULL item. Slot({}) Durability({})", slot, 0);
            DebugUtils.__ASSERT(false, "Durability Change Item NULL icon or NULL item.");
            return;
        }
        icon.SetStyle(icon.m_dwStyle | UISTYLE_DURABILITY_EXHAUST);
        Warn(fmt.format_text_resource(TextResources.IDS_DURABILITY_EXOAST, basic.szName));
    }

    private static int UsesOf(__IconItemSkill item) => item.pItemBasic?.byClass == ITEM_CLASS_CONSUMABLE25 && !item.IsStackable() ? item.iDurability : item.iCount;

    private static int CountIn(__IconItemSkill?[] slots, uint basicId)
    {
        var count = 0;
        foreach (var item in slots)
            count += item?.pItemBasic?.dwID == basicId ? item.iCount : 0;
        return count;
    }
}
