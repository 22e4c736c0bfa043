namespace Velquor.Core;

// Where the parts of the HUD stand: where the character left them, or else around one another, inside the HUD's frame.
public partial class CGameProcMain
{
    /// <summary>What is kept free for the taskbar at the bottom of the screen.</summary>
    public const int TASKBAR_TOP25 = 55;

    private const int HudGap = 2;

    /// <summary>How far left the chat stands at most, unless the player moves it himself.</summary>
    internal int ChatEdge => ChatEdgeAt(m_pUIChatDlg.m_rcRegion.top);

    public CUITaskbarSub25? m_pUITaskbarSub25;
    public CUIPremium25? m_pUIPremium25;

    /// <summary>Makes the taskbar's menu and the windows of premium and web store, where the content has them, and lays the taskbar out.</summary>
    public void InitHud25Extras(__TABLE_UI_RESRC pTbl)
    {
        m_pUITaskbarSub25 = LoadHidden<CUITaskbarSub25>(pTbl.szUiReTaskbarSub);
        m_pUIPremium25 = LoadHidden<CUIPremium25>(pTbl.szUiReEventPremium)?.AlsoStyled(HudStyle);
        m_pUIPowerUp25 = LoadHidden<CUIWebView25>(pTbl.szUiRePowerupStore)?.Idle();
        m_pUIPowerUp25?.OnClose = MsgSend_StoreClose25;

        var foreignHelp = s_pPlayer?.Nation() == 1 ? "btn_seed_vant" : "btn_seed_dorv";
        m_pUITaskbarSub25?.GetChildByID(foreignHelp)?.Hidden();
        TaskbarLayout.Button(foreignHelp)?.Hidden();
        HudLayout25();

        static T? LoadHidden<T>(string? layout) where T : CQ7UIBase, new() => string.IsNullOrEmpty(layout) ? null : new T().From(layout).Hidden();
    }

    public void HudLayout25()
    {
        if (m_pUITaskbar25 == null)
            return;
        m_pUICmd.Hidden(); // The taskbar takes its place
        RefreshSit25();
        TaskbarLayout25();
        if (m_pUITaskbarSub25 != null)
            TaskbarLayout.PackSub(m_pUITaskbarSub25);
        FitRegion25(m_pUIMiniMap25);
        FitRegion25(m_pUIHotKeyDlg);
        TaskbarMenuPrepare25();
    }

    /// <param name="bInit">True at the entry; false when the screen has another size.</param>
    public void HudPlace25(bool bInit)
    {
        if (bInit)
        {
            TaskbarLayout25();
            ApplyHudVisibility25(); // First: the minimap moves up when the state bar is hidden
            StateBarPlace();
            MiniMapPlace25();
            SkillBarPlace();
            RestoreConsoleSizes();
            ChatRestoreAndPlace();
            PartyPlace25();
        }
        else
        {
            RestoreConsoleSizes(); // each takes its share of the screen at most
            HudFrameRelayout25();
        }
        TaskbarButtons.CloseSub();
    }

    public void MiniMapPlace25()
    {
        if (m_pUIMiniMap25 != null && !CHudPos25.Restore(CHudPos25.MAP, m_pUIMiniMap25))
            m_pUIMiniMap25.SetPos(CHudPos25.FrameL, (m_pUIStateBarAndMiniMap.m_bVisible ? HpBarBottom25() : 0) + HudGap);
    }

    /// <summary>
    /// Places the chat above taskbar and skill bar, and the information window beside it; each unless the player has moved it. One that he has
    /// pulled higher still ends on the same line.
    /// </summary>
    public void ChatPlace25()
    {
        if (!CHudPos25.Has(CHudPos25.CHAT))
            ChatPlaceByRule();
        var chat = m_pUIChatDlg.m_rcRegion;
        if (CHudPos25.Has(CHudPos25.INFO))
            return;
        // At the frame's right edge it would lie on the chat.
        var (before, last) = (chat.left - m_pUIMsgDlg.GetWidth(), CHudPos25.FrameR - m_pUIMsgDlg.GetWidth());
        // One that was pulled higher than the chat would have its tabs above the screen beside a chat at the top.
        var top = Math.Max(0, chat.top + m_pUIChatDlg.PulledBy - m_pUIMsgDlg.PulledBy);
        m_pUIMsgDlg.SetPos(chat.right > last && before >= CHudPos25.FrameL ? before : Math.Min(chat.right, last), top);
    }

    public void PartyPlace25()
    {
        var party = m_pUIPartyOrForce;
        if (CHudPos25.Restore(CHudPos25.PARTY, party))
            return;
        var top = Math.Max(PartyTop, RightEdge.BelowOpenList);
        party.SetPos(CHudPos25.FrameR - party.GetWidth(), Math.Max(0, Math.Min(top, WindowSetUp.Screen.Height - party.GetHeight())));
    }

