namespace Ombra;

/// <summary>The running components that want updates and late updates, by order number, then in the order of enabling.</summary>
internal static class FrameLists
{
    private static readonly List<(int Order, GapList<Component> List)> Updates = [], Lates = [];

    // Counts the late phases, so that what is enabled during one waits for the next frame.
    private static long stamp;

    // Something that wants an update was enabled since the updates began.
    private static bool fresh;

    internal static void Add(Component c)
    {
        c.EnabledStamp = stamp;
        if (c.Type.Has(Hooks.Update) || c.Type.Has(Hooks.Start) && (c.Marks & ComponentMarks.Started) == 0)
        {
            ListFor(Updates, c.Type.UpdateOrder, static (c, at) => c.UpdateAt = at).Add(c);
            fresh = true;
        }
        if (c.Type.Has(Hooks.LateUpdate))
            ListFor(Lates, c.Type.LateOrder, static (c, at) => c.LateAt = at).Add(c);
    }

    internal static void Remove(Component c)
    {
        if (c.UpdateAt >= 0)
            ListFor(Updates, c.Type.UpdateOrder, null!).RemoveAt(c.UpdateAt);
        if (c.LateAt >= 0)
            ListFor(Lates, c.Type.LateOrder, null!).RemoveAt(c.LateAt);
    }

    /// <summary>Everything that runs, and whatever is enabled on the way, whatever its order number.</summary>
    internal static void RunUpdates()
    {
        foreach (var (_, list) in Updates)
            list.Close();
        fresh = true;
        RunFresh();
    }

    /// <summary>What was enabled after the updates: it still gets its start and its update in this frame.</summary>
    internal static void RunFresh()
    {
        while (fresh)
        {
            fresh = false;
            for (var i = 0; i < Updates.Count; i++)
            {
                var (order, list) = Updates[i];
                RunUpdates(list);
                while (Updates[i].Order != order)
                    i++; // a new number came in before this one
            }
        }
    }

    internal static void RunLates()
    {
        stamp++;
        foreach (var (_, list) in Lates)
            list.Close();
        for (var i = 0; i < Lates.Count; i++)
        {
            var (order, list) = Lates[i];
            RunLates(list);
            while (Lates[i].Order != order)
                i++;
        }
    }

    private static void RunUpdates(GapList<Component> list)
    {
        var frame = Clock.Frame;
        Component? current = null;
        for (var i = 0; i < list.Count; i++)
        {
            try
            {
                for (; i < list.Count; i++)
                {
                    if (list.Items[i] is not { } c || c.UpdatedFrame == frame)
                        continue;
                    c.UpdatedFrame = frame;
                    current = c;
                    if ((c.Marks & ComponentMarks.Started) == 0)
                    {
                        c.Marks |= ComponentMarks.Started;
                        if (c.Type.Has(Hooks.Start))
                            c.CallStart();
                        if (c.UpdateAt < 0)
                            continue; // it switched itself off
                    }
                    if (c.Type.Has(Hooks.Update))
                        c.CallUpdate();
                    else
                        list.RemoveAt(c.UpdateAt);
                }
            }
            catch (Exception e)
            {
                Faults.Report(e, current, "An update");
            }
        }
    }

    private static void RunLates(GapList<Component> list)
    {
        Component? current = null;
        for (var i = 0; i < list.Count; i++)
        {
            try
            {
                for (; i < list.Count; i++)
                {
                    if (list.Items[i] is not { } c || c.EnabledStamp >= stamp)
                        continue;
                    current = c;
                    c.CallLateUpdate();
                }
            }
            catch (Exception e)
            {
                Faults.Report(e, current, "A late update");
            }
        }
    }

    private static GapList<Component> ListFor(List<(int Order, GapList<Component> List)> lists, int order, Action<Component, int> place)
    {
        var i = 0;
        while (i < lists.Count && lists[i].Order < order)
            i++;
        if (i == lists.Count || lists[i].Order != order)
            lists.Insert(i, (order, new GapList<Component>(place)));
        return lists[i].List;
    }
}
