/*
 * Turns a press inside the region into a click for the parent: the press takes the mouse capture,
 * and until the release a visible area answers mouse calls as handled.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A place in a window, as a slot for items. It reports a press as a click.</summary>
public class CQ7UIArea : CQ7UIBase
{
    /// <summary>One of the UI_AREA_TYPE_ constants.</summary>
    public int m_eAreaType;

    public CQ7UIArea() => m_eType = UiNodeType.Area;

    public override void Release()
    {
        base.Release();
        m_eAreaType = 0;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible)
            return UI_MOUSEPROC_NONE;
        var result = RegionBits(current, previous);
        if (HasCapture)
        {
            if ((flags & UI_MOUSE_LBCLICKED) != 0)
                GiveCaptureBack();
            return result | UI_MOUSEPROC_DONESOMETHING;
        }
        ShowTooltip(result);
        // TakeCapture stands last, so the capture is tried only for a press that lies inside.
        if ((flags & UI_MOUSE_LBCLICK) == 0 || (result & UI_MOUSEPROC_INREGION) == 0 || !TakeCapture())
            return result;
        // Sent on the press, not the release; the receiver may release the area, so only the local
        // result is used afterwards.
        NotifyParent25(UIMSG_BUTTON_CLICK);
        return result | UI_MOUSEPROC_DONESOMETHING;
    }

    internal override void CopyFrom(CQ7UIBase source)
    {
        // The source must be an area too, or the cast below throws.
        base.CopyFrom(source);
        m_eAreaType = ((CQ7UIArea)source).m_eAreaType;
    }

    protected override void SetPayload(UifPayload payload)
    {
        if (payload is UifArea area)
            m_eAreaType = area.AreaType;
    }
}
