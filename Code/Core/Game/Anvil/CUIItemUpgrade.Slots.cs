using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

// The copies of the bag, and which of them lie in the slots. A position is a slot of the bag, or None.
public partial class CUIItemUpgrade
{
    protected const int None = -1;

    private const int MiddleMaterialSlot = 4;

    public readonly __IconItemSkill?[] m_pMyUpgradeInv = new __IconItemSkill?[BagSlots];

    protected readonly __IconItemSkill?[] m_pRequirementSlot = new __IconItemSkill?[MaterialSlots];
    protected readonly int[] m_iRequirementSlotInvPos = [.. Enumerable.Repeat(None, MaterialSlots)];
    protected int m_iUpgradeItemSlotInvPos = None;

    /// <summary>The positions of the nine materials.</summary>
    public string ReqSlots25 => string.Join(',', m_iRequirementSlotInvPos);

    /// <summary>The positions of the target and the first material, the animation's state, and whether the window is locked.</summary>
    public string State25 => string.Join('|', m_iUpgradeItemSlotInvPos, m_iRequirementSlotInvPos[0], m_eAnimationState, m_bUpgradeInProgress);

    protected __IconItemSkill? Target => CopyAt(m_iUpgradeItemSlotInvPos);

    private IEnumerable<__IconItemSkill> Materials => m_pRequirementSlot.OfType<__IconItemSkill>();

    /// <summary>Gives a record an icon under a window, unless it has one.</summary>
    public static void EnsureIcon25(__IconItemSkill item, CQ7UIBase parent)
    {
        if (item.pUIIcon != null)
            return;
        var file = item.szIconFN;
        if (file.Length == 0)
            CGameBase.MakeResrcFileNameForUPC(item.pItemBasic, item.pItemExt, out _, out file, out _, out _, OwnRace);
        if (file.Length > 0)
            item.CreateIcon(file, parent, UISTYLE_ICON_ITEM | UISTYLE_ICON_CERTIFICATION_NEED, __IconItemSkill.IconExtent);
    }

    /// <summary>Starts anew from what the bag holds now, with empty slots.</summary>
    public void CopyInventoryItems()
    {
        DropCopies();
        for (var position = 0; position < BagSlots; position++)
        {
            if (Inventory?.BagSlot(position) is { } item)
                m_pMyUpgradeInv[position] = MakeIcon25(item, m_pAreaInv[position], item.iCount);
        }
    }

    /// <summary>Puts everything back from the slots, and unlocks the window.</summary>
    public void ResetUpgradeInventory()
    {
        ClearPreview25();
        PutOn(Target, Target == null ? null : m_pAreaInv[m_iUpgradeItemSlotInvPos]);
        m_iUpgradeItemSlotInvPos = None;
        foreach (var position in m_iRequirementSlotInvPos)
            RestoreInvItemStackSize(CopyAt(position));
        EmptyMaterialSlots();
        m_bUpgradeSucceeded = m_bUpgradeInProgress = false;
    }

    /// <summary>Whether the confirm button may be used. In English: "ready to upgrade".</summary>
    public virtual bool YukseltHazir80() => Target != null && m_iRequirementSlotInvPos.AsSpan().ContainsAnyExcept(None);

    /// <summary>Whether a single item lies in a material slot already. In English: "the material is in use".</summary>
    public bool MalzemeKullanimda80(int position) => CopyAt(position) is { } copy && !copy.IsStackable() && IsMaterial(position);

    public __IconItemSkill? GetHighlightIconItem(CQ7UIBase? icon) =>
        IndexOfIcon(m_pRequirementSlot, icon) is >= 0 and var slot ? m_pRequirementSlot[slot] : CopyAt(IndexOfIcon(m_pMyUpgradeInv, icon));

    /// <summary>Finds the record of an icon, and where it lies.</summary>
    /// <param name="order">The slot of a material, else the position in the bag.</param>
    public bool GetSelectedIconInfo(CQ7UIBase? icon, out int order, out byte district, out __IconItemSkill? item)
    {
        order = None;
        district = UIWND_DISTRICT_UNKNOWN;
        item = null;
        if (m_pAreaResult == null || m_pAreaUpgrade == null || (item = GetHighlightIconItem(icon)) == null)
            return false;
        var slot = IndexOfIcon(m_pRequirementSlot, icon);
        order = slot >= 0 ? slot : IndexOfIcon(m_pMyUpgradeInv, icon);
        district = slot >= 0 ? UIWND_DISTRICT_UPGRADE_SLOT
            : icon!.m_rcRegion == m_pAreaResult.m_rcRegion ? UIWND_DISTRICT_UPGRADE_RESULT_SLOT
            : icon.m_rcRegion == m_pAreaUpgrade.m_rcRegion ? UIWND_DISTRICT_UPGRADE_SLOT : UIWND_DISTRICT_UPGRADE_INV;
        return true;
    }

    public byte GetWndDistrict(_POINT point) =>
        Covers(m_pAreaUpgrade, point) ? UIWND_DISTRICT_UPGRADE_SLOT
        : Covers(m_pAreaResult, point) ? UIWND_DISTRICT_UPGRADE_RESULT_SLOT
        : m_pSlotArea.Any(area => Covers(area, point)) ? UIWND_DISTRICT_UPGRADE_SLOT
        : m_pAreaInv.Any(area => Covers(area, point)) ? UIWND_DISTRICT_UPGRADE_INV : UIWND_DISTRICT_UNKNOWN;

