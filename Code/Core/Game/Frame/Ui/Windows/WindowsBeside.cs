namespace Velquor.Core;

internal static class WindowsBeside
{
    /// <summary>Puts a window at the right of another one, or at its left where the screen ends before. Where neither side has room, the other one makes some.</summary>
    public static void PutBeside(this CQ7UIBase part, CQ7UIBase window, int gap)
    {
        var (width, screen) = (part.GetWidth(), WindowSetUp.Screen.Width);
        var fitsRight = window.m_rcRegion.right + gap + width <= screen;
        if (!fitsRight && window.m_rcRegion.left - gap < width && window.m_eState != Q7UIDef.UI_STATE_COMMON_MOVE)
        {
            window.SetPos(Math.Max(0, screen - width - gap - window.GetWidth()), window.m_rcRegion.top);
            fitsRight = true;
        }
        var box = window.m_rcRegion;
        var place = new _POINT(fitsRight ? box.right + gap : Math.Max(0, box.left - gap - width), box.top);
        if (part.GetPos() != place)
            part.SetPos(place.x, place.y);
    }
}
