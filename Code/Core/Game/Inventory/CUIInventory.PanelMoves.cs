using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

// Moves between the bag and its panel. They are answered like all others.
public sealed partial class CUIInventory
{
    // The bag that adds a page to the magic bag.
    private const uint MagicBagItem = 700011000;

    /// <summary>The costume slot that an item belongs in, -1 when it is no costume.</summary>
    public int CosPosOf(__IconItemSkill? item) => item?.pItemBasic?.byAttachPoint switch
    {
        100 or 101 => m_pMyCos[2] != null && m_pMyCos[3] == null ? 3 : 2,
        102 => 3,
        105 => 4,
        107 => 1,
        110 => 0,
        111 => 7,
        112 or 127 => 8,
        113 => 9,
        114 => 5,
        _ => -1,
    };

    /// <summary>The slot of the open panel or of the bag at a point.</summary>
    public bool HitCell(_POINT point, out byte district, out int slot)
    {
        ReadOnlySpan<(byte District, int First, int Count)> groups =
        [
            (UIWND_DISTRICT_COS_SLOT, 0, COS_SLOT_COUNT), (UIWND_DISTRICT_BAG_SLOT, 0, BAG_SLOT_COUNT),
            (UIWND_DISTRICT_MAGIC_BAG, m_iBagPage * MAGIC_BAG_PAGE, MAGIC_BAG_PAGE), (InBag, 0, BagSlots),
        ];
        foreach (var group in m_bCosOpen ? groups : groups[^1..])
        {
            for ((district, slot) = (group.District, group.First); slot < group.First + group.Count; slot++)
            {
                if (DistrictArea(district, slot)?.IsIn(point.x, point.y) == true)
                    return true;
            }
        }
        (district, slot) = (UIWND_DISTRICT_UNKNOWN, -1);
        return false;
    }

    /// <summary>The drop of the selected item, if it concerns the panel or the locked destroy cell; true when a move began.</summary>
    public bool Offline2622IconDrop(__IconItemSkill? item, _POINT point, out bool handled)
    {
        var from = s_sSelectedIconInfo.UIWndSelect;
        handled = false;
        if (item == null || !m_bOffline2622Ready || from.UIWnd != m_eUIWnd)
            return false;
        var isLocked = m_bTrashLock && m_pArea_Destroy?.IsIn(point.x, point.y) == true;
        var isOnCell = HitCell(point, out var district, out var slot);
        handled = isLocked || IsCosDistrict(from.UIWndDistrict) || IsCosDistrict(district);
        if (!handled)
            return false;
        if (isLocked)
            Warn(TEXT_TRASH_CLOSED);
        var isMoving = !isLocked && isOnCell && Offline2622Move(item, from.UIWndDistrict, from.iOrder, district, slot);
        if (!isMoving)
            IconRestore();
        Rest();
        return isMoving;
    }

    /// <summary>Begins a move into, out of or within the panel; false when there is no such move.</summary>
    public bool Offline2622Move(__IconItemSkill? item, byte fromDistrict, int from, byte toDistrict, int to)
    {
        if (item == null || ItemAt(fromDistrict, from) != item || (fromDistrict, from) == (toDistrict, to) || !MayAsk())
            return false;
        if (fromDistrict == UIWND_DISTRICT_BAG_SLOT)
        {
            Warn(Q7Lang.L("A bag that you wear cannot be taken off.", "Takılı çanta yerinden çıkarılamaz."));
            return false;
        }
        if (PanelDirection(fromDistrict, toDistrict) is not { } direction || !InRange25(to, DistrictArray(toDistrict)!.Length))
            return RefuseSlot();
        var target = ItemAt(toDistrict, to);
        if (target != null && direction != DIR_BAG_TO_BAG)
        {
            Warn(Q7Lang.L("That slot is taken.", "O yuva dolu."));
            return false;
        }
        Ask(new PendingMove(direction, item, fromDistrict, from, toDistrict, to, target));
        ShowMove(true);
        return true;
    }

