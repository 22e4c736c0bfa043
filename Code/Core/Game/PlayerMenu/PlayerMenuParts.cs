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

    /// <summary>Friends are not made friends again, nor members of the party invited.</summary>
    /// <param name="menu">The menu.</param>
    /// <param name="name">The player.</param>
    /// <param name="id">His number.</param>
    /// <param name="friend">The button that makes him a friend.</param>
    /// <param name="party">The one that invites him.</param>
    public static void OfferWhatHeIsNot(CQ7UIBase menu, string name, int id, string friend, string party)
    {
        COffline2622Window.Enable(menu, friend, CGameProcedure.s_pProcMain?.m_pUIVar.m_pPageFriends.m_MapFriends.ContainsKey(name) != true);
        COffline2622Window.Enable(menu, party, COffline2622Commander.Party()?.MemberInfoGetByID(id, out _) == null);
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
