using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A thumb on a track, upright when the bar is higher than wide.</summary>
/// <remarks>The thumb is the image child with 1 in its reserved number, or the only one.</remarks>
public class CQ7UITrackBar : CQ7UIBase
{
    private const int Thumb = 1;

    // Where in the thumb it was taken; null while it is not dragged.
    private int? _grip;

    public int m_iMinPos { get; private set; }
    public int m_iMaxPos { get; private set; } = 100;
    public int m_iCurPos { get; private set; }

    /// <summary>How far a click beside the thumb moves it.</summary>
    public int m_iPageSize = 10;

    /// <summary>The picture that moves; null for a bar without one.</summary>
    public CQ7UIImage? m_pThumbRef { get; private set; }

    public CQ7UITrackBar() => m_eType = UiNodeType.TrackBar;

    private bool IsUpright => GetHeight() > GetWidth();

    /// <summary>Sets the range; one that ends before it begins is empty.</summary>
    public void SetRange(int minimum, int maximum)
    {
        m_iMinPos = minimum;
        m_iMaxPos = Math.Max(minimum, maximum);
        SetCurrentPos(m_iCurPos);
    }

    /// <summary>Moves the thumb to a position, which is brought into the range.</summary>
    public void SetCurrentPos(int position)
    {
        m_iCurPos = Math.Clamp(position, m_iMinPos, m_iMaxPos);
        UpdateThumbPos();
    }

    public override void SetRegion(_RECT region)
    {
        base.SetRegion(region);
        UpdateThumbPos();
    }

    /// <summary>Puts the thumb where the position says.</summary>
    public void UpdateThumbPos()
    {
        if (m_pThumbRef is { } thumb)
        {
            var way = Room(thumb);
            var at = m_iMaxPos > m_iMinPos ? (int)((long)way * (m_iCurPos - m_iMinPos) / ((long)m_iMaxPos - m_iMinPos)) : 0;
            if (IsUpright)
                thumb.SetPos(m_rcRegion.left + (GetWidth() - thumb.GetWidth()) / 2, m_rcRegion.top + at);
            else
                thumb.SetPos(m_rcRegion.left + at, m_rcRegion.top + (GetHeight() - thumb.GetHeight()) / 2);
        }
        if (UiNative25.Active)
            UiNative25.TrackChanged?.Invoke(this);
    }

    public override void LinkChildren25()
    {
        m_pThumbRef = null;
        var images = 0;
        foreach (var child in m_Children)
        {
            if (child is not CQ7UIImage image)
                continue;
            images++;
            if (m_pThumbRef == null || image.m_dwReserved == Thumb)
                m_pThumbRef = image;
        }
        if (images > 1 && m_pThumbRef?.m_dwReserved != Thumb)
            m_pThumbRef = null;
        UpdateThumbPos();
    }

    public override void Release()
    {
        base.Release();
        m_iMinPos = 0;
        m_iMaxPos = 100;
        m_iCurPos = 0;
        m_iPageSize = 10;
        m_pThumbRef = null;
        _grip = null;
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (!m_bVisible)
            return UI_MOUSEPROC_NONE;
        var result = RegionBits(current, previous);
        ShowTooltip(result);
        if (HasCapture)
        {
            var grip = _grip;
            if ((flags & UI_MOUSE_LBCLICKED) != 0)
            {
                GiveCaptureBack();
                _grip = null;
            }
            if (grip != null)
                MoveTo(PositionAt(Along(current) - grip.Value));
            return result | UI_MOUSEPROC_DONESOMETHING;
        }
        if ((flags & UI_MOUSE_LBCLICK) == 0 || (result & UI_MOUSEPROC_INREGION) == 0 || !TakeCapture())
            return result;

        _grip = null;
        if (m_pThumbRef is { } thumb)
        {
            var start = IsUpright ? thumb.m_rcRegion.top : thumb.m_rcRegion.left;
            var end = IsUpright ? thumb.m_rcRegion.bottom : thumb.m_rcRegion.right;
            var at = IsUpright ? current.y : current.x;
            if (at >= start && at <= end)
                _grip = at - start;
            else
                MoveTo(m_iCurPos + (at < start ? -m_iPageSize : m_iPageSize));
        }
        return result | UI_MOUSEPROC_DONESOMETHING;
    }

    /// <summary>Moves the thumb for the player, who is reported when it has moved.</summary>
    internal void MoveTo(int position)
    {
        var before = m_iCurPos;
        SetCurrentPos(position);
        if (m_iCurPos != before)
            NotifyParent25(UIMSG_TRACKBAR_POS);
    }

    protected override void OnCaptureLost() => _grip = null;

    internal override void CopyFrom(CQ7UIBase source)
    {
        base.CopyFrom(source);
        var bar = (CQ7UITrackBar)source;
        m_iMinPos = bar.m_iMinPos;
        m_iMaxPos = bar.m_iMaxPos;
        m_iCurPos = bar.m_iCurPos;
        m_iPageSize = bar.m_iPageSize;
    }

    protected override void SetPayload(UifPayload payload)
    {
        if (payload is not UifRange range)
            return;
        m_iMinPos = range.Minimum;
        m_iMaxPos = Math.Max(range.Minimum, range.Maximum);
        m_iCurPos = Math.Clamp(range.Position, m_iMinPos, m_iMaxPos);
        m_iPageSize = Math.Max(1, range.Page);
    }

    // The pixels that the thumb can move by.
    private int Room(CQ7UIImage thumb) => Math.Max(0, IsUpright ? GetHeight() - thumb.GetHeight() : GetWidth() - thumb.GetWidth());

    private int Along(_POINT point) => IsUpright ? point.y - m_rcRegion.top : point.x - m_rcRegion.left;

    private int PositionAt(int pixel)
    {
        var room = m_pThumbRef == null ? 0 : Room(m_pThumbRef);
        if (room == 0)
            return m_iCurPos;
        var ratio = Math.Clamp((double)pixel / room, 0, 1);
        return (int)Math.Round(m_iMinPos + ratio * ((double)m_iMaxPos - m_iMinPos));
    }
}
