namespace Velquor.Core;

/// <summary>What the two menus on a player have in common.</summary>
internal static class PlayerMenuParts
{
    /// <summary>Whether a menu is of the design for small screens, which names (ad) the player.</summary>
    public static bool HasHeader(CQ7UIBase menu) => COfflineUI.Find(menu, "txt_ad") != null || CMobilVeri25.YerliBul(menu, "txt_ad") != null;

    public static string LevelAndClass(CPlayerBase player) => Q7Lang.L("Lv. ", "Sv. ") + player.m_InfoBase.iLevel + " · "
        + (CGameBase.GetTextByClass(player.m_InfoBase.eClass, out var job) ? Q7Lang.Plain(job) : "");

    public static void ToggleBlock(string name)
    {
        if (COffline2622Whisper.IsBlocked(name))
            COffline2622Whisper.Unblock(name);
        else
            COffline2622Whisper.BlockName(name);
    }

    /// <summary>Has the button for blocking (engelle) say what it does to a player now.</summary>
    public static void NameBlocking(CQ7UIBase menu, string name, string button = "btn_engelle") => YerliYazi82(menu, button,
        COffline2622Whisper.IsBlocked(name) ? Q7Lang.L("Unblock", "Engeli kaldır") : Q7Lang.L("Block", "Engelle"));

    /// <summary>Labels a button on the engine's side, whether the game has a control for it or not. In English: "native text".</summary>
    public static void YerliYazi82(CQ7UIBase menu, string id, string caption)
    {
        var button = COfflineUI.Find(menu, id) is { } control ? CMobilVeri25.Yerli(control) : CMobilVeri25.YerliBul(menu, id);
        if (button != null)
            UiNative25.Nodes!.Caption(button, caption);
    }
}
