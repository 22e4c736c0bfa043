/*
 * Draws the goods list in its three views, the search, today and suggestion pages, and the sale
 * page. The builders with rows take one page of the entries from PageOf, draw it between BeginClip
 * and EndClip, and add a Pager. Clicks only change the shared fields, such as m_iListPage or
 * m_iView, and then call Rebuild, so the next drawing shows the result. PageOf has to run before
 * Pager, since it brings m_iListPage into range.
 */
using Entry = Velquor.Core.CUIShoppingMall.OfflineStoreEntry;

namespace Velquor.Core;

// The pages that list goods in rows.
public sealed partial class COfflinePusStore
{
    public static readonly string[] COUNT_NAMES = ["Default", "Show 10", "Show 20", "Show 30"];

    /// <summary>The rows of a page for each of <see cref="COUNT_NAMES"/>.</summary>
    public static readonly int[] COUNT_VALUES = [10, 10, 20, 30];

    private const float RowStep = 45, RowX = 61;
    /// <summary>
    /// These numbers are also the ends of the picture names list_head1 to list_head3, so a changed
    /// value asks for another picture.
    /// </summary>
    private const int WideRows = 1, TwoColumns = 2, WithDetails = 3;

    /// <summary>
    /// m_iListPage counts from 0, and m_iDetail is a row within the page on show, not within the
    /// whole list. m_iCount must stay the value that COUNT_VALUES has at m_iCountSel.
    /// </summary>
    public int m_iView = WithDetails, m_iListPage, m_iCount = COUNT_VALUES[0], m_iCountSel, m_iDetail;

    private void BuildList(List<Entry> list)
    {
        Pic(m_pPage, "list_page", PX, PY);
        var sorted = Sorted(list);
        Combo(61.4f, 147, 102.9f, 20, COUNT_NAMES[m_iCountSel], () => OpenDrop(61.4f, 167, 102.9f, COUNT_NAMES, m_iCountSel, choice =>
        {
            (m_iCountSel, m_iCount) = (choice, COUNT_VALUES[choice]);
            ListFromStart();
        }));
        Combo(569.3f, 147, 160, 20, SORT_NAMES[m_iSort], () => OpenDrop(569.3f, 167, 160, SORT_NAMES, m_iSort, choice =>
        {
            m_iSort = choice;
            ListFromStart();
        }));
        ViewButton(WideRows, 189.5f);
        ViewButton(TwoColumns, 216.1f);
        ViewButton(WithDetails, 242.6f);
        // The ticks are read at the moment of the click and from the whole sorted list, not just
        // from the rows of this page.
        PageHit(334, 147, 64, 20, () => AskBuy(CheckedOf(sorted)));
        PageHit(408, 147, 70, 20, () => AddCart(CheckedOf(sorted)));
        PageHit(486.9f, 147, 70, 20, UncheckAll);
        Pic(m_pPage, $"list_head{m_iView}", RowX, 179);

        // Only the wide rows follow the chosen count; the other two views have fixed page sizes.
        const int twoColumnRows = 20, compactRows = 10;
        var (rows, pages) = PageOf(sorted, m_iView switch { WideRows => m_iCount, TwoColumns => twoColumnRows, _ => compactRows });
        if (m_iView == WithDetails)
            CompactRows(rows, pages);
        else
            PlainRows(rows, pages);

        void ViewButton(int view, float x) => PageHit(x, 152, 20, 15, () =>
        {
            m_iView = view;
            m_iCountSel = 0;
            m_iCount = COUNT_VALUES[0];
            ListFromStart();
        });
    }

    private void CompactRows(List<Entry> rows, int pages)
    {
        const float top = 211, scale = 0.922304f, bar = 408, arrowHeight = 14.664633f;
        BeginClip(210, 698);
        if (rows.Count == 0)
            EmptyRowC(RowX, top);
        for (var i = 0; i < rows.Count; i++)
            RowC(rows[i], i, RowX, top + RowStep * i);
        // The pager scrolls with the rows and stands 7 pixels under the last one: ten rows end at
        // 211 + 450 = 661, the pager begins at 668. An empty list still counts as one row, for the
        // line that EmptyRowC draws.
        var below = Math.Max(1, rows.Count) * RowStep + 218;
        Pager(223, below, pages, TurnList, clipped: true);
        // The remembered row may lie beyond a shorter page, and then the last row is shown: with 3
        // rows and m_iDetail 7 it is row 2. An empty page has no detail.
        DetailPanel(rows.Count == 0 ? null : rows[Math.Min(m_iDetail, rows.Count - 1)]);

        PicRect(m_pPage, "list_sb_bg", bar, 179, BarWidth, 514);
        PicRect(m_pPage, "list_sb_up", bar, 179, BarWidth, arrowHeight);
        PicRect(m_pPage, "list_sb_down", bar, 678.3354f, BarWidth, arrowHeight);
        ScrollBarHits(bar, 179, scale);
        // The content reaches to the lower edge of the 20 pixel high pager, with ten rows 668 + 20
        // - 211 = 477.
        EndClip(below + 20 - top, bar, 192.83456f, "list_sb_bar", "list_sb_line");
    }

