/*
 * Loads the crest and cape windows and switches the character window between a classic and a later
 * clan page. Load must run first, as it stores the windows and both pages in Main; the later page
 * exists only if the row names a layout for it. InstallPage then chooses by the player's clan and
 * flag and carries the content over when the page changes. TakeButton and the cape menu work on
 * what Load has stored.
 */
using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The windows for crests and capes, and which of two pages shows the clan in the character window.</summary>
internal static class ClanPages
{
    // Clans with this flag have a crest and may join alliances, which only the later page shows.
    private const int FlagOfLaterPage = 2;

    private static CGameProcMain Main => s_pProcMain!;

    public static void Load(__TABLE_UI_RESRC row, int width, int height)
    {
        Main.m_pUIOfflineMantleShop = Main.OfflineLoadWindowB<CUIKnightsMantleShop>(row.szKnightCapeShop, width, height, DialogStyle);
        Main.m_pUIOfflineMantleMenu = Main.OfflineLoadWindowB<CUIOfflineMenu>(row.szCSWCapeList, width, height, DialogStyle);
        Main.m_pUIOfflineMantleMenu?.OnButton = TakeCapeMenuChoice;
        Main.m_pUIOfflineCrest = Crest(row.szClanLogo, isPreview: false);
        Main.m_pUIOfflineCrestChr = Crest(row.szChrClanLogo, isPreview: true);

        // The page in place at this moment is taken for the classic one, so Load must not run
        // while the later page is installed.
        var (layout, classic) = (row.szClanPage, ClanMembership.Page);
        (Main.m_pUIOfflineClanPage, Main.m_pUIOfflineKnightsPage) = (classic, null);
        if (!string.IsNullOrEmpty(layout))
        {
            // Starts hidden at the classic page's corner, so that a switch does not move the page.
            var later = new CUIKnights().PageOf(Main.m_pUIVar, layout).Hidden().At(classic.m_rcRegion.left, classic.m_rcRegion.top);
            Main.m_pUIOfflineKnightsPage = Main.Track25(later);
        }

        CUIKnightsCrest? Crest(string? file, bool isPreview) =>
            Main.OfflineLoadWindowB(new CUIKnightsCrest(isPreview), file, width, height, UISTYLE_USER_MOVE_HIDE);
    }

    /// <summary>Installs the page that fits the player's clan.</summary>
    public static void InstallPage()
    {
        // With either page missing there is nothing to switch, and the present one stays.
        if ((Main.m_pUIOfflineClanPage, Main.m_pUIOfflineKnightsPage) is not ({ } classic, { } later))
            return;
        var me = s_pPlayer!;
        // Both are needed: flag 2 with clan id 0 still gives the classic page, as does a clan with
        // flag 1.
        var hasLater = me.m_InfoBase.iKnightsID > 0 && me.m_iOfflineKnightsFlag >= FlagOfLaterPage;
        var (page, current) = (hasLater ? later : classic, ClanMembership.Page);
        if (page != current)
        {
            // Read before the old page is hidden. The new page is installed before it is shown,
            // because showing it asks for the members and the reply goes to whichever page is
            // installed then.
            var wasVisible = current.m_bVisible;
            current.SetVisibleWithNoSound(false);
            page.TakeOver(current);
            Main.m_pUIVar.m_pPageKnights = page;
            if (wasVisible)
                page.SetVisible(true);
        }
        if (hasLater)
            ClanMarks.ShowOwn();
    }

    /// <summary>The later page's button for alliances; true when it was that.</summary>
    public static bool TakeButton(CUIKnights page, CQ7UIBase sender)
    {
        if (page != Main.m_pUIOfflineKnightsPage || !sender.HasId("btn_union"))
            return false;
        // Without an alliance the button sends a request about the player's current target; with
        // one it opens the alliance page.
        if (s_pPlayer!.m_iOfflineAllianceID < 1)
            Main.MsgSend_AllyInsert(s_pPlayer.m_iIDTarget);
        else
            Alliances.ShowPage(true);
        return true;
    }

    public static void OpenCapeMenu()
    {
        // Without a menu window the shop opens directly.
        if (Main.m_pUIOfflineMantleMenu is { } menu)
            s_pUIMgr!.SetVisibleFocusedUI(menu);
        else
            Main.m_pUIOfflineMantleShop?.Open();
    }

    private static void TakeCapeMenuChoice(string button)
    {
        // Any button closes the menu, even one that matches neither name below.
        Main.m_pUIOfflineMantleMenu?.SetVisible(false);
        s_pUIMgr!.ReFocusUI();
        if (button.Equals("btn_application", StringComparison.OrdinalIgnoreCase))
            MsgSend_KnightsMarkVersionReq();
        else if (button.Equals("btn_mantle", StringComparison.OrdinalIgnoreCase))
            Main.m_pUIOfflineMantleShop?.Open();
    }
}