    /// <summary>Shows and hides parts as the options say. A touch screen cannot do without chat and taskbar.</summary>
    public void ApplyHudVisibility25()
    {
        Fold(m_pUIChatDlg, m_pUIChatDlg2, "UserOption/HideChat");
        Fold(m_pUIMsgDlg, m_pUIMsgDlg2, "UserOption/HideInfo");
        m_pUITaskbar25?.SetVisibleWithNoSound(COfflineUI.Mobil25 || !COption25.On("UserOption/HideMineMenu"));
        m_pUIStateBarAndMiniMap.SetVisibleWithNoSound(COption25.On("SubHpBar/MainHpbar"));
    }

    // The bar brings the window back.
    private static void Fold(CQ7UIBase window, CQ7UIBase bar, string option)
    {
        var shows = COfflineUI.Mobil25 || !COption25.On(option);
        window.SetVisibleWithNoSound(shows);
        bar.SetVisibleWithNoSound(!shows);
    }

    /// <summary>Forgets where the character has moved the parts, and puts all back.</summary>
    public void HudResetLayout25()
    {
        CHudPos25.ClearAll();
        NeverAgain.ForgetAll();
        COffline2622Genie.ForgetBarPlace();
        CUIStateBar.ForgetMagicPlace();
        COffline2622SubHpBar.ForgetPlace();
        FollowedCorner.PutAllBack();
        m_pUIChatDlg.InitLock25();
        m_pUIMsgDlg.InitLock25();
        RestoreConsoleSizes();
        HudFrameRelayout25();
        Reply(Q7Lang.L("HUD layout reset.", "HUD yerleşimi sıfırlandı."), LineColor.Yellow);
    }

    /// <summary>Places everything anew after the frame or the screen has changed. What the player has moved stays there.</summary>
    public void HudFrameRelayout25()
    {
        StateBarPlace();
        COffline2622Genie.HudFramePlace25();
        TaskbarLayout25();
        MiniMapPlace25();
        SkillBarPlace();
        ChatRestoreAndPlace();
        COffline2622InfoColumn.Relayout25();
        PartyPlace25();
        m_pUIStateBarAndMiniMap.OfflineRepositionMagicIcons();
        COffline2622SubHpBar.Reset25(); // It finds its place beside the minimap again
    }

    private void StateBarPlace()
    {
        if (!CHudPos25.Restore(CHudPos25.STATE, m_pUIStateBarAndMiniMap))
            m_pUIStateBarAndMiniMap.SetPos(CHudPos25.FrameL, 0);
    }

    private void SkillBarPlace() => m_pUIHotKeyDlg.Place25(!CHudPos25.Restore(CHudPos25.HOTKEY, m_pUIHotKeyDlg));

    private void RestoreConsoleSizes()
    {
        m_pUIChatDlg.RestoreSize();
        m_pUIMsgDlg.RestoreSize();
    }

    private void ChatRestoreAndPlace()
    {
        CHudPos25.Restore(CHudPos25.CHAT, m_pUIChatDlg);
        var isLogMoved = CHudPos25.Restore(CHudPos25.INFO, m_pUIMsgDlg);
        ChatPlace25();
        if (isLogMoved)
            m_pUIChatDlg.MakeRoomForUserList();
    }

    private void ChatPlaceByRule()
    {
        var (chat, skills) = (m_pUIChatDlg, m_pUIHotKeyDlg);
        var bottom = WindowSetUp.Screen.Height - TASKBAR_TOP25;
        // Above a flat skill bar, unless that was moved so far up that there is room below it: the chat would come to lie under the map.
        if (skills is { m_bVisible: true, m_bVertical25: false } && HasArea(skills.m_rcRegion)
            && skills.m_rcRegion.bottom > bottom - (chat.GetHeight() - chat.PulledBy))
        {
            var left = CHudPos25.FrameL;
            var barsTop = COffline2622HotkeyBar.FlatChainTop(left, left + chat.GetWidth() + m_pUIMsgDlg.GetWidth());
            bottom = Math.Min(bottom, Math.Min(skills.m_rcRegion.top, barsTop) - HudGap);
        }
        var top = Math.Max(0, bottom - chat.GetHeight());
        chat.SetPos(ChatEdgeAt(top), top);
    }

    // Right of upright skill bars, else at the frame's edge. Those that were moved to the right half would cover it there.
    private int ChatEdgeAt(int top)
    {
        var (chat, skills, left) = (m_pUIChatDlg, m_pUIHotKeyDlg, CHudPos25.FrameL);
        return skills is { m_bVisible: true, m_bVertical25: true } && HasArea(skills.m_rcRegion)
            && skills.m_rcRegion.left < (left + CHudPos25.FrameR) / 2
            && COffline2622HotkeyBar.VerticalChainRight25(top, top + chat.GetHeight()) is > 0 and var barsRight
            ? Math.Min(barsRight + HudGap, Math.Max(left, CHudPos25.FrameR - chat.GetWidth()))
            : left;
    }
}
