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

    /// <summary>Hides a window when the key is Escape; the one behind it gets the keys then.</summary>
    public static bool HidesBy(this CQ7UIBase window, int key)
    {
        if (key != DInput.DIK_ESCAPE || !window.m_bVisible)
            return false;
        window.SetVisible(false);
        CGameProcedure.s_pUIMgr?.ReFocusUI();
        return true;
    }
}
