/*
 * Fills the summary page from three arrays: the statistics, the achievements completed last and
 * the number done in each section. OnSummary keeps the first and the last of them, then has
 * ShowProgress draw a bar for each section and one for the sum. The totals are counted from
 * s_Main.
 */
namespace Velquor.Core;

// The summary: the character's statistics, how much of each section is done, and what was completed last.
public sealed partial class CUIAchieve25
{
    /// <summary>
    /// In the order of the statistics: stats[0] goes to str_Time, stats[3] to str_Dead.
    /// </summary>
    private static readonly string[] s_statistics = ["str_Time", "str_Hunt", "str_Kill", "str_Dead"];

    /// <summary>
    /// Leaves out rows whose section would lie past the end of the totals.
    /// </summary>
    private static IEnumerable<__TABLE_ACHIEVE_MAIN25> InSections => s_Main.Values.Where(row => row.bySection < AchieveCode.Sections);

    public void OnSummary(uint[] stats, int[] recent, int[] done)
    {
        (m_Summary, m_SectionDone) = (stats, done);
        MobilOzet25();
        foreach (var (i, id) in s_statistics.Index())
            Set(id, $"{stats[i]}");
        Set(F("Base_Summary")?.GetChildByID("str_Score"), $"{stats[^1]}"); // The boxes have one as well

        var totals = new int[AchieveCode.Sections];
        foreach (var row in InSections)
            totals[row.bySection]++;
        for (var section = 0; section < AchieveCode.Sections; section++)
            ShowProgress(section, done[section], totals[section]);
        // The overall bar has the number after the last section's.
        ShowProgress(AchieveCode.Sections, done.Sum(), totals.Sum());

        foreach (var (i, id) in recent.Index())
        {
            // An id below 1 or not in the table hides its box.
            var achievement = id >= 1 && s_Main.TryGetValue(id, out var row) ? row : null;
            if (F($"Base_Inform_{i}") is not { } box)
                continue;
            box.SetVisible(achievement != null);
            if (achievement == null)
                continue;
            RowIcon25(box, achievement);
            Describe(box, achievement);
        }
    }

    private void ShowProgress(int bar, int done, int total)
    {
        // An empty section still gets a range of 1, while its text says 0/0.
        var range = Math.Max(1, total);
        if (F($"Progress_GraphImage_{bar}") is CQ7UIProgress progress)
        {
            progress.SetRange(0, range);
            progress.SetCurValue(Math.Min(done, range));
        }
        Set($"str_GraphValue_{bar}", $"{done}/{total}");
    }
}
