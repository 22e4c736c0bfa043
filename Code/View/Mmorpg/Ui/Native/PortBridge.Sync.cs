using System.Numerics;

namespace Velquor.View;

// Places, the other way round: code moved the objects of a window, and the game's controls follow at the end of the frame.
public sealed partial class PortBridge
{
    private readonly HashSet<UiWindow> _syncReq = [];
    private readonly List<UiWindow> _syncTmp = [];
    private readonly Dictionary<UiWindow, int> _syncMk = [];

    // While it is set, the controls' region events are ignored.
    private bool _syncFromNative;

    // Of one sync: where each object stands on the game's screen, by how much the first child of each node has moved, and by how much a node itself.
    private readonly Dictionary<RectNode, Vector2> _sKatki87 = new(256);
    private readonly Dictionary<Node, _POINT> _sDelta87 = [], _ownMoves = [];

    // The controls that came later, and the areas that show, with their regions before it.
    private readonly List<(Node Node, _RECT Before)> _sDyn87 = [], _sAreaOld87 = [];

    /// <summary>Has the game's controls follow the objects of a window at the end of the frame.</summary>
    public void RequestSyncFromNative(UiWindow? w)
    {
        if (w && _syncReq.Add(w))
            EnsureTicker();
    }

    private void FlushSyncFromNative()
    {
        _syncTmp.AddRange(_syncReq);
        _syncReq.Clear();
        foreach (var window in _syncTmp)
        {
            if (!window)
                continue;
            using var sample = VelquorMarkers.Sample(SyncMarker(window));
            try
            {
                SyncPortFromNative(window);
            }
            catch (Exception e)
            {
                Log.error("The controls of {} could not follow its objects: {}", window.Id, e);
            }
        }
        _syncTmp.Clear();
    }

    private int SyncMarker(UiWindow window)
    {
        if (!_syncMk.TryGetValue(window, out var marker))
            _syncMk[window] = marker = Profiler.Marker("Velquor.Ui.Sync." + window.Name);
        return marker;
    }

    private void SyncPortFromNative(UiWindow window)
    {
        if (_syncFromNative)
            return;
        _sKatki87.Clear();
        _sDelta87.Clear();
        _ownMoves.Clear();
        _sDyn87.Clear();
        _sAreaOld87.Clear();
        _syncFromNative = true;
        try
        {
            foreach (var node in WindowNodes(window))
            {
                if (!node.Go || node.AdHoc)
                    continue;
                if (node.Dynamic)
                    _sDyn87.Add((node, node.Ui.m_rcRegion));
                else
                    FollowObject(node, window.Rect);
            }
            foreach ((var node, var before) in _sDyn87)
                FollowDesign(node, before);
        }
        finally
        {
            _syncFromNative = false;
        }
        foreach ((var node, var before) in _sDyn87)
        {
            // An object counts from its parent's corner, which may have moved alone.
            if (node.Ui.m_rcRegion != before || node.Parent is { } parent && _ownMoves.GetValueOrDefault(parent) != default)
                RegionChanged(node.Ui);
        }
    }

    private void FollowObject(Node node, RectNode window)
    {
        var ui = node.Ui;
        var before = ui.m_rcRegion;
        if (ui is CQ7UIArea && node.Go.ActiveInTree)
            _sAreaOld87.Add((node, before));
        // What follows its parent's size has no region of its own, and neither has a part of a bar.
        if (!IsPinned(node.Rt) || node.Prog && node.Parent?.Prog)
            return;
        Vector2 at = OnScreen(node.Rt, window), size = node.Rt.Rect.Size;
        var region = new _RECT(Whole(at.X), Whole(at.Y), Whole(at.X + size.X), Whole(at.Y + size.Y));
        if (region == before)
            return;
        var by = new _POINT(region.left - before.left, region.top - before.top);
        if (node is { Parent: { } parent, Window: null } && !node.Go.Get<UiWindowRoot>())
            _sDelta87.TryAdd(parent, by);
        _ownMoves[node] = by;
        ui.SetRegion(region);
    }

