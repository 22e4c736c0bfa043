/*
 * Builds filled windows for the ranking, battle, voice, kill and assist displays, each under the
 * name in its Exhibit attribute. The methods feed the windows sample data directly, then hand back
 * the shared instance that the opening call has set up.
 */
namespace Velquor.Tests.Practice;

internal static class RankExhibits
{
    [Exhibit("re_dailyoverallrank")]
    public static CQ7UIBase Daily(WholeClient client)
    {
        COffline2622DailyRank.Open2622();
        COffline2622DailyRank.Feed25(0, 12, -3, Enumerable.Range(1, 20).Select(place => $"Guest{place}"));
        return COffline2622DailyRank.s_pInstance!;
    }

    [Exhibit("re_ladder_chaos")]
    public static CQ7UIBase Battle(WholeClient client)
    {
        var window = COffline2622Ladder.Get()!;
        // The type is set before Open, and Fill is given the same one, so that the rows belong to
        // the battle on show.
        window.m_iType = COffline2622Ladder.ChaosBattle;
        window.Open();
        // The third value falls from 20 to 1 while the last climbs from 0 to 19, so the sample
        // comes already in order.
        COffline2622Ladder.Fill(window.m_iType, [.. Enumerable.Range(0, 20).Select(i => new COffline2622Ladder.Row($"Guest{i}", 0, 20 - i, i))], 12000, 15000);
        return window;
    }

    [Exhibit("re_narration")]
    public static CQ7UIBase Voices(WholeClient client)
    {
        COffline2622NarrationSetup.Open2622();
        return COffline2622NarrationSetup.s_pInstance!;
    }

    [Exhibit("re_killcount")]
    public static CQ7UIBase Kills(WholeClient client)
    {
        COffline2622KillCount.Show("Tilda", 1, 50);
        return COffline2622KillCount.s_pInstance!;
    }

    [Exhibit("re_assistcount")]
    public static CQ7UIBase Assists(WholeClient client)
    {
        COffline2622AssistCount.Show(123, 1);
        return COffline2622AssistCount.s_pInstance!;
    }
}
