using static Velquor.Core.Q7UIDef;
using static Velquor.Core.Q7UIWndBaseDef;

namespace Velquor.Core;

/// <summary>The inventory window, and the owner of the character's item slots. The arrays stay; only their entries change.</summary>
public sealed partial class CUIInventory : CQ7UIWndBase
{
    public const int BagSlots = 28;
    public const int COS_SLOT_COUNT = 15;
    public const int BAG_SLOT_COUNT = 3;
    public const int MAGIC_BAG_PAGE = 12;
    public const int MAGIC_BAG_COUNT = 36;

    public const byte UIWND_DISTRICT_COS_SLOT = 21;
    public const byte UIWND_DISTRICT_MAGIC_BAG = 22;
    public const byte UIWND_DISTRICT_BAG_SLOT = 23;

    public const int INV_STATE_NORMAL = 1;
    public const int INV_STATE_REPAIR = 2;

    private const byte Worn = UIWND_DISTRICT_INVENTORY_SLOT, InBag = UIWND_DISTRICT_INVENTORY_INV;
    private const uint WarningColor = 0xFFFF3B3B;

    /// <summary>What the character wears, by the ITEM_SLOT_POS_ constants.</summary>
    public readonly __IconItemSkill?[] m_pMySlot = new __IconItemSkill?[GameDef.ITEM_SLOT_COUNT];

    /// <summary>The bag as this window shows it: empty while it is lent. <see cref="BagSlot"/> finds a record at all times.</summary>
    public readonly __IconItemSkill?[] m_pMyInvWnd = new __IconItemSkill?[BagSlots];

    public readonly __IconItemSkill?[] m_pMyCos = new __IconItemSkill?[COS_SLOT_COUNT];

    /// <summary>The bags that are fitted, one for each page of the magic bag.</summary>
    public readonly __IconItemSkill?[] m_pMyBagSlot = new __IconItemSkill?[BAG_SLOT_COUNT];

    public readonly __IconItemSkill?[] m_pMyMagicBag = new __IconItemSkill?[MAGIC_BAG_COUNT];

    /// <summary>One of the INV_STATE_ constants.</summary>
    public int m_eInvenState = INV_STATE_NORMAL;

    private static ReadOnlySpan<byte> Districts =>
        [Worn, InBag, UIWND_DISTRICT_COS_SLOT, UIWND_DISTRICT_BAG_SLOT, UIWND_DISTRICT_MAGIC_BAG, UIWND_DISTRICT_PET];

    private static CGameProcMain? Main => CGameProcedure.s_pProcMain;

    private static CPlayerMySelf? Me => CGameBase.s_pPlayer;

    public static bool InRange25(int i, int n) => i >= 0 && i < n;

    public int GetInvState() => m_eInvenState;

    /// <summary>The group of slots that a record lies in.</summary>
    public byte GetWndDistrict(__IconItemSkill? item)
    {
        foreach (var district in Districts)
        {
            if (GetItemiOrder(item, district) >= 0)
                return district;
        }
        return UIWND_DISTRICT_UNKNOWN;
    }

    /// <summary>The slot of a record in a group, -1 when it is not there.</summary>
    public int GetItemiOrder(__IconItemSkill? item, byte district) =>
        item != null && DistrictArray(district) is { } slots ? Array.IndexOf(slots, item) : -1;

    /// <summary>The first empty slot of the bag, -1 when it is full or there is no item.</summary>
    public int GetInvDestinationIndex(__IconItemSkill? item) => item != null ? FirstFreeInv() : -1;

    /// <summary>The first slot of the bag into which something can go, -1 when it is full.</summary>
    public int FirstFreeInv()
    {
        var slot = 0;
        while (slot < BagSlots && !IsFree(slot))
            slot++;
        return slot < BagSlots ? slot : -1;
    }

    /// <summary>Whether a slot of the bag is empty, for the server too: that still has there what the player offers in a trade.</summary>
    public bool IsFree(int slot) => InRange25(slot, BagSlots) && Bag[slot] == null && Main?.m_pSubProcPerTrade?.OffersFrom(slot) != true;