    // Where the top left corner of an object lies, with y down. Scales do not count: the game knows of none.
    private Vector2 OnScreen(RectNode rt, RectNode window)
    {
        if (_sKatki87.TryGetValue(rt, out var known))
            return known;
        var at = new Vector2(rt.OffsetMin.X, -rt.OffsetMax.Y);
        if (rt != window && rt.Entity.Parent?.Rect is { } around)
            at += OnScreen(around, window) + around.Rect.Size * new Vector2(rt.AnchorMin.X, 1 - rt.AnchorMax.Y);
        return _sKatki87[rt] = at;
    }

    // What the game's code put beside the design goes with it.
    private void FollowDesign(Node node, in _RECT before)
    {
        var ui = node.Ui;
        if (ui is CQ7UIIcon && ui.m_pParent?.m_eState == Q7UIDef.UI_STATE_ICON_MOVING)
            return; // the player holds it
        if (ui is CQ7UIIcon && AreaOf(before) is { } area)
        {
            PutInto(ui, before, area.Ui.m_rcRegion);
        }
        else if (node.Parent is { } parent && (_sDelta87.TryGetValue(parent, out var by) || !HoldsDesign(parent) && _ownMoves.TryGetValue(parent, out by)) && by != default)
        {
            ui.SetRegion(new _RECT(before.left + by.x, before.top + by.y, before.right + by.x, before.bottom + by.y));
        }
        _ownMoves[node] = new _POINT(ui.m_rcRegion.left - before.left, ui.m_rcRegion.top - before.top);
    }

    // Only what has no such part goes by its own place, like a text with pictures in it.
    private bool HoldsDesign(Node parent)
    {
        foreach (var child in parent.Ui.m_Children)
        {
            if (_nodes.TryGetValue(child, out var node) && !node.Dynamic)
                return true;
        }
        return false;
    }

    // The smallest of the areas that an icon lay in, as far as its size suits the icon's.
    private Node? AreaOf(in _RECT icon)
    {
        int x = (icon.left + icon.right) / 2, y = (icon.top + icon.bottom) / 2;
        float width = icon.right - icon.left, height = icon.bottom - icon.top;
        Node? best = null;
        var smallest = int.MaxValue;
        foreach ((var node, var area) in _sAreaOld87)
        {
            int w = area.right - area.left, h = area.bottom - area.top;
            if (x < area.left || x >= area.right || y < area.top || y >= area.bottom || w < width / 2 || w > 2 * width || h < height / 2 || h > 2 * height || w * h >= smallest)
                continue;
            (best, smallest) = (node, w * h);
        }
        return best;
    }

    private static void PutInto(CQ7UIBase icon, in _RECT before, in _RECT area)
    {
        int width = before.right - before.left, height = before.bottom - before.top;
        int left = (area.left + area.right) / 2 - width / 2, top = (area.top + area.bottom) / 2 - height / 2;
        var region = new _RECT(left, top, left + width, top + height);
        if (region == before)
            return;
        icon.SetRegion(region);
        icon.m_rcMovable = region;
    }

    // The objects below a window that the game has resized or moved go where the game has their controls.
    private void SyncChildren(Node parent)
    {
        foreach (var child in parent.Ui.m_Children)
        {
            if (!_nodes.TryGetValue(child, out var node) || !node.Go || node.Window || node.AdHoc || node.Parent != parent)
                continue;
            if (!KeepsDesign(node) && (IsPinned(node.Rt) || !IsNativeHandle(node.Rt)))
                PlaceIn(node.Rt, child.m_rcRegion, (node.MaskHost ?? parent).Ui.m_rcRegion, new Vector2(child.GetWidth(), child.GetHeight()));
            SyncChildren(node);
        }
    }

    // Whether a bar of the engine places the object itself.
    private static bool IsNativeHandle(RectNode rt)
    {
        for (var above = rt.Entity.Parent; above != null; above = above.Parent)
        {
            if (above.Get<GuiScrollBar>() is { } scroll)
                return scroll.Knob == rt;
            if (above.Get<GuiSlider>() is { } slider)
                return slider.Handle == rt || slider.Fill == rt;
            if (above.Get<UiWindow>())
                return false;
        }
        return false;
    }
}
