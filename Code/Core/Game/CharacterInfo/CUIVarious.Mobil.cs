using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The design for small screens, whose tabs the window draws itself: the values, the clan, the friends, the titles and the quests.
public sealed partial class CUIVarious
{
    private const int StateTab = 0, ClanTab = 1, FriendsTab = 2, TitlesTab = 3, QuestsTab = 4;
    private const string QuestsTabButton = "btn_tab_gorev";
    private const float MobilEvery = 0.5f;

    // Forces the next drawing, whatever the tab shows.
    private const int NothingDrawn = int.MinValue;

    // What holds the controls of each tab. In English: "group".
    private static readonly string[] s_MobilGrup25 = ["", "grp_klan", "grp_arkadas", "grp_unvan", "grp_gorev"];

    /// <summary>Arranges the engine's objects of the tabs.</summary>
    public static ICharacterTabArrangement? HostArrangement25;

    // In English: "tab".
    private int m_iMobilSekme25;

    // What the tab showed last, as a number. In English: "signature".
    private int m_iMobilImza25 = NothingDrawn;

    // In English: "the next time".
    private float m_fMobilSonraki25;

    // In English: "dead buttons are bound".
    private bool m_bMobilOluBagli25;

    /// <summary>Whether the window has its design for small screens.</summary>
    public bool MobilVarious25 => COfflineUI.Find(this, s_MobilGrup25[ClanTab]) != null;

    public override void MobilGuncelle25() => MobilSekmeGuncelle25();

    /// <summary>Opens the tab of a button; false for any other control. In English: "tab".</summary>
    public bool MobilSekme25(CQ7UIBase? pSender)
    {
        int? tab = pSender?.m_szID.ToLowerInvariant() switch
        {
            "btn_state" => StateTab,
            "btn_knights" or "btn_clan" => ClanTab,
            "btn_friends" => FriendsTab,
            "btn_title" => TitlesTab,
            _ => null,
        };
        if (tab == null || !MobilVarious25)
            return false;
        MobilSekmeAc25(tab.Value);
        return true;
    }

    /// <summary>In English: "open the tab".</summary>
    public void MobilSekmeAc25(int s)
    {
        m_iMobilSekme25 = s;
        for (var tab = ClanTab; tab <= QuestsTab; tab++)
            Goster25(s_MobilGrup25[tab], tab == s);
        CMobilVeri25.YerliSecili(this, QuestsTabButton, s == QuestsTab);
        s_UpdatePageButtons_pButtonPrev = null;
        ShowTab(COfflineUI.Find(this, "btn_title"), s == TitlesTab);
        if (s == StateTab)
        {
            UpdatePageButtons(m_pBtn_State);
            return;
        }
        foreach (var page in (ReadOnlySpan<CQ7UIBase>)[m_pPageState, m_pPageKnights, m_pPageQuest, m_pPageFriends])
        {
            if (page.m_bVisible)
                page.SetVisible(false);
        }
        ShowTab(m_pBtn_State, false);
        ShowTab(m_pBtn_Knights, s == ClanTab);
        ShowTab(m_pBtn_Friends, s == FriendsTab);
        AskFor(s);
        m_iMobilImza25 = NothingDrawn;
        MobilSekmeYaz25();

        static void ShowTab(CQ7UIBase? button, bool on) => button?.SetState(on ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
    }

    /// <summary>Keeps the open tab up to date. In English: "update the tab".</summary>
    public void MobilSekmeGuncelle25()
    {
        if (!m_bVisible || !m_bMobilOluBagli25 && !MobilVarious25)
            return;
        MobilOluDugmeler25();
        var now = (float)Utilities.UnscaledTime();
        if (m_iMobilSekme25 == StateTab || now < m_fMobilSonraki25)
            return;
        m_fMobilSonraki25 = now + MobilEvery;
        MobilSekmeYaz25();
    }

    /// <summary>Shows a tab of the window, for those that take its place.</summary>
    internal void ShowTab(CQ7UIButton? tab)
    {
        if (!COfflineUI.Mobil25 || !MobilSekme25(tab))
            UpdatePageButtons(tab);
    }

    private void AskFor(int tab)
    {
        switch (tab)
        {
            case TitlesTab:
                (m_iMobilUnvanSec25, _tappedTitle) = (0, 0);
                CGameProcedure.s_pProcMain?.RequestTitleStatus25();
                break;
            case FriendsTab:
                m_pPageFriends.MsgSend_MemberInfo(false);
                break;
            case ClanTab when COffline2622Window.PlayerClanID() > 0:
                m_pPageKnights.MsgSend_MemberInfoAll();
                break;
        }
    }

    // Draws the open tab, if it shows anything else than before. In English: "write the tab".
    private void MobilSekmeYaz25()
    {
        if (CGameBase.s_pPlayer is not { } me || CGameProcedure.s_pProcMain is not { } pm)
            return;
        switch (m_iMobilSekme25)
        {
            case ClanTab:
                MobilKlanYaz25(me, pm);
                break;
            case FriendsTab:
                MobilArkadasYaz25();
                break;
            case TitlesTab:
                MobilUnvanYaz25(pm);
                break;
            case QuestsTab:
                MobilGorevYaz25(pm);
                break;
        }
    }

    // Whether what a tab shows has changed since it was drawn.
    private bool IsNews(in HashCode shown)
    {
        var signature = shown.ToHashCode();
        if (signature == m_iMobilImza25)
            return false;
        m_iMobilImza25 = signature;
        return true;
    }

    // Every text is in a language.
    private static HashCode Signature()
    {
        var shown = new HashCode();
        shown.Add(Q7Lang.Current);
        shown.Add(UiYaziStandardi.Carpan); // larger texts take more lines, and what lies below them moves
        return shown;
    }

    // In English: "write".
    private void Yaz25(string id, string? s) => CMobilVeri25.DizgiYaz(this, id, s ?? "");

    // In English: "show".
    private void Goster25(string id, bool on) => Goster25(COfflineUI.Find(this, id), on);

    private static void Goster25(CQ7UIBase? control, bool on)
    {
        if (control != null && control.m_bVisible != on)
            control.SetVisible(on);
    }

    private void ForgetMobileTabs()
    {
        (m_iMobilSekme25, m_iMobilImza25) = (StateTab, NothingDrawn);
        m_bMobilOluBagli25 = m_bArkadasDuzen25 = m_bUnvanDuzen25 = m_bKlanSigdi25 = false;
        m_Sablon86.Clear();
        m_ArkadasEk25.Clear();
        m_UnvanEk25.Clear();
        m_UnvanRenk83.Clear();
        (m_spNoktaYesil25, m_spNoktaGri25) = (null, null);

        // Of the character who has left.
        (m_iMobilUnvanSec25, m_iMobilUnvanSayfa25) = (-1, 0);
        _tappedTitle = 0;
        m_fKlanPuanIstek25 = 0;
        m_MobilArkadasAd25.Clear();
        m_MobilUnvan25.Clear();
        m_MobilUnvanKazan83.Clear();
        m_MobilGorev25.Clear();
    }

    [Reset(Lifetime.Host)]
    private static void ResetArrangement() => HostArrangement25 = null;
}
