using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The tip for beginners. It shows at each start of the game until the player wants no more of it, for each character.</summary>
public sealed class COffline2622RookieTip : COffline2622Window
{
    /// <summary>The highest level that gets the tip.</summary>
    public const int ROOKIE_LEVEL = 35;

    private const string WantedKey = "rookietip_";

    // An impatient hand strikes Escape once more than the prologue needs. That must not close unread what tells how to play.
    private const float SecondsForPrologue = 1.5f;

    public static COffline2622RookieTip? s_pInstance;

    /// <summary>The last character of whom it was looked up whether the tip shows.</summary>
    public static string s_szShownFor = "";

    private bool m_bDontShow;
    private float _openedAt;

    /// <summary>In each frame of the game: shows the tip once for a character, after the prologue, the board of daily rewards, a trade and all else that is open.</summary>
    [EachFrame(260)]
    public static void TickShow()
    {
        if (CGameBase.s_pPlayer is not { } player
            || CGameProcedure.s_pProcMain is not { AwaitsOwnRecord: false, AwaitsLand: false, MayAttendanceShow: false, IsTradingWithPlayer: false }
            || CGameProcedure.s_pUIMgr?.GetEnableFocusTopUI(hideable: true) != null)
        {
            return;
        }
        var name = player.IDString() ?? "";
        if (name.Length == 0 || name == s_szShownFor || COffline2622MainStory.Showing || COffline2622Attendance.s_pInstance is { m_bVisible: true })
            return;
        s_szShownFor = name;
        if (player.m_InfoBase.iLevel > ROOKIE_LEVEL || COffline2622Option.LoadInt(WantedKey + name, 1) == 0
            || (s_pInstance = Made(s_pInstance, @"ui\co_rookietip.uif", 30)) is not { } window)
        {
            return;
        }
        KeyTexts.Follow(window.Str("txt_tip"));
        window.Show("txt_tip", !COfflineUI.Mobil25);
        window.Show("txt_tip_touch", COfflineUI.Mobil25);
        window.m_bDontShow = false;
        window.ShowChoice(window.Find("btn_dontdisplayagain"));
        window._openedAt = TimeGet();
        window.Open();
    }

    public override bool OnKeyPress(int key) =>
        (m_bVisible && key == DInput.DIK_ESCAPE && TimeGet() - _openedAt < SecondsForPrologue) || base.OnKeyPress(key);

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (!sender.HasId("btn_dontdisplayagain"))
            return base.OnButton(id, sender);
        m_bDontShow = !m_bDontShow;
        ShowChoice(sender);
        return true;
    }

    /// <summary>Keeps the player's choice, however he closes the tip.</summary>
    public override void Close()
    {
        if (m_bDontShow && CGameBase.s_pPlayer?.IDString() is { Length: > 0 } name)
            COffline2622Option.StoreInt(WantedKey + name, 0);
        base.Close();
    }

    /// <summary>Who has had the tip, or wanted no more of it, has the same under another name.</summary>
    public static void Carry(string before, string now)
    {
        if (s_szShownFor == before)
            s_szShownFor = now;
        COffline2622Option.CarryZero(WantedKey, before, now);
    }

    private void ShowChoice(CQ7UIBase? button) => (button as CQ7UIButton)?.SetState(m_bDontShow ? UI_STATE_BUTTON_DOWN : UI_STATE_BUTTON_NORMAL);

    [Reset(Lifetime.Character)]
    private static void ResetWindow() => WindowSetUp.Drop(ref s_pInstance);

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_szShownFor = "";
}
