using static Velquor.Core.Q7UIWndBaseDef;
using static Velquor.Core.UIInventoryDef;

namespace Velquor.Core;

// A move is shown at once and taken back when the server refuses it. Only its answer changes the character's looks.
public sealed partial class CUIInventory
{
    public const byte DIR_INV_TO_SLOT = 1, DIR_SLOT_TO_INV = 2, DIR_INV_TO_INV = 3, DIR_SLOT_TO_SLOT = 4;
    public const byte DIR_INV_TO_COS = 7, DIR_COS_TO_INV = 8, DIR_INV_TO_BAG = 9, DIR_BAG_TO_INV = 10, DIR_BAG_TO_BAG = 11, DIR_INV_TO_BAGSLOT = 14;

    /// <summary>The sub-codes of WIZ_ITEM_MOVE. The bag's list comes under that of arranging.</summary>
    public const byte ITEM_MOVE = 1, ITEM_ARRANGE = 2, ITEM_RESEND = 4;

    /// <summary>The move whose answer is awaited.</summary>
    public PendingMove? m_Pending;

    // Whether the slots show it as made.
    private bool _isMoveShown;

    /// <summary>Runs when that move has succeeded.</summary>
    public Action? m_QueuedMove;

    /// <summary>The selected item looks for its own destination, as on a right click.</summary>
    public bool m_bRBtnProcessing;

    private static __IconItemSkill? Selected => s_sSelectedIconInfo.pItemSelect;

    /// <summary>Moves the selected item to where it was dropped or belongs; false when nothing was asked of the server.</summary>
    public bool InvOpsSomething(__IconItemSkill? item)
    {
        if (item == null)
            return false;
        var isSent = CheckIconDropIfSuccessSendToServer(item);
        if (isSent)
            ShowMove(true);
        if (m_bRBtnProcessing && COfflineUI.Mobil25)
            SetState(Q7UIDef.UI_STATE_COMMON_NONE); // this may have waited its turn, and the card of what a finger has chosen since hangs on the highlight
        else
            Rest();
        return isSent;
    }

    /// <summary>Finds the destination of the selected item, checks it and asks the server. The slots stay as they are.</summary>
    public bool CheckIconDropIfSuccessSendToServer(__IconItemSkill item)
    {
        if (!MayAsk() || DestinationOf(item) is not (var district, >= 0 and var slot))
            return false;
        var job = s_sRecoveryJobInfo;
        job.pItemSource = item;
        job.pItemTarget = null;
        job.UIWndSourceStart = s_sSelectedIconInfo.UIWndSelect;
        if ((district == Worn ? MoveToEquipment(item, slot) : MoveToBag(item, slot)) is not { } move)
        {
            (job.pItemSource, job.pItemTarget) = (null, null);
            return false;
        }
        job.UIWndSourceEnd = Slot(move.DstDistrict, move.DstOrder);
        Ask(move);
        return true;
    }

    public void SendInvMsg(byte direction, uint item, int from, int to)
    {
        const byte bind = 3;
        if (direction == DIR_INV_TO_SLOT && BagSlot(from) is { byOfflineFlag: COffline2622Seal.FLAG_NOT_BOUND } unbound
            && COffline2622Seal.HostItemSeal is { } seal)
        {
            seal(bind, item, from, "");
            unbound.byOfflineFlag = COffline2622Seal.FLAG_BOUND;
        }
        CGameProcMain.Send(PacketWriter.Of(Packets.WIZ_ITEM_MOVE).U8(ITEM_MOVE).U8(direction).U32(item).U8((byte)from).U8((byte)to));
    }

    /// <summary>The answer to a move: 0 refuses it.</summary>
    public void ReceiveResultFromServer(int result)
    {
        if (m_bSilmeBekliyor80)
            return;
        _lists.EndRequest();
        if (m_Pending is not { } move)
        {
            TakeLateAnswer(result != 0);
            return;
        }
        var next = m_QueuedMove;
        ShowMove(result != 0);
        EndMove();
        if (result == 0)
        {
            if (AsksForOtherSlot(move, next))
                return;
            WarnOfRefusal();
            if (IsPetMove(move))
                Settle();
            return;
        }
        Confirm(move);
        next?.Invoke();
    }

