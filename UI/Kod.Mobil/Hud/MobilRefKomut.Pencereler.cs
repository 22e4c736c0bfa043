using static Velquor.Core.DInput;

namespace Velquor.UI.Mobil;

// The keys under which buttons open windows. In English: "windows".
public static partial class MobilRefKomut
{
    /// <summary>All keys that buttons have, in the order in which a tour opens them. In English: "keys of the tour".</summary>
    public static readonly string[] TurAnahtarlari =
    [
        "char", "inv", "skills", "cmd", "achieve", "map", "opt", "rank", "events", "quest", "party", "seek", "premium", "merchant", "clan", "gift",
        "auc", "lvgift", "upg_fast", "upg_relic", "creator", "safe", "score", "hourly", "gem", "support", "css", "seal", "pm", "loots", "store",
        "attendance", "daily", "lucky", "king", "kingm", "monthly", "np", "cbank", "extra", "slave", "stat", "score_mw", "score_csw", "cross",
        "skunlock", "exit",
    ];

    private const byte HuntStart = 4, HuntStop = 5;

    // Panels register their own keys in PanelKeys.
    private static readonly Dictionary<string, Action<CGameProcMain>> s_windows = new(StringComparer.Ordinal)
    {
        ["char"] = static _ => Press(DIK_U),
        ["inv"] = static _ => Press(DIK_I),
        ["skills"] = static _ => Press(DIK_K),
        ["map"] = static _ => Press(DIK_M),
        ["achieve"] = static main => main.m_pUIAchieve25?.Open25(),
        ["opt"] = OpenSettings,
        ["quest"] = static _ => OpenQuests(),
        ["merchant"] = static main => main.TaskbarButton25("btn_merchant"),
        ["clan"] = OpenClan,
        ["gift"] = static main => main.TaskbarButton25("btn_mail"),
        ["exit"] = static main => main.RequestExit(),
        ["trade"] = static main => main.TaskbarButton25("btn_trade"),
        ["help"] = static main => main.m_pUIHelp.SetVisible(!main.m_pUIHelp.m_bVisible),
        ["guide"] = static main => main.CommandToggleLevelGuide(),
        ["rooms"] = OpenRooms,
        ["names"] = static _ => IsimleriGizle(),
        ["view"] = static _ => KameraYakinlastir(0),
        ["alliance"] = SpeakToAlliance,
        ["genie"] = static main => main.MsgSend_Genie25(main.m_bGenieOn25 ? HuntStop : HuntStart),
    };

    /// <summary>Opens the window of a key, or closes it when it stands open. In English: "window".</summary>
    public static void Pencere(CGameProcMain pm, string key)
    {
        if (s_windows.TryGetValue(key, out var open))
            open(pm);
        else if (!pm.MobilPencere25(key))
            Bagsiz("pencere:" + key);
    }

    /// <summary>Whether a key opens anything, so that it deserves a button. In English: "there is a window".</summary>
    public static bool PencereVar(string key) => s_windows.ContainsKey(key) || PanelKeys.Knows(key);

    private static void OpenSettings(CGameProcMain pm)
    {
        if (!pm.MobilPencere25("opt") && UiHost.Instance is { } host)
            host.OpenSettings();
    }

    // With the daily quests first.
    private static void OpenQuests()
    {
        COffline2622QuestView.MobilGunlukIstek25 = true;
        COffline2622QuestView.ShowFirstAccepted();
    }

    // The chat has no tab for a room either.
    private static void OpenRooms(CGameProcMain pm)
    {
        if (!pm.m_pUIChatDlg.TurnToRoom())
        {
            COffline2622ChatRoom.Open(bToggle: true);
            return;
        }
        // They would lie over the world and the chat.
        COffline2622ChatRoom.s_pInstance?.m_pRoom?.Close();
        COffline2622ChatRoom.s_pInstance?.Close();
        MobilRefHud.Instance?.UnfoldChat();
        pm.MsgOutputBilgi(Q7Lang.L("What you write now goes to your chat room, until you tap a tab of the chat.",
            "Şimdi yazdıkların sohbet odana gider; sohbetin bir sekmesine dokununca biter."), LineColor.Yellow);
    }

    // The chat has no tab for it: any tab ends it.
    private static void SpeakToAlliance(CGameProcMain pm)
    {
        MobilRefHud.Instance?.UnfoldChat();
        pm.m_pUIChatDlg.ChangeChattingMode(CUIChat.CHAT_ALLIANCE25);
        pm.MsgOutputBilgi(Q7Lang.L("What you write now goes to your alliance, until you tap a tab of the chat.",
            "Şimdi yazdıkların ittifakına gider; sohbetin bir sekmesine dokununca biter."), LineColor.Yellow);
    }

    private static void OpenClan(CGameProcMain pm)
    {
        var character = pm.m_pUIVar;
        if (CGameBase.s_pPlayer is { m_InfoBase.iKnightsID: >= 1 } && pm.m_pUIClan25 is { m_Children.Count: > 0 } clan)
        {
            if (character.m_bVisible)
                character.SetVisible(false);
            clan.Open25(0, 0);
            return;
        }
        if (character.m_bVisible)
        {
            pm.Reply(Q7Lang.L("You are not in a clan. Visit the innkeeper (warehouse) NPC to create one.",
                "Bir klanda değilsin. Klan kurmak için depo görevlisine (Han) git."), LineColor.Yellow);
        }
        pm.TaskbarButton25("btn_clan");
    }
}
