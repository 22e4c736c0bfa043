namespace Ombra;

/// <summary>The layout pass: sizes, vertices and draws of everything that changed since the last one.</summary>
internal static partial class GuiPass
{
    private static readonly List<GuiCanvas> Roots = [];

    // What changed since the last pass, and what this one works on: listeners go on changing things meanwhile.
    private static List<Entity> moved = [], followed = [];
    private static List<CanvasContent> changed = [], packed = [];

    private static bool running, restructured, recompose;

    /// <summary>How many canvases were packed again since the start.</summary>
    internal static long Rebuilds { get; private set; }

    /// <summary>A node has another place, or another size.</summary>
    internal static void Note(Entity entity)
    {
        ref var place = ref entity.Place;
        if ((place.Marks & PlaceMarks.Moved) != 0 || !entity.ActiveInTree)
            return;
        place.Marks |= PlaceMarks.Moved;
        moved.Add(entity);
    }

    internal static void Add(CanvasContent content) => changed.Add(content);

    /// <summary>Canvases came, went or changed their places in the tree.</summary>
    internal static void Restructure() => restructured = recompose = true;

    /// <summary>The same canvases are drawn in another order, or at other places.</summary>
    internal static void Recompose() => recompose = true;

    internal static void Run()
    {
        if (running)
            return;
        running = true;
        try
        {
            GlyphSheet.MakeRoom();
            GuiLetters.Settle();
            Measure();
            Follow();
            Build();
            Pack();
            if (recompose)
                GuiFrame.Current.Compose(Roots);
            recompose = false;
        }
        finally
        {
            running = false;
        }
    }

    // Gives the outermost canvases the size of what they lie on.
    private static void FitRoots()
    {
        if (restructured)
        {
            restructured = false;
            Roots.Clear();
            var living = ComponentType<GuiCanvas>.Info.Living;
            for (var i = 0; i < living.Count; i++)
            {
                if (living.Items[i] is not GuiCanvas canvas)
                    continue;
                if (canvas.Outer is null)
                    Roots.Add(canvas);
                else
                    canvas.Fit(); // it may have been one of them before
            }
        }
        foreach (var root in Roots)
        {
            try
            {
                root.Fit();
            }
            catch (Exception e)
            {
                Faults.Report(e, root, "The scale of a canvas");
            }
        }
    }

    private static void Follow()
    {
        if (moved.Count == 0)
            return;
        (followed, moved) = (moved, followed);
        foreach (var node in followed)
        {
            if (!node.Alive)
                continue;
            node.Place.Marks &= ~PlaceMarks.Moved;
            if (!node.ActiveInTree)
                continue;
            if (node.Get<GuiCanvas>() is not { } canvas)
            {
                node.Up<GuiCanvas>()?.Content.Follow(node);
                continue;
            }
            recompose = true;
            canvas.Outer?.Content.Place(canvas);
        }
        followed.Clear();
        if (!recompose)
            return;
        var living = ComponentType<GuiCanvas>.Info.Living;
        for (var i = 0; i < living.Count; i++)
            if (living.Items[i] is GuiCanvas { Running: true } canvas)
                canvas.Content.CheckPlace();
    }

    private static void Build()
    {
        (packed, changed) = (changed, packed);
        foreach (var content in packed)
            content.Build();
        foreach (var content in packed)
            content.TellBuilt();
    }

    private static void Pack()
    {
        foreach (var content in packed)
        {
            if (!content.Pack())
                continue;
            Rebuilds++;
            Profiler.Count(Counter.GuiRebuilds);
        }
        packed.Clear();
    }
}
