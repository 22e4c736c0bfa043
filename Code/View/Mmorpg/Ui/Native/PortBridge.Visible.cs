namespace Velquor.View;

// What shows. Windows open and close with it at once, windows inside windows at the end of the frame.
public sealed partial class PortBridge
{
    private static readonly List<MobilRefGizli> s_hidden = [];

    private readonly Dictionary<Node, bool> _subVis = [], _subVisTmp = [];

    public void VisibleChanged(CQ7UIBase control)
    {
        if (!Find(control, out var node))
            return;
        var visible = control.m_bVisible;
        if (node.Window is { } window)
        {
            if (visible == window.IsOpen)
                return;
            if (!visible)
                window.Close();
            // What the loot window takes by itself nobody has to see.
            else if (!window.Explicit && !(control is CUIDroppedItemDlg && CUIDroppedItemDlg.FenwyrdSessiz25))
                window.Open();
            return;
        }
        if (node.SubRoot)
        {
            _subVis[node] = visible;
            EnsureTicker();
            return;
        }
        if (visible && node.Go.Get<MobilRefGizli>())
            return;
        node.Go.Active = visible;
        if (node.Meta && IsRefWindow(WindowOf(node)) && GroundOf(node.Go) is { } ground)
            ground.Active = visible;
    }

    /// <summary>Shows what the mobile layout kept hidden of a control and all below it, as far as the game has it visible.</summary>
    public void Unhide(CQ7UIBase? ui)
    {
        if (ui == null || !Find(ui, out var node))
            return;
        node.Go.All(s_hidden, inactive: true);
        foreach (var mark in s_hidden)
            mark.Destroy();
        s_hidden.Clear();
        ApplyVisibilityTree(ui);
    }

    private void ApplyVisibilityTree(CQ7UIBase ui)
    {
        if (Find(ui, out var node) && node.Window is null && node.SubRoot is null)
            node.Go.Active = ui.m_bVisible;
        foreach (var child in ui.m_Children)
            ApplyVisibilityTree(child);
    }

    private void FlushSubVisibility()
    {
        if (_subVis.Count == 0)
            return;
        foreach ((var node, var visible) in _subVis)
            _subVisTmp.Add(node, visible);
        _subVis.Clear();
        foreach ((var node, var visible) in _subVisTmp)
        {
            if (!node.Go)
                continue;
            node.Go.Active = visible;
            if (visible && node.Lifted)
                LiftTooltip(node.Go);
            // A box in it may have got the focus while it was still hidden.
            if (visible && CQ7UIBase.s_pFocusedEdit is { } edit && edit.IsBelow25(node.Ui))
                EditFocus(edit, true);
        }
        _subVisTmp.Clear();
    }
}