    /// <summary>Shows an item that is worn now on the player's character.</summary>
    public void ItemAdd(__TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext, int slot)
    {
        if (Me is not { } me)
            return;
        switch (CGameBase.MakeResrcFileNameForUPC(basic, ext, out var model, out _, out var part, out var plug, (byte)me.Race()))
        {
            case GameDef.ITEM_TYPE_PART when part == GameDef.PART_POS_HAIR_HELMET && me.m_bHideHelmet25:
                return;
            case GameDef.ITEM_TYPE_PART:
                me.PartSet(part, model, basic, ext);
                break;
            case GameDef.ITEM_TYPE_PLUG:
                DebugUtils.__ASSERT(HandOf(slot) != null, "Invalid Item Plug Position");
                me.PlugSet(HandOf(slot) ?? plug, model, basic, ext);
                break;
            default:
                return;
        }
        if (ItemAt(Worn, slot) is { } worn)
            me.DurabilitySet(slot, worn.iDurability);
    }

    /// <summary>Takes an item that is not worn any more off the player's character.</summary>
    public void ItemDelete(__TABLE_ITEM_BASIC? basic, __TABLE_ITEM_EXT? ext, int slot)
    {
        if (Me is not { } me || CGameBase.s_pTbl_UPC_Looks.Find((uint)me.Race()) is not { } looks)
        {
            DebugUtils.__ASSERT(false, "NULL Basic Looks!");
            return;
        }
        switch (CGameBase.MakeResrcFileNameForUPC(basic, ext, false, out _, false, out _, out var part, out var plug))
        {
            case GameDef.ITEM_TYPE_PART when part == GameDef.PART_POS_HAIR_HELMET:
                me.InitHair();
                break;
            case GameDef.ITEM_TYPE_PART:
                me.PartSet(part, looks.szPartFNs[part], null, null);
                break;
            case GameDef.ITEM_TYPE_PLUG:
                me.PlugSet(HandOf(slot) ?? plug, "", null, null);
                break;
        }
    }

    private static void WarnOfRefusal() => Warn(Q7Lang.L("The server refused to put the item there.", "Sunucu eşyanın oraya konmasını reddetti."));

    private static int? HandOf(int slot) => slot switch
    {
        ITEM_SLOT_POS_HAND_RIGHT => GameDef.PLUG_POS_RIGHTHAND,
        ITEM_SLOT_POS_HAND_LEFT => GameDef.PLUG_POS_LEFTHAND,
        _ => null,
    };

    private static __UIWndIconInfo Slot(byte district, int slot) => new() { UIWnd = UIWND_INVENTORY, UIWndDistrict = district, iOrder = slot };

    private (byte District, int Slot)? DestinationOf(__IconItemSkill item)
    {
        var fromBag = s_sSelectedIconInfo.UIWndSelect.UIWndDistrict == InBag;
        if (m_bRBtnProcessing)
            return fromBag ? (Worn, GetArmDestinationIndex(item)) : (InBag, FreeSlotOrWarn());
        var mouse = CUIManager.MousePoint;
        if (GetIndexInArea(mouse) is >= 0 and var cell)
            return cell < m_pMySlot.Length ? (Worn, cell) : (InBag, cell - m_pMySlot.Length);
        return fromBag && m_pArea_User?.IsIn(mouse.x, mouse.y) == true ? (Worn, GetArmDestinationIndex(item)) : null;
    }

    private int FreeSlotOrWarn()
    {
        var slot = FirstFreeInv();
        if (slot < 0)
            Warn(TextResources.IDS_INV_ITEM_FULL);
        return slot;
    }

    private PendingMove? MoveToBag(__IconItemSkill item, int slot)
    {
        var from = s_sRecoveryJobInfo.UIWndSourceStart;
        if (from.UIWndDistrict == InBag)
            return slot == from.iOrder ? null : new PendingMove(DIR_INV_TO_INV, item, InBag, from.iOrder, InBag, slot, Displace(InBag, slot));
        if (BagSlot(slot) != null)
            slot = FreeSlotOrWarn();
        return slot < 0 ? null : new PendingMove(DIR_SLOT_TO_INV, item, Worn, from.iOrder, InBag, slot, null);
    }

    private PendingMove? MoveToEquipment(__IconItemSkill item, int slot)
    {
        var job = s_sRecoveryJobInfo;
        var from = job.UIWndSourceStart.iOrder;
        if (job.UIWndSourceStart.UIWndDistrict == Worn)
        {
            var fits = slot != from && IsValidPosFromArmToArm(slot) && (Displace(Worn, slot) == null || IsValidPosFromArmToArmInverse(from));
            return fits ? new PendingMove(DIR_SLOT_TO_SLOT, item, Worn, from, Worn, slot, job.pItemTarget) : null;
        }
        if (!IsValidPosFromInvToArm(slot))
            return null;
        var target = job.pItemTarget ?? Displace(Worn, slot);
        var otherHand = target != null && job.UIWndTargetStart.iOrder != slot ? job.UIWndTargetStart.iOrder : -1;
        return new PendingMove(DIR_INV_TO_SLOT, item, InBag, from, Worn, slot, target, otherHand);
    }

