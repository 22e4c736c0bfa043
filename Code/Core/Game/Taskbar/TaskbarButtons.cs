using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.GameProcMainDef;
using static Velquor.Core.UICmdListDef;

namespace Velquor.Core;

/// <summary>
/// What the buttons of the taskbar and of its menu do. Each feature registers its own at every entry; other windows and the touch layouts press
/// them by their ids.
/// </summary>
public static class TaskbarButtons
{
    private const uint RefusalToast = 0xFFFFD54A;

    private static readonly Dictionary<string, Action> s_actions = [];

    private static CGameProcMain Main => s_pProcMain!;

    /// <summary>Sets what some buttons do.</summary>
    public static void Register(Action action, params string[] ids)
    {
        foreach (var id in ids)
            s_actions[id] = action;
    }

    /// <summary>Does what a button stands for, and closes the menu; false for an id that is none.</summary>
    public static bool Press(string id)
    {
        if (id == "btn_menu")
            return ToggleSub();
        CloseSub();
        return Run(id);
    }

    /// <summary>Does what a button stands for; false for an id that is none.</summary>
    public static bool Run(string id)
    {
        if (!s_actions.TryGetValue(id, out var act))
            return false;
        act();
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

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        Register(static () => RunCommandWord(CMD_PARTY), "btn_party");
        Register(static () => RunCommandWord(CMD_TOWN), "btn_07");
        Register(ToggleSitting, "btn_00", "btn_01");
        Register(static () => { }, "btn_hotkey", "btn_chat_creat", "btn_clanadvence"); // some layouts have them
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

    private static void ToggleSitting()
    {
        Main.CommandSitDown(false, !s_pPlayer!.m_bSitDown, false);
        TaskbarLayout.RefreshSitting();
    }

    [Reset(Lifetime.Client)]
    private static void ResetStatics() => s_actions.Clear();
}
