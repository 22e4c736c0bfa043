using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>The numbers of the engine's rectangles, for nodes that stand at their boxes while everything has the size of the design.</summary>
internal static class LayoutPlace
{
    private static readonly Vector2 s_topLeft = new(0, 1);

    /// <param name="node">The node.</param>
    /// <param name="around">The parent's box, counted as the node's is.</param>
    public static NodeRect Of(LayoutNode node, RectI around)
    {
        var parent = node.Parent!;
        if (parent.Type == UiNodeType.TrackBar && node.Reserved == 1)
            return Thumb(node.Box, around, spans: parent.Parent!.Type == UiNodeType.ScrollBar);
        // A picture or text that fills a pinned control grows with it.
        if (node.IsPart)
            return node.Box == around && parent.Keys["pin"] != null ? At(node.Box, around, default, Vector2.One, s_topLeft) : At(node.Box, around);
        var (from, to) = node.Keys.Numbers("pin", 4) is [var x0, var y0, var x1, var y1] ? (new Vector2(x0, y0), new Vector2(x1, y1)) : (s_topLeft, s_topLeft);
        return At(node.Box, around, from, to, node.Keys.Numbers("pivot", 2) is [var x, var y] ? new Vector2(x, y) : s_topLeft);
    }

    /// <summary>Held at the parent's top-left corner.</summary>
    public static NodeRect At(RectI box, RectI around) => At(box, around, s_topLeft, s_topLeft, s_topLeft);

    public static bool IsUpright(RectI box) => box.Height > box.Width;

    public static int Length(RectI box, bool upright) => upright ? box.Height : box.Width;

    /// <summary>How far along its range a bar is, 0 to 1.</summary>
    public static float Share(UifRange? range) =>
        range != null && range.Maximum > range.Minimum ? Math.Clamp((range.Position - range.Minimum) / (float)(range.Maximum - range.Minimum), 0, 1) : 0;

    private static NodeRect At(RectI box, RectI around, Vector2 from, Vector2 to, Vector2 pivot)
    {
        Vector2 size = new(box.Width, box.Height), parent = new(around.Width, around.Height);
        var corner = new Vector2(box.X - around.X, parent.Y - (box.Y - around.Y) - size.Y);
        return new NodeRect(from, to, pivot, corner + size * pivot - parent * (from + (to - from) * pivot), size - parent * (to - from));
    }

    // The engine's bars move their thumb by its anchors along the track; across it the thumb fills the track. That of a scroll bar spans
    // between its anchors, that of a slider has its own length around them.
    private static NodeRect Thumb(RectI box, RectI track, bool spans)
    {
        var upright = IsUpright(track);
        float whole = Length(track, upright), length = Length(box, upright);
        float low = upright ? track.Y + track.Height - box.Y - box.Height : box.X - track.X, high = low + length;
        if (!spans)
            low = high = (low + high) / 2;
        var along = spans ? 0 : length;
        return upright
            ? new NodeRect(new Vector2(0, low / whole), new Vector2(1, high / whole), new Vector2(0.5f), default, new Vector2(0, along))
            : new NodeRect(new Vector2(low / whole, 0), new Vector2(high / whole, 1), new Vector2(0.5f), default, new Vector2(along, 0));
    }
}
