using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The bag on small screens: its further bags, and what is written and placed there.
public sealed partial class CUIInventory
{
    private const double AlignEvery = 0.25;

    private object? m_pMobilYerli25; // In English: "the engine's object", as it was at the last look.
    private CQ7UIString? m_pMobilAgirlik25, m_pMobilPara25; // In English: "weight" and "money".
    private double m_fMobilHizaSonraki25; // In English: "the next alignment".

    // What the two texts say, so that they are made only when that has changed.
    private (int Weight, int Most, string Text) _weightShown = (0, 0, WeightText(0, 0));
    private (int Gold, int Language, string Text) _goldShown = (0, 0, "0");

    /// <summary>The layout is the one for fingers.</summary>
    public bool m_bMobil25;

    /// <summary>Whether a move or any other answer is awaited. In English: "a move waits".</summary>
    public bool MobilTasimaBekliyor25 => m_Pending != null || s_bWaitFromServer;

    /// <summary>Whether items cannot be touched now. In English: "busy".</summary>
    public bool Mesgul82() => m_eState == UI_STATE_ICON_MOVING || MobilTasimaBekliyor25;

    public override bool MobilButton25(string? id, string? act)
    {
        if (id == "btn_extra" || act == "invextra")
            return Main?.MobilPencere25("extra") == true;
        if (id == "btn_bin")
        {
            COffline2622Window.SystemMsg(Q7Lang.L("Drag an item onto the bin to destroy it.", "Yok etmek istediğin eşyayı çöp kutusuna sürükle."));
            return true;
        }
        return id == "base_magicbag" && MobilEkstra25(1);
    }

    /// <summary>Shows a page of the magic bag, the next one for -1; false when the layout has none. In English: "mobile: extra".</summary>
    public bool MobilEkstra25(int page)
    {
        if (m_pCosBase == null)
            return false;
        if (!m_bVisible)
            Main?.CommandToggleUIInventory();
        var wasOpen = m_bCosOpen;
        if (!wasOpen)
            Offline2622ShowCos(true);
        if (page >= 0)
            AfterLateClicks(() => ShowBagPage(page));
        else if (wasOpen)
            AfterLateClicks(() => ShowBagPage((m_iBagPage + 1) % BAG_SLOT_COUNT));
        return true;
    }

    /// <summary>What lies in a slot of the magic bag. In English: "mobile: magic".</summary>
    public __IconItemSkill? MobilBuyulu25(int slot) => ItemAt(UIWND_DISTRICT_MAGIC_BAG, slot) is { pItemBasic: not null } item ? item : null;

    /// <summary>Whether a page has its bag. In English: "mobile: magic one is fitted".</summary>
    public bool MobilBuyuluTakili25(int page) => ItemAt(UIWND_DISTRICT_BAG_SLOT, page) != null;

    /// <summary>The number to write on an icon of the panel, -1 for none. In English: "mobile: count".</summary>
    public int MobilAdet25(CQ7UIIcon icon)
    {
        var item = Holder(m_pMyMagicBag, icon) ?? Holder(m_pMyBagSlot, icon);
        return icon.m_bVisible && item?.pItemBasic != null && item != Dragged ? GosterilenAdet25(item) : -1;

        // Asked for each slot in each frame.
        static __IconItemSkill? Holder(__IconItemSkill?[] items, CQ7UIIcon icon)
        {
            foreach (var item in items)
            {
                if (item?.pUIIcon == icon)
                    return item;
            }
            return null;
        }
    }

    /// <summary>The engine's object of a costume cell. In English: "mobile: costume slot's engine object".</summary>
    public object? MobilKostumYuvaYerli25(string id) => CMobilVeri25.Yerli(FindArea(m_pCosBase, UI_AREA_TYPE_COS_SLOT, id));

    /// <summary>Whether the layout has a slot for a costume.</summary>
    public bool HasCostumeSlot(string id) => FindArea(m_pCosBase, UI_AREA_TYPE_COS_SLOT, id) != null;

