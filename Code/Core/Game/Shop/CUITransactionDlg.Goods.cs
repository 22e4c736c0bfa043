/*
 * Fills a fixed grid with the goods of the sell table's group m_iTradeID and shows it one page at
 * a time. StockShelves packs the wares without gaps and notes each one's table row and column,
 * which SrcPage83 and SrcIdx83 give back. ShowPage only toggles icons, so a ware without an icon
 * is skipped.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The NPC's goods, and the pages on which they stand.
public sealed partial class CUITransactionDlg
{
    private const int Pages = 12, CellsOfPage = 24;

    // Never shown, whatever the table says. In English: "unsold items".
    private static readonly HashSet<uint> s_SatilmayanEsya83 =
    [
        389191000, 389570000, 389580000, 389590000, 700013000, 810987000, 810988000, 810989000, 810991000, 810992000,
        810993000, 810994000, 810995000, 810996000, 810997000, 811000000, 811021000, 811022000, 811023000, 811024000,
    ];

    public readonly __IconItemSkill?[,] m_pMyTrade = new __IconItemSkill?[Pages, CellsOfPage];

    // The cells close the table's gaps, but the server wants to hear the row and the column of the table.
    private readonly byte[,] m_TradeSrcPage83 = new byte[Pages, CellsOfPage], m_TradeSrcIdx83 = new byte[Pages, CellsOfPage];
    private int m_iTradePages83 = Pages;
    private int m_iCurPage;

    public override void InitIconUpdate()
    {
        for (var place = 0; place < Pages * CellsOfPage; place++)
        {
            var (page, cell) = Math.DivRem(place, CellsOfPage);
            // Pages share the same 24 areas, so icons of different pages overlap until ShowPage
            // hides all but one page.
            m_pMyTrade[page, cell]?.ShowIcon(this, GetChildAreaByiOrder(UI_AREA_TYPE_TRADE_NPC, cell), greyWhenWornOut: false);
        }
    }

    /// <summary>
    /// Null leaves no gap in the grid: the caller places nothing. Only an unknown number is logged,
    /// not zero or an unsold item.
    /// </summary>
    private static __IconItemSkill? Ware(uint number)
    {
        if (number == 0 || s_SatilmayanEsya83.Contains(number))
            return null;
        var ware = CGameBase.OfflineItemSpec(number, 1);
        if (ware == null)
            CLogWriter.Write("CUITransactionDlg::EnterTransactionState - Invalid Item ID : {}", number);
        return ware;
    }

    private void StockShelves()
    {
        foreach (var old in m_pMyTrade)
            old?.ReleaseIcon();
        Array.Clear(m_pMyTrade);
        var placed = 0;
        // The index counts rows within this group, not in the whole table. Twelve rows of 24
        // columns can't overfill the grid.
        foreach (var (index, row) in CGameBase.s_pTbl_ItemSell25.m_Datas.Values.Where(row => row.dwGroup == m_iTradeID).Take(Pages).Index())
        {
            for (var column = 0; column < CellsOfPage; column++)
            {
                if (Ware(row.Item(column)) is not { } ware)
                    continue;
                // The 25th ware has placed = 24 and lands on page 1, cell 0.
                var (page, cell) = Math.DivRem(placed++, CellsOfPage);
                m_pMyTrade[page, cell] = ware;
                m_TradeSrcPage83[page, cell] = (byte)index;
                m_TradeSrcIdx83[page, cell] = (byte)column;
            }
        }
        // Rounds up: 25 wares give 48 / 24 = 2 pages. An empty shop keeps one, or the upper bound
        // in TurnPage would fall below zero and Math.Clamp would throw.
        m_iTradePages83 = Math.Max(1, (placed + CellsOfPage - 1) / CellsOfPage);
    }

    /// <summary>
    /// Meaningful only for a cell that holds a ware; positions past the grid come back unchanged.
    /// </summary>
    private int SrcPage83(int page, int index) => page < Pages && index < CellsOfPage ? m_TradeSrcPage83[page, index] : page;

    private int SrcIdx83(int page, int index) => page < Pages && index < CellsOfPage ? m_TradeSrcIdx83[page, index] : index;

    private void TurnPage(int by)
    {
        // Must precede the turn, because CellOf finds wares on the current page only.
        AbortDrag();
        ShowPage(Math.Clamp(m_iCurPage + by, 0, m_iTradePages83 - 1));
    }

    private void ShowPage(int shown)
    {
        m_iCurPage = shown;
        GetChildByID<CQ7UIString>("string_page")?.SetStringAsInt(shown + 1);
        for (var place = 0; place < Pages * CellsOfPage; place++)
        {
            var (page, cell) = Math.DivRem(place, CellsOfPage);
            m_pMyTrade[page, cell]?.pUIIcon?.SetVisible(page == shown);
        }
    }
}
