/*
 * Turns the game's draw calls into objects that stay up between frames. Rendered stamps a window
 * or loose picture with the current frame number, and opens the window if it is closed.
 * HideUndrawn, the last step of EndOfFrame, closes or switches off whatever has an old stamp. A
 * picture without a node gets one from AdHocRendered when first drawn; later draws find that node
 * and only stamp it and switch it on.
 */
using System.Numerics;

namespace Velquor.View;

// The end of a frame, and what shows only as long as the game draws it: message boxes, tooltips, loose pictures and the pointer.
public sealed partial class PortBridge
{
    private const int CursorOrder = 32000;

    // The frames in which windows and loose pictures were last drawn.
    private readonly Dictionary<PortBridgeWindow, int> _explicitFrames = [];
    /// <summary>
    /// Filled and emptied within HideUndrawn, so that CloseExplicit runs only after the walk over
    /// _explicitFrames has ended.
    /// </summary>
    private readonly List<PortBridgeWindow> _explicitClose = [];
    private readonly Dictionary<Node, int> _adhocFrames = [];
    private Node? _cursorNode;

    /// <summary>Whether the game draws a pointer of its own.</summary>
    public static bool SoftCursorVisible => Current?._cursorNode is { Go: { Alive: true, ActiveInTree: true }, Img: { Enabled: true, Sprite: { Alive: true } } };

    /// <summary>Does what has gathered in the frame, always in this order.</summary>
    internal void EndOfFrame()
    {
        using (VelquorMarkers.Sample(VelquorMarkers.BridgeLists))
            FlushLists();
        if (_syncReq.Count > 0)
        {
            using (VelquorMarkers.Sample(VelquorMarkers.BridgeSync))
                FlushSyncFromNative();
        }
        using var rest = VelquorMarkers.Sample(VelquorMarkers.BridgeRest);
        FlushPortMoves();
        FlushSubVisibility();
        FlushCodeOpen();
        SettleCopies();
        HideUndrawn();
    }

    public void Rendered(CQ7UIBase control)
    {
        if (!Find(control, out var node))
        {
            // Of controls without a node, only the pointer's pictures and visible images without a
            // parent get one.
            if (control is CQ7UIImage image && (control.m_pParent is CGameCursor || control is { m_pParent: null, m_bVisible: true }))
                AdHocRendered(image, control.m_pParent != null);
            return;
        }
        if (node.AdHoc)
        {
            // Stamped even while invisible, but switched on only when visible.
            _adhocFrames[node] = Clock.Frame;
            if (control.m_bVisible)
                node.Go.Active = true;
            if (control.m_pParent is CGameCursor)
                _cursorNode = node;
            return;
        }
        // Without a stamp, an open window closes by itself.
        if (node.Window is not { } window || !control.m_bVisible || control is CQ7UITooltip { IsShowing25: false })
            return;
        _explicitFrames[window] = Clock.Frame;
        if (!window.IsOpen)
            window.OpenExplicit();
    }

    private void HideUndrawn()
    {
        // One missed frame is forgiven: what was drawn last in frame 10 stays through 11 and goes
        // at the end of 12.
        var since = Clock.Frame - 1;
        foreach ((var node, var drawn) in _adhocFrames)
        {
            if (drawn < since)
                node.Go.Active = false;
        }
        foreach ((var window, var drawn) in _explicitFrames)
        {
            if (drawn < since)
                _explicitClose.Add(window);
        }
        foreach (var window in _explicitClose)
        {
            _explicitFrames.Remove(window);
            if (window && window.IsOpen)
                window.CloseExplicit();
        }
        _explicitClose.Clear();
    }

    // A picture that belongs to no window is shown below the one that draws it.
    private void AdHocRendered(CQ7UIImage img, bool cursor)
    {
        // HostNodeOf skips ad hoc nodes, so one loose picture never hangs below another.
        var parent = cursor ? null : HostNodeOf(UiDraw.Owner);
        var host = parent?.Rt ?? Set.Layers[(int)(cursor ? UiLayer.Top : UiLayer.Overlay)];
        // A texture "ui\a.dxt" gives "ui_a".
        var name = img.m_szTexFN.Length > 0 ? Path.ChangeExtension(img.m_szTexFN.Replace('\\', '/').Replace('/', '_'), null) : img.GetType().Name;
        var rect = new Entity("adhoc:" + name, host.Entity, rect: true).Rect!;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = s_topLeft;
        var shown = rect.Entity.Add<GuiImage>();
        // Stays disabled until Apply has a sprite, which may still be loading.
        shown.Hits = shown.Enabled = false;
        if (cursor)
        {
            var canvas = rect.Entity.Add<GuiCanvas>();
            (canvas.OwnOrder, canvas.Order) = (true, CursorOrder);
        }
        var node = Map(img, rect.Entity, parent);
        // Set before the two calls below, since RegionChanged and ImageChanged choose their
        // branches by these flags.
        node.Dynamic = node.AdHoc = true;
        RegionChanged(img);
        ImageChanged(img);
        _adhocFrames[node] = Clock.Frame;
        if (cursor)
            _cursorNode = node;
        EnsureTicker();
    }
}