    private void PlainRows(List<Entry> rows, int pages)
    {
        const float top = 211, secondColumn = 401, bar = 749;
        const int columnRows = 10;
        BeginClip(top, 661);
        if (rows.Count == 0)
            EmptyRow(RowX, top);
        // Two columns fill the left one first: index 13 goes to the right column, three steps
        // down, at 211 + 135 = 346.
        for (var i = 0; i < rows.Count; i++)
        {
            if (m_iView == WideRows)
                RowA(rows[i], RowX, top + RowStep * i);
            else
                RowB(rows[i], i < columnRows ? RowX : secondColumn, top + RowStep * (i % columnRows));
        }
        Pic(m_pPage, "list_sb_bg", bar, 138);
        // Columns stand side by side, so 14 entries are only ten rows high. That is 450 pixels,
        // just the height of the clip from 211 to 661.
        var height = m_iView == WideRows ? rows.Count : Math.Min(columnRows, rows.Count);
        EndSideBar(Math.Max(1, height) * RowStep);
        Pager(397.5f, 662, pages, TurnList, clipped: false);
    }

    // The search, what was looked at today, and the suggestions.
    private void BuildSimple(string plate, List<Entry> entries, float heading, int rowsPerPage)
    {
        Pic(m_pPage, plate, PX, PY);
        switch (m_iPage)
        {
            case PAGE_SEARCH:
                HeadButtons(353, 431, 509.9f, 133);
                break;
            case PAGE_TODAY:
                Txt(m_pPage, Num(entries.Count), 589.9f, 131.8f, 24.4f, 17.7f, 12, Pink, CENTER);
                HeadButtons(351, 418.9f, 492.9f, 167);
                break;
            // The suggestions have no cart button, hence the null; without a player the level
            // reads 0.
            default:
                Txt(m_pPage, PlayerName(), 260.8f, 135.8f, 100.9f, 21.1f, 11, Pink, LEFT);
                Txt(m_pPage, Num(CGameBase.s_pPlayer?.m_InfoBase.iLevel ?? 0), 397.7f, 135.8f, 26, 21.1f, 11, Pink, LEFT);
                HeadButtons(434, null, 509.9f, 133);
                break;
        }
        var top = heading + 153;
        var (rows, pages) = PageOf(entries, rowsPerPage);
        BeginClip(top, 698);
        if (rows.Count == 0)
            EmptyRow(RowX, top);
        for (var i = 0; i < rows.Count; i++)
            RowA(rows[i], RowX, top + RowStep * i);
        EndSideBar(Math.Max(1, rows.Count) * RowStep);
        // The place follows from the page size and not from the rows present, so the pager does
        // not jump on a short last page. Unlike TurnList, the handler leaves m_Checked alone.
        Pager(397.5f, top + rowsPerPage * RowStep + 3, pages, page =>
        {
            m_iListPage = page;
            Rebuild();
        }, clipped: false);

        void HeadButtons(float buyX, float? cartX, float untickX, float y)
        {
            PageHit(buyX, y, 64, 20, () => AskBuy(CheckedOf(entries)));
            if (cartX is { } x)
                PageHit(x, y, 70, 20, () => AddCart(CheckedOf(entries)));
            PageHit(untickX, y, 70, 20, UncheckAll);
        }
    }

    private void BuildSale()
    {
        const float bar = 749;
        Pic(m_pPage, "page_eventShopPage", PX, PY);
        Txt(m_pPage, "There are no items on sale", 53, 401, 687, 24, 14, LineColor.White, CENTER, bold: true);
        Pic(m_pPage, "list_sb_up", bar, 138);
        Pic(m_pPage, "list_sb_down", bar, 679.4f);
        BeginClip(133, 687);
        // Nothing scrolls here: the bar gets the full track, the content height is 0, and
        // ScrollBarHits is not called.
        m_fSbLen = FullTrack;
        EndClip(0, bar, 153, "list_sb_bar", "list_sb_line");
    }

