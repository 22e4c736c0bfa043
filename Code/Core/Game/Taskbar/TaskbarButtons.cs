using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.GameProcMainDef;
using static Velquor.Core.UICmdListDef;

namespace Velquor.Core;

/// <summary>What the buttons of the taskbar and of its menu do. Other windows and the touch layouts press them by their ids.</summary>
internal static class TaskbarButtons
{
    private const float TradeReach = 5;
    private const uint RefusalToast = 0xFFFFD54A;

    private static readonly Dictionary<string, Action<CGameProcMain>> s_buttons = new()
    {
        ["btn_macro"] = _ => COffline2622Macro.ToggleList(),
        ["btn_clan"] = _ => OpenClanPage(),
        ["btn_inven"] = _ => WindowToggles.ToggleBag(),
        ["btn_option"] = main => main.m_pUIQuenbyHelper25?.Open(0),
        ["btn_question"] = main => main.m_pUIQuenbyHelper25?.Open(1),
        ["btn_seed_dorv"] = main => main.m_pUIQuenbyHelper25?.Toggle(),
        ["btn_seed_vant"] = main => main.m_pUIQuenbyHelper25?.Toggle(),
        ["btn_userinfo"] = _ => WindowToggles.ToggleState(),
        ["btn_mail"] = main => main.m_pUIMailBox25?.Open25(CUIMailBox25.TAB_NEW),
        ["btn_partywanted"] = _ => OpenPartyBoard(),
        ["btn_genie"] = _ => COffline2622Genie.s_pInstance?.BarClick("btn_genie_open"),
        ["btn_merchant"] = main => main.OfflineMerchantCommand(),
        ["btn_exit"] = main => main.RequestExit(),
        ["btn_powerup"] = main => main.PowerUpStoreOpen25(),
        ["btn_party"] = _ => RunCommandWord(CMD_PARTY),
        ["btn_trade"] = _ => AskTargetToTrade(),
        ["btn_minimap"] = _ => WindowToggles.ToggleMiniMap(),
        ["btn_rank"] = _ => COffline2622DailyRank.Open2622(),
        ["btn_skill"] = _ => WindowToggles.ToggleSkills(),
        ["btn_achieve"] = main => main.m_pUIAchieve25?.Open25(),
    };

    private static readonly Dictionary<string, Action<CGameProcMain>?> s_furtherButtons = new()
    {
        ["btn_hotkey"] = null,
        ["btn_chat_creat"] = null,
        ["btn_clanadvence"] = null,
        ["btn_StateBar"] = _ => WindowToggles.ToggleMiniMap(),
        ["btn_event"] = _ => ShowEventNotices(),
        ["btn_00"] = _ => ToggleSitting(),
        ["btn_01"] = _ => ToggleSitting(),
        ["btn_02"] = _ => OpenPartyBoard(),
        ["btn_03"] = _ => AskTargetToTrade(),
        ["btn_04"] = _ => WindowToggles.ToggleSkills(),
        ["btn_05"] = _ => WindowToggles.ToggleState(),
        ["btn_06"] = _ => WindowToggles.ToggleBag(),
        ["btn_07"] = _ => RunCommandWord(CMD_TOWN),
        ["btn_option1"] = main => main.m_pUIQuenbyHelper25?.Open(0),
        ["btn_option2"] = main => main.m_pUIQuenbyHelper25?.Open(0),
        ["btn_globalmap"] = _ => COffline2622GlobalMap.Open(true),
    };

    private static CGameProcMain Main => s_pProcMain!;

    /// <summary>Does what a button stands for; false for an id that is none.</summary>
    public static bool Press(string id)
    {
        if (id == "btn_menu")
            return ToggleSub();
        CloseSub();
        if (!s_buttons.TryGetValue(id, out var act))
            return PressFurther(id);
        act(Main);
        return true;
    }

    /// <inheritdoc cref="Press"/>
    public static bool PressFurther(string id)
    {
        if (!s_furtherButtons.TryGetValue(id, out var act))
            return false;
        act?.Invoke(Main);
        return true;
    }

    public static void CloseSub()
    {
        if (Main.m_pUITaskbarSub25 is { m_bVisible: true } menu)
            menu.SetVisible(false);
    }

    public static void RunCommandWord(int command) => Main.ParseChattingCommand("/" + g_szCmdMsg[command]);

    /// <summary>Tells why a button does nothing, in the messages and across the screen.</summary>
    public static void Refuse(string reason)
    {
        Main.MsgOutput(reason, LineColor.Yellow);
        UiHostLink.Current?.Toast(Q7Lang.Plain(reason), RefusalToast);
    }

    private static void PressButton(CQ7UIBase? window, string id)
    {
        if (window?.GetChildByID(id) is { } button)
            window.ReceiveMessage(button, Q7UIDef.UIMSG_BUTTON_CLICK);
    }

    private static bool ToggleSub()
    {
        const int UsualButtonHeight = 40;
        if (Main.m_pUITaskbarSub25 is not { } menu)
            return false;
        if (menu.m_bVisible)
        {
            menu.SetVisible(false);
            return true;
        }
        var corner = TaskbarLayout.Button("btn_menu")?.GetPos() ?? new _POINT(0, WindowSetUp.Screen.Height - UsualButtonHeight);
        menu.At(corner.x, corner.y - menu.GetHeight()).SetVisible(true);
        s_pUIMgr!.SetFocusedUI(menu);
        return true;
    }

    private static void OpenClanPage()
    {
        if (!Main.m_pUIVar.m_bVisible)
            WindowToggles.ToggleState();
        PressButton(Main.m_pUIVar, "btn_knights");
    }

    private static void OpenPartyBoard()
    {
        if (Main.m_pUIPartyBBS.m_b25)
            Main.m_pUIPartyBBS.Open25();
        else
            RunCommandWord(CMD_RECRUITPARTY);
    }

    private static void ToggleSitting()
    {
        Main.CommandSitDown(false, !s_pPlayer!.m_bSitDown, false);
        TaskbarLayout.RefreshSitting();
    }

    private static void AskTargetToTrade()
    {
        if (WhyNoTradeWithTarget() is { } refusal)
            Refuse(refusal);
        else
            RunCommandWord(CMD_TRADE);
    }

    private static string? WhyNoTradeWithTarget()
    {
        if (s_pPlayer is not { } own || s_pOPMgr?.UPCGetByID(own.m_iIDTarget, true) is not { } target)
            return Q7Lang.L("Target a player next to you to trade.", "Takas için önce yanındaki bir oyuncuyu hedef al.");
        if (target.Distance(own.Position()) >= target.Height() + TradeReach)
            return Q7Lang.L("Get closer to the player to trade.", "Takas için oyuncuya yaklaş.");
        if (target.Nation() != own.Nation() && !own.m_InfoExt.bCanTradeWithOtherNation)
            return Q7Lang.L("You cannot trade with the other nation here.", "Burada öbür ulusla takas yapılamaz.");
        return null;
    }

    // The host opens only http and https addresses.
    private static void ShowEventNotices()
    {
        if (Main.m_pUINotice.m_Texts.Count > 0)
            Main.m_pUINotice.SetVisible(!Main.m_pUINotice.m_bVisible);
        else if (GameSite.Exists)
            GameSite.Open(GameSite.Events);
        else
            Main.MsgOutput(Q7Lang.L("No event notice.", "Etkinlik duyurusu yok."), LineColor.Yellow);
    }
}
