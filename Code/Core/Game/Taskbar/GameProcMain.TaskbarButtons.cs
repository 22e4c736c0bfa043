/*
 * Turns the id of a pressed button into an action by way of two tables. TaskbarButton25 deals with
 * the menu button itself, closes the open submenu for other ids and looks in the first table;
 * TaskbarButton25b looks in the second. The tables are static, so each action is handed the
 * procedure it works on. Several actions run a chat command instead of having code of their own,
 * and others toggle a window.
 */
using static Velquor.Core.GameProcMainDef;
using static Velquor.Core.UICmdListDef;

namespace Velquor.Core;

// What the buttons of the taskbar and of its menu do. Other windows and the touch layouts press them by their ids.
public partial class CGameProcMain
{
    /// <summary>
    /// Added to the target's height in WhyNoTradeWithTarget, so a taller target can be reached from
    /// farther away.
    /// </summary>
    private const float TradeReach = 5;
    private const uint RefusalToast = 0xFFFFD54A;

    private static readonly Dictionary<string, Action<CGameProcMain>> s_taskbarButtons = new()
    {
        ["btn_macro"] = _ => COffline2622Macro.ToggleList(),
        ["btn_clan"] = main => main.OpenClanPage(),
        ["btn_inven"] = main => main.CommandToggleUIInventory(),
        ["btn_option"] = main => main.m_pUIQuenbyHelper25?.Open(0),
        ["btn_question"] = main => main.m_pUIQuenbyHelper25?.Open(1),
        ["btn_seed_dorv"] = main => main.m_pUIQuenbyHelper25?.Toggle(),
        ["btn_seed_vant"] = main => main.m_pUIQuenbyHelper25?.Toggle(),
        ["btn_userinfo"] = main => main.CommandToggleUIState(),
        ["btn_mail"] = main => main.m_pUIMailBox25?.Open25(CUIMailBox25.TAB_NEW),
        ["btn_partywanted"] = main => main.OpenPartyBoard(),
        ["btn_genie"] = _ => COffline2622Genie.s_pInstance?.BarClick("btn_genie_open"),
        ["btn_merchant"] = main => main.OfflineMerchantCommand(),
        ["btn_exit"] = main => main.RequestExit(),
        ["btn_powerup"] = main => main.PowerUpStoreOpen25(),
        ["btn_party"] = main => main.RunCommandWord(CMD_PARTY),
        ["btn_trade"] = main => main.AskTargetToTrade(),
        ["btn_minimap"] = main => main.CommandToggleUIMiniMap(),
        ["btn_rank"] = _ => COffline2622DailyRank.Open2622(),
        ["btn_skill"] = main => main.CommandToggleUISkillTree(),
        ["btn_achieve"] = main => main.m_pUIAchieve25?.Open25(),
    };

    /// <summary>
    /// Looked in after the first table. A null action marks an id that is known but does nothing
    /// here: the press still counts as handled, unlike that of an unknown id.
    /// </summary>
    private static readonly Dictionary<string, Action<CGameProcMain>?> s_furtherTaskbarButtons = new()
    {
        ["btn_hotkey"] = null,
        ["btn_chat_creat"] = null,
        ["btn_clanadvence"] = null,
        ["btn_StateBar"] = main => main.m_pUIStateBarAndMiniMap.Offline2622SetMapOpen(!main.m_pUIStateBarAndMiniMap.Offline2622MapOpen),
        ["btn_event"] = main => main.ShowEventNotices(),
        ["btn_00"] = main => main.ToggleSitting(),
        ["btn_01"] = main => main.ToggleSitting(),
        ["btn_02"] = main => main.OpenPartyBoard(),
        ["btn_03"] = main => main.AskTargetToTrade(),
        ["btn_04"] = main => main.CommandToggleUISkillTree(),
        ["btn_05"] = main => main.CommandToggleUIState(),
        ["btn_06"] = main => main.CommandToggleUIInventory(),
        ["btn_07"] = main => main.RunCommandWord(CMD_TOWN),
        ["btn_option1"] = main => main.m_pUIQuenbyHelper25?.Open(0),
        ["btn_option2"] = main => main.m_pUIQuenbyHelper25?.Open(0),
        ["btn_globalmap"] = _ => COffline2622GlobalMap.Open(true),
    };

    /// <summary>Does what a button stands for; false for an id that is none.</summary>
    public bool TaskbarButton25(string id)
    {
        // Must come before the closing below; otherwise an open menu would be closed first and
        // then opened again by the toggle.
        if (id == "btn_menu")
            return ToggleTaskbarSub();
        // Happens before the id is looked up, so an unknown id closes the submenu too.
        CloseTaskbarSub();
        if (!s_taskbarButtons.TryGetValue(id, out var act))
            return TaskbarButton25b(id);
        act(this);
        return true;
    }

