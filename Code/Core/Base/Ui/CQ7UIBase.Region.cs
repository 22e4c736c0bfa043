namespace Velquor.Core;

/// <remarks>Places and sizes.</remarks>
public partial class CQ7UIBase
{
    /// <summary>Sets the region alone; children stay where they are.</summary>
    public virtual void SetRegion(_RECT region)
    {
        m_rcRegion = region;
        UiNative25.Sink?.RegionChanged(this);
    }

    /// <summary>Moves the control with all its children; false when there is nothing to move by.</summary>
    public virtual bool MoveOffset(int dx, int dy)
    {
        if (dx == 0 && dy == 0)
            return false;
        m_rcRegion = Offset(m_rcRegion, dx, dy);
        if (m_rcMovable != default)
            m_rcMovable = Offset(m_rcMovable, dx, dy);
        // The hindmost first: what lies on an area finds that in its new place.
        foreach (var child in m_Children.BackToFront)
            child.MoveOffset(dx, dy);
        UiNative25.Sink?.RegionChanged(this);
        return true;
    }

    /// <summary>Moves the control with all its children so that its top-left corner lies there.</summary>
    public virtual void SetPos(int x, int y) => MoveOffset(x - m_rcRegion.left, y - m_rcRegion.top);

    /// <summary>Moves the control with all its children into the middle of the screen.</summary>
    public void SetPosCenter()
    {
        var screen = s_CameraData.vp;
        SetPos(((int)screen.Width - GetWidth()) / 2, ((int)screen.Height - GetHeight()) / 2);
    }

    public _POINT GetPos() => new(m_rcRegion.left, m_rcRegion.top);

    public int GetWidth() => m_rcRegion.right - m_rcRegion.left;

    public int GetHeight() => m_rcRegion.bottom - m_rcRegion.top;

    /// <summary>Sets the size; the top-left corner and the children stay.</summary>
    public void SetSize(int width, int height) =>
        SetRegion(new _RECT(m_rcRegion.left, m_rcRegion.top, m_rcRegion.left + width, m_rcRegion.top + height));

    /// <summary>Whether a point lies in the region, all four edges included.</summary>
    public bool IsIn(int x, int y) => Contains(m_rcRegion, new _POINT(x, y));

    internal static bool Contains(in _RECT region, _POINT point) =>
        point.x >= region.left && point.x <= region.right && point.y >= region.top && point.y <= region.bottom;

    internal static _RECT Offset(in _RECT region, int dx, int dy) =>
        new(region.left + dx, region.top + dy, region.right + dx, region.bottom + dy);
}