    protected static bool Covers(CQ7UIArea? area, _POINT point) => area?.IsIn(point.x, point.y) == true;

    protected static int IndexOfIcon(__IconItemSkill?[] records, CQ7UIBase? icon)
    {
        for (var i = 0; icon != null && i < records.Length; i++)
        {
            if (records[i]?.pUIIcon == icon)
                return i;
        }
        return None;
    }

    protected static void ClearIcon25(ref __IconItemSkill? record)
    {
        var gone = record;
        record = null;
        gone?.ReleaseIcon();
    }

    /// <summary>Writes a count from 2 on, in front of the icons.</summary>
    protected static void ShowCount(CQ7UIString? label, int count)
    {
        label?.SetString(count > 1 ? FormattableString.Invariant($"{count}") : "");
        if (count > 1)
            label?.SetParent(label.m_pParent);
    }

    protected __IconItemSkill? CopyAt(int position) => CUIInventory.InRange25(position, BagSlots) ? m_pMyUpgradeInv[position] : null;

    protected bool IsMaterial(int position) => Array.IndexOf(m_iRequirementSlotInvPos, position) >= 0;

    /// <summary>A copy of a record, with an icon of its own on an area.</summary>
    protected __IconItemSkill MakeIcon25(__IconItemSkill item, CQ7UIArea? area, int count)
    {
        var copy = item.Clone(this);
        copy.iCount = count;
        EnsureIcon25(copy, this);
        if (copy.pUIIcon is { } icon)
        {
            icon.SetStyle(icon.m_dwStyle & ~UISTYLE_ICON_HIGHLIGHT); // the pointer would never take it off the copy
            icon.SetColor(CUIInventory.FlagTint25(copy.byFlag25));
            icon.SetVisible(true);
        }
        PutOn(copy, area);
        return copy;
    }

    protected void SetRequirementItemSlot(__IconItemSkill record, int position, int slot)
    {
        PutOn(record, m_pSlotArea[slot]);
        (m_pRequirementSlot[slot], m_iRequirementSlotInvPos[slot]) = (record, position);
    }

    /// <summary>Starts anew from the bag, with the item at a position as the target on an area.</summary>
    protected void RetakeTarget(int position, CQ7UIArea? area)
    {
        CopyInventoryItems();
        if (CopyAt(position) != null)
            SetTarget(position, area);
    }

    private static byte OwnRace => (byte)(CGameBase.s_pPlayer?.Race() ?? 0);

    private static void PutOn(__IconItemSkill? record, CQ7UIArea? area)
    {
        if (area != null && record?.pUIIcon is { } icon && icon.m_rcRegion != area.m_rcRegion)
            record.PlaceIcon(area.m_rcRegion);
    }

    private static void ReduceInvItemStackSize(__IconItemSkill copy)
    {
        if (copy.IsStackable() && --copy.iCount == 0)
            copy.pUIIcon?.SetVisible(false);
    }

    private static void RestoreInvItemStackSize(__IconItemSkill? copy)
    {
        if (copy?.IsStackable() == true && ++copy.iCount == 1)
            copy.pUIIcon?.SetVisible(true);
    }

    private void SetTarget(int position, CQ7UIArea? area)
    {
        m_iUpgradeItemSlotInvPos = position;
        PutOn(Target, area);
    }

    private void EmptyMaterialSlots()
    {
        for (var slot = 0; slot < MaterialSlots; slot++)
            ClearIcon25(ref m_pRequirementSlot[slot]);
        Array.Fill(m_iRequirementSlotInvPos, None);
    }

    private void DropCopies()
    {
        CancelIconDrop();
        ClearPreview25();
        EmptyMaterialSlots();
        m_iUpgradeItemSlotInvPos = None;
        for (var position = 0; position < BagSlots; position++)
            ClearIcon25(ref m_pMyUpgradeInv[position]);
    }

    /// <summary>Puts slots and icons where they belong, once a frame. In English: "mend the arrangement".</summary>
    protected virtual void YerlesimDuzelt80()
    {
        if (COfflineUI.Mobil25)
            MirrorResultSlot();
        ArrangeCopies();
    }

    protected void ArrangeCopies()
    {
        if (m_bUpgradeInProgress || m_pItemBeingDragged != null || m_eState == UI_STATE_ICON_MOVING)
            return;
        for (var position = 0; position < BagSlots; position++)
        {
            if (position == m_iUpgradeItemSlotInvPos || m_pMyUpgradeInv[position] is not { pUIIcon: { } icon } copy)
                continue;
            PutOn(copy, m_pAreaInv[position]);
            icon.SetVisibleWithNoSound(copy.IsStackable() ? copy.iCount > 0 : !IsMaterial(position));
        }
    }

    private void MirrorResultSlot()
    {
        if (m_pAreaResult == null || m_pAreaUpgrade is not { m_rcRegion: var target }
            || m_pSlotArea[MiddleMaterialSlot] is not { m_rcRegion: var axis })
            return;
        var width = target.right - target.left;
        var left = axis.left + axis.right - ((target.left + target.right) / 2 + width / 2);
        var mirrored = new _RECT(left, target.top, left + width, target.bottom);
        if (m_pAreaResult.m_rcRegion != mirrored)
            m_pAreaResult.SetRegion(mirrored);
    }
}
