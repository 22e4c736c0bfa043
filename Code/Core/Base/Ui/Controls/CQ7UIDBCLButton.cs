/*
 * Reports a double click inside the visible picture to its parent and leaves other mouse input to
 * the base.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A picture that reports a double click.</summary>
public class CQ7UIDBCLButton : CQ7UIImage
{
    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible || (flags & UI_MOUSE_LBDBLCLK) == 0 || !Contains(m_rcRegion, current))
            return base.MouseProc(flags, current, previous);
        // The base does not see this double click.
        NotifyParent25(UIMSG_ICON_DBLCLK);
        return UI_MOUSEPROC_DONESOMETHING;
    }
}
