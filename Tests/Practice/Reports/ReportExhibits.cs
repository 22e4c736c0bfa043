/*
 * Opens the report windows on a client and returns each for display, under the layout name in its
 * Exhibit attribute. The two lists share Rows, one full page of made-up cases, so they can be
 * looked at without anybody having filed a report.
 */
namespace Velquor.Tests.Practice;

internal static class ReportExhibits
{
    /// <summary>
    /// Built anew at each read, so windows do not share a list. The three name places are padded
    /// with empty texts to fit the counts: two names for 2, one for 1.
    /// </summary>
    private static List<ReportRow> Rows =>
    [
        .. Enumerable.Range(1, ReportCode.PageSize).Select(n =>
            new ReportRow($"Guest{n}", "OdoWeir", "Took my crab", 2, ["IsaudeFen", "BrennaTurf", ""], 1, ["GarrowKiln", "", ""], "2026-03-14 15:20")),
    ];

    [Exhibit("re_supportreport")]
    public static CQ7UIBase Support(WholeClient client)
    {
        COffline2622Report.Open(false);
        return COffline2622Report.s_pInstance!;
    }

    [Exhibit("co_check")]
    public static CQ7UIBase List(WholeClient client)
    {
        var list = new COffline2622ReportList().From(@"UI\co_check.uif").Centred();
        list.FitDateLine();
        // Rows, selection and page count are put in by hand; ShowSelected has to follow them, as
        // before that there is no case to show.
        list.m_Entries = Rows;
        list.m_iSel = 2;
        list.m_iPages = 12;
        list.ShowSelected();
        return list;
    }

    [Exhibit("co_sheriff", Optional = ["text_waring"])]
    public static CQ7UIBase Accusations(WholeClient client)
    {
        var list = new CUISheriffList25().From(@"UI\co_sheriff.uif").Centred();
        list.Show(new ReportPage(Rows, 10, 12));
        return list;
    }

    [Exhibit("co_report")]
    public static CQ7UIBase Form(WholeClient client)
    {
        var form = new CUIReport25().From(@"UI\co_report.uif");
        form.Open25("GarrowKiln");
        return form;
    }
}
