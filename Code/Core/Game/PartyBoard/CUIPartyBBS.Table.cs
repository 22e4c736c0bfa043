/*
 * Shows the newer board on a grid of 12 rows by 8 columns and turns clicks into requests. m_List25
 * holds one server page, 22 announcements when full; m_iSub25 picks the half on screen, and
 * SubBase25 turns a screen row into an index of the list. Load25 has to find the controls first,
 * since drawing passes over those that are null. Clicks enter by ReceiveMessage25; new rows come
 * only when TakePage handles the server's answer and redraws through Select.
 */
using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The newer board's table and filters. A page of the server takes two screens.
public sealed partial class CUIPartyBBS
{
    public const int ROWS25 = 12, COLS25 = 8;

    /// <summary>
    /// Ids str_List_0 to str_List_15 are tried, one more than s_Zones25 has entries; place 15 as a
    /// location gives 0, every zone.
    /// </summary>
    private const int FilterItems = 16;

    // The zones of the filter by the place of their item; 0 is every zone.
    private static readonly byte[] s_Zones25 = [0, 1, 2, 21, 11, 12, 71, 72, 61, 62, 63, 64, 30, 73, 35];
    /// <summary>
    /// Each name serves in three ids: btn_state opens group_state, and text_state shows the choice.
    /// </summary>
    private static readonly string[] s_filters = ["state", "location", "level"];

    /// <summary>
    /// Indexed by place on the screen, not by id; null where the layout has no such cell.
    /// </summary>
    public readonly CQ7UIString?[,] m_Cell25 = new CQ7UIString?[ROWS25, COLS25];
    public readonly CQ7UIButton?[] m_Row25 = new CQ7UIButton?[ROWS25];

    private CQ7UIString? m_pPageText25;

    // The selected row of the screen, and which half of the server's page that shows.
    private int m_iSel25 = -1, m_iSub25;

    /// <summary>The index of the announcement in the first row.</summary>
    public int SubBase25 => m_iSub25 * ROWS25;

    /// <summary>
    /// Null when no row is chosen or the row lies past the list's end; IsOther then asks the player
    /// to choose.
    /// </summary>
    private string? SelectedName25 => m_iSel25 >= 0 && SubBase25 + m_iSel25 < m_List25.Count ? m_List25[SubBase25 + m_iSel25].Name : null;

