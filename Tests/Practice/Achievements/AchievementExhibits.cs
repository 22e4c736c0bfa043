/*
 * Builds achievement and title windows filled with fixed data, so that they can be shown without
 * playing up to them. A method marked as an exhibit opens its window, feeds it the values a server
 * would send and returns it. Some windows are created from their layout here, others are reached
 * through their static instance. The main procedure must exist before the title exhibits run.
 */
namespace Velquor.Tests.Practice;

internal static class AchievementExhibits
{
    [Exhibit("re_achieve")]
    public static CQ7UIBase Summary(WholeClient client)
    {
        var window = Achievements();
        window.Open25();
        // Five totals, three achievement ids, then the number done in each of five sections.
        window.OnSummary([12345, 98765, 432, 21, 1250], [620, 1, 94], [2, 1, 2, 5, 1]);
        return window;
    }

    [Exhibit("re_achieve")]
    public static CQ7UIBase Rows(WholeClient client)
    {
        var window = Achievements();
        window.Open25();
        window.ShowSection(4);
        // The triples are id, state and count.
        window.OnDetail([(630, 5, 3), (631, 4, 10), (632, 1, 2)]);
        return window;
    }

    [Exhibit("re_achieve")]
    public static CQ7UIBase Cards(WholeClient client)
    {
        COffline2622Achieve.Open(false);
        COffline2622Achieve.Rows(AchievementCardTests.Sample());
        var window = COffline2622Achieve.s_pInstance!;
        window.SetSection(1);
        window.m_iOpenCard = 0;
        // The open card was set directly and not by a click, so the window has to be laid out
        // again.
        window.Refresh();
        return window;
    }

    [Exhibit("re_titles")]
    public static CQ7UIBase Titles(WholeClient client)
    {
        CUIAchieve25.LoadTables();
        // The title window is handed no rows of its own, so the achievement window with the states
        // is put in its shared place before Fill runs.
        CGameProcedure.s_pProcMain!.m_pUIAchieve25 = Achievements();
        CGameProcedure.s_pProcMain.m_pUIAchieve25.OnDetail(
            [(1, 5, 1), (94, 5, 100), (386, 5, 10), (393, 5, 80), (611, 5, 7), (620, 5, 5), (623, 5, 1), (630, 4, 3)]);
        var titles = new CUITitle25().From(@"UI\re_titles.uif");
        titles.Show();
        titles.m_iSel = 1;
        titles.Fill();
        return titles;
    }

    [Exhibit("re_Achieve_mini")]
    public static CQ7UIBase Effects(WholeClient client)
    {
        // Called for its side effect: filling the titles also fills the small list of effects
        // returned here.
        Titles(client);
        return COffline2622AchieveMini.s_pInstance!;
    }

    [Exhibit("re_title_window")]
    public static CQ7UIBase LaterTitles(WholeClient client)
    {
        COffline2622Title.Open(false);
        COffline2622Title.Titles([.. Enumerable.Range(0, 7).Select(id => new COffline2622Title.TitleRow { Id = id, AchievementId = id, Name = $"Title {id}" })], 0);
        return COffline2622Title.s_pInstance!;
    }

    [Exhibit("re_achieve_title")]
    public static CQ7UIBase Banner(WholeClient client)
    {
        COffline2622AchieveComplete.Show("Life Is Precious", 50, 3);
        return COffline2622AchieveComplete.s_pInstance!;
    }

    private static CUIAchieve25 Achievements() => new CUIAchieve25().From(@"UI\re_achieve.uif").Hidden();
}
