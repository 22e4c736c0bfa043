/*
 * Fills the summary page from the static data that Rows and Summary store. Refresh calls
 * RefreshSummary while no section is chosen; it writes the totals, then a progress bar for each
 * section and one for the sum, then the boxes of recent achievements. A figure missing on one side
 * is taken from the other.
 */
using System.Globalization;

namespace Velquor.Core;

// The summary page.
public sealed partial class COffline2622Achieve
{
    private const int MinutesInHour = 60;

    private void RefreshSummary()
    {
        if (m_pSummary == null)
            return;
        // Without points from the server, the points of the finished rows are added up.
        var points = s_iPoints >= 1 ? s_iPoints : s_Rows.Where(row => row.State == AchieveState.Finished).Sum(row => row.Points);
        m_pSummary.GetChildByID<CQ7UIString>("str_Score")?.SetString(Num(points)); // The boxes have one as well
        Text(m_pSummary, "str_Time", $"{s_iPlayMinutes / MinutesInHour} h {s_iPlayMinutes % MinutesInHour} min");
        Text(m_pSummary, "str_Hunt", Num(s_iMonsters));
        Text(m_pSummary, "str_Kill", Num(s_iPlayers));
        Text(m_pSummary, "str_Dead", Num(s_iDeaths));

        var sum = 0;
        for (var tab = 0; tab < TABS; tab++)
        {
            var rows = s_Rows.FindAll(row => row.Tab == tab);
            var done = rows.Count(row => row.Done);
            // The server's count steps in when no row of the section is done, as before the rows
            // arrive.
            if (done == 0)
                done = s_PerTab.ElementAtOrDefault(tab);
            sum += done;
            ShowProgress(tab, done, rows.Count);
        }
        ShowProgress(TABS, sum, s_Rows.Count);
        // A missing place gives id 0; if Find has no such row, ShowRecent hides the box.
        for (var i = 0; i < m_pRecentIcons.Length; i++)
            ShowRecent(i, Find(s_Recent.ElementAtOrDefault(i)));
    }

    private void ShowProgress(int bar, int done, int total)
    {
        Text(m_pSummary, $"str_GraphValue_{bar}", $"{done}/{total}");
        // An empty section reads 0/0, but its bar still gets a range of 1.
        Fill(m_pSummary, $"Progress_GraphImage_{bar}", Math.Max(1, total), done);
    }

    private void ShowRecent(int place, Row? row)
    {
        if (m_pSummary!.GetChildByID($"Base_Inform_{place}") is not { } box)
            return;
        box.SetVisible(row != null);
        if (row == null)
            return;
        Text(box, "str_Title", row.Name);
        Text(box, "str_RewardTitle", RewardText(row));
        Text(box, "str_Content", NameOf(row.Tab) + " achievement");
        Text(box, "str_Score", row.Points.ToString(CultureInfo.InvariantCulture));
        m_pRecentIcons[place]?.SetTex(IconOf(row.Tab));
    }
}
