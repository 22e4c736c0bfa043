namespace Ombra;

public sealed partial class Entity
{
    private protected override void DestroyNow()
    {
        MainThread.Check();
        Life.End(this);
        if (Index < 0)
            return; // a hook destroyed an ancestor, and this went with it
        Detach();
        GuiTree.Ordered(this);
        _ = ToWorld; // while it still counts from the place where it ends
        Scatter();
    }

    /// <summary>Marks this and everything active below it as on, and gathers its components, a node before its children.</summary>
    internal void MarkOn(List<Component> into)
    {
        inTree = true;
        for (var i = 0; i < componentCount; i++)
            into.Add(components[i]);
        for (var i = 0; i < children.Count; i++)
            if (children.Items![i].active)
                children.Items![i].MarkOn(into);
    }

    /// <summary>Marks everything below and this as off, and gathers the components, the deepest first.</summary>
    internal void MarkOff(List<Component> into)
    {
        inTree = false;
        for (var i = 0; i < children.Count; i++)
            if (children.Items![i].inTree)
                children.Items![i].MarkOff(into);
        for (var i = 0; i < componentCount; i++)
            into.Add(components[i]);
    }

    internal void MarkDeadTree(List<Component> into)
    {
        MarkDead();
        inTree = false;
        Rect?.Kill();
        for (var i = 0; i < children.Count; i++)
            children.Items![i].MarkDeadTree(into);
        for (var i = 0; i < componentCount; i++)
        {
            components[i].Kill();
            into.Add(components[i]);
        }
    }

    private void Switch(bool aboveOn)
    {
        var on = active && aboveOn;
        if (on == inTree)
            return;
        if (on)
            Life.SwitchOn(this);
        else
            Life.SwitchOff(this);
        GuiTree.Ordered(this);
    }

    // Who still holds one of the dead does not hold all that stood below it.
    private void Scatter()
    {
        for (var i = 0; i < children.Count; i++)
            children.Items![i].Scatter();
        children = default;
        Index = -1;
    }
}
