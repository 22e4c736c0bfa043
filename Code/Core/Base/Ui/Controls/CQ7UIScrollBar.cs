using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>A track bar with a button at each end. One that stands upright scrolls a list, and shows only while that hides something.</summary>
public class CQ7UIScrollBar : CQ7UIBase
{
    private CQ7UIButton? _back, _forward;
    private UifRange? _range;
    private UiHoldRepeat _repeat;
    // What the layout or the window says. Even so an upright bar hides while there is nothing to scroll.
    private bool _isWanted = true;
    // The button has stepped while it was held, so its click at the end is no step of its own.
    private bool _repeated;

    /// <summary>How far a button or the wheel moves the bar.</summary>
    public int m_iLineSize = 1;

    /// <summary>The track between the buttons; null for a layout without one.</summary>
    public CQ7UITrackBar? m_pTrackBarRef { get; private set; }

    public CQ7UIScrollBar() => m_eType = UiNodeType.ScrollBar;

    /// <summary>Sets the range; one that ends before it begins is empty.</summary>
    public void SetRange(int minimum, int maximum)
    {
        m_pTrackBarRef?.SetRange(minimum, maximum);
        SetVisibleWithNoSound(_isWanted);
    }

    /// <summary>Sets the end of the range alone.</summary>
    public void SetRangeMax(int maximum) => SetRange(GetMinPos(), maximum);

    /// <summary>Moves to a position, which is brought into the range.</summary>
    public void SetCurrentPos(int position) => m_pTrackBarRef?.SetCurrentPos(position);

    /// <summary>Sets how far a click beside the thumb moves it.</summary>
    public void SetPageSize(int size)
    {
        if (m_pTrackBarRef != null)
            m_pTrackBarRef.m_iPageSize = size;
    }

    /// <summary>The position, 0 without a track.</summary>
    public int GetCurrentPos() => m_pTrackBarRef?.m_iCurPos ?? 0;

    /// <summary>The start of the range, 0 without a track.</summary>
    public int GetMinPos() => m_pTrackBarRef?.m_iMinPos ?? 0;

    /// <summary>The end of the range, 0 without a track.</summary>
    public int GetMaxPos() => m_pTrackBarRef?.m_iMaxPos ?? 0;

    /// <summary>Whether there is something to scroll. A bar that lies flat sets a value.</summary>
    internal bool ScrollsList => IsUpright && GetMaxPos() > GetMinPos();

    private bool IsUpright => GetHeight() > GetWidth();

    private bool HasUse => !IsUpright || ScrollsList;

    public override void SetVisible(bool visible)
    {
        _isWanted = visible;
        base.SetVisible(visible && HasUse);
    }

    public override void SetVisibleWithNoSound(bool visible, bool work = false, bool refocus = false)
    {
        _isWanted = visible;
        base.SetVisibleWithNoSound(visible && HasUse, work, refocus);
    }

    /// <summary>Sets the region; the buttons stay at its ends, the track takes what is between them.</summary>
    public override void SetRegion(_RECT region)
    {
        base.SetRegion(region);
        // The engine's bar places its parts itself.
        if (IsNative25)
            return;
        var upright = IsUpright;
        int back = Length(_back, upright), forward = Length(_forward, upright);
        _back?.SetPos(region.left, region.top);
        if (upright)
        {
            _forward?.SetPos(region.left, region.bottom - forward);
            m_pTrackBarRef?.SetRegion(new _RECT(region.left, region.top + back, region.right, region.bottom - forward));
        }
        else
        {
            _forward?.SetPos(region.right - forward, region.top);
            m_pTrackBarRef?.SetRegion(new _RECT(region.left + back, region.top, region.right - forward, region.bottom));
        }
    }

    public override void LinkChildren25()
    {
        m_pTrackBarRef = null;
        _back = null;
        _forward = null;
        foreach (var child in m_Children)
        {
            if (child is CQ7UITrackBar track)
                m_pTrackBarRef = track;
            else if (child is CQ7UIButton { m_dwReserved: 0 } back)
                _back = back;
            else if (child is CQ7UIButton forward)
                _forward = forward;
        }
        SetVisibleWithNoSound(m_bVisible); // as the layout has it
        if (_range == null)
            return;
        SetRange(_range.Minimum, _range.Maximum);
        SetCurrentPos(_range.Position);
        SetPageSize(Math.Max(1, _range.Page));
        m_iLineSize = Math.Max(1, _range.Line);
        _range = null;
    }

    public override void Release()
    {
        base.Release();
        m_pTrackBarRef = null;
        _back = null;
        _forward = null;
        _range = null;
        _isWanted = true;
        m_iLineSize = 1;
        _repeated = false;
    }

    public override void Tick()
    {
        base.Tick();
        var held = s_pMouseCapture25 as CQ7UIButton;
        if (held != _back && held != _forward)
            held = null;
        if (held == null)
            _repeated = false;
        var steps = _repeat.Tick(held?.IsIn(s_ptMouse25.x, s_ptMouse25.y) == true ? held : null, s_fSecPerFrm);
        if (steps == 0)
            return;
        _repeated = true;
        Step(held == _back ? -steps : steps);
    }

    public override bool ReceiveMessage(CQ7UIBase sender, uint message)
    {
        if (sender == m_pTrackBarRef && message == UIMSG_TRACKBAR_POS)
        {
            NotifyParent25(UIMSG_SCROLLBAR_POS);
            return true;
        }
        if (message != UIMSG_BUTTON_CLICK || sender != _back && sender != _forward)
            return base.ReceiveMessage(sender, message);
        var repeated = _repeated;
        _repeated = false;
        if (!repeated)
            Step(sender == _back ? -1 : 1);
        return true;
    }

    public override bool OnMouseWheelEvent(int delta)
    {
        Step(WheelLines(delta));
        return true;
    }

    /// <summary>Moves the bar by lines for the player, who is reported when it has moved.</summary>
    internal void Step(int lines) => m_pTrackBarRef?.MoveTo((int)Math.Clamp(GetCurrentPos() + (long)lines * m_iLineSize, int.MinValue, int.MaxValue));

    internal override void CopyFrom(CQ7UIBase source)
    {
        base.CopyFrom(source);
        var bar = (CQ7UIScrollBar)source;
        m_bVisible = bar._isWanted;
        m_iLineSize = bar.m_iLineSize;
    }

    protected override void SetPayload(UifPayload payload)
    {
        if (payload is UifRange range)
            _range = range;
    }

    private static int Length(CQ7UIButton? button, bool upright) => button == null ? 0 : upright ? button.GetHeight() : button.GetWidth();
}
