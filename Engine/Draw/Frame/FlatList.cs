/*
 * Gathers pictures and lines of text as triangles in one builder, and notes for each a batch with
 * its material, texture and range of indices. Draw uploads the whole builder once, then draws the
 * batches in the order they were added. Clear empties both together, because the ranges point into
 * the builder.
 */
namespace Ombra;

/// <summary>Pictures and texts on the window, in pixels from its top left corner, for one frame.</summary>
internal sealed class FlatList
{
    private readonly VertexBuilder builder = new();
    private readonly List<(Material Material, Texture? Texture, int Start, int Count)> batches = [];
    private readonly TextRun run = new();
    private GpuHandle? geometry;

    internal int Count => batches.Count;

    internal void Add(RectF pixels, Texture texture, Color32 color, bool flip)
    {
        // Unflipped, the top edge reads v = 1 and the bottom edge v = 0.
        var (top, bottom) = flip ? (0, 1) : (1, 0);
        // Counts indices, while first counts vertices: after a single picture they are 6 and 4.
        var start = builder.Indices.Length;
        var first = builder.Add(pixels.Min, color, new Vector2(0, top));
        builder.Add(new Vector2(pixels.Max.X, pixels.Y), color, new Vector2(1, top));
        builder.Add(pixels.Max, color, new Vector2(1, bottom));
        builder.Add(new Vector2(pixels.X, pixels.Max.Y), color, new Vector2(0, bottom));
        builder.Triangle(first, first + 1, first + 2);
        builder.Triangle(first, first + 2, first + 3);
        batches.Add((Material.Gui, texture, start, 6));
    }

    internal void Add(RectF pixels, string text, int size, Color color)
    {
        run.Lay(MeasuredText.Of(text, new TextForm(FontFace.Default)), new TextSpec(size, pixels.Size));
        var start = builder.Indices.Length;
        run.Draw(builder, new TextPen(pixels.Min, 1, color) { Down = true });
        // Text that gave no triangles gets no batch, so Count leaves it out too.
        if (builder.Indices.Length > start)
            batches.Add((GlyphSheet.Material, GlyphSheet.Texture, start, builder.Indices.Length - start));
    }

    internal void Draw(int width, int height)
    {
        if (batches.Count == 0)
            return;
        // Made only once there is something to draw, and again when the handle is no longer
        // current.
        if (geometry is not { Current: true })
            geometry = new GpuHandle(Graphics.Gpu, GpuKind.Geometry, Graphics.Gpu.CreateGeometry());
        GuiGeometry.Upload(geometry.Name, builder.Vertices, builder.Indices);
        CameraBlock.BindFlat(width, height);
        // From the top down, as the pictures were given.
        var turned = new Matrix4x4(1, 0, 0, 0, 0, -1, 0, 0, 0, 0, 1, 0, 0, height, 0, 1);
        // The matrix turns y into height - y: at height 600, 10 becomes 590. All batches share it.
        var draw = new GpuDraw { Geometry = geometry.Name, Instances = 1, Objects = FrameValues.Add(new ObjectValues(turned, Vector4.One)) };
        foreach (var (material, texture, start, count) in batches)
        {
            if (!material.Fill(ref draw))
                continue;
            material.Overlay(ref draw, texture, null);
            (draw.Start, draw.Count) = (start, count);
            Graphics.Draw(draw);
        }
    }

    internal void Clear()
    {
        builder.Clear();
        batches.Clear();
    }
}
