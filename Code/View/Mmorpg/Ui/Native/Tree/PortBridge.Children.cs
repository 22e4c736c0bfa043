using static Velquor.Core.Q7UIDef;

namespace Velquor.View;

// Controls that the game adds, moves and takes out once their window stands. The game's front child is the engine's last one.
public sealed partial class PortBridge
{
    private static readonly List<Entity> s_texts = [];
    private static readonly List<UiNodeMeta> s_metas = [];

    public void ChildAdded(CQ7UIBase parent, CQ7UIBase child)
    {
        if (_building || !Find(parent, out var above))
            return;
        if (!Find(child, out var node))
            AddNode(above, child);
        else if (node.Window is null)
            MoveNode(above, node);
    }

    public void ChildRemoved(CQ7UIBase parent, CQ7UIBase child)
    {
        if (Find(child, out var node) && !EndNode(node))
            node.Go.Active = false;
    }

    public void Released(CQ7UIBase control)
    {
        if (!Find(control, out var node) || EndNode(node) || !node.SubRoot)
            return;
        // A window inside a window came on its own and goes so.
        ForgetTree(control);
        node.Go.Destroy();
    }

    // False for what a template brought along: it may come back.
    private bool EndNode(Node node)
    {
        if (node.Window is { } window)
            DestroyWindow(window);
        else if (node.Clone || node.Dynamic)
            ForgetTree(node.Ui);
        else
            return false;
        node.Go.Destroy();
        return true;
    }

    // The game's side is at its end already, so nobody closes it any more. Controls that have left it before are forgotten too.
    private void DestroyWindow(PortBridgeWindow window)
    {
        if (window)
            window.CloseExplicit();
        var nodes = WindowNodes(window);
        _winNodes.Remove(window);
        foreach (var node in nodes)
        {
            if (_nodes.GetValueOrDefault(node.Ui) == node)
                Forget(node.Ui, destroy: false);
        }
    }

    private void AddNode(Node above, CQ7UIBase child)
    {
        if (child is CQ7UIString && above is { Ui: CQ7UIList list, List: not null })
        {
            ListChanged(list);
            return;
        }
        var go = new Entity(child.m_szID.Length > 0 ? child.m_szID : child.GetType().Name, above.Go, rect: true);
        go.Rect!.AnchorMin = go.Rect.AnchorMax = go.Rect.Pivot = s_topLeft;
        if (child is CQ7UIImage)
        {
            var image = go.Add<GuiImage>();
            image.Hits = image.Enabled = false;
        }
        else if (child is CQ7UIString)
        {
            WriteLike(go.Add<GuiText>(), WindowOf(above));
        }
        var node = Map(child, go, above);
        node.Dynamic = true;
        // What was put together before it came here has no objects yet.
        foreach (var below in child.m_Children.BackToFront)
            ChildAdded(child, below);
        RegionChanged(child);
        if (child is CQ7UIImage picture)
            ImageChanged(picture);
        else if (child is CQ7UIString text)
            StringChanged(text);
        go.Active = child.m_bVisible;
        PutInOrder(above, node);
    }

    private void MoveNode(Node above, Node node)
    {
        if (node.Parent != above)
        {
            var before = WindowOf(node);
            if (node.Parent != null)
                node.Parent.StateImgs = null;
            above.StateImgs = null;
            (node.Parent, node.MaskHost) = (above, null);
            node.Go.SetParent(above.Go);
            var now = WindowOf(node);
            if (before != now)
            {
                WinListeAt88(before);
                WinListeAt88(now);
            }
        }
        if (node.Ui.m_bVisible)
            node.Go.Active = true;
        RegionChanged(node.Ui);
        PutInOrder(above, node);
    }

    // Texts of the template, as the counts of slots, stay in front of icons, and what the game has in front of both does too.
    private void PutInOrder(Node above, Node node)
    {
        var place = above.Ui.m_Children.IndexOf(node.Ui);
        var isBehindAll = place > 0 && place == above.Ui.m_Children.Count - 1;
        node.Go.SiblingIndex = isBehindAll ? 0 : node.Go.Parent!.ChildCount - 1;
        if (node.Ui is CQ7UIIcon icon)
        {
            IconTapOverlay(node, icon);
            RaisePrefabStrings(above);
        }
        if (isBehindAll)
            return;
        for (var i = place - 1; i >= 0; i--)
        {
            if (NodeOf(above.Ui.m_Children[i]) is { } front && front.Go.Parent == above.Go)
                front.Go.SiblingIndex = above.Go.ChildCount - 1;
        }
    }

    private static void RaisePrefabStrings(Node node)
    {
        foreach (var child in node.Go)
        {
            if (child.Get<UiNodeMeta>() is { type: UiNodeType.String })
                s_texts.Add(child);
        }
        foreach (var text in s_texts)
            text.SiblingIndex = node.Go.ChildCount - 1;
        s_texts.Clear();
    }

    // In a newer design it looks as the first text that shows; elsewhere it gets the font that the game gave it.
    private static void WriteLike(GuiText text, PortBridgeWindow? window)
    {
        const float usual = 10, share = usual / 768;
        text.Size = usual;
        text.Hits = false;
        text.Wrap = false;
        text.Overflow = TextOverflow.Overflow;
        if (!IsRefWindow(window))
            return;
        window!.Entity.All(s_metas);
        GuiText? model = null;
        foreach (var meta in s_metas)
        {
            if (meta.type == UiNodeType.String && !meta.Entity.Get<MobilRefGizli>())
                model ??= meta.Entity.Get<GuiText>() is { Size: > 0 } shown ? shown : null;
        }
        s_metas.Clear();
        if (model)
        {
            text.Font = model.Font;
            text.SharedStyle = model.SharedStyle;
            text.Size = model.Size;
        }
        else
            text.Size = MathF.Round(window.Set!.DesignH * share);
        UiYaziStandardi.Apply(text, window);
    }
}
