using System.Numerics;

namespace Velquor.UI.Mobil;

// Boxes: in design pixels from the upper left corner of another object, mostly the window's, y down.
public static partial class MobilPencereDuzen
{
    // Children whose box differs from their parent's by no more than this cover it.
    private const float CoverTolerance = 2;

    // What is left of a place after it was counted up to the screen and down again.
    private const float SmallestStep = 1 / 1024f;

    internal static readonly Vector2 s_topLeft = new(0, 1);

    /// <summary>Places an object, wherever it hangs. In English: "box".</summary>
    public static void Kutu(Entity? node, Entity? around, float x, float y, float width, float height)
    {
        if (!node || !around || node is not { Rect: { } rect, Parent: { Rect: { } parent } above } || around.Rect is not { } frame)
            return;
        var origin = new Vector2(frame.Rect.X, frame.Rect.Max.Y);
        var upperLeft = Into(above, around, origin + new Vector2(x, -y));
        var lowerRight = Into(above, around, origin + new Vector2(x + width, -y - height));
        if (rect.AnchorMin != rect.AnchorMax)
            rect.AnchorMin = rect.AnchorMax = s_topLeft;

        var size = new Vector2(Whole(lowerRight.X - upperLeft.X), Whole(upperLeft.Y - lowerRight.Y));
        var anchor = parent.Rect.Min + parent.Rect.Size * Vector2.Clamp(rect.AnchorMin, Vector2.Zero, Vector2.One);
        var at = new Vector2(upperLeft.X, lowerRight.Y) + size * rect.Pivot - anchor;
        rect.Size = size;
        rect.Pos = new Vector2(Whole(at.X), Whole(at.Y));
    }

    /// <summary>Places an object, and with it the children that cover it, such as its ground. In English: "box with children".</summary>
    public static void KutuCocuklu(Entity? node, Entity? around, float x, float y, float width, float height)
    {
        if (!node || !around)
            return;
        var before = Yer(node, around);
        var covering = new List<Entity>();
        foreach (var child in node)
        {
            if (child.Rect is not null && Covers(Yer(child, around), before))
                covering.Add(child);
        }
        Kutu(node, around, x, y, width, height);
        foreach (var child in covering)
            Kutu(child, around, x, y, width, height);
    }

    /// <summary>The box of an object. In English: "place".</summary>
    public static RectF Yer(Entity node, Entity around)
    {
        RectF rect = node.Rect!.Rect, frame = around.Rect!.Rect;
        Vector2 lower = Into(around, node, rect.Min), upper = Into(around, node, rect.Max);
        return new RectF(lower.X - frame.X, frame.Max.Y - upper.Y, upper.X - lower.X, upper.Y - lower.Y);
    }

    private static bool Covers(RectF child, RectF parent) =>
        Math.Abs(child.X - parent.X) <= CoverTolerance && Math.Abs(child.Y - parent.Y) <= CoverTolerance
        && Math.Abs(child.Width - parent.Width) <= CoverTolerance && Math.Abs(child.Height - parent.Height) <= CoverTolerance;

    // A point of one object as another one counts.
    private static Vector2 Into(Entity to, Entity from, Vector2 point)
    {
        if (ReferenceEquals(to, from))
            return point;
        var there = Vector3.Transform(Vector3.Transform(new Vector3(point, 0), from.ToWorld), to.ToLocal);
        return new Vector2(there.X, there.Y);
    }

    private static float Whole(float value) => MathF.Round(MathF.Round(value / SmallestStep) * SmallestStep);
}
