namespace Velquor.View;

// Which window a node belongs to, and what lies around it.
public sealed partial class PortBridge
{
    // The nodes of each window, from its first one on. What moves to another window has both looked up anew.
    private readonly Dictionary<UiWindow, List<Node>> _winNodes = [];

    private static PortBridgeWindow? WindowOf(Node? n)
    {
        for (; n != null; n = n.Parent)
        {
            if (n.Window is not null)
                return n.Window;
        }
        return null;
    }

    /// <summary>The game's window that a node belongs to.</summary>
    private static CQ7UIBase? WindowPortOf(Node? n) => WindowOf(n)?.Port;

    private List<Node> WindowNodes(UiWindow w)
    {
        if (_winNodes.TryGetValue(w, out var nodes))
            return nodes;
        return _winNodes[w] = [.. _nodes.Values.Where(node => ReferenceEquals(WindowOf(node), w))];
    }

    /// <summary>Has the nodes of a window looked up anew. In English: "drop the window list".</summary>
    private void WinListeAt88(UiWindow? w)
    {
        if (w is not null)
            _winNodes.Remove(w);
    }

    // The root of a window, before all others.
    private void BeginWindow(Node root, PortBridgeWindow window)
    {
        root.Window = window;
        _winNodes[window] = [root];
    }

    private void WinNodeAdd(Node n) => ListOf(n)?.Add(n);

    private void WinNodeRemove(Node n) => ListOf(n)?.Remove(n);

    private List<Node>? ListOf(Node n) => WindowOf(n) is { } window ? _winNodes.GetValueOrDefault(window) : null;

    // Inside a window within the window that keeps its own design.
    private static bool UnderRefSub(Node n)
    {
        for (var above = n.Parent; above is { Window: null }; above = above.Parent)
        {
            if (above.SubRoot is { } root)
                return IsReference(root);
        }
        return false;
    }

    private static bool UnderClone(Node n)
    {
        for (var above = n.Parent; above is { Window: null }; above = above.Parent)
        {
            if (above.Clone)
                return true;
        }
        return false;
    }

    private static bool UnderScroll(Node n)
    {
        for (var at = n; at != null; at = at.Parent)
        {
            if (at.Meta?.type is UiNodeType.ScrollBar or UiNodeType.TrackBar)
                return true;
            if (at.Window is not null)
                return false;
        }
        return false;
    }
}
