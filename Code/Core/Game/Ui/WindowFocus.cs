namespace Velquor.Core;

internal static class WindowFocus
{
    /// <summary>Gives a window that was just shown the focus, or passes the focus on from one that was just hidden.</summary>
    public static void PassFocus(this CQ7UIBase window, bool isShown)
    {
        if (isShown)
            CGameProcedure.s_pUIMgr?.SetVisibleFocusedUI(window);
        else
            CGameProcedure.s_pUIMgr?.ReFocusUI();
    }
}