    public void Refresh25()
    {
        for (var row = 0; row < ROWS25; row++)
        {
            // Null for rows past the end, which blanks their cells and hides their button. With 15
            // announcements the second half fills rows 0 to 2 and clears 3 to 11.
            var texts = SubBase25 + row < m_List25.Count ? Columns(SubBase25 + row) : null;
            for (var column = 0; column < COLS25; column++)
                m_Cell25[row, column]?.SetString(texts?[column] ?? "");
            m_Row25[row]?.SetVisible(texts != null);
            m_Row25[row]?.SetState(row == m_iSel25 ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
        }
        // A server page counts as two screens: page index 1, second half, of 3 pages reads 1 + 2 +
        // 1 = 4 / 6. The 2L keeps the doubling of a large number from the packet from overflowing.
        m_pPageText25?.SetString($"{m_iSub25 + 2 * m_iPage25 + 1} / {2L * m_iPages25}");
    }

    /// <summary>
    /// Turns filter values back into places of items: kind 3 is item 2, kind 0 gives -1 and is
    /// raised to 0, and a zone missing from s_Zones25 also falls to item 0.
    /// </summary>
    public void SetFilterText25()
    {
        COffline2622Window.Text(this, "text_state", ItemText("state", Math.Max(0, m_byType25 - 1)));
        COffline2622Window.Text(this, "text_location", ItemText("location", Math.Max(0, Array.IndexOf(s_Zones25, m_byZone25))));
        COffline2622Window.Text(this, "text_level", ItemText("level", m_byLevel25));
    }

    public void ReceiveMessage25(CQ7UIBase sender, uint message)
    {
        // Row buttons are known by reference; only other buttons go on to be told apart by id, in
        // lower case to match TakeButton25.
        if (message == UIMSG_STRING_LCLICK)
            TakeFilterItem(sender);
        else if (message == UIMSG_BUTTON_CLICK && Array.IndexOf(m_Row25, sender) is >= 0 and var row)
            Select(row);
        else if (message == UIMSG_BUTTON_CLICK)
            TakeButton25(sender.m_szID.ToLowerInvariant());
    }

    // The edges that stand for a column or a row each.
    private static int[] Cluster(IEnumerable<int> edges, int most)
    {
        // The step is measured from the last kept edge, not from the neighbour: 10, 18, 20 keeps
        // 10 and 20.
        const int leastStep = 9;
        List<int> kept = [];
        foreach (var edge in edges.Order())
        {
            if (kept.Count == 0 || edge - kept[^1] >= leastStep)
                kept.Add(edge);
        }
        // The cut keeps the indexes from Near inside m_Cell25; cells beyond it go to the nearest
        // kept edge.
        return [.. kept.Take(most)];
    }

    /// <summary>
    /// Needs at least one edge, as MinBy throws on an empty array of numbers; Load25 calls it only
    /// for cells whose own edges went into the clusters.
    /// </summary>
    private static int Near(int[] edges, int edge) => Array.IndexOf(edges, edges.MinBy(kept => Math.Abs(kept - edge)));

    private static string Figure(int number) => number.ToString(CultureInfo.InvariantCulture);

    // The numbers in the cells' ids follow no rule, so their places tell which is which.
    private void Load25()
    {
        CQ7UIString[] cells = [.. Enumerable.Range(0, ROWS25 * COLS25).Select(n => COffline2622Window.Str(this, $"text_{n:00}"))
            .OfType<CQ7UIString>()];
        var (lefts, tops) = (Cluster(cells.Select(cell => cell.m_rcRegion.left), COLS25),
            Cluster(cells.Select(cell => cell.m_rcRegion.top), ROWS25));
        foreach (var cell in cells)
        {
            m_Cell25[Near(tops, cell.m_rcRegion.top), Near(lefts, cell.m_rcRegion.left)] = cell;
            cell.SetString("");
            cell.m_szStringUif = null;
        }
        for (var row = 0; row < ROWS25; row++)
            m_Row25[row] = COfflineUI.Find<CQ7UIButton>(this, $"btn_{row:00}");
        m_pPageText25 = COffline2622Window.Str(this, "string_page");

        ShowFilter(null);
        foreach (var id in (ReadOnlySpan<string>)["btn_autosearch", "btn_adjust", "btn_promote", "btn_search"])
            COffline2622Window.Show(this, id, false);
        // The kinds get their names before SetFilterText25 runs, because that copies its caption
        // from the items.
        NameKind(1, "Individual");
        NameKind(2, "Party");
        SetFilterText25();
    }

    /// <summary>
    /// Puts back the starting values, so that a later Load begins on page 0, without filters and
    /// without controls of the old layout.
    /// </summary>
    private void Forget25()
    {
        Array.Clear(m_Cell25);
        Array.Clear(m_Row25);
        m_List25.Clear();
        m_pPageText25 = null;
        m_iPage25 = 0;
        m_iPages25 = 1;
        m_iSel25 = -1;
        m_iSub25 = 0;
        m_bWantSecondHalf25 = false;
        m_byType25 = m_byZone25 = m_byLevel25 = 0;
    }

    private void NameKind(int place, string english) => COfflineUI.SetTextUif(Item("state", place), english);

    private CQ7UIBase? Group(string filter) => COfflineUI.Find(this, "group_" + filter);

    private CQ7UIString? Item(string filter, int place) => COffline2622Window.Str(Group(filter), $"str_List_{place}");

    private string ItemText(string filter, int place) => Item(filter, place)?.m_szString ?? "";

    /// <summary>
    /// The texts stand in the order of the columns, and there must be COLS25 of them, as Refresh25
    /// indexes by column. Numbers run on over server pages: page 1, index 12 gives 22 + 12 + 1 =
    /// 35.
    /// </summary>
    private string[] Columns(int index)
    {
        var entry = m_List25[index];
        return
        [
            Figure(m_iPage25 * SERVER_PAGE25 + index + 1), entry.Party ? Q7Lang.L("Party", "Parti") : Q7Lang.L("Individual", "Kişi"),
            entry.Note, entry.Name, ClassText(entry.Class), ZoneText(entry.Zone), Figure(entry.Level), entry.Party ? Figure(entry.Members) : "",
        ];
    }

    // As the filter has it, or, where that offers no such zone, as all other windows have it.
    private string ZoneText(int zone)
    {
        // Place 0 is passed over, because its item stands for every zone and would name none.
        var offered = Array.IndexOf(s_Zones25, (byte)zone) is > 0 and var place ? ItemText("location", place) : "";
        var known = offered.Length > 0 ? offered : CUIStateBar.ZoneName25(zone);
        return known.Length > 0 ? known : Figure(zone);
    }

    private void Select(int row)
    {
        m_iSel25 = row;
        Refresh25();
    }

    private void TakeButton25(string id)
    {
        switch (id)
        {
            case "btn_refresh" or "btn_enter":
                RefreshList25(m_iPage25);
                break;
            case "btn_delete":
                MsgSend_RegisterCancel25();
                break;
            case "btn_add":
                COffline2622PartyBoardMsg.Open2622(COffline2622PartyBoardMsg.IsPartyLeader(), m_iPage25);
                break;
            case "btn_whisper":
                Whisper(SelectedName25);
                break;
            case "btn_party":
                Invite(SelectedName25);
                break;
            case "btn_close":
                SetVisible(false);
                break;
            case "btn_page_up" or "btn_page_down":
                // On this board btn_page_up goes forward and btn_page_down back; OnMouseWheelEvent
                // swaps the ids to match.
                Turn(id == "btn_page_up" ? 1 : -1);
                break;
            case "btn_state" or "btn_location" or "btn_level":
                var filter = id["btn_".Length..];
                // A click on the button of an open list closes it.
                ShowFilter(Group(filter) is { m_bVisible: true } ? null : filter);
                break;
        }
    }

    private void Turn(int step)
    {
        // Within a server page only the half changes, without a request. Past its edge the
        // neighbouring page is asked for, and at the first or last page nothing happens.
        if (step > 0 ? m_iSub25 == 0 && m_List25.Count > ROWS25 : m_iSub25 == 1)
        {
            m_iSub25 += step;
            Select(-1);
        }
        else if (step > 0 ? m_iPage25 + 1 < m_iPages25 : m_iPage25 > 0)
        {
            // Going back from page 1 should land on the end of page 0, so TakePage opens its
            // second half if it has more than 12 rows.
            m_bWantSecondHalf25 = step < 0;
            RefreshList25(m_iPage25 + step);
        }
    }

    private void ShowFilter(string? shown)
    {
        // With null no name matches, so the lists all close.
        foreach (var filter in s_filters)
            Group(filter)?.SetVisible(filter == shown);
    }

    private void TakeFilterItem(CQ7UIBase item)
    {
        // The lists use the same item ids, so the visible group above the item tells which filter
        // is meant; other strings are ignored.
        if (Array.Find(s_filters, filter => Group(filter) is { m_bVisible: true } group && item.IsBelow25(group)) is not { } open
            || Enumerable.Range(0, FilterItems).FirstOrDefault(n => item.HasId($"str_List_{n}"), -1) is not (>= 0 and var place))
            return;
        // Item 1 is kind 2 and item 2 is kind 3, the value of PartyKind.
        if (open == "state")
            m_byType25 = (byte)(place == 0 ? 0 : place + 1);
        else if (open == "location")
            m_byZone25 = s_Zones25.ElementAtOrDefault(place);
        else
            m_byLevel25 = (byte)place;
        // Page 0 is asked for below, since the present page number was counted under the old
        // filter.
        ShowFilter(null);
        SetFilterText25();
        RefreshList25(0);
    }
}
