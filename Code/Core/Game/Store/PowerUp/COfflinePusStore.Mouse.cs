using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// Rectangles that take the mouse. The later one lies in front, and a pop-up leaves the mouse to nothing else.
public sealed partial class COfflinePusStore
{
    // The window takes the mouse by itself, so no renewal of a control keeps the second click of a double click from what has come under it: the "OK"
    // of a question where "Buy" was, or the next purchase where one was given back.
    private const int MillisecondsToRead = 500;

    private int m_iPopupChanged;

    private readonly List<Hit> m_ShellHits = [], m_PageHits = [], m_DropHits = [], m_PopHits = [];
    private Hit? m_pPressed, m_pHover;

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible)
            return UI_MOUSEPROC_NONE;
        var isMoving = m_eState == UI_STATE_COMMON_MOVE;
        var result = base.MouseProc(flags, current, previous);
        if (isMoving || m_eState == UI_STATE_COMMON_MOVE)
            return result;

        var isInside = IsIn(current.x, current.y);
        int x = current.x - m_rcRegion.left, y = current.y - m_rcRegion.top;
        var hit = isInside ? HitAt(x, y) : null;
        PointAt(hit);
        if (m_bDragThumb)
        {
            if ((flags & UI_MOUSE_LBDOWN) != 0)
                DragThumb(y);
            else
                GiveCaptureBack();
            m_bDragThumb = HasCapture;
            return result | UI_MOUSEPROC_DONESOMETHING;
        }
        if ((flags & UI_MOUSE_LBCLICK) != 0)
        {
            m_pPressed = IsPopupOpen && Now() - m_iPopupChanged < MillisecondsToRead ? null : hit;
            if (hit != null && hit == m_pThumbHit && !IsPopupOpen)
            {
                PressThumb(y);
                m_pPressed = null;
                return result | UI_MOUSEPROC_DONESOMETHING;
            }
            if (hit == null && IsDropOpen)
                CloseDrop();
            if (hit != null)
                result |= UI_MOUSEPROC_DONESOMETHING;
        }
        if ((flags & UI_MOUSE_LBCLICKED) != 0)
        {
            (var pressed, m_pPressed) = (m_pPressed, null);
            if (pressed?.Click is { } click && pressed == hit)
            {
                click();
                result |= UI_MOUSEPROC_DONESOMETHING;
            }
        }
        return isInside ? result | UI_MOUSEPROC_INREGION : result;
    }

    /// <summary>The wheel scrolls the main page.</summary>
    public override bool OnMouseWheelEvent(int delta)
    {
        const float step = 36;
        if (!m_bVisible || IsPopupOpen || m_iPage != PAGE_MAIN)
            return false;
        ScrollMain((short)delta < 1 ? step : -step);
        return true;
    }

    private static void AddHit(List<Hit> list, float x, float y, float w, float h, Action? click, Action<bool>? hover = null) =>
        list.Add(new Hit { X = Whole(x), Y = Whole(y), W = Whole(w), H = Whole(h), Click = click, Hover = hover });

    private static Hit? Find(List<Hit> list, int x, int y) => list.FindLast(hit => hit.Contains(x, y));

    private Hit? HitAt(int x, int y)
    {
        if (IsPopupOpen)
            return Find(m_PopHits, x, y);
        return (IsDropOpen ? Find(m_DropHits, x, y) : null) ?? Find(m_PageHits, x, y) ?? Find(m_ShellHits, x, y);
    }

    private void PointAt(Hit? hit)
    {
        if (hit == m_pHover)
            return;
        m_pHover?.Hover?.Invoke(false);
        m_pHover = hit;
        hit?.Hover?.Invoke(true);
    }

    private sealed class Hit
    {
        public int X, Y, W, H;
        public Action? Click;
        public Action<bool>? Hover;

        public bool Contains(int x, int y) => X <= x && x < X + W && Y <= y && y < Y + H;
    }
}
