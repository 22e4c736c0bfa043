/*
 * Stores the player's own clan and duty and brings the windows in line with them. SetOwn takes a
 * whole label, SetOwnDuty only an id and a duty, and both end in ShowOwn. ReportOwn is called
 * after them, because RefreshPage reads the duty they have stored.
 */
using static Velquor.Core.CGameBase;

namespace Velquor.Core;

// The player's own clan and duty, and the windows that show them.
internal static partial class ClanMembership
{
    public static void ShowOwn()
    {
        Main.m_pUIVar.UpdateKnightsInfo();
        RefreshWindow();
    }

    public static void RefreshWindow()
    {
        if (Main.m_pUIClan25.m_bVisible)
            Main.m_pUIClan25.Refresh25();
    }

    private static void SetOwn(Label label, byte duty)
    {
        // Compared before KnightsInfoSet writes the new id; afterwards a change could no longer be
        // seen.
        if (label.Id != s_pPlayer!.m_InfoBase.iKnightsID)
            DropFormer();
        s_pPlayer.KnightsInfoSet(label.Id, label.Name, label.Grade, label.Rank);
        s_pPlayer.m_InfoExt.eKnightsDuty = duty;
        ShowOwn();
        if (COffline2622ClanAd.s_pInstance is { m_bVisible: true } board)
            board.Refresh(); // whether one may apply
    }

    private static void SetOwnDuty(int clan, byte duty)
    {
        // Having no clan goes through SetOwn, which also drops the former clan's data. Otherwise
        // the name, grade and rank stay, as the caller has none to give.
        if (clan == 0)
        {
            SetOwn(new Label(0), duty);
            return;
        }
        (s_pPlayer!.m_InfoBase.iKnightsID, s_pPlayer.m_InfoExt.eKnightsDuty) = (clan, duty);
        ShowOwn();
    }

    // Its members, notice and points must not show as those of the next clan.
    private static void DropFormer()
    {
        Page.m_szNotice25 = "";
        Page.Clear();
        Main.ForgetClanReplies();
        Main.m_pUIUnion25.Forget();
        if (Alliances.IsPageVisible)
            Alliances.ShowPage(false);
        foreach (var window in (ReadOnlySpan<CQ7UIBase>)[Main.m_pUIClanPoint25, Main.m_pUIClanMethod25, Main.m_pUIClanLadder25])
        {
            if (window.m_bVisible)
                window.SetVisible(false);
        }
    }

    private static void ReportOwn(uint text)
    {
        Tell(text);
        RefreshPage();
    }

    private static void RefreshPage()
    {
        // A hidden page needs no request, since CUIKnights.SetVisible asks when it is shown.
        if (!Page.m_bVisible)
            return;
        Page.MsgSend_MemberInfoAll();
        Page.ChangeUIByDuty(s_pPlayer!.m_InfoExt.eKnightsDuty);
    }
}
