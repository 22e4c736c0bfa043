using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>For parts of the HUD whose region is larger than what they show.</summary>
internal static class BlankRoom
{
    /// <summary>The result of a window's mouse handling; none where it shows nothing, so that what lies behind gets the mouse.</summary>
    public static int UnlessBlankAt(this CQ7UIBase window, _POINT pointer, int result)
    {
        if ((result & UI_MOUSEPROC_DONESOMETHING) != 0)
            return result;
        foreach (var child in window.m_Children)
        {
            if (child.m_bVisible && child.IsIn(pointer.x, pointer.y))
                return result;
        }
        return UI_MOUSEPROC_NONE;
    }
}
