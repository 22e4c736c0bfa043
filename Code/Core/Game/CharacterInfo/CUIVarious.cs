using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The character window: a frame with tabs that slides in from the left. Each page is a window with a layout of its own.</summary>
public sealed partial class CUIVarious : CUIFocusWindow
{
    private const int Top = 80;

    /// <summary>The tab that was activated last.</summary>
    public static CQ7UIButton? s_UpdatePageButtons_pButtonPrev;

    // A page is empty until the main procedure loads its layout.
    public CUIState m_pPageState = new();
    public CUIKnights m_pPageKnights = new();
    public CUIQuest m_pPageQuest = new();
    public CUIFriends m_pPageFriends = new();

    /// <summary>The quest page has no tab in this window.</summary>
    public CQ7UIButton? m_pBtn_Knights, m_pBtn_State, m_pBtn_Quest, m_pBtn_Friends, m_pBtn_Close;

    public bool m_bOpenningNow, m_bClosingNow;
    public float m_fMoveDelta;

    public CUIVarious() => m_fnStat87 = button => m_pPageState.ReceiveMessage(button, UIMSG_BUTTON_CLICK);

    private bool ShowsFriends => m_pPageFriends.m_bVisible || m_iMobilSekme25 == FriendsTab;

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Knights, GetChildByID<CQ7UIButton>("btn_knights"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_State, GetChildByID<CQ7UIButton>("btn_state"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Friends, GetChildByID<CQ7UIButton>("btn_friends"));
        Q7_VERIFY_UI_COMPONENT(out m_pBtn_Close, GetChildByID<CQ7UIButton>("btn_close"));
        foreach (var page in (ReadOnlySpan<CQ7UIBase>)[m_pPageState, m_pPageKnights, m_pPageQuest, m_pPageFriends])
            page.Init(this);
        UpdatePageButtons(m_pBtn_State);
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_pBtn_Knights = m_pBtn_State = m_pBtn_Quest = m_pBtn_Friends = m_pBtn_Close = null;
        m_pPageState = new();
        m_pPageKnights = new();
        m_pPageQuest = new();
        m_pPageFriends = new();
        m_bOpenningNow = false;
        m_bClosingNow = false;
        m_fMoveDelta = 0;
        ForgetMobileTabs();
    }

    public void Open()
    {
        SetVisible(true);
        SetPos(-GetWidth(), Top);
        m_bOpenningNow = true;
        m_bClosingNow = false;
        m_fMoveDelta = 0;
    }

    public override void SetVisible(bool visible)
    {
        var opens = visible && !m_bVisible;
        base.SetVisible(visible);
        if (opens && ShowsFriends)
            m_pPageFriends.MsgSend_MemberInfo(false); // they have come and gone meanwhile
    }

    public void Close()
    {
        SetPos(0, Top);
        m_bOpenningNow = false;
        m_bClosingNow = true;
        m_fMoveDelta = 0;
        m_pSnd_CloseUI?.Play();
    }

    /// <summary>Shows the window where it stands.</summary>
    public void Offline2622ShowNow()
    {
        m_bOpenningNow = m_bClosingNow = false;
        if (!m_bVisible)
            SetVisible(true);
    }

    /// <summary>Shows the window at a place, with the page of a tab.</summary>
    internal void ShowTabAt(int x, int y, CQ7UIButton? tab)
    {
        Offline2622ShowNow();
        SetPos(x, y);
        ShowTab(tab);
    }

    public void Offline2622HideNow()
    {
        m_bOpenningNow = m_bClosingNow = false;
        SetVisible(false);
    }

    public override void Tick()
    {
        RepeatHeldStat();
        m_pPageKnights.m_fTimeLimit_Refresh += s_fSecPerFrm;
        m_pPageKnights.m_fTimeLimit_Appoint += s_fSecPerFrm;
        m_pPageKnights.m_fTimeLimit_Remove += s_fSecPerFrm;
        m_pPageKnights.m_fTimeLimit_Admit += s_fSecPerFrm;
        if (m_bOpenningNow || m_bClosingNow)
            Slide();
        if (m_bVisible && ShowsFriends)
            m_pPageFriends.KeepUpToDate();
        base.Tick();
    }

    public override bool OnKeyPress(int key)
    {
        if (key != DInput.DIK_ESCAPE)
            return base.OnKeyPress(key);
        if (!m_bClosingNow)
            Close();
        return true;
    }

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (sender == null || message != UIMSG_BUTTON_CLICK || (COfflineUI.Mobil25 && MobilSekme25(sender)))
            return true;
        if (sender == m_pBtn_Close)
            Close();
        else if (sender == m_pBtn_State || sender == m_pBtn_Friends)
            UpdatePageButtons((CQ7UIButton)sender);
        else if (sender == m_pBtn_Knights || sender.HasId("btn_clan"))
            ShowClan();
        else if (sender.HasId("btn_title"))
            ShowTitles();
        return true;
    }

    /// <summary>Shows the page of a tab, and hides the others.</summary>
    public void UpdatePageButtons(CQ7UIButton? pButtonToActive)
    {
        if (pButtonToActive == null)
            return;
        if (pButtonToActive == s_UpdatePageButtons_pButtonPrev)
        {
            pButtonToActive.SetState(UI_STATE_BUTTON_DOWN);
            return;
        }
        s_UpdatePageButtons_pButtonPrev = pButtonToActive;
        Pair(m_pBtn_Knights, m_pPageKnights);
        Pair(m_pBtn_State, m_pPageState);
        Pair(m_pBtn_Quest, m_pPageQuest);
        Pair(m_pBtn_Friends, m_pPageFriends);
        if (pButtonToActive == m_pBtn_Friends)
            m_pPageFriends.MsgSend_MemberInfo(false);

        void Pair(CQ7UIButton? tab, CQ7UIBase page)
        {
            tab?.SetState(tab == pButtonToActive ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);
            page.SetVisible(tab == pButtonToActive);
        }
    }

    public void UpdateKnightsInfo() => m_pPageKnights.UpdateExceptList();

    /// <summary>Opens the titles, which have a window of their own, for the tab of this window and of the clan's.</summary>
    internal static void ShowTitles()
    {
        if (CGameProcedure.s_pProcMain is not { m_pUITitle25: { } titles } main)
            return;
        main.RequestTitleStatus25();
        titles.Show();
    }

    // Content with a clan window of its own has that in place of the page.
    private void ShowClan()
    {
        if (CGameProcedure.s_pProcMain?.m_pUIClan25 is not { m_Children.Count: > 0 } clan)
        {
            UpdatePageButtons(m_pBtn_Knights);
            return;
        }
        m_pBtn_Knights?.SetState(UI_STATE_BUTTON_NORMAL); // The click has pressed it, but the page stays
        if (COffline2622Window.PlayerClanID() > 0)
            SetVisibleWithNoSound(false);
        clan.Open25(Math.Max(0, m_rcRegion.left), m_rcRegion.top); // It may still be sliding in
    }

    private void Slide()
    {
        var width = GetWidth();
        m_fMoveDelta = WindowSlide.Advance(m_fMoveDelta, width);
        var x = Math.Clamp((int)(m_bOpenningNow ? m_fMoveDelta - width : -m_fMoveDelta), -width, 0);
        if (m_bOpenningNow)
        {
            m_bOpenningNow = x < 0;
        }
        else if (x == -width)
        {
            m_bClosingNow = false;
            SetVisibleWithNoSound(false, false, true);
        }
        SetPos(x, m_rcRegion.top);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => s_UpdatePageButtons_pButtonPrev = null;
}
