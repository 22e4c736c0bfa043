/*
 * Builds windows of the HUD filled with awkward values, such as long names, large numbers and
 * negative changes, and returns the control to be looked at. Methods marked with the Exhibit
 * attribute name a layout, make the window, mostly through Shown, feed it through its own update
 * methods and hand it back. Several rest on static state, such as the player, the skill table and
 * the saved options, so a client must be up before they run.
 */
using static Velquor.Tests.Practice.Exhibit;

namespace Velquor.Tests.Practice;

/// <summary>The state bar, the target bar, the minimap, the status page and the zone map.</summary>
internal static class BarExhibits
{
    [Exhibit("re_hpbar", Optional = ["progress_HP_*", "img_Reporter"])]
    public static CQ7UIBase Hurt(WholeClient client)
    {
        var bar = Shown(new CUIStateBar(), "re_hpbar");
        bar.UpdateLevelID25(62, "Wwwwwwwwww");
        bar.UpdateHP(8350, 12000, true);
        bar.UpdateMSP(66, 120, true);
        return bar;
    }

    [Exhibit("re_magicrow")]
    public static CQ7UIBase Strengthened(WholeClient client)
    {
        // The bar itself is not shown, because the icons hang under a parent of their own, and
        // that row is what is returned.
        var bar = new CUIStateBar();
        // The times run from 45 seconds over 50 minutes (3000 s) and about five and a half hours
        // (20,000 s) to some 31 years, to try short and very long remaining times.
        foreach (var (skill, seconds) in (ReadOnlySpan<(uint, float)>)[(201002, 45), (201005, 3000), (201006, 20_000), (204005, 1e9f)])
            bar.AddMagic(CGameBase.s_pTbl_Skill.Find(skill)!, seconds);
        bar.Tick();
        return bar.m_pMagic[0].pIcon.m_pParent!;
    }

    [Exhibit("re_target_framebar", Optional = ["frame_4", "Button_Board", "base_EventDropList", "base_mon_hp_level_long", "base_player_hp_state"])]
    public static CQ7UIBase Struck(WholeClient client)
    {
        var bar = Shown(new CUITargetBar(), "re_target_framebar");
        // The longest name, of which phones leave out the trade, in the darkest colour
        const uint friend = 0xFF1064FF;
        bar.SetIDString(Q7Lang.L("[Blacksmith, Weapon & Armor Repair] Merel", "[Kraliyet Büyücü, Efsun, Birleştirme] Tumbel"), friend);
        bar.UpdateHP(40, 100, false);
        return bar;
    }

    [Exhibit("re_minimap", Optional = ["Group_Battle", "Group_Toggle", "Group_Mark", "area_note"])]
    public static CQ7UIBase WithAllTools(WholeClient client)
    {
        // The bar takes the map, the title and the position and passes them to the attached part,
        // so Attach25 has to come first.
        var (bar, part) = (new CUIStateBar(), Shown(new CUIHudPart25(), "re_minimap"));
        bar.Attach25(part, null);
        bar.LoadMap(@"Minimap\heron_flats.dxt", 1024, 1024);
        bar.ZoneTitle25(710);
        // The position lies near the far corner of the 1024 by 1024 map, where the picture has
        // least left to show around the player.
        bar.UpdatePosition(1012.4f, 0, 1003, 0);
        foreach (var tool in (string[])["btn_NpcListopen", "btn_paper", "Btn_WarMap"])
            part.ReceiveMessage(part.GetChildByID(tool)!, Q7UIDef.UIMSG_BUTTON_CLICK);
        // The other language's picture begins with them closed too.
        COption25.SetText($"Map_{CHudPos25.Player}_Note", "0");
        COption25.SetText($"Map_{CHudPos25.Player}_NpcList", "0");
        return part;
    }

    [Exhibit("re_page_state", Optional = ["Text_Manner"])]
    public static CQ7UIBase Veteran(WholeClient client)
    {
        // On phones the page lies on the window around it.
        var page = COfflineUI.Mobil25
            ? new CUIState().PageOf(Shown(new CUIVarious(), "re_various_frame"), @"UI\re_page_state.uif")
            : Shown(new CUIState(), "re_page_state");
        page.UpdateID("Tilda");
        page.UpdateLevel(62);
        page.UpdateHP(8350, 12000);
        // The needed experience is above 4,294,967,295, so it fits no 32-bit number; the share is
        // about 12.5%.
        page.UpdateExp(1_234_567_890, 9_876_543_210);
        page.UpdateWeight(1234, 3000);
        page.UpdateRealmPoint(1_200_000, 45_000);
        page.UpdateAttackPoint(1520, 120);
        page.UpdateStrength(255, 40);
        page.UpdateRegistLight(148, -30);
        page.UpdateBonusPointAndButtons(3);
        page.Offline2622StatTitleColors(101);
        if (COfflineUI.Mobil25)
        {
            // MobilGuncelle25 takes no arguments, so the numbers given above are also put in the
            // player's own record before it runs.
            var own = CGameBase.s_pPlayer!.m_InfoExt;
            (own.iExp, own.iExpNext, own.iStrength, own.iStrength_Delta) = (1_234_567_890, 9_876_543_210, 255, 40);
            page.MobilGuncelle25();
        }
        // Not every layout has these two pictures, so they may be null.
        page.m_pImg_Str?.SetVisible(true);
        page.m_pImg_Sta?.SetVisible(true);
        return page;
    }

    [Exhibit("re_map1024", Optional = ["Group_*", "satir_0", "area_client"])]
    public static CQ7UIBase Empty(WholeClient client)
    {
        // Open provides the one static instance, so it must run before s_pInstance is read.
        COffline2622GlobalMap.Open(false);
        return COffline2622GlobalMap.s_pInstance!;
    }
}
