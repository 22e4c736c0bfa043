using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>Draws what the canvases packed. Each keeps its vertices on the graphics card until they change.</summary>
internal static class GuiDrawing
{
    // Frames after which the vertices of a canvas that is not shown any more are given back.
    private const int Patience = 300;

    private static readonly Dictionary<GuiCanvas, Kept> All = [];
    private static readonly List<GuiCanvas> Gone = [];

    // Draws nothing itself, but cuts where its picture is more than half clear.
    private static Material? shape;

    /// <summary>Draws all canvases, or only those of one camera, into the part of the target that was entered last.</summary>
    internal static void Draw(GuiFrame frame, int width, int height, Camera? only = null)
    {
        var canvases = CollectionsMarshal.AsSpan(frame.Canvases);
        if (canvases.IsEmpty)
            return;
        CameraBlock.BindFlat(width, height);
        foreach (ref var canvas in canvases)
            if (Shows(canvas.Canvas, only))
                Prepare(ref canvas);
        foreach (ref var canvas in canvases)
            if (Shows(canvas.Canvas, only))
                Draw(ref canvas);
    }

    /// <summary>Forgets canvases that are gone or have not been drawn for long.</summary>
    internal static void Sweep()
    {
        foreach (var (canvas, kept) in All)
            if (!canvas || Clock.Frame - kept.Frame > Patience)
                Gone.Add(canvas);
        foreach (var canvas in Gone)
        {
            All[canvas].Copies.Dispose();
            All.Remove(canvas);
        }
        Gone.Clear();
    }

    private static bool Shows(GuiCanvas canvas, Camera? only) => only is null || ReferenceEquals(canvas.Root.Camera, only);

    private static void Prepare(ref GuiFrameCanvas canvas)
    {
        if (!All.TryGetValue(canvas.Canvas, out var kept) || !kept.Copies.Current)
            All[canvas.Canvas] = kept = new Kept(new GuiCopies());
        kept.Frame = Clock.Frame;
        kept.Object = kept.Shape = FrameValues.Add(new ObjectValues(canvas.Matrix, new Vector4(1, 1, 1, canvas.Alpha)));
        var shapes = false;
        foreach (ref readonly var batch in BatchesOf(canvas))
        {
            batch.Material.Prepare();
            shapes |= batch.Stencil != GuiStencil.None;
        }
        // A mask cuts as much while its canvas fades.
        if (shapes && canvas.Alpha < 1)
            kept.Shape = FrameValues.Add(new ObjectValues(canvas.Matrix, Vector4.One));
        kept.Copies.Follow(canvas.Buffer);
    }

    private static void Draw(ref GuiFrameCanvas canvas)
    {
        var kept = All[canvas.Canvas];
        var pixels = canvas.Canvas.PixelRect;
        if (canvas.Clip is { } around)
            pixels = Pixels(around, Matrix4x4.Identity, pixels);
        var draw = new GpuDraw { Geometry = kept.Copies.Geometry, Instances = 1 };
        Material? last = null;
        foreach (ref readonly var batch in BatchesOf(canvas))
        {
            var material = batch.Stencil == GuiStencil.None ? batch.Material : Shape;
            if (!ReferenceEquals(material, last))
            {
                if (!material.Fill(ref draw))
                    continue;
                last = material;
            }
            draw.State = material.State with { Stencil = batch.Stencil, Masks = (byte)(batch.Masks + canvas.Masks) };
            draw.Objects = batch.Stencil == GuiStencil.None ? kept.Object : kept.Shape;
            material.Overlay(ref draw, batch.Texture, batch.Sampler);
            draw.Clip = batch.Clip is { } clip ? Pixels(clip, canvas.Matrix, pixels) : pixels;
            (draw.Start, draw.Count) = (batch.Start, batch.Count);
            Profiler.Count(Counter.GuiQuads, batch.Count / 6);
            Graphics.Draw(draw);
        }
    }

    private static ReadOnlySpan<GuiBatch> BatchesOf(in GuiFrameCanvas canvas) => canvas.Batches.AsSpan(canvas.FirstBatch, canvas.BatchCount);

    private static Material Shape
    {
        get
        {
            if (shape is not null)
                return shape;
            shape = Material.Gui.Copy();
            shape.Keyword("_ALPHACLIP", true);
            shape.SetFloat(Shader.Id("_Cutoff"), 0.5f);
            return shape;
        }
    }

    // The pixels whose centres lie inside the rectangle.
    private static RectI Pixels(RectF clip, in Matrix4x4 matrix, RectI within)
    {
        Vector2 a = Vector2.Transform(clip.Min, matrix), b = Vector2.Transform(clip.Max, matrix);
        int x0 = Math.Max(within.X, Edge(Math.Min(a.X, b.X))), y0 = Math.Max(within.Y, Edge(Math.Min(a.Y, b.Y)));
        int x1 = Math.Min(within.X + within.Width, Edge(Math.Max(a.X, b.X))), y1 = Math.Min(within.Y + within.Height, Edge(Math.Max(a.Y, b.Y)));
        return new RectI(x0, y0, Math.Max(0, x1 - x0), Math.Max(0, y1 - y0));

        static int Edge(float at) => (int)MathF.Ceiling(Math.Clamp(at, -1e6f, 1e6f) - 0.5f);
    }

    private sealed record Kept(GuiCopies Copies)
    {
        internal int Frame, Object, Shape;
    }
}
