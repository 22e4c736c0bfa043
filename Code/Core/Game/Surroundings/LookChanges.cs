/*
 * Applies one change of equipment to another player's model. Take notes the item, then sends it by
 * slot to the costume, a hand or a body part; an item of 0 means that the slot is emptied. The
 * hidden helmet and costume flags decide whether the change is shown, but the values are kept
 * either way, so that they can be shown later.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.GameDef;

namespace Velquor.Core;

/// <summary>Another player puts something on or takes it off.</summary>
internal static class LookChanges
{
    /// <summary>False when the message changed nothing.</summary>
    [GameMessage(Packets.WIZ_USERLOOK_CHANGE)]
    public static bool Take(Packet pkt)
    {
        var id = pkt.read_int();
        var slot = pkt.read_byte();
        var item = pkt.read_uint();
        var durability = pkt.read_ushort();
        // All fields are read before IsCut is asked, so a message that is too short changes
        // nothing.
        if (IsCut(pkt) || id == s_pPlayer!.IDNumber() || s_pOPMgr!.UPCGetByID(id, false) is not { } player)
            return false;
        player.NoteWorn(slot, item, durability);
        if (slot == ITEM_SLOT_HEAD)
        {
            (player.m_dwHelmet25, player.m_iHelmetDur25) = (item, durability);
            // The helmet was remembered just above; while helmets are hidden the model must not
            // change.
            if (player.m_bHideHelmet25)
                return true;
        }
        // Costume slots follow each other from FirstExtraSlot, so the difference is the index
        // within the costume. They leave before the table lookup that the other slots need.
        if (slot is >= OwnItems.FirstExtraSlot and < OwnItems.FirstExtraSlot + PlayerBaseDef.OFFLINE_COSP_COUNT)
        {
            ChangeCostume(player, slot - OwnItems.FirstExtraSlot, item);
            return true;
        }

        var basic = item == 0 ? null : BasicRowOf(item);
        var ext = FindItemExt25(basic, item);
        // An item of 0 passes with neither row. An item that the tables lack ends here: NoteWorn
        // has recorded it, but the model keeps its old look.
        if (item != 0 && ext == null)
        {
            DebugUtils.__ASSERT(false, "NULL Item!!!");
            return false;
        }
        if ((int)slot is ITEM_SLOT_HAND_RIGHT or ITEM_SLOT_HAND_LEFT)
        {
            ChangeHand(player, slot, basic, ext, durability);
            return true;
        }
        if (PartWornIn(slot) is not { } part)
        {
            CLogWriter.Write("CGameProcMain::MsgRecv_UserLookChange() - Unknown Slot({}) Item({})", slot, item);
            return false;
        }
        // Only an item of 0 gets here without a row, so this is the taking off.
        if (ext == null)
        {
            BarePart(player, part);
            return true;
        }
        player.PartSet(part, ModelFileOf(basic, ext, player), basic, ext);
        player.DurabilitySet(slot, durability);
        return true;
    }

    /// <summary>
    /// The file depends on the wearer's race, so the same item can give different models. The other
    /// results of the lookup are dropped.
    /// </summary>
    public static string ModelFileOf(__TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT ext, CPlayerBase wearer)
    {
        MakeResrcFileNameForUPC(basic, ext, true, out var model, false, out _, out _, out _, (byte)wearer.Race());
        return model;
    }

    /// <summary>
    /// Null for slots that show nothing on the body. The hands are not listed because Take deals
    /// with them earlier.
    /// </summary>
    private static int? PartWornIn(int slot) => slot switch
    {
        ITEM_SLOT_HEAD => PART_POS_HAIR_HELMET,
        ITEM_SLOT_UPPER => PART_POS_UPPER,
        ITEM_SLOT_LOWER => PART_POS_LOWER,
        ITEM_SLOT_GLOVES => PART_POS_HANDS,
        ITEM_SLOT_SHOES => PART_POS_FEET,
        _ => null,
    };

    private static void ChangeCostume(CPlayerOther player, int slot, uint item)
    {
        if (player.m_dwCospreRaw25 is { } worn && slot < worn.Length)
            worn[slot] = item; // also while it is hidden: it may be shown again
        if (player.m_bHideCospre25)
            return;
        // The costume helmet obeys both flags: with the helmet hidden an empty slot is set, though
        // the array above keeps the real item.
        player.OfflineCospreSet(slot, slot == PlayerBaseDef.OFFLINE_COSP_HELMET && player.m_bHideHelmet25 ? 0 : item);
    }

    private static void ChangeHand(CPlayerOther player, int slot, __TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext, int durability)
    {
        // An empty hand is set with no file and no rows, which clears what was held.
        player.PlugSet(slot == ITEM_SLOT_HAND_RIGHT ? PLUG_POS_RIGHTHAND : PLUG_POS_LEFTHAND,
            ext == null ? "" : ModelFileOf(basic, ext, player), basic, ext);
        player.DurabilitySet(slot, ext == null ? 0 : durability);
        player.RefreshAttackSound(); // what the other hand holds may be the weapon
    }

    private static void BarePart(CPlayerOther player, int part)
    {
        // The bare body part comes from the looks of the player's race. Without a row for it the
        // old part stays on.
        if (s_pTbl_UPC_Looks.Find((uint)player.Race()) is not { } looks)
        {
            CLogWriter.Write("CGameProcMain::MsgRecv_UserLookChange() - failed find table : Race ({})", player.Race());
            DebugUtils.__ASSERT(false, "failed find table");
        }
        else if (part == PART_POS_HAIR_HELMET)
        {
            // A bare head shows hair, which InitHair builds in place of a fixed part file.
            player.InitHair();
        }
        else
        {
            player.PartSet(part, looks.szPartFNs[part], null, null);
        }
    }
}
