/*
 * Turns the item list of the player's record into clothes on the character, icons in the inventory
 * and entries in m_aItem25Extra. The list is one array: first the ITEM_SLOT_COUNT worn slots, then
 * the bag up to FirstExtraSlot, then the extra slots. OwnRecord calls TakeExtra, TakeWorn, TakeBag
 * and FillBareParts in this order, and empties the inventory before the worn items go in.
 * FillBareParts has to come last, because it covers just what the worn items left bare.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>The items in the player's record: what the character wears, its bag, and the extra slots behind them.</summary>
internal static class OwnItems
{
    public const int FirstExtraSlot = 42;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    /// <summary>
    /// Holds a larger count at 65535. A bare cast would wrap: 70000 would become 4464.
    /// </summary>
    public static ushort CountOf(ItemRecord item) => (ushort)Math.Min(item.Count, ushort.MaxValue);

    public static void TakeExtra(MyInfo info)
    {
        // Runs over the whole list, worn and bag items included, not just the extra slots.
        foreach (var item in info.Items)
            Main.StoreUnique25(item.Num, item.Unique);
        // Index 42 becomes extra slot 0, 45 becomes 3. Empty items are written too, so they
        // replace what an earlier record left there. m_aItem25Extra must have room for the rest of
        // the list.
        for (var slot = FirstExtraSlot; slot < info.Items.Length; slot++)
        {
            var item = info.Items[slot];
            Main.m_aItem25Extra[slot - FirstExtraSlot] =
                new __Item25(item.Num, item.Dur, CountOf(item), item.Flag, item.Rental, item.Expire) { Unique = item.Unique };
        }
    }

    public static void TakeWorn(CPlayerMySelf me, MyInfo info)
    {
        for (var slot = 0; slot < ITEM_SLOT_COUNT; slot++)
        {
            // An empty slot is skipped, not cleared; an icon left from before would stay, which is
            // why the inventory is released first.
            if (info.Items[slot].Num != 0)
                Wear(me, slot, info.Items[slot]);
        }
    }

    public static void TakeBag(CPlayerMySelf me, MyInfo info)
    {
        for (var slot = ITEM_SLOT_COUNT; slot < FirstExtraSlot; slot++)
        {
            if (info.Items[slot].Num != 0)
                PutIntoBag(me, slot - ITEM_SLOT_COUNT, info.Items[slot]);
        }
        Main.m_pUIInventory?.InitIconUpdate();
        Main.GreyUnusableSkills();
    }

    public static void FillBareParts(CPlayerMySelf me, __TABLE_PLAYER_LOOKS looks)
    {
        foreach (var part in (ReadOnlySpan<int>)[PART_POS_UPPER, PART_POS_LOWER, PART_POS_HANDS, PART_POS_FEET])
        {
            if (IsBare(part))
                me.PartSet(part, looks.szPartFNs[part], null, null);
        }
        // Hair and helmet share one part, so a worn helmet keeps the hair from being put on.
        if (IsBare(PART_POS_FACE))
            me.InitFace();
        if (IsBare(PART_POS_HAIR_HELMET))
            me.InitHair();
        me.InventoryChrAnimationInitialize();
        me.SetSoundAndInitFont(0);

        // A part that does not exist counts as bare, like one without a file name.
        bool IsBare(int part) => string.IsNullOrEmpty(me.Part(part)?.m_szFileName);
    }

    private static void Wear(CPlayerMySelf me, int slot, ItemRecord item)
    {
        var basic = BasicRowOf(item.Num);
        // Without an extension row neither model nor icon can be found. The item is logged and its
        // slot stays empty, while the other slots go on.
        if (FindItemExt25(basic, item.Num) is not { } ext)
        {
            DebugUtils.__ASSERT(false, "NULL Item!!!");
            CLogWriter.Write("MyInfo - slot - Unknown Item {}, IDNumber", item.Num);
            return;
        }
        var type = MakeResrcFileNameForUPC(basic, ext, out var model, out var icon, out var part, out _, (byte)me.Race());
        CheckItemType(type, basic, "Unknown Item Type");

        var expected = TypeWornIn(slot);
        // A mismatch is only reported. What follows goes by the slot, not by the type found, and
        // the item still gets its icon.
        if (expected != null && type != expected)
        {
            CLogWriter.Write("MyInfo - slot - Invalid Item");
            DebugUtils.__ASSERT(false, "Invalid Item");
        }
        if (expected == ITEM_TYPE_PART)
            me.PartSet(part, model, basic, ext);
        else if (expected == ITEM_TYPE_PLUG)
            me.PlugSet(slot == ITEM_SLOT_HAND_RIGHT ? PLUG_POS_RIGHTHAND : PLUG_POS_LEFTHAND, model, basic, ext);
        me.DurabilitySet(slot, item.Dur);

        var worn = NewIcon(basic, ext, icon, item);
        // This flag belongs to the slot and comes from the shared table, not from the item in the
        // record.
        worn.byOfflineFlag = s_byOfflineSlotFlags[slot];
        Main.m_pUIInventory?.m_pMySlot[slot] = worn;
    }

    /// <summary>
    /// Null means that the slot has no fixed type: nothing is compared, and no model is put on the
    /// character.
    /// </summary>
    private static int? TypeWornIn(int slot) => slot switch
    {
        ITEM_SLOT_HEAD or ITEM_SLOT_UPPER or ITEM_SLOT_LOWER or ITEM_SLOT_GLOVES or ITEM_SLOT_SHOES => ITEM_TYPE_PART,
        ITEM_SLOT_HAND_RIGHT or ITEM_SLOT_HAND_LEFT => ITEM_TYPE_PLUG,
        ITEM_SLOT_EAR_RIGHT or ITEM_SLOT_EAR_LEFT or ITEM_SLOT_NECK or ITEM_SLOT_RING_RIGHT or ITEM_SLOT_RING_LEFT => ITEM_TYPE_ICONONLY,
        _ => null,
    };

    private static void PutIntoBag(CPlayerMySelf me, int slot, ItemRecord item)
    {
        // Unlike a worn item, one in the bag without a basic row gets a substitute made from its
        // base number, so it can still be shown if its extension is found.
        var basic = BasicRowOf(item.Num) ?? UnknownItem25(BaseNumber(item.Num));
        if (FindItemExt25(basic, item.Num) is not { } ext)
        {
            DebugUtils.__ASSERT(false, "NULL Item");
            CLogWriter.Write("MyInfo - Inv - Unknown Item {}, IDNumber", item.Num);
            return;
        }
        CheckItemType(MakeResrcFileNameForUPC(basic, ext, false, out _, true, out var icon, out _, out _, (byte)me.Race()), basic, "Unknown Item");
        Main.m_pUIInventory?.m_pMyInvWnd[slot] = NewIcon(basic, ext, icon, item);
    }

    /// <summary>
    /// A unique record with id 0 means none, so the icon gets null instead of an empty record.
    /// </summary>
    private static __IconItemSkill NewIcon(__TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT ext, string icon, ItemRecord item) => new()
    {
        m_pUnionPtr0 = basic, pItemExt = ext, szIconFN = icon, iCount = CountOf(item), iDurability = item.Dur, byFlag25 = item.Flag,
        pUnique25 = item.Unique.Id != 0 ? item.Unique : null, Expires = item.Expire,
    };

    private static void CheckItemType(sbyte type, __TABLE_ITEM_BASIC? basic, string assertion)
    {
        // Pets and costumes may have an unknown type without a report; an item with no basic row
        // at all may not.
        if (type != ITEM_TYPE_UNKNOWN || (basic != null && IsPetOrCostume(basic)))
            return;
        CLogWriter.Write("MyInfo - slot - Unknown Item");
        DebugUtils.__ASSERT(false, assertion);
    }
}