    /// <summary>The cell at a point: 0 to 13 of the equipment, 14 to 41 of the bag, else -1.</summary>
    public int GetIndexInArea(_POINT point)
    {
        for (var i = 0; i < m_pMySlot.Length + BagSlots; i++)
        {
            var cell = i < m_pMySlot.Length
                ? GetChildAreaByiOrder(UI_AREA_TYPE_SLOT, i) : GetChildAreaByiOrder(UI_AREA_TYPE_INV, i - m_pMySlot.Length);
            if (cell?.IsIn(point.x, point.y) == true)
                return i;
        }
        return -1;
    }

    public override __IconItemSkill? GetHighlightIconItem(CQ7UIIcon icon)
    {
        foreach (var district in Districts)
        {
            foreach (var item in DistrictArray(district)!)
            {
                if (item?.pUIIcon == icon)
                    return item;
            }
        }
        return null;
    }

    /// <summary>The slots of a group; null for a group of another window.</summary>
    public __IconItemSkill?[]? DistrictArray(byte district) => district switch
    {
        Worn => m_pMySlot,
        InBag => Bag,
        UIWND_DISTRICT_COS_SLOT => m_pMyCos,
        UIWND_DISTRICT_MAGIC_BAG => m_pMyMagicBag,
        UIWND_DISTRICT_BAG_SLOT => m_pMyBagSlot,
        UIWND_DISTRICT_PET => _petItems,
        _ => null,
    };

    /// <summary>The cell of a slot. The pages of the magic bag share their cells.</summary>
    public CQ7UIArea? DistrictArea(byte district, int slot) => district switch
    {
        Worn => GetChildAreaByiOrder(UI_AREA_TYPE_SLOT, slot),
        InBag => BagCell(slot),
        UIWND_DISTRICT_COS_SLOT => CosArea(UI_AREA_TYPE_COS_SLOT, slot),
        UIWND_DISTRICT_MAGIC_BAG => CosArea(UI_AREA_TYPE_MAGIC_BAG, slot % MAGIC_BAG_PAGE),
        UIWND_DISTRICT_BAG_SLOT => BagSlotArea(slot),
        _ => null,
    };

    /// <summary>Gives the records of a new character their icons. The character's own options are known from now on.</summary>
    public override void InitIconUpdate()
    {
        ShowSlots(Worn);
        ShowSlots(InBag);
        ReadOptions();
    }

    /// <summary>Empties all slots, and forgets what was asked about them.</summary>
    public void ReleaseItem()
    {
        CUIItemDestroyConfirm25.Close25();
        ForgetRequests();
        foreach (var district in Districts)
            EmptySlots(district);
    }

    public override void Release()
    {
        s_WaitExpired25 -= OnWaitExpired;
        ForgetRequests();
        foreach (var district in Districts)
            Array.Clear(DistrictArray(district)!);
        (_loan, m_eInvenState) = (null, INV_STATE_NORMAL);
        ForgetControls();
        base.Release();
    }

    private static void Warn(uint text) => Warn(fmt.format_text_resource(text));

    private static void Warn(string text) => Main?.MsgOutput(text, WarningColor);

    private __IconItemSkill? ItemAt(byte district, int slot) =>
        DistrictArray(district) is { } slots && InRange25(slot, slots.Length) ? slots[slot] : null;

    // Puts the icon of a slot on its cell, shown when that is.
    private void ShowSlot(byte district, int slot, bool greyWhenWornOut = true)
    {
        if (district == UIWND_DISTRICT_PET)
            ShowPetSlot(slot);
        if (district == UIWND_DISTRICT_PET || ItemAt(district, slot) is not { } item)
            return;
        var cell = DistrictArea(district, slot);
        item.ShowIcon(district == InBag ? BagHolder : this, cell, greyWhenWornOut && !IsCosDistrict(district));
        if (IsCosDistrict(district))
            item.pUIIcon!.SetVisible(m_bCosOpen && cell != null && (district != UIWND_DISTRICT_MAGIC_BAG || slot / MAGIC_BAG_PAGE == m_iBagPage));
    }

    private void ShowSlots(byte district)
    {
        for (var slot = 0; slot < DistrictArray(district)!.Length; slot++)
            ShowSlot(district, slot);
    }

    private void EmptySlot(byte district, int slot)
    {
        if (ItemAt(district, slot) is not { } item)
            return;
        DistrictArray(district)![slot] = null;
        item.ReleaseIcon();
    }

    private void EmptySlots(byte district)
    {
        for (var slot = 0; slot < DistrictArray(district)!.Length; slot++)
            EmptySlot(district, slot);
    }
}
