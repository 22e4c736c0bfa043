/*
 * Fills four different lists with chosen numbers of rows and reads from each window's own text how
 * many pages it claims. The table holds, for each list, the rows of a page, an action that opens
 * and fills it, and the ways to its window and page text; one loop treats them all alike.
 */
namespace Velquor.Tests.Practice;

/// <summary>Lists with pages: a last page that is full is followed by no empty one.</summary>
public sealed class PagedListTests
{
    // The rows of a page, how the list gets so many, and its window with the text that tells the page.
    private static readonly Dictionary<string, (int Rows, Action<int> Show, Func<CQ7UIBase> Window, string Text)> s_lists = new()
    {
        ["drops"] = (COffline2622DropSearch.CELLS, static count =>
        {
            COffline2622DropSearch.Open(false);
            COffline2622DropSearch.Drops(101, [.. Enumerable.Repeat(new COffline2622DropSearch.Drop(BagPlay.Claw, 1), count)], "Crab");
        }, static () => COffline2622DropSearch.s_pInstance!, "text_page"),
        ["letters"] = (Mail25.ROWS, static count =>
        {
            Box.Open25(CUIMailBox25.TAB_READ);
            Box.m_Letters.Clear();
            Box.m_Letters.AddRange(Enumerable.Repeat(new Letter25(), count));
            Box.Show25();
        }, static () => Box, "str_remove_page"),
        ["titles"] = (COffline2622Title.ROWS, static count =>
        {
            COffline2622Title.Open(false);
            // The rows are set behind the open window's back, so it shows them only after Refresh.
            COffline2622Title.s_Titles = [.. Enumerable.Repeat(new COffline2622Title.TitleRow(), count)];
            COffline2622Title.s_pInstance!.Refresh();
        }, static () => COffline2622Title.s_pInstance!, "str_page"),
        ["clans that seek members"] = (COffline2622ClanAd.ROWS, static count =>
        {
            COffline2622ClanAd.Open(false);
            COffline2622ClanAd.Board([.. Enumerable.Repeat(new COffline2622ClanAd.Ad(1, "Eels", "", 0, 0), count)], 0, "");
        }, static () => COffline2622ClanAd.s_pInstance!, "str_page_num"),
    };

    /// <summary>
    /// Looked up at each use, since the table is static while the box belongs to the client that
    /// has entered the world.
    /// </summary>
    private static CUIMailBox25 Box => CGameProcedure.s_pProcMain!.m_pUIMailBox25!;

    [Fact]
    public void A_list_has_as_many_pages_as_its_rows_fill()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        client.IsServerSilent = true;
        foreach (var (name, (rows, show, window, text)) in s_lists)
        {
            // With ten rows to a page this is 0, 10, 11, 20, 21 and 10 rows for 1, 1, 2, 2, 3 and
            // 1 pages. An empty list still has one page, and the last step shows that a list that
            // shrinks loses its pages again.
            foreach (var (count, pages) in new[] { (0, 1), (rows, 1), (rows + 1, 2), (2 * rows, 2), (2 * rows + 1, 3), (rows, 1) })
            {
                show(count);
                // Spaces are dropped, so "1 / 2" passes as "1/2". The first page must be the one
                // shown, also after the list has changed.
                Assert.Equal((name, count, $"1/{pages}"), (name, count, window().TextOf(text).Replace(" ", "", StringComparison.Ordinal)));
            }
        }
    }
}
