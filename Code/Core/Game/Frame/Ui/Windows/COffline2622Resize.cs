using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>Lets the player pull a window larger or smaller at a grip.</summary>
/// <remarks>
/// What takes more than half of the window's width or height is stretched with it. Buttons, everything smaller and the
/// controls named to keep their size stay at their distance from the nearer edge.
/// </remarks>
/// <param name="window">The window.</param>
/// <param name="grip">What the player pulls.</param>
/// <param name="gripLeft">Whether the left edge moves, and not the right one.</param>
/// <param name="maxWidthShare">The largest width, as a share of the screen's.</param>
/// <param name="onResized">Run after each change.</param>
/// <param name="keepSize">Controls that never stretch.</param>
public sealed class COffline2622Resize(
    CQ7UIBase window, CQ7UIBase? grip, bool gripLeft, float maxWidthShare, Action? onResized, params CQ7UIBase?[] keepSize)
{
    private const float LargestHeightShare = 0.7f;
    private const int LargestHeight = 860;
    private const int Touching = 3;

    // The window as it was when the drag began; null while nothing is dragged.
    private Place? _start;
    private _POINT _from;
    private bool _gripTop;
    private CQ7UIBase? _linked;
    private int _edge;
    private bool _isLinkedAtEdge;

    /// <summary>A window that moves along when it lies at the edge that is pulled.</summary>
    public CQ7UIBase? LinkedWindow;

    /// <summary>How far left that window may be pushed; without this, to the screen's edge.</summary>
    public Func<int>? LinkedEdge;

    /// <summary>The window cannot become smaller than this.</summary>
    public _SIZE MinSize;

    /// <summary>Whether the player pulls it now.</summary>
    public bool IsDragging => _start != null;

    /// <summary>Gives the window a size as if the player had pulled it there. Its lower left corner stays.</summary>
    public void SetSize(int width, int height)
    {
        var before = window.m_rcRegion;
        var to = before with { right = before.left + LimitWidth(width), top = before.bottom - LimitHeight(height) };
        if (to == before)
            return;
        Lay(new Place(window), to);
        onResized?.Invoke();
    }

    /// <summary>Handles the mouse; true while the drag takes it.</summary>
    public bool MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (_start == null)
        {
            if ((flags & UI_MOUSE_LBCLICK) == 0 || grip is not { m_bVisible: true } || !grip.IsIn(current.x, current.y))
                return false;
            Begin(current);
            return true;
        }
        if ((flags & UI_MOUSE_LBDOWN) != 0)
        {
            Resize(current);
            return true;
        }
        _start = null;
        grip?.GiveCaptureBack();
        return true;
    }

    private void Begin(_POINT pointer)
    {
        var region = window.m_rcRegion;
        // From now on the window gets the mouse wherever the pointer is.
        grip!.TakeCapture();
        _from = pointer;
        _start = new Place(window);
        _gripTop = grip.m_rcRegion.top + grip.m_rcRegion.bottom < region.top + region.bottom;
        _linked = null;
        if (LinkedWindow is not { m_bVisible: true } other)
            return;
        var gap = gripLeft ? region.left - other.m_rcRegion.right : other.m_rcRegion.left - region.right;
        if (Math.Abs(gap) <= Touching && other.m_rcRegion.top < region.bottom && other.m_rcRegion.bottom > region.top)
            _linked = other;
        _edge = LinkedEdge?.Invoke() ?? 0;
        _isLinkedAtEdge = other.m_rcRegion.left <= _edge;
    }

    private void Resize(_POINT pointer)
    {
        var from = _start!.Region;
        int dx = pointer.x - _from.x, dy = pointer.y - _from.y;
        var width = LimitWidth(from.right - from.left + (gripLeft ? -dx : dx));
        var height = LimitHeight(from.bottom - from.top + (_gripTop ? -dy : dy));
        var to = from;
        if (gripLeft)
            to.left = to.right - width;
        else
            to.right = to.left + width;
        if (_gripTop)
            to.top = to.bottom - height;
        else
            to.bottom = to.top + height;

        var before = window.m_rcRegion;
        // A linked window at its edge stays there, and this one changes on the other side, as far as the screen goes.
        var beyond = !gripLeft || _linked == null ? 0
            : Math.Min(Math.Max(0, CQ7Base.s_CameraData.vp.Width - to.right),
                _isLinkedAtEdge ? from.left - to.left : Math.Max(0, before.left - to.left - Math.Max(0, _linked.m_rcRegion.left - _edge)));
        (to.left, to.right) = (to.left + beyond, to.right + beyond);
        if (to == before)
            return;
        Lay(_start, to);
        _linked?.MoveOffset(gripLeft ? to.left - before.left : to.right - before.right, 0);
        onResized?.Invoke();
    }

    private int LimitWidth(int width) => Limit(width, MinSize.cx, (int)(maxWidthShare * CQ7Base.s_CameraData.vp.Width));

    private int LimitHeight(int height) =>
        Limit(height, MinSize.cy, (int)Math.Min(LargestHeightShare * CQ7Base.s_CameraData.vp.Height, LargestHeight));

    private static int Limit(int size, int least, int most) => Math.Max(Math.Max(1, least), Math.Min(size, most));

    // From the innermost outwards: bars and lists put their parts in place when their own region changes.
    private void Lay(Place place, _RECT to)
    {
        foreach (var child in place.Children)
        {
            var fix = child.Control is CQ7UIButton || keepSize.Contains(child.Control);
            Lay(child, Moved(child.Region, place.Region, to, fix));
        }
        if (place.Control.m_rcRegion != to)
            place.Control.SetRegion(to);
        if (place.Movable != default)
            place.Control.m_rcMovable = Moved(place.Movable, place.Region, to, fix: false);
    }

    private static _RECT Moved(_RECT part, _RECT from, _RECT to, bool fix)
    {
        (var left, var right) = Moved(part.left, part.right, from.left, from.right, to.left, to.right, fix);
        (var top, var bottom) = Moved(part.top, part.bottom, from.top, from.bottom, to.top, to.bottom, fix);
        return new _RECT(left, top, right, bottom);
    }

    private static (int Start, int End) Moved(int start, int end, int fromStart, int fromEnd, int toStart, int toEnd, bool fix)
    {
        int atStart = toStart - fromStart, atEnd = toEnd - fromEnd;
        if (!fix && 2 * (end - start) > fromEnd - fromStart)
            return (start + atStart, end + atEnd);
        var by = start - fromStart <= fromEnd - end ? atStart : atEnd;
        return (start + by, end + by);
    }

    private sealed class Place(CQ7UIBase control)
    {
        public readonly CQ7UIBase Control = control;
        public readonly _RECT Region = control.m_rcRegion;
        public readonly _RECT Movable = control.m_rcMovable;
        public readonly Place[] Children = [.. control.m_Children.Select(child => new Place(child))];
    }
}
