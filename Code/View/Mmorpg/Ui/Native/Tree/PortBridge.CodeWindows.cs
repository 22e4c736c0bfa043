using System.Numerics;

namespace Velquor.View;

// Windows without a template, which the game's code puts together from parts of others.
public sealed partial class PortBridge
{
    private readonly List<Node> _codeOpen = [];

    // Gives the whole window above a control objects, and the control's own node back; null when it is in no window of the manager's.
    private Node? CodeWindow(CQ7UIBase ui)
    {
        var window = ui;
        while (window.m_pParent is { HoldsWindows25: false } above)
            window = above;
        if (window.m_pParent == null || IsBridged(window))
            return null;

        var id = "kod_" + window.GetType().Name.ToLowerInvariant();
        var region = window.m_rcRegion;
        var go = new Entity(id, null, rect: true, UiSetRoot.UiLayerIndex) { Active = false };
        go.Rect!.Size = new Vector2(window.GetWidth(), window.GetHeight());
        var root = go.Add<UiWindowRoot>();
        root.windowId = id;
        root.set = Set.Set;
        root.style = window.m_dwStyle;
        root.designPos = new Vector2(region.left, region.top);
        root.designSize = go.Rect.Size;
        var shown = (PortBridgeWindow)Set.Adopt(id, go, typeof(PortBridgeWindow));
        shown.Port = window;
        var node = Map(window, go, null);
        BeginWindow(node, shown);
        foreach (var child in window.m_Children.BackToFront)
            ChildAdded(window, child);
        _codeOpen.Add(node);
        EnsureTicker();
        return NodeOf(ui);
    }

    private void FlushCodeOpen()
    {
        foreach (var node in _codeOpen)
        {
            if (node is { Ui.m_bVisible: true, Window: { Alive: true, IsOpen: false } window } && _nodes.GetValueOrDefault(node.Ui) == node)
                window.Open();
        }
        _codeOpen.Clear();
    }
}
