using System.Globalization;
using System.Text;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The panel beside the bag: costumes, the holders of three further bags, and the page of the magic bag that each adds.
public sealed partial class CUIInventory
{
    /// <summary>The entries of the extra items that come before the magic bag: nine costumes and the holders.</summary>
    public const int COSPRE_EXTRA_COUNT = 12;

    private const int FirstHolderEntry = 9;
    private const int UsualTabWidth = 12;

    /// <summary>For each costume slot its entry among the extra items, -1 for none.</summary>
    public static readonly int[] s_CosPosToExtra25 = [0, 1, 2, 3, 4, 5, -1, 6, 7, 8, -1, -1];

    public bool m_bCosOpen;
    public int m_iBagPage;

    private static ReadOnlySpan<byte> PanelDistricts => Districts[2..5];

    private int PanelTabLeft => m_pCosBase!.m_rcRegion.right - (m_pBtnCloseCos2?.GetWidth() ?? UsualTabWidth);

    public static bool IsCosDistrict(byte district) => district is >= UIWND_DISTRICT_COS_SLOT and <= UIWND_DISTRICT_BAG_SLOT;

    /// <summary>Fills the panel from the character's extra items.</summary>
    public void LoadCos25(__Item25[]? extra)
    {
        Offline2622ReleaseItems();
        if (extra?.Length >= COSPRE_EXTRA_COUNT + MAGIC_BAG_COUNT)
        {
            foreach (var district in PanelDistricts)
            {
                var slots = DistrictArray(district)!;
                for (var slot = 0; slot < slots.Length; slot++)
                    slots[slot] = EntryOf(district, slot) is >= 0 and var entry ? EntryIcon25(extra[entry]) : null;
            }
        }
        Offline2622ShowCos(m_bCosOpen);
        Offline2622SyncCospre();
    }

    public void Offline2622ReleaseItems()
    {
        if (m_Pending is { } move && (IsCosDistrict(move.SrcDistrict) || IsCosDistrict(move.DstDistrict)))
            GiveUpMove();
        foreach (var district in PanelDistricts)
            EmptySlots(district);
    }

    /// <summary>Dresses the player's character in what the costume slots hold.</summary>
    public void Offline2622SyncCospre() =>
        Me?.OfflineCospreSetAll([.. m_pMyCos.Take(PlayerBaseDef.OFFLINE_COSP_COUNT).Select(item => item?.GetItemID() ?? 0)]);

    /// <summary>Opens or closes the panel. The window grows and shrinks with it, to the left.</summary>
    public void Offline2622ShowCos(bool show)
    {
        m_bCosOpen = show;
        m_pBtnOpenCos2?.SetVisible(!show);
        if (m_pCosBase != null)
        {
            m_pCosBase.SetVisible(show);
            var isOutside = m_pCosBase.m_rcRegion.left < m_rcRegion.left;
            if (show == isOutside)
                SetRegion(m_rcRegion with { left = show ? m_pCosBase.m_rcRegion.left : PanelTabLeft });
        }
        ShowSlots(UIWND_DISTRICT_COS_SLOT);
        ShowSlots(UIWND_DISTRICT_BAG_SLOT);
        ShowBagPage(m_iBagPage);
    }

    public void ShowBagPage(int page)
    {
        m_iBagPage = Math.Clamp(page, 0, BAG_SLOT_COUNT - 1);
        for (var i = 0; i < m_pBtnBag.Length; i++)
            SetToggleState(m_pBtnBag[i], i == m_iBagPage);
        ShowSlots(UIWND_DISTRICT_MAGIC_BAG);
    }

    /// <summary>The left edge of the window without its panel, for windows that stand beside it.</summary>
    public int Offline2622MainLeft() => m_bCosOpen && m_pCosBase?.m_rcRegion.left >= m_rcRegion.left ? PanelTabLeft : m_rcRegion.left;

    /// <summary>A costume's slot or a cell of the magic bag; null when the layout lacks it.</summary>
    public CQ7UIArea? CosArea(int areaType, int cell)
    {
        var isHolder = areaType == UI_AREA_TYPE_COS_SLOT && InRange25(cell - 1, BAG_SLOT_COUNT); // which have the ids of costumes
        return FindArea(m_pCosBase, areaType, IdOf(cell)) ?? (isHolder ? null : FindArea(m_pMagicBagBase, areaType, IdOf(cell)));
    }

    public CQ7UIArea? BagSlotArea(int slot) =>
        InRange25(slot, BAG_SLOT_COUNT) ? FindArea(m_pMagicBagBase, UI_AREA_TYPE_COS_SLOT, IdOf(slot + 1)) : null;

    /// <summary>The panel in a few lines, for the log.</summary>
    public string Offline2622Text()
    {
        var text = new StringBuilder($"cos open={m_bCosOpen} page={m_iBagPage} trashlock={m_bTrashLock} pending={m_Pending != null}\n");
        List(m_pMyCos, "cos", item => $" {item.pItemBasic?.szName}");
        List(m_pMyBagSlot, "bagslot", _ => "");
        List(m_pMyMagicBag, "bag", item => $" x{item.iCount}");
        return text.ToString();

        void List(__IconItemSkill?[] slots, string name, Func<__IconItemSkill, string> more)
        {
            foreach (var (slot, item) in slots.Index().Where(entry => entry.Item != null))
                text.Append(CultureInfo.InvariantCulture, $" {name}{slot}={item!.GetItemID()}{more(item)}\n");
        }
    }

    private static string IdOf(int cell) => cell.ToString(CultureInfo.InvariantCulture);

    private static __IconItemSkill? EntryIcon25(__Item25 entry)
    {
        var record = CGameProcMain.MakeInvIcon25(entry.nNum, entry.sCount, entry.sDuration, entry.Unique);
        if (record != null)
            (record.byFlag25, record.Expires) = (entry.bFlag, entry.nExpireTime);
        return record;
    }

    private static int EntryOf(byte district, int slot) => district switch
    {
        UIWND_DISTRICT_COS_SLOT => slot < s_CosPosToExtra25.Length ? s_CosPosToExtra25[slot] : -1,
        UIWND_DISTRICT_BAG_SLOT => FirstHolderEntry + slot,
        UIWND_DISTRICT_MAGIC_BAG => COSPRE_EXTRA_COUNT + slot,
        _ => -1,
    };
}
