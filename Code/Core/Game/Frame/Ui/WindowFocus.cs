namespace Velquor.Core;

/// <summary>
/// Who gets the keys, and what Escape does: the host offers it to the open windows, the front one first, until the <c>OnKeyPress</c>
/// of one uses it. A window with nothing else to do then says <see cref="ClosesBy"/> there, or <see cref="HidesBy"/> when it has no button for closing.
/// </summary>
internal static class WindowFocus
{
    private static readonly string[] s_closingButtons = ["btn_close", "btn_cancel", "button_close"];

    /// <summary>Gives a window that was just shown the focus, or passes the focus on from one that was just hidden.</summary>
    public static void PassFocus(this CQ7UIBase window, bool isShown)
    {
        if (isShown)
            CGameProcedure.s_pUIMgr?.SetVisibleFocusedUI(window);
        else
            CGameProcedure.s_pUIMgr?.ReFocusUI();
    }

    /// <summary>Has Escape hide the window; the one behind it gets the keys then.</summary>
    public static bool HidesBy(this CQ7UIBase window, int key)
    {
        if (key != DInput.DIK_ESCAPE || !window.m_bVisible)
            return false;
        window.SetVisible(false);
        CGameProcedure.s_pUIMgr?.ReFocusUI();
        return true;
    }

    /// <summary>Has Escape press the window's button for closing or cancelling; the window behind it gets the keys then.</summary>
    public static bool ClosesBy(this CQ7UIBase window, int key)
    {
        if (key != DInput.DIK_ESCAPE || !window.m_bVisible)
            return false;
        foreach (var id in s_closingButtons)
        {
            if (ShownButton(window, id) is not { } button)
                continue;
            window.ReceiveMessage(button, Q7UIDef.UIMSG_BUTTON_CLICK);
            if (!window.m_bVisible)
                CGameProcedure.s_pUIMgr?.ReFocusUI();
            return true;
        }
        return false;
    }

    private static CQ7UIButton? ShownButton(CQ7UIBase parent, string id)
    {
        foreach (var child in parent.m_Children)
        {
            if (child.m_bVisible && (child as CQ7UIButton is { } button && button.HasId(id) ? button : ShownButton(child, id)) is { } found)
                return found;
        }
        return null;
    }
}