    // Ends the scrolled part with the bar at the right edge of the page.
    private void EndSideBar(float contentH)
    {
        const float bar = 749;
        Pic(m_pPage, "list_sb_up", bar, 138);
        Pic(m_pPage, "list_sb_down", bar, 679.4f);
        ScrollBarHits(bar, 138, 1);
        // Closes what BeginClip opened, so the rows must all be drawn before.
        EndClip(contentH, bar, 153, "list_sb_bar", "list_sb_line");
    }

    private (List<Entry> Rows, int Pages) PageOf(List<Entry> entries, int rowsPerPage)
    {
        // Rounds up: 21 entries at 10 a page give (21 + 9) / 10 = 3 pages. No entries still give
        // one page, which keeps the clamp below valid.
        var pages = Math.Max(1, (entries.Count + rowsPerPage - 1) / rowsPerPage);
        // The page may be gone after a reload or a new search; index 4 becomes 2 when three pages
        // are left.
        m_iListPage = Math.Clamp(m_iListPage, 0, pages - 1);
        return ([.. entries.Skip(rowsPerPage * m_iListPage).Take(rowsPerPage)], pages);
    }

    private void ListFromStart()
    {
        m_iListPage = 0;
        // Ticks on rows that leave the screen would otherwise still count for the buy and cart
        // buttons.
        m_Checked.Clear();
        Rebuild();
    }

    private void TurnList(int page)
    {
        (m_iListPage, m_iDetail) = (page, 0);
        m_Checked.Clear();
        Rebuild();
    }

    private void Combo(float x, float y, float w, float h, string text, Action open)
    {
        const float arrow = 18;
        // The white area laid one pixel inside leaves a thin frame of this colour.
        Fill(m_pPage, FieldEdge, x, y, w, h);
        Fill(m_pPage, LineColor.White, x + 1, y + 1, w - 2, h - 2);
        PicRect(m_pPage, "combo_arrow", x + w - arrow, y, arrow, h);
        MidTxt(m_pPage, text, x + 1, y, w - 20, h, 12, Black, LEFT);
        PageHit(x, y, w, h, open);
    }

    // The page buttons, with at most ten numbers between them.
    private void Pager(float centre, float y, int pages, Action<int> go, bool clipped)
    {
        const int numbers = 10;
        const float previous = 53, next = 47, gap = 4, digit = 7, height = 20;
        var current = m_iListPage;
        // Numbers come in blocks of ten: index 23 of 25 pages gives first 20 and last 24, shown as
        // 21 to 25.
        var first = current / numbers * numbers;
        var last = Math.Min(pages - 1, first + numbers - 1);
        // Half of the total width lies left of the centre. The sum must use the same widths and
        // gaps as the loop below, or the row is no longer centred.
        var x = centre - (previous + next + gap + Enumerable.Range(first, last - first + 1).Sum(page => WidthOf(page) + 2)) / 2;
        Arrow("list_prev", x, current - 1);
        x += previous;
        for (var page = first; page <= last; page++)
        {
            // The click needs its own copy of the number, because the loop variable is shared and
            // has moved on by then.
            var (target, width) = (page, WidthOf(page));
            var color = page == current ? LineColor.White : Grey;
            if (clipped)
                CTxt(Num(page + 1), x - 2, y + 1, width + 4, 18, 13, color, CENTER);
            else
                Txt(m_pPage, Num(page + 1), x - 2, y + 1, width + 4, 18, 13, color, CENTER);
            Press(x, width, () => go(target));
            x += width + 2;
        }
        Arrow("list_next", x + gap, current + 1);

        static float WidthOf(int page) => digit * Num(page + 1).Length + 2;

        void Arrow(string piece, float at, int target)
        {
            if (clipped)
                CPic(piece, at, y);
            else
                Pic(m_pPage, piece, at, y);
            Press(at, next, () =>
            {
                // At either end the arrow is still drawn, but pressing it does nothing.
                if (target >= 0 && target < pages)
                    go(target);
            });
        }

        void Press(float at, float width, Action click)
        {
            // The press area has to go the same way as the picture, or it would stay behind when
            // the numbers scroll.
            if (clipped)
                CHit(at, y, width, height, click);
            else
                PageHit(at, y, width, height, click);
        }
    }

    private void PageHit(float x, float y, float w, float h, Action click) => AddHit(m_PageHits, x, y, w, h, click);
}
