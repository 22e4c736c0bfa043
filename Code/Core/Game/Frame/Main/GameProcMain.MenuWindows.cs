namespace Velquor.Core;

// The windows of officials, which are all buttons.
public partial class CGameProcMain
{
    /// <summary>Makes a hidden window in the middle of a screen of that size; null without a layout name.</summary>
    /// <param name="file">The layout.</param>
    /// <param name="width">The screen's width.</param>
    /// <param name="height">The screen's height.</param>
    /// <param name="onButton">Gets the window and the id of each button that is clicked.</param>
    public static CUIOfflineMenu? OfflineLoadMenu(string? file, int width, int height, Action<CUIOfflineMenu, string> onButton)
    {
        if (LoadNpcWnd25<CUIOfflineMenu>(file) is not { } menu)
            return null;
        OfflineUI.CenterOnScreen(menu, width, height);
        menu.OnButton = id => onButton(menu, id);
        return menu;
    }

    /// <summary>Shows a window, with the name of the NPC that was spoken to.</summary>
    public static void OfflineOpen(CUIOfflineMenu? menu)
    {
        if (menu == null)
            return;
        menu.SetVisible(true);
        menu.PassFocus(true);
        if (COfflineUI.Find<CQ7UIString>(menu, "str_npcname") is not { } name || s_pProcMain?.SpokenTo is not { } npc)
            return;
        name.m_szStringUif = null; // or a change of the language would bring the layout's text back
        name.SetString(npc.IDString());
    }

    public static void OfflineClose(CUIOfflineMenu? menu)
    {
        if (menu is not { m_bVisible: true })
            return;
        menu.SetVisible(false);
        menu.PassFocus(false);
    }

    internal static void SetMenuText(CQ7UIBase? menu, string id, string? text) => OfflineUI.Child<CQ7UIString>(menu, id)?.SetString(text);

    internal static void ShowInMenu(CQ7UIBase? menu, string id, bool isShown) => OfflineUI.Child<CQ7UIBase>(menu, id)?.SetVisible(isShown);
}