    // What lies in a slot goes to where the selected item comes from.
    private __IconItemSkill? Displace(byte district, int slot)
    {
        var job = s_sRecoveryJobInfo;
        (job.UIWndTargetStart, job.UIWndTargetEnd) = (Slot(district, slot), s_sSelectedIconInfo.UIWndSelect);
        return job.pItemTarget = ItemAt(district, slot);
    }

    private void Ask(PendingMove move)
    {
        (m_Pending, _isMoveShown) = (move, false);
        s_bWaitFromServer = true;
        SendInvMsg(move.Dir, move.Item.GetItemID(), move.SrcOrder, move.Dir == DIR_INV_TO_BAGSLOT ? move.DstOrder + 1 : move.DstOrder);
    }

    // Shows the awaited move as made, or undoes it until its answer comes. Gives how it was.
    private bool ShowMove(bool isMade)
    {
        var wasMade = _isMoveShown;
        if (m_Pending is not { } move || wasMade == isMade)
            return wasMade;
        _isMoveShown = isMade;
        if (isMade)
            Exchange(move);
        else
            TakeBack(move);
        return wasMade;
    }

    // What was on its way into the bag while loot fell into its slot goes into another one.
    private bool AsksForOtherSlot(PendingMove move, Action? next)
    {
        if (move.SrcDistrict == InBag || move.DstDistrict != InBag || BagSlot(move.DstOrder) == null || ItemAt(move.SrcDistrict, move.SrcOrder) != move.Item
            || FirstFreeInv() is not (>= 0 and var slot) || IsUnsettled || !MayAsk())
            return false;
        Ask(move with { DstOrder = slot });
        ShowMove(true);
        m_QueuedMove = next;
        return true;
    }

    private void EndMove()
    {
        m_Pending = null;
        m_QueuedMove = null;
        s_bWaitFromServer = false;
        (s_sRecoveryJobInfo.pItemSource, s_sRecoveryJobInfo.pItemTarget) = (null, null);
        SetState(Q7UIDef.UI_STATE_COMMON_NONE); // the highlights stay: the card of what a finger has chosen meanwhile hangs on one
    }

    private void Exchange(PendingMove move)
    {
        Swap(move, move.DstDistrict, move.DstOrder);
        if (move.OtherHand >= 0)
            Swap(move, Worn, move.OtherHand);
    }

    private void TakeBack(PendingMove move)
    {
        if (move.OtherHand >= 0)
            Swap(move, Worn, move.OtherHand);
        Swap(move, move.DstDistrict, move.DstOrder);
    }

    // Exchanges the move's source with another slot.
    private void Swap(PendingMove move, byte district, int slot)
    {
        var (source, other) = (DistrictArray(move.SrcDistrict)!, DistrictArray(district)!);
        (source[move.SrcOrder], other[slot]) = (other[slot], source[move.SrcOrder]);
        ShowSlot(move.SrcDistrict, move.SrcOrder);
        ShowSlot(district, slot);
    }

    private static void TellOfFreedHand(string name) => COffline2622Window.SystemMsg(
        Q7Lang.L($"{name} is in your bag now. The two cannot be held together.", $"{name} artık çantanda. İkisi aynı anda elde tutulamaz."));

    // The slots show the move already; the character follows. What each slot held lies in the next of the move's slots.
    private void Confirm(PendingMove move)
    {
        var slots = move.Slots;
        for (var i = 0; i < slots.Length; i++)
        {
            var (district, slot) = slots[(i + 1) % slots.Length];
            if (slots[i].District == Worn && ItemAt(district, slot) is { } left)
                ItemDelete(left.pItemBasic, left.pItemExt, slots[i].Slot);
        }
        foreach (var (district, slot) in slots)
        {
            if (district == Worn && m_pMySlot[slot] is { } worn)
                ItemAdd(worn.pItemBasic, worn.pItemExt, slot);
        }
        if (move is { OtherHand: >= 0, Target: { } freed })
            TellOfFreedHand(ContentText.ItemName(freed.GetItemID()));
        if (IsCosDistrict(move.SrcDistrict) || IsCosDistrict(move.DstDistrict))
            ConfirmPanelMove(move);
        Main?.GreyUnusableSkills();
    }
}
