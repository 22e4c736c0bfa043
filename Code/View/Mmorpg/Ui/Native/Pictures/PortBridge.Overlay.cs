using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Velquor.View;

// Where the things go that the game's windows draw by themselves.
public sealed partial class PortBridge
{
    // The control that drew last, with its node; both hold for one frame.
    private CQ7UIBase? _ohOwner;
    private Node? _ohNode;
    private int _ohFrame = -1;

    /// <summary>Whether the engine shows a control.</summary>
    public bool IsBridged(CQ7UIBase? ui) => ui != null && _nodes.ContainsKey(ui);

    /// <summary>The object below which an operation is drawn; false when the engine shows the same already, or hides it.</summary>
    /// <param name="op">The operation.</param>
    /// <param name="host">The object.</param>
    /// <param name="origin">Where the object's pivot lies on the game's screen, counted from its bottom left.</param>
    public bool OverlayHost(in UiOp op, [NotNullWhen(true)] out RectNode? host, out Vector2 origin)
    {
        (host, origin) = (null, default);
        if (IsShown(op))
            return false;
        if (op.Layer == UiOpLayer.Owner && HostNodeCached(op.Owner) is { } node)
        {
            if (!node.Go || !node.Go.ActiveInTree)
                return false;
            host = node.Rt;
            var region = node.Ui.m_rcRegion;
            Vector2 size = new(region.right - region.left, region.bottom - region.top), pivot = host.Pivot;
            origin = new Vector2(region.left + pivot.X * size.X, VirtualScreen.VirtualH - (region.top + (1 - pivot.Y) * size.Y));
            return true;
        }
        host = Set.Layers[(int)LayerOf(op)];
        origin = new Vector2(Set.DesignW / 2, VirtualScreen.VirtualH - Set.DesignH / 2);
        return host;
    }

    // Signs over characters have no window, and lie behind all.
    private static UiLayer LayerOf(in UiOp op)
    {
        if (op.Layer == UiOpLayer.Top)
            return UiLayer.Top;
        var isSign = op.Owner is COffline2622QuestMarks
            || (op.Owner?.m_pParent is { m_pParent.HoldsWindows25: true } window && UiLayerRules.IsWorldAnchored(window));
        return isSign ? UiLayer.HudStatic : UiLayer.Overlay;
    }

    private bool IsShown(in UiOp op) => op.Kind switch
    {
        UiOpKind.Image => IsBridged(op.Src as CQ7UIImage),
        UiOpKind.Line => op.Owner is CQ7UIEdit && IsBridged(op.Owner),
        UiOpKind.Text => op.Src is not CQ7UIString text || IsBridged(text) || HasListAncestor(text),
        _ => false,
    };

    // The rows of a list have no nodes of their own.
    private bool HasListAncestor(CQ7UIBase ui)
    {
        for (var above = ui.m_pParent; above != null; above = above.m_pParent)
        {
            if (above is CQ7UIList)
                return IsBridged(above);
        }
        return false;
    }

    private Node? HostNodeCached(CQ7UIBase? owner)
    {
        if (_ohFrame == Clock.Frame && owner == _ohOwner)
            return _ohNode;
        _ohFrame = Clock.Frame;
        _ohOwner = owner;
        _ohNode = HostNodeOf(owner);
        return _ohNode;
    }

    // The nearest node of the control itself or above it that belongs to a window.
    private Node? HostNodeOf(CQ7UIBase? ui)
    {
        for (; ui != null; ui = ui.m_pParent)
        {
            if (_nodes.TryGetValue(ui, out var node) && !node.AdHoc)
                return node;
        }
        return null;
    }
}
