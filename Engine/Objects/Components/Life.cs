namespace Ombra;

/// <summary>Runs the hooks that go with being added, switched on and off, and destroyed, in their one order.</summary>
internal static class Life
{
    // Used as a stack: a hook that starts the next switch works above what is still being walked.
    private static readonly List<Component> Queue = [];

    /// <summary>Creates everything that was never created, then enables it, a node before its children.</summary>
    internal static void SwitchOn(Entity root)
    {
        var from = Queue.Count;
        root.MarkOn(Queue);
        var to = Queue.Count;
        for (var i = from; i < to; i++)
            Create(Queue[i]);
        for (var i = from; i < to; i++)
            Enable(Queue[i]);
        Queue.RemoveRange(from, to - from);
    }

    /// <summary>Disables everything from the deepest node up.</summary>
    internal static void SwitchOff(Entity root)
    {
        var from = Queue.Count;
        root.MarkOff(Queue);
        var to = Queue.Count;
        for (var i = from; i < to; i++)
            if (!Queue[i].Entity.ActiveInTree)
                Disable(Queue[i]);
        Queue.RemoveRange(from, to - from);
    }

    /// <summary>The whole tree is dead when the first hook runs.</summary>
    internal static void End(Entity root)
    {
        var from = Queue.Count;
        root.MarkDeadTree(Queue);
        var to = Queue.Count;
        for (var i = from; i < to; i++)
            Disable(Queue[i]);
        for (var i = from; i < to; i++)
            Destroyed(Queue[i]);
        Queue.RemoveRange(from, to - from);
    }

    internal static void End(Component component)
    {
        MainThread.Check();
        component.Kill();
        Disable(component);
        Destroyed(component);
        component.Entity.Drop(component);
        component.Switched();
    }

    /// <summary>A component that was just added.</summary>
    internal static void Begin(Component component)
    {
        Create(component);
        Enable(component);
        if (component.Alive)
            component.Switched();
    }

    internal static void Enable(Component c)
    {
        if ((c.Marks & (ComponentMarks.Created | ComponentMarks.On)) != ComponentMarks.Created || !c.Running)
            return;
        c.Marks |= ComponentMarks.On;
        FrameLists.Add(c);
        if (c.Type.Has(Hooks.RectChanged))
            c.KnownSize = c.Entity.Rect?.Rect.Size ?? default;
        c.Call(Hooks.Enable);
    }

    /// <summary>Acts on components that are on; routines end also while their component is switched off, when its entity goes.</summary>
    internal static void Disable(Component c)
    {
        if (!c.Alive || !c.Entity.ActiveInTree)
            c.Routines.StopAll();
        if ((c.Marks & ComponentMarks.On) == 0)
            return;
        c.Marks &= ~ComponentMarks.On;
        FrameLists.Remove(c);
        c.Call(Hooks.Disable);
    }

    private static void Create(Component c)
    {
        if ((c.Marks & ComponentMarks.Created) != 0 || !c.Alive || !c.Entity.ActiveInTree)
            return;
        c.Marks |= ComponentMarks.Created;
        c.Call(Hooks.Create);
    }

    private static void Destroyed(Component c)
    {
        if (c.LivingAt >= 0)
            c.Type.Living.RemoveAt(c.LivingAt);
        var created = (c.Marks & ComponentMarks.Created) != 0;
        c.Marks = ComponentMarks.None;
        if (created)
            c.Call(Hooks.Destroy);
    }
}
