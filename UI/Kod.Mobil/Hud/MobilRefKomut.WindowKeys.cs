using static Velquor.Core.DInput;

namespace Velquor.UI.Mobil;

// The keys under which buttons open windows.
public static partial class MobilRefKomut
{
    /// <summary>The keys that a tour of the windows presses, in its order. In English: "keys of the tour".</summary>
    public static readonly string[] TurAnahtarlari =
    [
        "char", "inv", "skills", "cmd", "achieve", "map", "opt", "rank", "events", "quest", "party", "seek", "premium", "merchant", "clan", "gift",
        "auc", "lvgift", "upg_fast", "upg_relic", "creator", "safe", "score", "hourly", "gem", "support", "css", "seal", "pm", "loots", "store",
        "attendance", "daily", "lucky", "king", "kingm", "monthly", "np", "cbank", "extra", "slave", "stat", "score_mw", "score_csw", "cross",
        "skunlock", "exit",
    ];

    /// <summary>Opens the window of a key, or closes it when it stands open. In English: "window".</summary>
    public static void Pencere(CGameProcMain pm, string key)
    {
        if (!pm.MobilPencere25(key))
            Bagsiz("pencere:" + key);
    }

    /// <summary>Registers what the HUD does itself. All other keys are registered by the features that they open.</summary>
    public static void RegisterKeys()
    {
        PanelKeys.Register(static () => Press(DIK_U), "char");
        PanelKeys.Register(static () => Press(DIK_I), "inv");
        PanelKeys.Register(static () => Press(DIK_K), "skills");
        PanelKeys.Register(static () => Press(DIK_M), "map");
        PanelKeys.Register(IsimleriGizle, "names");
        PanelKeys.Register(static () => KameraYakinlastir(0), "view");
        PanelKeys.Register(OpenRooms, "rooms");
        PanelKeys.Register(SpeakToAlliance, "alliance");
        PanelKeys.Otherwise(static () => UiHost.Instance?.OpenSettings(), "opt");
    }

    // The chat has no tab for a room either.
    private static void OpenRooms()
    {
        var pm = Main!;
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
            "Sohbette bir sekmeye dokunana kadar yazdıkların sohbet odana gider."), LineColor.Yellow);
    }

    // The chat has no tab for it: any tab ends it.
    private static void SpeakToAlliance()
    {
        var pm = Main!;
        MobilRefHud.Instance?.UnfoldChat();
        pm.m_pUIChatDlg.ChangeChattingMode(CUIChat.CHAT_ALLIANCE25);
        pm.MsgOutputBilgi(Q7Lang.L("What you write now goes to your alliance, until you tap a tab of the chat.",
            "Sohbette bir sekmeye dokunana kadar yazdıkların ittifakına gider."), LineColor.Yellow);
    }
}
