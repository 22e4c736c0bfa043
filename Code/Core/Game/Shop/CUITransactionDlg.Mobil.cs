using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The shop for fingers: a tap on the card of an item buys or sells it at once, after a question. Several items of the bag are sold together
// when the player chooses so. What has been chosen is the highlighted icon.
public sealed partial class CUITransactionDlg
{
    /// <summary>How far icons lie inside their cells. In English: "icon margin".</summary>
    public const int MobilSimgePay25 = 3;

    private const string MultiButton = "btn_coklu_sec", MultiAction = "shx:multi", SellAllButton = "btn_hepsini_sat"; // In English: "select several", "sell all".
    private const string ChosenName = "txt_esya_ad", ChosenPicture = "div.tipic"; // In English: "item's name".
    private const float SmallestCaption = 0.8f;

    /// <summary>The open shop has several items chosen, so that a tap on a slot is enough. In English: "mobile: select several".</summary>
    public static bool MobilCokluSec25;

    /// <summary>The layout is the one for fingers.</summary>
    public bool m_bMobil25;

    /// <summary>What comes into the cart next is asked about at once (akış: flow).</summary>
    public bool m_bMobilAkis25;

    private object? m_pMobilYerli25; // In English: "the engine's object", as it was at the last look.
    private bool m_bMobilCoklu25; // In English: "several".

    private int FirstEntry => Array.FindIndex(m_Cart25, static entry => entry != null);

    /// <summary>In English: "mobile: update".</summary>
    public override void MobilGuncelle25()
    {
        if (CMobilVeri25.AramaGerek(this, ref m_pMobilYerli25))
        {
            m_bMobil25 = COfflineUI.Find(this, ChosenName) != null || CMobilVeri25.YerliBul(this, ChosenName) != null;
            CMobilVeri25.YerliSigdir(COfflineUI.Find(COfflineUI.Find(this, MultiButton), "metin"), SmallestCaption);
        }
        if (!m_bVisible)
            MobilCokluSec25 = m_bMobilCoklu25 = false;
        if (!m_bVisible || !m_bMobil25)
            return;
        MobilCokluSec25 = m_bMobilCoklu25;
        m_pBaseBuy25?.SetVisible(true);
        m_pBaseSell25?.SetVisible(true);
        for (var cell = 0; cell < BagSlots; cell++)
        {
            if (cell < CellsOfPage)
                Seat(m_pMyTrade[m_iCurPage, cell], GetChildAreaByiOrder(UI_AREA_TYPE_TRADE_NPC, cell));
            Seat(m_pMyTradeInv[cell], GetChildAreaByiOrder(UI_AREA_TYPE_TRADE_MY, cell));
        }
        TellChoice();
    }

    /// <summary>0 for a cell of the goods, 1 for one of the bag, else -1. In English: "mobile: area's kind".</summary>
    public int MobilAlanTuru25(CQ7UIArea? area) => area?.m_eAreaType switch
    {
        UI_AREA_TYPE_TRADE_NPC => 0,
        UI_AREA_TYPE_TRADE_MY => 1,
        _ => -1,
    };

    /// <summary>Whether a slot of the bag is being sold. In English: "mobile: in the cart".</summary>
    public bool MobilSepette25(int invPos) => m_bSellMode25 && CartCellUsed25(invPos);

    /// <summary>The engine's object of a slot of the bag. In English: "mobile: bag's slot".</summary>
    public object? MobilCantaYuvasi25(int invPos) => CMobilVeri25.Yerli(GetChildAreaByiOrder(UI_AREA_TYPE_TRADE_MY, invPos));

    public int FreeCartSlotCount25()
    {
        var free = 0;
        foreach (var entry in m_Cart25)
            free += entry == null ? 1 : 0;
        return free;
    }

    /// <summary>Where the item shows that is bought or sold; false when the layout has no such place. In English: "mobile: cart's cell".</summary>
    public bool MobilSepetHucresi25(out _RECT region)
    {
        region = COfflineUI.Find(this, ChosenPicture)?.m_rcRegion ?? default;
        return region.right > region.left && region.bottom > region.top;
    }

    private static void Seat(__IconItemSkill? item, CQ7UIArea? cell)
    {
        if (cell == null || item?.pUIIcon is not { m_pParent.m_eState: not UI_STATE_ICON_MOVING } icon)
            return;
        var around = cell.m_rcRegion;
        var seat = new _RECT(around.left + MobilSimgePay25, around.top + MobilSimgePay25, around.right - MobilSimgePay25, around.bottom - MobilSimgePay25);
        if (icon.m_rcRegion != seat)
            item.PlaceIcon(seat);
    }

    // What the player has tapped.
    private Cell? Tapped()
    {
        foreach (var child in m_Children)
        {
            if (child is CQ7UIIcon && (child.m_dwStyle & UISTYLE_ICON_HIGHLIGHT) != 0 && CellOf(child) is { } cell)
                return cell;
        }
        return null;
    }

    [Reset(Lifetime.Character)]
    private static void ForgetChoice() => MobilCokluSec25 = false;
}
