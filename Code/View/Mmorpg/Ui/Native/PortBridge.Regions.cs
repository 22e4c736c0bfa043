using System.Numerics;
using System.Runtime.CompilerServices;
using static Velquor.Core.Q7UIDef;

namespace Velquor.View;

// Places: the game moves a control, and its object follows. The game counts from the top left of its screen, y down.
public sealed partial class PortBridge
{
    // Fillings move by less than anybody sees while their bars grow; squared.
    private const float SmallestFillStep = 0.01f;

    // Where the filling of each bar was at first: the size of its bar, its place and its own size.
    private static readonly ConditionalWeakTable<RectNode, float[]> s_fillBase = [];

    // The windows that the game moves with the mouse.
    private readonly List<PortBridgeWindow> _portMoving = [];

    public void RegionChanged(CQ7UIBase control)
    {
        if (_syncFromNative || !Find(control, out var node))
            return;
        var region = control.m_rcRegion;
        var size = new Vector2(control.GetWidth(), control.GetHeight());
        if (node.Window)
        {
            MoveWindow(node, new Vector2(region.left, -region.top), size);
            return;
        }
        if (node.SubRoot && PlatformUi.For(Set.Set)?.OnSubWindowMoved(node.SubRoot, node.Rt, control, (int)size.X, (int)size.Y) == true)
            return;
        if (node is { AdHoc: true, Parent: null })
        {
            Place(node.Rt, new Vector2(region.left, -region.top), size);
            return;
        }
        if (node.Img && node.Parent is { } bar && bar.Prog?.fill == node.Img)
        {
            PlaceFill(node, bar);
            return;
        }
        if (KeepsDesign(node))
            return;
        if (node.Dynamic && node.Img)
            UpdateMaskHost(node, region);
        if (!IsPinned(node.Rt) && IsNativeHandle(node.Rt))
            return;
        var around = (node.MaskHost ?? node.Parent)?.Ui.m_rcRegion ?? default;
        var before = node.Rt.Pos;
        PlaceIn(node.Rt, region, around, size);
        // A region alone leaves the children where they are on the screen.
        if (node.Rt.Pos != before)
            SyncChildren(node);
    }

    /// <summary>Where something is dragged, on the windows' screen.</summary>
    private _POINT PointerDesign()
    {
        if (TessunGame.DebugMouseClient is { } set)
            return new _POINT((int)set.X, (int)set.Y);
        if (!GuiMath.ScreenToLocal(WindowsLayer, UiDragIcon.For(Set).Place, out var local))
            return default;
        return new _POINT(Whole(local.X + Set.DesignW / 2), Whole(Set.DesignH / 2 - local.Y));
    }

    /// <summary>The same point as the game's window under it sees it, which may stand elsewhere than the engine's.</summary>
    private _POINT DesignToPort(_POINT p)
    {
        var world = Vector3.Transform(new Vector3(p.x - Set.DesignW / 2, Set.DesignH / 2 - p.y, 0), WindowsLayer.Entity.ToWorld);
        for (var i = Set.OpenWindows.Count - 1; i >= 0; i--)
        {
            if (Set.OpenWindows[i] is not PortBridgeWindow { Port: { } port, Entity.ActiveInTree: true } window)
                continue;
            var rect = window.Rect.Rect;
            if (!GuiMath.ScreenToLocal(window.Rect, new Vector2(world.X, world.Y), out var local) || !rect.Contains(local))
                continue;
            return new _POINT(port.m_rcRegion.left + Whole(local.X - rect.X), port.m_rcRegion.top + Whole(rect.Max.Y - local.Y));
        }
        return p;
    }

    private RectNode WindowsLayer => Set.Layers[(int)UiLayer.Windows];

    // A window that the player has let go stays where it is, also the next time, but on the screen: beyond its edge nobody could take hold of it again.
    private void FlushPortMoves()
    {
        for (var i = _portMoving.Count - 1; i >= 0; i--)
        {
            var window = _portMoving[i];
            if (window && window.Port is { m_eState: UI_STATE_COMMON_MOVE })
                continue;
            _portMoving.RemoveAt(i);
            if (!window || window.Port is not { } port)
                continue;
            CGameProcedure.ClampToScreen(port);
            Set.OnUserMoved(window);
            if (UiHost.Instance)
                UiHost.Instance.StoreWindowLayout(port);
        }
    }

    private void MoveWindow(Node node, Vector2 at, Vector2 size)
    {
        var window = node.Window!;
        var moved = node.Rt.Pos != at;
        if (!moved && node.Rt.Size == size)
            return;
        Place(node.Rt, at, size);
        if (moved)
        {
            if (!IsRefWindow(window))
                SyncChildren(node);
            if (UiNative25.PortMouse && node.Ui.m_eState == UI_STATE_COMMON_MOVE && !_portMoving.Contains(window))
            {
                _portMoving.Add(window);
                EnsureTicker();
            }
        }
        if (window.IsOpen)
            PlatformUi.For(Set.Set)?.OnWindowMoved(window);
    }

    // The filling keeps its share of a bar that grows.
    private static void PlaceFill(Node node, Node bar)
    {
        if (IsRefWindow(WindowOf(node)) || UnderRefSub(node))
            return;
        float width = bar.Ui.GetWidth(), height = bar.Ui.GetHeight();
        if (width < 1 || height < 1)
            return;
        var rt = node.Rt;
        var first = s_fillBase.GetValue(rt, rt => [width, height, rt.Pos.X, rt.Pos.Y, rt.Size.X, rt.Size.Y]);
        if (!IsPinned(rt))
            return;
        var grown = new Vector2(width / first[0], height / first[1]);
        Vector2 at = grown * new Vector2(first[2], first[3]), size = grown * new Vector2(first[4], first[5]);
        if (Vector2.DistanceSquared(rt.Pos, at) > SmallestFillStep)
            rt.Pos = at;
        if (Vector2.DistanceSquared(rt.Size, size) > SmallestFillStep)
            rt.Size = size;
    }

    // Newer designs keep the places of all that they brought along, but for the parts of bars.
    private static bool KeepsDesign(Node node) =>
        node is { Dynamic: false, AdHoc: false, Clone: false, Meta: not null } && !UnderClone(node) && !UnderScroll(node) && (IsRefWindow(WindowOf(node)) || UnderRefSub(node));

    private static void PlaceIn(RectNode rt, in _RECT region, in _RECT around, Vector2 size)
    {
        var at = new Vector2(region.left - around.left, around.top - region.top);
        // Whatever is not held at its corner is held in its middle.
        if (rt.Pivot != s_topLeft)
            at += new Vector2(size.X, -size.Y) / 2;
        Place(rt, at, size);
    }

    private static void Place(RectNode rt, Vector2 at, Vector2 size) => (rt.Pos, rt.Size) = (at, size);

    // Whether the object has a size of its own, and not one that follows its parent's.
    private static bool IsPinned(RectNode rt) => rt.AnchorMin == rt.AnchorMax;

    private static int Whole(float value) => (int)MathF.Round(value);
}
