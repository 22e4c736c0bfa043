/*
 * Copies the meshes of the graphics into the canvas's buffer, in canvas space and tinted, and
 * renews the batches when needed. Pack works on what Build left in working and packs, and empties
 * working, so TellBuilt has to run before it. Write also derives the paint by which Batch groups
 * items, and asks for new batches only when that paint differs.
 */
namespace Ombra;

internal sealed partial class CanvasContent
{
    // The number of vertices or their order changed; what batches are made of changed.
    private bool packs, batches;

    internal GuiBuffer Buffer { get; } = new();

    /// <summary>Writes the vertices that changed into the canvas's buffer, all of them when their number or order did; true when anything was written.</summary>
    internal bool Pack()
    {
        if (packs)
        {
            var count = 0;
            foreach (ref var item in Items)
            {
                // Meshes of 4, 8 and 4 vertices start at 0, 4 and 12. The buffer gets its size
                // from the sum before Write takes slices of it.
                item.First = count;
                count += item.Graphic.Mesh.Vertices.Length;
            }
            Buffer.Size(count);
            foreach (ref var item in Items)
                Write(ref item);
            // Indices are written from the items' first vertices, which may have moved.
            batches = true;
        }
        else
        {
            foreach (var graphic in working)
            {
                // A graphic may have been touched and then left this canvas or its place in the
                // list.
                if (!Has(graphic))
                    continue;
                // One item is enough here: a graphic that serves as a mask has several, but Build
                // sets packs for it.
                ref var item = ref Items[graphic.At];
                Write(ref item);
                Buffer.Wrote(item.First, graphic.Mesh.Vertices.Length);
            }
        }
        working.Clear();
        var changed = packs | batches;
        packs = false;
        if (batches)
            Batch();
        batches = false;
        // The single bar makes sure that the buffer is closed even when the answer is already
        // known.
        return changed | Buffer.Close();
    }

    private void Write(ref GuiItem item)
    {
        var graphic = item.Graphic;
        var scope = graphic.Scope;
        // A mask masks by its shape, however faint it is drawn.
        var shape = item.Stencil != GuiStencil.None;
        var factor = shape ? Color.White : graphic.Tint * new Color(1, 1, 1, graphic.Alpha * scope.Alpha);

        var from = graphic.Mesh.Vertices;
        var to = Buffer.Vertices.AsSpan(item.First, from.Length);
        Vector2 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        // Remembers the last color and its result, so a run of equal colors is converted once.
        Color32 last = default, tinted = default;
        var alpha = 0;
        for (var i = 0; i < from.Length; i++)
        {
            ref var vertex = ref to[i];
            vertex = from[i];
            vertex.Position = Vector2.Transform(vertex.Position, scope.ToCanvas);
            min = Vector2.Min(min, vertex.Position);
            max = Vector2.Max(max, vertex.Position);
            if (vertex.Color != last)
            {
                last = vertex.Color;
                tinted = shape ? last with { A = 255 } : (Color32)(last * factor);
            }
            vertex.Color = tinted;
            alpha |= tinted.A;
        }
        var paint = new GuiPaint(graphic.Material ? graphic.Material : graphic.Standard, graphic.Texture, graphic.Sampler, scope.Clip, scope.Masks);
        // The alphas are joined by or, so this is 0 only if no vertex shows at all or the mesh is
        // empty; then there are no bounds worth noting.
        if (alpha > 0)
        {
            // A graphic from 0 to 10 under a clip from 5 to 20 keeps 5 to 10 and its clip. Under
            // one from -5 to 20 nothing is cut, so the clip is dropped and does not keep it apart
            // from unclipped neighbours.
            var (cutMin, cutMax) = scope.Clip is { } clip ? (Vector2.Max(min, clip.Min), Vector2.Min(max, clip.Max)) : (min, max);
            paint = paint with
            {
                Min = min, Max = max, Visible = cutMin.X < cutMax.X && cutMin.Y < cutMax.Y,
                Clip = (cutMin, cutMax) == (min, max) ? null : scope.Clip,
            };
        }
        // A change of color alone usually ends here; a move changes the bounds, which may change
        // who overlaps whom.
        if (paint == item.Paint)
            return;
        item.Paint = paint;
        batches = true;
    }
}
