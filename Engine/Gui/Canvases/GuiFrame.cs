namespace Ombra;

/// <summary>Everything that the canvases show in a frame, in the order of drawing.</summary>
internal sealed partial class GuiFrame
{
    // The canvases that sort by their own number, with the alpha that those around them leave.
    private readonly List<(GuiCanvas Canvas, float Alpha)> tops = [];

    /// <summary>What the layout pass packed last; the drawing reads it and changes nothing.</summary>
    internal static GuiFrame Current { get; } = new();

    internal List<GuiFrameCanvas> Canvases { get; } = [];

    /// <summary>Puts the canvases in their order, each at its place.</summary>
    internal void Compose(List<GuiCanvas> roots)
    {
        Canvases.Clear();
        tops.Clear();
        foreach (var root in roots)
            if (root.Running)
                AddTop(root, root.Entity.Get<GuiGroup>() is { Running: true } group ? group.Alpha : 1);
        foreach (var (canvas, alpha) in tops)
            Add(canvas, new GuiAround(alpha, null, 0));
    }

    // Of equal numbers the older outermost canvas comes first, with what stands in it.
    private void AddTop(GuiCanvas canvas, float alpha)
    {
        var at = tops.Count;
        while (at > 0 && tops[at - 1].Canvas.Order > canvas.Order)
            at--;
        tops.Insert(at, (canvas, alpha));
        FindTops(canvas, alpha);
    }

    private void FindTops(GuiCanvas canvas, float alpha)
    {
        foreach (ref readonly var inner in canvas.Content.Inner)
        {
            if (!inner.Canvas.Running)
                continue;
            if (inner.Canvas.OwnOrder)
                AddTop(inner.Canvas, alpha * inner.Scope.Alpha);
            else
                FindTops(inner.Canvas, alpha * inner.Scope.Alpha);
        }
    }

    private void Add(GuiCanvas canvas, in GuiAround around)
    {
        var content = canvas.Content;
        var matrix = canvas.Entity.ToWorld;
        var batch = 0;
        foreach (ref readonly var inner in content.Inner)
        {
            if (!inner.Canvas.Running || inner.Canvas.OwnOrder)
                continue;
            Add(content, batch, inner.Batch, matrix, around);
            batch = inner.Batch;
            Add(inner.Canvas, around.Inside(inner.Scope, matrix));
        }
        Add(content, batch, content.BatchCount, matrix, around);
    }

    private void Add(CanvasContent content, int from, int to, in Matrix4x4 matrix, in GuiAround around)
    {
        if (from >= to || around.Alpha <= 0)
            return;
        Canvases.Add(new GuiFrameCanvas
        {
            Canvas = content.Canvas, Buffer = content.Buffer, Batches = content.Batches, FirstBatch = from, BatchCount = to - from,
            Matrix = matrix, Alpha = around.Alpha, Clip = around.Clip, Masks = around.Masks,
        });
    }

    /// <summary>What the canvases around one leave of it; the rectangle is in window pixels.</summary>
    private readonly record struct GuiAround(float Alpha, RectF? Clip, int Masks)
    {
        internal GuiAround Inside(in GuiScope scope, in Matrix4x4 outer) => new(
            Alpha * scope.Alpha,
            scope.Clip is { } clip ? GuiScope.Common(Clip, GuiScope.Around(clip, GuiScope.Flat(outer))) : Clip,
            Masks + scope.Masks);
    }
}