    /// <summary>A right click takes an item out of the panel, puts a costume on, fits a bag, or fills the open page; false when it is none of these.</summary>
    public bool Offline2622RightClick(CQ7UIBase? sender)
    {
        if (!m_bOffline2622Ready || m_eInvenState != INV_STATE_NORMAL || ItemOf(sender) is not { } item)
            return false;
        var district = GetWndDistrict(item);
        if (district == Worn)
            return false;
        if (IsCosDistrict(district))
            PutIntoBag(item);
        else if (CosPosOf(item) is >= 0 and var costume)
            PutOnCostume(item, costume);
        else if (item.GetItemID() == MagicBagItem)
            FitBag(item);
        else if (!COfflineUI.Mobil25 && m_bCosOpen && m_pMyBagSlot[m_iBagPage] != null && BagSlotArea(m_iBagPage) != null && RightClickGoal == null)
            PutOntoPage(item);
        else
            return false;
        return true;
    }

    private static byte? PanelDirection(byte from, byte to) => (from, to) switch
    {
        (InBag, UIWND_DISTRICT_COS_SLOT) => DIR_INV_TO_COS,
        (UIWND_DISTRICT_COS_SLOT, InBag) => DIR_COS_TO_INV,
        (InBag, UIWND_DISTRICT_MAGIC_BAG) => DIR_INV_TO_BAG,
        (UIWND_DISTRICT_MAGIC_BAG, InBag) => DIR_BAG_TO_INV,
        (UIWND_DISTRICT_MAGIC_BAG, UIWND_DISTRICT_MAGIC_BAG) => DIR_BAG_TO_BAG,
        (InBag, UIWND_DISTRICT_BAG_SLOT) => DIR_INV_TO_BAGSLOT,
        _ => null,
    };

    private bool MoveTo(__IconItemSkill item, byte district, int slot)
    {
        var from = GetWndDistrict(item);
        return Offline2622Move(item, from, GetItemiOrder(item, from), district, slot);
    }

    private bool PutIntoBag(__IconItemSkill item) => FreeSlotOrWarn() is >= 0 and var slot && MoveTo(item, InBag, slot);

    private void PutOnCostume(__IconItemSkill item, int slot)
    {
        if (m_pMyCos[slot] is not { } worn)
            MoveTo(item, UIWND_DISTRICT_COS_SLOT, slot);
        else if (PutIntoBag(worn))
            m_QueuedMove = () => MoveTo(item, UIWND_DISTRICT_COS_SLOT, slot);
    }

    // Its page opens with it, or nobody would find the new slots.
    private void FitBag(__IconItemSkill item)
    {
        var holder = Array.IndexOf(m_pMyBagSlot, null);
        if (holder < 0)
            Warn(Q7Lang.L("You cannot wear any more bags.", "Daha fazla çanta takamazsın."));
        else if (MoveTo(item, UIWND_DISTRICT_BAG_SLOT, holder))
            MobilEkstra25(holder);
    }

    private void PutOntoPage(__IconItemSkill item)
    {
        if (Array.IndexOf(m_pMyMagicBag, null, m_iBagPage * MAGIC_BAG_PAGE, MAGIC_BAG_PAGE) is >= 0 and var slot)
            MoveTo(item, UIWND_DISTRICT_MAGIC_BAG, slot);
        else
            Warn(TextResources.IDS_INV_ITEM_FULL);
    }

    // The panel is filled from the extra items again whenever the server changes one, so they have to know of the move.
    private void ConfirmPanelMove(PendingMove move)
    {
        Offline2622SyncCospre();
        if (Main?.m_aItem25Extra is not { } extra)
            return;
        var (from, to) = (EntryOf(move.SrcDistrict, move.SrcOrder), EntryOf(move.DstDistrict, move.DstOrder));
        if (from >= 0 && to >= 0)
            (extra[from], extra[to]) = (extra[to], extra[from]);
        else if (from >= 0)
            extra[from] = EntryWith(ItemAt(move.SrcDistrict, move.SrcOrder));
        else if (to >= 0)
            extra[to] = EntryWith(ItemAt(move.DstDistrict, move.DstOrder));
    }

    private static __Item25 EntryWith(__IconItemSkill? item) =>
        item == null ? default
            : new __Item25(item.GetItemID(), (short)item.iDurability, (ushort)item.iCount, item.byFlag25, 0, item.Expires) { Unique = item.pUnique25 };
}
