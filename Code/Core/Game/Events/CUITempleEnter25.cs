using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Lets the player join an announced event, and counts those who did. One window serves the border defence war, the chaos dungeon and the mountain event.</summary>
public sealed partial class CUITempleEnter25 : CUIClanSub25
{
    private const byte JoinRequest = 8, WithdrawRequest = 9;
    private const int Top = 70, FramesInFront = 6;
    private const string NoCount = "-";

    public int m_iEvent;
    public float m_fEnd;
    public bool m_bJoined;

    /// <summary>For so many frames the window is brought to the front. In English: "take to the front".</summary>
    public int m_iOneAl25;

    public int m_iShownLeft25 = -1;

    private DoubleClicks _clicks;

    // As it was last told
    private (int First, int Second, bool Chaos)? _counts;

    /// <summary>The seconds that are left to join. In English: "remaining seconds".</summary>
    public int KalanSn79 => EventClock.LeftUntil(m_fEnd);

    public override bool HasGaps25 => true;

    private CQ7UIBase? Panel => F("grp_maximum");

    /// <summary>Shows an event that the player has not asked for.</summary>
    public void Announce(int id, int seconds, string title)
    {
        var wasOpen = m_bVisible;
        Show(id, seconds, title);
        if (wasOpen)
            return;
        if (COfflineUI.Mobil25 && (EventExit.IsNeeded || COffline2622Siege.Active))
            Kucult79(); // it would lie over what tells how the present fight stands
        else
            AskUnasked(); // a click that was on its way doesn't join
    }

    public void Show(int id, int seconds, string title)
    {
        if (m_bKucuk79 && KalanSn79 == 0)
            m_bKucuk79 = false;
        var isNew = id != m_iEvent || (!m_bVisible && !m_bKucuk79);
        if (isNew)
            _counts = null;
        (m_iEvent, m_fEnd) = (id, EventClock.EndIn(seconds));
        if (!isNew && m_bKucuk79)
        {
            KucukDegisti79?.Invoke();
            return;
        }

        m_bKucuk79 = false;
        Set(F("str_title") ?? F("txt_title"), title);
        Panel?.SetVisible(true);
        if (isNew)
        {
            m_bJoined = false;
            foreach (var count in (ReadOnlySpan<string>)["txt_dorv_0", "txt_vant_0", "txt_participant", "txt_time"])
                Set(count, NoCount);
        }
        Duzen82(id == CGameProcMain.EVENT_CHAOS25, isNew);
        Joined(m_bJoined);
        if (isNew)
            SetPos((WindowSetUp.Screen.Width - GetWidth()) / 2, Top);
        (m_iShownLeft25, m_iOneAl25) = (-1, FramesInFront);
        SetVisible(true);
        KucukDegisti79?.Invoke();
    }

    /// <summary>Shows the event again after its entry was closed, with all that is known of it.</summary>
    public void Reopen(int id, string title, bool joined)
    {
        var told = _counts; // which a new window forgets
        Show(id, KalanSn79, title);
        Joined(joined);
        if (told is var (first, second, chaos))
            Counts(first, second, chaos);
    }

    public void Joined(bool joined)
    {
        m_bJoined = joined;
        ShowButton("btn_enter", !joined, Q7Lang.L("Join", "Katıl"));
        ShowButton("btn_cancel", joined, Q7Lang.L("Withdraw", "Vazgeç"));
    }

    /// <summary>How many take part: of the two nations or, in the chaos dungeon, altogether.</summary>
    public void Counts(int first, int second, bool chaos)
    {
        _counts = (first, second, chaos);
        if (chaos)
        {
            Set(F("txt_participant") ?? F("txt_vant_0"), $"{first}");
            return;
        }
        Set("txt_dorv_0", $"{first}");
        Set("txt_vant_0", $"{second}");
    }

    public override void Tick()
    {
        base.Tick();
        if (m_bKucuk79 && KalanSn79 == 0)
        {
            m_bKucuk79 = m_bJoined = false;
            KucukDegisti79?.Invoke();
        }
        if (!m_bVisible)
            return;
        if (m_iOneAl25 > 0)
        {
            m_iOneAl25--;
            CGameProcedure.s_pUIMgr?.SetFocusedUI(this);
        }
        var left = KalanSn79;
        if (left == m_iShownLeft25)
            return;
        if (left == 0)
        {
            m_iShownLeft25 = -1;
            SetVisible(false);
            return;
        }
        Set("txt_time", EventClock.Minutes(m_iShownLeft25 = left));
    }

    public override void SetVisible(bool visible)
    {
        if (!visible && !m_bKucultuluyor79)
        {
            m_bJoined = false;
            if (m_bKucuk79)
            {
                m_bKucuk79 = false;
                KucukDegisti79?.Invoke();
            }
        }
        base.SetVisible(visible);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (message != UIMSG_BUTTON_CLICK)
            return base.ReceiveMessage(sender, message);
        if (HasJustMoved || _clicks.IsSecond(sender))
            return true;
        switch (sender.m_szID)
        {
            case "icon" when COfflineUI.Mobil25: Kucult79(); break;
            case "icon" or "btn_maximum": Panel?.SetVisible(!Panel.m_bVisible); break;
            case "btn_enter": CGameProcedure.s_pProcMain?.MsgSend_TempleEvent25(JoinRequest); break;
            case "btn_cancel": CGameProcedure.s_pProcMain?.MsgSend_TempleEvent25(WithdrawRequest); break;
            case "btn_close" when KalanSn79 > 1:
                TempleEvents.TellWayBack();
                return base.ReceiveMessage(sender, message);
            default: return base.ReceiveMessage(sender, message);
        }
        return true;
    }

    private void ShowButton(string id, bool visible, string caption)
    {
        if (Panel?.m_Children.FirstOrDefault(child => child.HasId(id)) is not { } button)
            return;
        if (visible && !button.m_bVisible)
            button.TakeNewMeaning(); // who clicks on "Join" again, as the answer comes, does not withdraw
        button.SetVisible(visible);
        DugmeYazi79(button, caption);
    }

    /// <summary>Writes on a button. In English: "button text".</summary>
    private static void DugmeYazi79(CQ7UIBase button, string caption)
    {
        foreach (var text in button.m_Children.OfType<CQ7UIString>())
        {
            if (text.m_szString != caption)
                text.SetString(caption);
        }
    }
}
