/*
 * Keeps the won items as finished texts and shows them ten to a page. Log replaces the whole list
 * and goes back to the first page, while ShowLog writes the rows and the page number and shows or
 * hides the panel. The page buttons raise m_iLogPage without an upper limit, so ShowLog has to
 * bring it into range before it reads a row.
 */
using System.Globalization;

namespace Velquor.Core;

// What was won before, the newest first.
public sealed partial class COffline2622Roulette
{
    public const int LOG_ROWS = 10;

    private readonly List<(string Item, string Time)> m_Log = [];
    private int m_iLogPage;

    /// <summary>Takes the whole history. The times are seconds since 1970, 0 for none.</summary>
    public static void Log(List<int> items, List<int>? counts, List<int> times)
    {
        if (Instance(false) is not { } window)
            return;
        window.m_Log.Clear();
        // Without a count an item counts as 1, and a missing time becomes 0, which TimeText turns
        // into an empty text.
        window.m_Log.AddRange(items.Select((item, i) => (
            ItemText((uint)item, counts != null && i < counts.Count ? counts[i] : 1), TimeText(times.ElementAtOrDefault(i)))));
        window.m_iLogPage = 0;
        window.ShowLog(true);
    }

    private static string TimeText(int seconds)
    {
        if (seconds <= 0)
            return "";
        var time = DateTimeOffset.FromUnixTimeSeconds(seconds).ToLocalTime();
        return string.Create(CultureInfo.InvariantCulture, $"{CMobilRef25.ShortMonth(time.Month)} {time:d HH:mm}");
    }

    private void ShowLog(bool show)
    {
        m_pList?.SetVisible(show);
        if (m_pList == null || !show)
            return;
        // Rounded up, and at least one: 0 entries give 1 page, 11 entries give (11 + 9) / 10 = 2.
        var pages = Math.Max(1, (m_Log.Count + LOG_ROWS - 1) / LOG_ROWS);
        m_iLogPage = Math.Min(m_iLogPage, pages - 1);
        for (var row = 0; row < LOG_ROWS; row++)
        {
            // Past the end both parts are null, and the empty texts wipe what the row showed
            // before.
            var (item, time) = m_Log.ElementAtOrDefault(m_iLogPage * LOG_ROWS + row);
            COffline2622Window.Text(m_pList, string.Create(CultureInfo.InvariantCulture, $"text_list_{row:00}"), item ?? "");
            COffline2622Window.Text(m_pList, string.Create(CultureInfo.InvariantCulture, $"text_time_{row:00}"), time ?? "");
        }
        m_pListPage?.SetString($"{m_iLogPage + 1} / {pages}");
    }
}
