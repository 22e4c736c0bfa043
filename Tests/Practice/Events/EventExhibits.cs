/*
 * Puts event windows into fixed, filled states, one state per method, and returns each window to
 * whoever asks for that exhibit. Some windows are built from a layout by Loaded and then filled
 * through their own methods, or by Filled where they just need texts. The others are opened by a
 * static call or fed a message written here, and are then taken from their static s_pInstance.
 * Several methods first write a zone or level into the player that CGameBase shares, and that
 * change stays after they return.
 */
namespace Velquor.Tests.Practice;

internal static class EventExhibits
{
    [Exhibit("mobil_ms", IsForPhones = true)]
    public static CQ7UIBase StoneTime(WholeClient client) => Exhibit.Plain(@"ui\mobil_ms.uif");

    [Exhibit("co_time")]
    public static CQ7UIBase Clock(WholeClient client)
    {
        var clock = Loaded<CUITimer25>("co_time");
        clock.Start(754, EventTimers.TimeLeftNote);
        return clock;
    }

    [Exhibit("re_war_borderdefence_enter", Optional = ["txt_title", "txt_participant"])]
    public static CQ7UIBase Entry(WholeClient client)
    {
        var window = Loaded<CUITempleEnter25>("re_war_borderdefence_enter");
        window.Show(CGameProcMain.EVENT_BDW25, 90, CGameProcMain.TempleName25(CGameProcMain.EVENT_BDW25));
        window.Counts(112, 98, false);
        return window;
    }

    /// <summary>
    /// Uses the same layout and class as Entry with another event. Joined comes last, so it acts on
    /// the event that Show has already set.
    /// </summary>
    [Exhibit("re_war_borderdefence_enter", Optional = ["txt_title", "txt_participant"])]
    public static CQ7UIBase ChaosEntry(WholeClient client)
    {
        var window = Loaded<CUITempleEnter25>("re_war_borderdefence_enter");
        window.Show(CGameProcMain.EVENT_CHAOS25, 90, CGameProcMain.TempleName25(CGameProcMain.EVENT_CHAOS25));
        window.Counts(57, 0, true);
        window.Joined(true);
        return window;
    }

    [Exhibit("re_borderdff")]
    public static CQ7UIBase Border(WholeClient client)
    {
        // 840 is the zone in which the border war is fought, so the score window finds its player
        // where it belongs.
        CGameBase.s_pPlayer!.m_InfoExt.iZoneCur = 840;
        var window = Loaded<CUIBorderScore25>("re_borderdff");
        window.Scores(1210, 985);
        window.Altar("Guest of the marsh", 1);
        window.MatchEnd(600);
        return window;
    }

    [Exhibit("re_score")]
    public static CQ7UIBase Tournament(WholeClient client) => Filled("re_score",
        ("str_clan_name_1", Q7Lang.L("Red", "Kırmızı")), ("str_clan_score_1", "12"), ("str_clan_name_2", Q7Lang.L("Blue", "Mavi")), ("str_clan_score_2", "9"),
        ("str_time", "04:20"));

    [Exhibit("re_score_luna")]
    public static CQ7UIBase Moon(WholeClient client) => Filled("re_score_luna", ("str_runa_score_1", "1205"), ("str_runa_score_2", "980"));

    [Exhibit("co_battlescore")]
    public static CQ7UIBase Monuments(WholeClient client) => Filled("co_battlescore", ("str_nation", "Dorvask 4 / Vantiel 3"), ("str_time", "12:34"));

    [Exhibit("re_torvek_rank")]
    public static CQ7UIBase TowerRank(WholeClient client)
    {
        var list = new PacketWriter();
        // Each row is place, name and two numbers; place 3 writes 200 + 37 * 3 = 311 and then 3.
        for (byte place = 1; place <= 5; place++)
            list.U8(place).Text8($"Guest{place}").U32(200u + 37u * place).U32(place);
        // The same writer goes on, so the player's own row and the three closing numbers follow
        // the five rows in one message.
        COffline2622TorvekRank.RecvList(Read(list.U8(12).Text8("Tilda").U32(900).U32(12).U32(3).U32(2)));
        return COffline2622TorvekRank.s_pInstance!;
    }

    [Exhibit("re_torvek_chapter")]
    public static CQ7UIBase TowerClock(WholeClient client)
    {
        CGameBase.s_pPlayer!.m_InfoExt.iZoneCur = 950;
        COffline2622TorvekChapter.RecvTimer(Read(new PacketWriter().Skip(2).U16(3).U16(2).I32(3000).U32(65)));
        // The floor window is a separate exhibit, so it is hidden here; an instance of it must
        // exist by now.
        COffline2622TorvekFloor.s_pInstance!.SetVisible(false);
        return COffline2622TorvekChapter.s_pInstance!;
    }

    [Exhibit("re_torvek_chapter")]
    public static CQ7UIBase SmallTowerClock(WholeClient client)
    {
        // The cast holds because TowerClock returns the chapter window's static instance. SetSmall
        // therefore changes that shared window, not a copy.
        var clock = (COffline2622TorvekChapter)TowerClock(client);
        clock.SetSmall(true);
        return clock;
    }

    [Exhibit("ui_torvekfloor")]
    public static CQ7UIBase Floor(WholeClient client)
    {
        CGameBase.s_pPlayer!.m_InfoExt.iZoneCur = 950;
        COffline2622TorvekFloor.Show2622(3, 2);
        return COffline2622TorvekFloor.s_pInstance!;
    }

    [Exhibit("re_nestindun")]
    public static CQ7UIBase Stone(WholeClient client)
    {
        COffline2622NestIndun.Open(300144036);
        return COffline2622NestIndun.s_pInstance!;
    }

    [Exhibit("co_anger")]
    public static CQ7UIBase Rage(WholeClient client)
    {
        CGameBase.s_pPlayer!.m_InfoBase.iLevel = 60;
        CGameBase.s_pPlayer.m_InfoExt.iZoneCur = 710;
        COffline2622Anger.Recv(Read(new PacketWriter().U8(5).U8(3)));
        COffline2622Anger.Tick();
        return COffline2622Anger.s_pInstance!;
    }

    [Exhibit("re_fullmoon_popup")]
    public static CQ7UIBase Rift(WholeClient client)
    {
        var window = Loaded<CUIFullMoon25>("re_fullmoon_popup");
        window.Open25();
        return window;
    }

    /// <summary>
    /// The window comes back hidden; Filled shows it itself, while other callers leave that to the
    /// window's own methods.
    /// </summary>
    private static T Loaded<T>(string layout) where T : CQ7UIBase, new() => new T().From($@"UI\{layout}.uif").Hidden();

    private static CUIClanSub25 Filled(string layout, params ReadOnlySpan<(string Id, string Text)> texts)
    {
        var window = Loaded<CUIClanSub25>(layout).Shown();
        foreach (var (id, text) in texts)
            window.Set(id, text);
        return window;
    }

    /// <summary>
    /// Wraps the whole message from offset 0. The writers above put no opcode in front, so a
    /// receiver starts at the first value written.
    /// </summary>
    private static Packet Read(PacketWriter message) => Packet.Wrap(message.ToArray(), 0, message.Length);
}