    /// <summary>Puts an item of the bag onto a page: 0 when that has begun, 1 when it cannot be moved, 2 without a bag for the page, 3 when it is full.</summary>
    /// <remarks>In English: "mobile: put into the magic one".</remarks>
    public int MobilBuyuluyeKoy25(int position, int page)
    {
        const int moved = 0, refused = 1, noBag = 2, full = 3;
        if (ItemAt(InBag, position) is not { } item || MobilTasimaBekliyor25)
            return refused;
        if (!MobilBuyuluTakili25(page))
            return noBag;
        var slot = Array.IndexOf(m_pMyMagicBag, null, page * MAGIC_BAG_PAGE, MAGIC_BAG_PAGE);
        if (slot < 0)
            return full;
        return Offline2622Move(item, InBag, position, UIWND_DISTRICT_MAGIC_BAG, slot) ? moved : refused;
    }

    /// <summary>Takes an item out of the magic bag; false when that has not begun. In English: "mobile: take into the bag".</summary>
    public bool MobilCantayaAl25(int slot) => MobilBuyulu25(slot) is { } item && !MobilTasimaBekliyor25
        && FreeSlotOrWarn() is >= 0 and var position && Offline2622Move(item, UIWND_DISTRICT_MAGIC_BAG, slot, InBag, position);

    /// <summary>Keeps icons, weight and money as the layout for fingers has them. In English: "mobile: update".</summary>
    public override void MobilGuncelle25()
    {
        if (CMobilVeri25.AramaGerek(this, ref m_pMobilYerli25))
        {
            m_bMobil25 = COfflineUI.Find(this, "btn_extra") != null;
            m_pMobilAgirlik25 = m_bMobil25 ? COfflineUI.Find<CQ7UIString>(this, "text_weight") : null;
            m_pMobilPara25 = m_bMobil25 ? COfflineUI.Find<CQ7UIString>(this, "text_gold") : null;
        }
        if (!m_bMobil25 || Me is not { m_InfoExt: var own })
            return;
        MobilSimgeHizala25();
        if (_weightShown.Weight != own.iWeight || _weightShown.Most != own.iWeightMax)
            _weightShown = (own.iWeight, own.iWeightMax, WeightText(own.iWeight, own.iWeightMax));
        if (_goldShown.Gold != own.iGold || _goldShown.Language != Q7Lang.Current)
            _goldShown = (own.iGold, Q7Lang.Current, Q7Lang.Number(own.iGold));
        Write(m_pMobilAgirlik25, _weightShown.Text);
        Write(m_pMobilPara25, _goldShown.Text);
    }

    /// <summary>Puts the icons onto their cells again, which the layout may have moved. In English: "mobile: align the icons".</summary>
    public void MobilSimgeHizala25()
    {
        var now = Utilities.UnscaledTime();
        if (!m_bVisible || m_eState != UI_STATE_COMMON_NONE || s_bWaitFromServer || m_bDestoyDlgAlive || now < m_fMobilHizaSonraki25)
            return;
        m_fMobilHizaSonraki25 = now + AlignEvery;
        for (var slot = 0; slot < BagSlots; slot++)
            Hizala25(m_pMyInvWnd[slot], DistrictArea(InBag, slot));
        for (var slot = 0; slot < m_pMySlot.Length; slot++)
            Hizala25(m_pMySlot[slot], DistrictArea(Worn, slot));
    }

    /// <summary>Puts the icon of a record onto a cell. In English: "align".</summary>
    public static void Hizala25(__IconItemSkill? record, CQ7UIArea? cell)
    {
        if (record?.pUIIcon is { } icon && cell != null && icon.m_rcRegion != cell.m_rcRegion)
            record.PlaceIcon(cell.m_rcRegion);
    }

    private static string WeightText(int weight, int most) => string.Create(CultureInfo.InvariantCulture, $"{weight / 10m:0.0} / {most / 10m:0.0}");

    private static void Write(CQ7UIString? label, string text)
    {
        if (label != null && label.m_szString != text)
            label.SetString(text);
    }
}
