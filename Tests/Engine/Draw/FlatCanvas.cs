/*
 * Collects quads in a VertexBuilder, with one GuiBatch for each, and hands them to the GUI's frame
 * without any layout. Call Quad for each quad, With right after it to change its batch, and Show
 * at the end, which copies everything into a buffer.
 */
namespace Velquor.Tests.Engine.Drawing;

/// <summary>Packs quads as a canvas does, without the layout.</summary>
internal sealed class FlatCanvas
{
    private readonly VertexBuilder builder = new();
    private readonly List<GuiBatch> batches = [];
    private readonly GuiCanvas canvas = new Entity("canvas", rect: true).Add<GuiCanvas>();

    internal FlatCanvas Quad(RectF rect, Texture? texture, Color32? color = null, SamplerState? sampler = null, RectF? uv = null, Material? material = null)
    {
        var (c, t) = (color ?? new Color32(255, 255, 255), uv ?? new RectF(0, 0, 1, 1));
        var first = builder.Add(rect.Min, c, t.Min);
        builder.Add(new Vector2(rect.X, rect.Max.Y), c, new Vector2(t.X, t.Max.Y));
        builder.Add(rect.Max, c, t.Max);
        builder.Add(new Vector2(rect.Max.X, rect.Y), c, new Vector2(t.Max.X, t.Y));
        // Taken before the triangles are added, so the batch covers just its own six indices: the
        // second quad starts at 6.
        var start = builder.Indices.Length;
        builder.Triangle(first, first + 1, first + 2);
        builder.Triangle(first, first + 2, first + 3);
        batches.Add(new GuiBatch(material ?? Material.Gui, texture, sampler, null, start, 6));
        return this;
    }

    /// <summary>Changes the quad added last.</summary>
    internal FlatCanvas With(Func<GuiBatch, GuiBatch> change)
    {
        // Needs a Quad before it; on an empty list the index throws.
        batches[^1] = change(batches[^1]);
        return this;
    }

    internal void Show(Matrix4x4? matrix = null, float alpha = 1)
    {
        var buffer = new GuiBuffer();
        // The buffer is sized first, so that its vertices have room for the copy.
        buffer.Size(builder.Count);
        builder.Vertices.CopyTo(buffer.Vertices);
        buffer.CloseIndices(buffer.Put(0, builder.Indices, 0));
        buffer.Close();
        var shown = new GuiFrameCanvas
        {
            Canvas = canvas, Buffer = buffer, Batches = [.. batches], BatchCount = batches.Count, Matrix = matrix ?? Matrix4x4.Identity, Alpha = alpha,
        };
        // The layout knows nothing of it.
        Pipeline.FrameBegin.Add(() =>
        {
            // This runs at the start of each frame, so the buffer is looked up first: the canvas
            // is added once, and again if the list was cleared.
            if (!GuiFrame.Current.Canvases.Exists(c => c.Buffer == buffer))
                GuiFrame.Current.Canvases.Add(shown);
        });
    }
}
