using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>For parts of the HUD whose region is larger than what they show.</summary>
internal static class BlankRoom
{
    /// <summary>The result of a window's mouse handling; none where it shows nothing, so that what lies behind gets the mouse.</summary>
    public static int UnlessBlankAt(this CQ7UIBase window, _POINT pointer, int result) =>
        (result & UI_MOUSEPROC_DONESOMETHING) != 0 || window.ShowsAt(pointer) ? result : UI_MOUSEPROC_NONE;

    /// <summary>Whether a window that can be dragged by its whole region has to pass the mouse on: it shows nothing there, and does not hold the mouse.</summary>
    public static bool IsBlankAt(this CQ7UIBase window, _POINT pointer) =>
        window.m_eState != UI_STATE_COMMON_MOVE && CQ7UIBase.s_pMouseCapture25?.IsBelow25(window) != true && !window.ShowsAt(pointer);

    private static bool ShowsAt(this CQ7UIBase window, _POINT pointer)
    {
        foreach (var child in window.m_Children)
        {
            if (child.m_bVisible && child.IsIn(pointer.x, pointer.y))
                return true;
        }
        return false;
    }
}
