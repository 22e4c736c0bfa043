/*
 * Sets up the windows for clans, alliances, crests and capes with sample content, so that they can
 * be looked at without play. Each exhibit builds a window from its layout, fills it where needed
 * and returns it. Several write to the one shared player, so his clan, duty or race stays changed
 * afterwards.
 */
namespace Velquor.Tests.Practice;

internal static class AllianceExhibits
{
    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [Exhibit("re_union_window", Optional = ["btn_force"])]
    public static CQ7UIBase Window(WholeClient client)
    {
        var window = new CUIUnionWindow25().From(@"UI\re_union_window.uif");
        (CGameBase.s_pPlayer!.m_InfoBase.iKnightsID, CGameBase.s_pPlayer.m_InfoExt.szKnights) = (1, "Reedcutters");
        CGameBase.s_pPlayer.m_InfoExt.eKnightsDuty = ClanDuty.Chief;
        // The list numbers its clans from 1, so Reedcutters gets the id that the player was given
        // above and is his own clan. The selection is set before Show25, so that it is there when
        // the rows are filled.
        window.Recv25(AllianceList.Of("We meet at the ford when the moon is up, whatever the weather.", [("Reedcutters", 4), ("Eelers", 1), ("TheLongestNameOfAll", 6)]));
        window.m_iSel25 = 1;
        window.Show25();
        window.SetVisible(true);
        return window;
    }

    [Exhibit("re_clan_crest_page", IsForDesktops = true)]
    public static CQ7UIBase Page(WholeClient client)
    {
        var page = new CUIKnights().From(@"UI\re_clan_crest_page.uif");
        page.m_MemberList.Add(new() { szName = "IsaudeFen", eDuty = ClanDuty.Chief, iLevel = 12, eClass = 203, iConnected = 1 });
        page.MemberListUpdate();
        return page;
    }

    [Exhibit("re_cape_menu")]
    public static CQ7UIBase Menu(WholeClient client) => Shown(new CUIOfflineMenu().From(@"UI\re_cape_menu.uif"));

    [Exhibit("re_crest", Optional = ["area_crest"])]
    public static CQ7UIBase Crest(WholeClient client) => Shown(new CUIKnightsCrest(bPreview: false).From(@"UI\re_crest.uif"));

    [Exhibit("re_crest_preview")]
    public static CQ7UIBase Preview(WholeClient client)
    {
        Main.OfflineCrestPreview();
        var dialog = new CUIKnightsCrest(bPreview: true).From(@"UI\re_crest_preview.uif");
        dialog.m_pImgSymbol!.SetTex(@"offline\clanmark_preview.dxt");
        return Shown(dialog);
    }

    [Exhibit("re_cape_shop", Optional = ["btn_left", "btn_right"])]
    public static CQ7UIBase Shop(WholeClient client)
    {
        const sbyte riverman = 12;
        CGameBase.s_pPlayer!.m_InfoBase.eRace = riverman;
        var shop = new CUIKnightsMantleShop().From(@"UI\re_cape_shop.uif");
        // The pattern and the paint are set after Open, and Refresh then brings the shop up to
        // date with them.
        shop.Open();
        (shop.m_iPattern, shop.m_iPaint) = (12, 4);
        shop.Refresh();
        return shop;
    }

    [Exhibit("co_palette_us")]
    public static CQ7UIBase Palette(WholeClient client)
    {
        // The palette needs a shop to belong to. Show returns nothing here, so the palette is
        // looked up among the manager's children, and Single fails if there isn't exactly one.
        COffline2622CapePalette.Show((CUIKnightsMantleShop)Shop(client));
        return CGameProcedure.s_pUIMgr!.m_Children.OfType<COffline2622CapePalette>().Single();
    }

    private static CQ7UIBase Shown(CQ7UIBase window)
    {
        window.SetVisible(true);
        return window;
    }
}