    /// <inheritdoc cref="TaskbarButton25"/>
    public bool TaskbarButton25b(string id)
    {
        if (!s_furtherTaskbarButtons.TryGetValue(id, out var act))
            return false;
        // Null for the ids that are taken without an action.
        act?.Invoke(this);
        return true;
    }

    /// <summary>Goes back to the town. In English: "mobile: town".</summary>
    public void MobilSehir25() => RunCommandWord(CMD_TOWN);

    /// <summary>
    /// Sends the window the click its own button would send, so the window's handler does the work.
    /// A missing window or button is passed over.
    /// </summary>
    private static void PressButton(CQ7UIBase? window, string id)
    {
        if (window?.GetChildByID(id) is { } button)
            window.ReceiveMessage(button, Q7UIDef.UIMSG_BUTTON_CLICK);
    }

    private bool ToggleTaskbarSub()
    {
        const int UsualButtonHeight = 40;
        // False tells the caller that the press was not handled, as there is no menu to open.
        if (m_pUITaskbarSub25 is not { } menu)
            return false;
        if (menu.m_bVisible)
        {
            menu.SetVisible(false);
            return true;
        }
        // The menu stands on the button, with left edges in line: a button at height 700 and a
        // menu 200 high put its top at 500. If the button is missing, the menu stands at the left
        // edge, one usual button height above the bottom of the screen.
        var corner = TaskbarButton("btn_menu")?.GetPos() ?? new _POINT(0, WindowSetUp.Screen.Height - UsualButtonHeight);
        menu.At(corner.x, corner.y - menu.GetHeight()).SetVisible(true);
        s_pUIMgr!.SetFocusedUI(menu);
        return true;
    }

    private void CloseTaskbarSub()
    {
        if (m_pUITaskbarSub25 is { m_bVisible: true } menu)
            menu.SetVisible(false);
    }

    /// <summary>
    /// The command goes through the chat parser as if typed with its slash. The number must be a
    /// valid index of g_szCmdMsg.
    /// </summary>
    private void RunCommandWord(int command) => ParseChattingCommand("/" + g_szCmdMsg[command]);

    private void OpenClanPage()
    {
        // The command toggles, so it may run just when the window is shut; with the window open it
        // would close it and lose the page.
        if (!m_pUIVar.m_bVisible)
            CommandToggleUIState();
        PressButton(m_pUIVar, "btn_knights");
    }

    private void OpenPartyBoard()
    {
        // Without the newer board the chat command for recruiting stands in.
        if (m_pUIPartyBBS.m_b25)
            m_pUIPartyBBS.Open25();
        else
            RunCommandWord(CMD_RECRUITPARTY);
    }

    private void ToggleSitting()
    {
        CommandSitDown(false, !s_pPlayer!.m_bSitDown, false);
        // After the command, so that the buttons are refreshed with the posture it leaves.
        RefreshSit25();
    }

    private void AskTargetToTrade()
    {
        // Null means that nothing stands against the trade.
        if (WhyNoTradeWithTarget() is not { } refusal)
        {
            RunCommandWord(CMD_TRADE);
            return;
        }
        MsgOutput(refusal, LineColor.Yellow);
        UiHostLink.Current?.Toast(Q7Lang.Plain(refusal), RefusalToast);
    }

    /// <summary>
    /// Gives the first reason against a trade, or null. The order matters: distance and nation can
    /// be asked only of a target that was found.
    /// </summary>
    private static string? WhyNoTradeWithTarget()
    {
        if (s_pPlayer is not { } own || s_pOPMgr?.UPCGetByID(own.m_iIDTarget, true) is not { } target)
            return Q7Lang.L("Target a player next to you to trade.", "Takas için önce yanındaki bir oyuncuyu hedef al.");
        // With a target of height 2 the limit is 7, and a distance of exactly 7 is already
        // refused.
        if (target.Distance(own.Position()) >= target.Height() + TradeReach)
            return Q7Lang.L("Get closer to the player to trade.", "Takas için oyuncuya yaklaş.");
        if (target.Nation() != own.Nation() && !own.m_InfoExt.bCanTradeWithOtherNation)
            return Q7Lang.L("You cannot trade with the other nation here.", "Burada öbür ulusla takas yapılamaz.");
        return null;
    }

    // The host opens only http and https addresses.
    private void ShowEventNotices()
    {
        // Notices at hand go first and their window is toggled; then comes the events page, if
        // there is a site address and a host to open it; otherwise a line says that there is
        // nothing. Slashes at the end of the address are cut off, so that the path does not begin
        // with two.
        if (m_pUINotice.m_Texts.Count > 0)
            m_pUINotice.SetVisible(!m_pUINotice.m_bVisible);
        else if (s_szSiteUrl.Length > 0 && HostOpenUrl is { } open)
            open(s_szSiteUrl.TrimEnd('/') + "/Events");
        else
            MsgOutput(Q7Lang.L("No event notice.", "Etkinlik duyurusu yok."), LineColor.Yellow);
    }
}
