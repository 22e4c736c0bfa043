using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// What the designs for small screens ask of a storage.
public sealed partial class CUIWareHouseDlg
{
    public const string MOBIL_CBANK25 = "mobil_cbank";

    private object? m_pMobilYerli25;
    private bool m_bMobil25;

    /// <summary>The clan bank has a layout of its own on small screens, where the content has one.</summary>
    public override bool LoadFromFile(string? name)
    {
        const string own = $@"ui\{MOBIL_CBANK25}.uif";
        return m_bClan25 && COfflineUI.Mobil25 && UiNative25.Active && FileIO.Exists(own) && base.LoadFromFile(own) || base.LoadFromFile(name);
    }

    /// <summary>The count (adet) to write on an icon; -1 for none.</summary>
    public int MobilAdet25(CQ7UIIcon icon) => CountLabels.Of(GetHighlightIconItem(icon), DraggedIcon);

    /// <summary>The kind of a cell (alan türü): 0 of the storage, 1 of the bag, -1 for one that takes no touch.</summary>
    public int MobilAlanTuru25(CQ7UIArea? area)
    {
        for (var slot = 0; area != null && slot < Math.Max(BagSlots, m_iSlots25); slot++)
        {
            if (slot < m_iSlots25 && area == GetChildAreaByiOrder(UI_AREA_TYPE_TRADE_NPC, slot))
                return 0;
            if (!m_bSistem79 && slot < BagSlots && area == GetChildAreaByiOrder(UI_AREA_TYPE_TRADE_MY, slot))
                return 1;
        }
        return -1;
    }

    /// <summary>Such a design has one label for the page (sayfa) and the number of pages.</summary>
    public void MobilSayfa25()
    {
        if (CMobilVeri25.AramaGerek(this, ref m_pMobilYerli25) && (m_bMobil25 = CMobilVeri25.MobilPrefab(this)))
            ShowPage25(m_iCurPage);
    }

    public override void MobilGuncelle25() => MobilSayfa25();
}
