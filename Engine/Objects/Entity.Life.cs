namespace Ombra;

public sealed partial class Entity
{
    private protected override void DestroyNow()
    {
        MainThread.Check();
        Life.End(this);
        if (Index < 0) return; // a hook destroyed an ancestor, and this went with it
        Detach();
        GuiTree.Ordered(this);
        FreezeTree();
    }

    /// <summary>Marks this and everything active below it as on, and gathers its components, a node before its children.</summary>
    internal void MarkOn(List<Component> into)
    {
        inTree = true;
        for (int i = 0; i < componentCount; i++) into.Add(components[i]);
        for (int i = 0; i < children.Count; i++)
            if (children.Items![i].active) children.Items![i].MarkOn(into);
    }

    /// <summary>Marks everything below and this as off, and gathers the components, the deepest first.</summary>
    internal void MarkOff(List<Component> into)
    {
        inTree = false;
        for (int i = 0; i < children.Count; i++)
            if (children.Items![i].inTree) children.Items![i].MarkOff(into);
        for (int i = 0; i < componentCount; i++) into.Add(components[i]);
    }

    internal void MarkDeadTree(List<Component> into)
    {
        MarkDead();
        inTree = false;
        Rect?.Kill();
        for (int i = 0; i < children.Count; i++) children.Items![i].MarkDeadTree(into);
        for (int i = 0; i < componentCount; i++)
        {
            components[i].Kill();
            into.Add(components[i]);
        }
    }

    private void Switch(bool aboveOn)
    {
        bool on = active && aboveOn;
        if (on == inTree) return;
        if (on) Life.SwitchOn(this);
        else Life.SwitchOff(this);
        GuiTree.Ordered(this);
    }

    // Only the top counts from somebody who lives on; what stands below it finds its place from there whenever it is asked.
    private void FreezeTree()
    {
        _ = ToWorld;
        int count = 0, rects = 0;
        Count(ref count, ref rects);
        Freeze(new Place[count], rects > 0 ? new RectPlace[count] : [], ref count);
    }

    private void Count(ref int count, ref int rects)
    {
        count++;
        if (Rect is not null) rects++;
        for (int i = 0; i < children.Count; i++) children.Items![i].Count(ref count, ref rects);
    }

    // The slots go back to the store; what is left keeps the last values in arrays of its own.
    private void Freeze(Place[] last, RectPlace[] lastRects, ref int left)
    {
        for (int i = 0; i < children.Count; i++) children.Items![i].Freeze(last, lastRects, ref left);
        left--;
        last[left] = page[at];
        TransformStore.Places.Give(page, at);
        (page, at) = (last, left);
        Rect?.Freeze(lastRects, left);
        children = default;
        Index = -1;
    }
}
