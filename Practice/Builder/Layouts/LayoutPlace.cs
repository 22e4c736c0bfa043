using System.Numerics;
using Velquor.UI.Mobil;

namespace Velquor.Practice.Builder;

/// <summary>The numbers of the engine's rectangles, for nodes that stand at their boxes while everything has the size of the design.</summary>
internal static class LayoutPlace
{
    private static readonly Vector2 s_topLeft = new(0, 1);

    /// <param name="node">The node.</param>
    /// <param name="around">The parent's box, counted as the node's is.</param>
    /// <param name="isPhone">Whether it is of a template for small screens.</param>
    public static NodeRect Of(LayoutNode node, RectI around, bool isPhone)
    {
        var parent = node.Parent!;
        if (parent.Type == UiNodeType.TrackBar && node.Reserved == 1)
            return Thumb(node.Box, around);
        // A picture or text that fills a pinned control grows with it.
        if (node.IsPart)
            return node.Box == around && parent.Keys["pin"] != null ? At(node.Box, around, default, Vector2.One, s_topLeft) : At(node.Box, around);
        // What the phone enlarges grows about its middle.
        if (isPhone && node.Keys["pivot"] == null && MobilPencereDuzen.CloseScale(node.Name, node.Box.Width, node.Box.Height) > 1)
            return At(node.Box, around, s_topLeft, s_topLeft, new Vector2(0.5f));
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

    // The engine's bars move their thumb by its anchors: it spans its part of the track, and across that it fills it.
    private static NodeRect Thumb(RectI box, RectI track)
    {
        Vector2 size = new(track.Width, track.Height), low = new Vector2(box.X - track.X, track.Y + track.Height - box.Y - box.Height) / size;
        var high = low + new Vector2(box.Width, box.Height) / size;
        return IsUpright(track)
            ? new NodeRect(new Vector2(0, low.Y), new Vector2(1, high.Y), new Vector2(0.5f), default, default)
            : new NodeRect(new Vector2(low.X, 0), new Vector2(high.X, 1), new Vector2(0.5f), default, default);
    }
}
