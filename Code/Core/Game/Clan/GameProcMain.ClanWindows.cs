using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The windows for crests and capes, and which of two pages shows the clan in the character window.
public partial class CGameProcMain
{
    // Clans with this flag have a crest and may join alliances, which only the later page shows.
    private const int FlagOfLaterPage = 2;

    public CUIKnightsMantleShop? m_pUIOfflineMantleShop;

    /// <summary>Leads to the crest and to the capes.</summary>
    public CUIOfflineMenu? m_pUIOfflineMantleMenu;

    /// <summary>The clan's two pages of the character window. One of them is installed there.</summary>
    public CUIKnights? m_pUIOfflineClanPage, m_pUIOfflineKnightsPage;

    public void OfflineInitClanUI(__TABLE_UI_RESRC row, int width, int height)
    {
        m_pUIOfflineMantleShop = OfflineLoadWindowB<CUIKnightsMantleShop>(row.szKnightCapeShop, width, height, DialogStyle);
        m_pUIOfflineMantleMenu = OfflineLoadWindowB<CUIOfflineMenu>(row.szCSWCapeList, width, height, DialogStyle);
        m_pUIOfflineMantleMenu?.OnButton = TakeCapeMenuChoice;
        m_pUIOfflineCrest = OfflineLoadWindowB(new CUIKnightsCrest(bPreview: false), row.szClanLogo, width, height, UISTYLE_USER_MOVE_HIDE);
        m_pUIOfflineCrestChr = OfflineLoadWindowB(new CUIKnightsCrest(bPreview: true), row.szChrClanLogo, width, height, UISTYLE_USER_MOVE_HIDE);

        var (layout, classic) = (row.szClanPage, ClanPage);
        (m_pUIOfflineClanPage, m_pUIOfflineKnightsPage) = (classic, null);
        if (!string.IsNullOrEmpty(layout))
            m_pUIOfflineKnightsPage = Track25(new CUIKnights().PageOf(m_pUIVar, layout).Hidden().At(classic.m_rcRegion.left, classic.m_rcRegion.top));
    }

    /// <summary>Installs the page that fits the own clan.</summary>
    public void OfflineSetKnightsPage()
    {
        if ((m_pUIOfflineClanPage, m_pUIOfflineKnightsPage) is not ({ } classic, { } later))
            return;
        var me = s_pPlayer!;
        var hasLater = me.m_InfoBase.iKnightsID > 0 && me.m_iOfflineKnightsFlag >= FlagOfLaterPage;
        var (page, current) = (hasLater ? later : classic, ClanPage);
        if (page != current)
        {
            var wasVisible = current.m_bVisible;
            current.SetVisibleWithNoSound(false);
            page.TakeOver(current);
            m_pUIVar.m_pPageKnights = page;
            if (wasVisible)
                page.SetVisible(true);
        }
        if (hasLater)
            OfflineShowOwnMark();
    }

    /// <summary>The later page's button for alliances; true when it was that.</summary>
    public bool OfflineKnightsPageMessage(CUIKnights page, CQ7UIBase sender)
    {
        if (page != m_pUIOfflineKnightsPage || !sender.HasId("btn_union"))
            return false;
        if (s_pPlayer!.m_iOfflineAllianceID < 1)
            MsgSend_AllyInsert(s_pPlayer.m_iIDTarget);
        else
            OfflineShowUnionPage(true);
        return true;
    }

    private void TakeCapeMenuChoice(string button)
    {
        m_pUIOfflineMantleMenu?.SetVisible(false);
        s_pUIMgr!.ReFocusUI();
        if (button.Equals("btn_application", StringComparison.OrdinalIgnoreCase))
            MsgSend_KnightsMarkVersionReq();
        else if (button.Equals("btn_mantle", StringComparison.OrdinalIgnoreCase))
            m_pUIOfflineMantleShop?.Open();
    }

    private void OpenCapeMenu()
    {
        if (m_pUIOfflineMantleMenu is { } menu)
            s_pUIMgr!.SetVisibleFocusedUI(menu);
        else
            m_pUIOfflineMantleShop?.Open();
    }
}
