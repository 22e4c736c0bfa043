using System.Numerics;

namespace Velquor.View;

// Copies of controls, as the rows that windows make from one of their design, get copies of the engine's objects.
public sealed partial class PortBridge
{
    private static readonly List<int> s_PathTmp = [];

    // Where copies have come since the last frame.
    private readonly HashSet<Entity> _copiedInto = [];

    public void Cloned(CQ7UIBase source, CQ7UIBase clone)
    {
        if (!Find(source, out var original) || clone.m_pParent is not { } parent || (NodeOf(parent) ?? CodeWindow(parent)) is not { } above)
            return;
        if (Find(clone, out var known))
        {
            ForgetTree(clone);
            known.Go.Destroy();
        }
        var go = original.Go.Clone(above.Go, clone.m_szID.Length > 0 ? clone.m_szID : original.Go.Name);
        go.Rect!.AnchorMin = go.Rect.AnchorMax = go.Rect.Pivot = s_topLeft;
        go.LocalScale = Vector3.One;
        MapClone(clone, source, original.Go, go, above).Clone = true;
        RefreshClone(clone);
        if (UiNative25.PortMouse)
            return;
        _copiedInto.Add(above.Go);
        EnsureTicker();
    }

    // Copies reach beyond their edges as far as their source, which may have stood alone.
    private void SettleCopies()
    {
        foreach (var parent in _copiedInto)
            UiDokunmaCakisma.Coz(parent ? parent : null);
        _copiedInto.Clear();
    }

    private Node? NodeOf(CQ7UIBase ui) => Find(ui, out var node) ? node : null;

    // The children of a copy come from its other end; where that does not fit, in the same order.
    private Node MapClone(CQ7UIBase clone, CQ7UIBase src, Entity source, Entity copy, Node above)
    {
        var node = Map(clone, copy, above);
        if (!IsPinned(node.Rt) && !IsNativeHandle(node.Rt))
            node.Rt.AnchorMin = node.Rt.AnchorMax = s_topLeft;
        var count = clone.m_Children.Count;
        if (count != src.m_Children.Count)
            return node;
        for (var i = 0; i < count; i++)
        {
            CQ7UIBase child = clone.m_Children[i], twin = src.m_Children[count - 1 - i];
            if (twin.m_eType != child.m_eType)
                twin = src.m_Children[i];
            if (twin.m_eType == child.m_eType && Find(twin, out var known) && Corresponding(source, copy, known.Go) is { } part)
                MapClone(child, twin, known.Go, part, node);
        }
        return node;
    }

    // Walks down the copy as one walks up from an object of the source. What is never copied does not count.
    private static Entity? Corresponding(Entity source, Entity copy, Entity t)
    {
        s_PathTmp.Clear();
        var at = t;
        for (; at != null && at != source; at = at.Parent)
            s_PathTmp.Add(PlaceOf(at));
        if (at == null)
            return null;
        at = copy;
        for (var i = s_PathTmp.Count - 1; i >= 0; i--)
        {
            if (s_PathTmp[i] >= at.ChildCount)
                return null;
            at = at.ChildAt(s_PathTmp[i]);
        }
        return at;

        static int PlaceOf(Entity child)
        {
            var place = 0;
            for (var i = 0; i < child.SiblingIndex; i++)
            {
                if (!child.Parent!.ChildAt(i).NoClone)
                    place++;
            }
            return place;
        }
    }

    // Brings the copy of the objects in line with the copy of the controls.
    private void RefreshClone(CQ7UIBase ui)
    {
        if (!Find(ui, out var node))
            return;
        node.CloneText = ui is CQ7UIString && node.Tmp;
        RegionChanged(ui);
        node.Go.Active = ui.m_bVisible;
        if (ui is CQ7UIString text)
            StringChanged(text);
        else if (ui is CQ7UIImage image)
            ImageChanged(image);
        else if (ui is CQ7UIList list)
            ListChanged(list);
        foreach (var child in ui.m_Children)
            RefreshClone(child);
        // A button shows one of its pictures, whichever of them is visible.
        StateChanged(ui);
    }
}
