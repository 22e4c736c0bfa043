/*
 * Opens the clan windows with made-up contents, one method for each layout named in its Exhibit
 * attribute, and returns the window ready to be looked at. The contents go to extremes, such as
 * very long names, the largest int and lists of many rows, so that a layout with too little room
 * shows it. The methods leave their client parameter alone and reach the game through its statics,
 * so a client must be running when they are called.
 */
namespace Velquor.Tests.Practice;

internal static class ClanExhibits
{
    [Exhibit("re_clan_window", Optional = ["grp_bagis_ozet", "edit_title", "btn_force", "btn_title", "text_siege_point"])]
    public static CQ7UIBase Window(WholeClient client)
    {
        // Notice and members are kept by the page of the character window, not by the window built
        // below. They are therefore set here, before that window is shown.
        var page = CGameProcedure.s_pProcMain!.m_pUIVar.m_pPageKnights;
        page.m_szNotice25 = "We meet at the ford when the moon is up, whatever the weather, and hunt on the flats until the water is back. Bring food with you.";
        page.m_MemberList.Clear();
        // duty % 7 gives the duties 1 to 6 and then 0 for the seventh, so the row of one without a
        // duty is seen too. The odd numbers are connected, the even ones are not.
        page.m_MemberList.AddRange(Enumerable.Range(1, 7).Select(static duty => new __KnightsMemberInfo
        {
            szName = $"TheLongestNameOfAll{duty}", eDuty = (byte)(duty % 7), iLevel = 70 + duty, eClass = (byte)(201 + duty), iConnected = duty % 2, szMemo25 = "Evenings, if it rains",
        }));
        (CGameBase.s_pPlayer!.m_InfoBase.iKnightsID, CGameBase.s_pPlayer.m_InfoExt.szKnights) = (1, "TheLongestNameOfAll1");
        var window = new CUIClanWindow25().From(@"UI\re_clan_window.uif");
        window.SetVisible(true);
        return window;
    }

    // Phones have a tab of the character window in its place.
    [Exhibit("re_clan_page", IsForDesktops = true)]
    public static CQ7UIBase Page(WholeClient client)
    {
        var page = new CUIKnights().From(@"UI\re_clan_page.uif");
        // The duties 1 to 6 come twice. i % 4 is 0 for the guests 0, 4 and 8, which leaves the 9
        // of 12 that UpdateMemberCount is given below.
        for (var i = 0; i < 12; i++)
            page.m_MemberList.Add(
                new() { szName = $"Guest{i}", eDuty = (byte)(i % 6 + 1), iLevel = 70 + i, eClass = (byte)(201 + i), iConnected = i % 4 });
        page.MemberListUpdate();
        page.UpdateKnightsName("Reedcutters");
        page.UpdateKnightsDuty(ClanDuty.Chief);
        page.UpdateKnightsGrade(2);
        page.UpdateMemberCount(9, 12);
        return page;
    }

    [Exhibit("re_alliance_page", IsForDesktops = true, Optional = ["btn_*_chat", "btn_page*", "text_page"])]
    public static CQ7UIBase Alliance(WholeClient client)
    {
        var page = new CUIKnightsUnion(bMain: true) { m_szAllianceName = "Reedcutters" }.From(@"UI\re_alliance_page.uif");
        var frame = CGameProcedure.s_pProcMain?.m_pUIVar;
        page.m_Clans.AddRange([new(1, "Reedcutters", "IsaudeFen", 7, true), new(3, "Eelers", "Bob", 36, false)]);
        // Has to follow AddRange, as it puts the clans of the list on the page.
        page.Fill();
        foreach (var other in (CQ7UIBase?[])[frame?.m_pPageState, frame?.m_pPageQuest, frame?.m_pPageFriends])
            other?.SetVisibleWithNoSound(false); // or the page gives way to them
        return page;
    }

    [Exhibit("re_clan_clanpoint")]
    public static CQ7UIBase Fund(WholeClient client)
    {
        // Opened first, because the status is shown in the open window. int.MaxValue is the
        // longest number the fund can be asked to show.
        COffline2622ClanPoint.Open2622();
        COffline2622ClanPoint.SetStatus(true, 11_000, int.MaxValue);
        return COffline2622ClanPoint.s_pInstance!;
    }

    [Exhibit("re_clan_realmpointsave")]
    public static CQ7UIBase Method(WholeClient client)
    {
        COffline2622ClanPointMethod.Open2622(1);
        return COffline2622ClanPointMethod.s_pInstance!;
    }

    [Exhibit("re_clanladderpointlist")]
    public static CQ7UIBase Ladder(WholeClient client)
    {
        // Dividing by the place gives a falling list, from 900,000 for the first to 45,000 for the
        // twentieth.
        COffline2622ClanLadder.Show("Reedcutters", [.. Enumerable.Range(1, 20).Select(place => ($"Guest{place}", 900_000 / place))]);
        return COffline2622ClanLadder.s_pInstance!;
    }

    [Exhibit("re_clan_advertisement", Optional = ["LadderRanking_mark_*", "img_clanimg", "str_nojoin_*message", "str_clan_join*"])]
    public static CQ7UIBase Board(WholeClient client)
    {
        // Twenty letters ten times make 200. The nth advertisement takes the first 200 / n of
        // them: all 200 for the first, 11 for the seventeenth.
        var longest = string.Concat(Enumerable.Repeat("We hunt at low water", 10));
        COffline2622ClanAd.Open(false);
        // The 2 and "Eelers2" name the clan that the player has applied to, which is the second of
        // the list.
        COffline2622ClanAd.Board([.. Enumerable.Range(1, 17).Select(n => new COffline2622ClanAd.Ad((ushort)n, $"Eelers{n}", longest[..(200 / n)],
            (uint)n * 30_000, n))], 2, "Eelers2");
        return COffline2622ClanAd.s_pInstance!;
    }
}
