/*
 * Turns a press on the title strip into a move of the window once the pointer has gone far enough.
 * MouseProc notes the press, measures the way and calls BeginDrag, which enters the move state.
 * While that state lasts, each call renews m_fTasindi79, by which HasJustMoved lets ReceiveMessage
 * swallow button clicks.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The window is also dragged by the buttons of its title, which do not count as clicked then.
public sealed partial class CUITempleEnter25
{
    /// <summary>
    /// Compared with the horizontal and vertical ways added up: 4 right and 2 down make 6 and start
    /// a drag, 3 and 2 do not.
    /// </summary>
    public const int TASIMA_ESIK79 = 6; // tasima esik: drag threshold

    private const int StripHeight = 34;
    /// <summary>
    /// LongAgo lies further back than ClicksSwallowed, so clicks count even at time 0, before any
    /// drag.
    /// </summary>
    private const float LongAgo = -10, ClicksSwallowed = 0.3f;

    // serit basili: the strip is pressed; serit bas: where; tasindi: was moved
    private bool m_bSeritBasili79;
    private _POINT m_ptSeritBas79;
    private float m_fTasindi79 = LongAgo;

    private bool HasJustMoved => TimeGet() - m_fTasindi79 < ClicksSwallowed;

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (this.IsBlankAt(current))
            return UI_MOUSEPROC_NONE;
        if (!m_bVisible || !UiNative25.PortMouse)
            return base.MouseProc(flags, current, previous);
        if (m_eState == UI_STATE_COMMON_MOVE)
        {
            m_fTasindi79 = TimeGet();
            m_bSeritBasili79 = false;
        }
        else if ((flags & UI_MOUSE_LBCLICK) != 0)
        {
            (m_bSeritBasili79, m_ptSeritBas79) = (IsInStrip(current), current);
        }
        else if ((flags & UI_MOUSE_LBDOWN) == 0 || (flags & UI_MOUSE_LBCLICKED) != 0)
        {
            m_bSeritBasili79 = false;
        }
        else if (m_bSeritBasili79 && Math.Abs(current.x - m_ptSeritBas79.x) + Math.Abs(current.y - m_ptSeritBas79.y) >= TASIMA_ESIK79)
        {
            BeginDrag(current);
            return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
        }
        return base.MouseProc(flags, current, previous);
    }

    private void BeginDrag(_POINT current)
    {
        (m_bSeritBasili79, m_fTasindi79) = (false, TimeGet());
        EndCapture25();
        F("btn_maximum")?.SetState(UI_STATE_BUTTON_NORMAL);
        F("icon")?.SetState(UI_STATE_BUTTON_NORMAL);
        SetState(UI_STATE_COMMON_MOVE);
        // Makes up for the way gone before the threshold, so that the window does not lag behind
        // the pointer.
        MoveOffset(current.x - m_ptSeritBas79.x, current.y - m_ptSeritBas79.y);
    }

    private bool IsInStrip(_POINT point)
    {
        // Without the group, the top 34 units of the window serve as the strip.
        var strip = F("grp_minimum")?.m_rcRegion ?? m_rcRegion with { bottom = m_rcRegion.top + StripHeight };
        return point.x >= strip.left && point.x < strip.right && point.y >= strip.top && point.y < strip.bottom;
    }
}
