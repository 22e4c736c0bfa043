namespace Velquor.Core;

internal static class WindowShape
{
    /// <summary>Whether the mouse concerns a window that is larger than what it shows: it holds the mouse, or a visible child is under it.</summary>
    public static bool ClaimsPointer(this CQ7UIBase window, _POINT pointer)
    {
        if (window.m_eState == Q7UIDef.UI_STATE_COMMON_MOVE || CQ7UIBase.s_pMouseCapture25?.IsBelow25(window) == true)
            return true;
        foreach (var child in window.m_Children)
        {
            if (child.m_bVisible && child.IsIn(pointer.x, pointer.y))
                return true;
        }
        return false;
    }
}
