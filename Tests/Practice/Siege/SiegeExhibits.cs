/*
 * Stages the siege windows one at a time for display, filled with long names and large sums that
 * put the width of the texts to the test. The methods marked Exhibit name a window's layout and,
 * under Optional, some of its elements, and return the window once it is ready. Most load the
 * siege windows first through Load or Shown, and those that need data then pass server messages to
 * the client with Hear. Clock sets the static state of the siege by hand, and Ranking builds a
 * window of its own.
 */
using static Velquor.Tests.Practice.OfficialWindows;

namespace Velquor.Tests.Practice;

internal static class SiegeExhibits
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [Exhibit("co_warfarenpc")]
    public static CQ7UIBase Herald(WholeClient client) => Shown(main => main.m_pUIOfflineSiegeNpc);

    [Exhibit("co_warfarepetition", Optional = ["str_npcname"])]
    public static CQ7UIBase Attackers(WholeClient client)
    {
        var window = Shown(main => main.m_pUIOfflineSiegePetition);
        Hear(SiegeCode.Of(SiegeCode.Information, SiegeCode.Terms).I16(0).U8(0).Text8("").U8(0).I16(0).U8(3).U8(0).U8(0));
        // The byte 12 announces the number of entries, which Aggregate then appends one by one.
        // The names have 19 or 20 characters: 18 letters and the one or two digits of the number.
        Hear(Enumerable.Range(1, 12).Aggregate(SiegeCode.Of(SiegeCode.Application, SiegeCode.Applicants).U8(12),
            (list, n) => list.I16((short)n).Text8("LongestNameOfAClan" + n).U8(2).I16(36)));
        return window;
    }

    [Exhibit("co_castleunion", Optional = ["str_npcname"])]
    public static CQ7UIBase Owner(WholeClient client)
    {
        var window = Shown(main => main.m_pUIOfflineSiegeUnion);
        Hear(SiegeCode.Of(SiegeCode.Information, SiegeCode.Owner).I16(0).U8(0).Text8("LongestNameOfAClan20").U8(1).I16(36));
        return window;
    }

    [Exhibit("co_warfareschedule", Optional = ["str_npcname"])]
    public static CQ7UIBase Schedule(WholeClient client)
    {
        var window = Shown(main => main.m_pUIOfflineSiegeSchedule);
        Hear(SiegeCode.Of(SiegeCode.Information, SiegeCode.Schedule).I16(0).I16(1).U8(3).U8(20).U8(5));
        return window;
    }

    [Exhibit("co_warfareadministrationnpc")]
    public static CQ7UIBase Castle(WholeClient client)
    {
        // Load without Shown, as nothing is opened by hand here: the message with the three sums
        // goes out, and the window is then read from Main.
        Load();
        Hear(SiegeCode.Of(SiegeCode.Taxes, SiegeCode.Administration).I32(99_999_999).I32(99_999_999).I32(99_999_999));
        return Main.m_pUIOfflineSiegeAdmin!;
    }

    [Exhibit("co_warfaretaxtariff", Optional = ["str_npcname"])]
    public static CQ7UIBase Taxes(WholeClient client) => Shown(main => main.m_pUIOfflineSiegeTariff);

    [Exhibit("co_warfaretaxcollection", Optional = ["str_npcname"])]
    public static CQ7UIBase Levy(WholeClient client)
    {
        var window = Shown(main => main.m_pUIOfflineSiegeCollect);
        Hear(SiegeCode.Of(SiegeCode.Taxes, SiegeCode.Collected).I16(1).I16(5).I16(5).I32(int.MaxValue));
        return window;
    }

    [Exhibit("co_warfaretaxrate", Optional = ["str_npcname"])]
    public static CQ7UIBase Rate(WholeClient client)
    {
        Load();
        Main.m_iOfflineDungeonFee = SiegeCode.HighestFee;
        Main.OfflineOpenRate(SiegeCode.DungeonFee);
        return Main.m_pUIOfflineSiegeRate!;
    }

    [Exhibit("co_siegewarfare", Optional = ["str_info_2"])]
    public static CQ7UIBase Clock(WholeClient client)
    {
        CGameBase.s_pPlayer!.m_InfoExt.iZoneCur = COffline2622Siege.ZONE_MIRVANE;
        // One second short of two hours. The clock lets the minutes run past sixty, so this reads
        // 119:59.
        COffline2622Siege.OnTimer25(7199);
        COffline2622Siege.OwnerName = "LongestNameOfAClan20";
        COffline2622Siege.s_pSituation!.SetVisible(false);
        COffline2622Siege.s_pWindow!.Open();
        // Comes last because the owner's name was written straight into its field, and the texts
        // have to be built again from it.
        COffline2622Siege.UpdateTexts();
        return COffline2622Siege.s_pWindow;
    }

    [Exhibit("re_siege_warfare_challenge", Optional = ["grp_user_10", "txt_death", "img_mark"])]
    public static CQ7UIBase Ranking(WholeClient client)
    {
        var window = new CUISiegeRank25().From(@"UI\re_siege_warfare_challenge.uif");
        window.SetRows([.. Enumerable.Range(1, 12).Select(place => new SiegeRank(place, "LongestNameOfAClan" + place, 999))], 2);
        window.Open25();
        return window;
    }

    private static void Load() => OfficialWindows.Load(Main.OfflineInitSiegeUI);

    /// <summary>
    /// Takes a function and not a window because Main's field must be read after Load has run; an
    /// argument would be read before it.
    /// </summary>
    private static CUIOfflineMenu Shown(Func<CGameProcMain, CUIOfflineMenu?> window)
    {
        Load();
        return Open(window(Main));
    }
}
