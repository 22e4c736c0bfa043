using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>Where one control takes touches, counted from its window's corner, y down.</summary>
internal sealed class TouchReach
{
    // Two that overlap by no more stand side by side: one of them shows larger than its box.
    private const float Touching = 1;

    private readonly Vector2 _min, _max;
    private readonly float _scale;
    private Vector2 _from, _to;

    /// <param name="box">The control.</param>
    /// <param name="scale">How much larger than that it shows.</param>
    public TouchReach(RectI box, float scale)
    {
        _scale = scale;
        Vector2 size = new(box.Width, box.Height), more = size * (scale - 1) / 2;
        _min = _from = new Vector2(box.X, box.Y) - more;
        _max = _to = _min + size * scale;
    }

    /// <summary>The engine counts in the control's own units: left, bottom, right, top, below 0 beyond its edges.</summary>
    public Vector4 Inset => new(Whole(_from.X - _min.X), Whole(_max.Y - _to.Y), Whole(_max.X - _to.X), Whole(_from.Y - _min.Y));

    /// <summary>Makes it at least so large, as far as its neighbours and two corners leave room. Where one side has less, the other takes more.</summary>
    public void Grow(float wanted, List<TouchReach> others, Vector2 from, Vector2 to)
    {
        Vector2 before = _min - from, behind = to - _max;
        foreach (var other in others)
        {
            var gap = GapTo(other);
            if (gap.Y < 0 && gap.X >= gap.Y && gap.X >= -Touching)
                Narrow(ref before.X, ref behind.X, other._min.X < _min.X, gap.X / 2);
            else if (gap.X < 0 && gap.Y > gap.X && gap.Y >= -Touching)
                Narrow(ref before.Y, ref behind.Y, other._min.Y < _min.Y, gap.Y / 2);
        }
        var missing = Vector2.Max(new Vector2(wanted) - (_max - _min), Vector2.Zero);
        before = Vector2.Max(before, Vector2.Zero);
        behind = Vector2.Max(behind, Vector2.Zero);
        var first = Vector2.Min(before, missing / 2);
        var second = Vector2.Min(behind, missing - first);
        first = Vector2.Min(before, missing - second);
        if (first.X + second.X > _to.X - _from.X - _max.X + _min.X)
            (_from.X, _to.X) = (_min.X - first.X, _max.X + second.X);
        if (first.Y + second.Y > _to.Y - _from.Y - _max.Y + _min.Y)
            (_from.Y, _to.Y) = (_min.Y - first.Y, _max.Y + second.Y);
    }

    /// <summary>Where two meet all the same, each reaches half the way. What lies on another belongs to it, or never shows beside it.</summary>
    public static void Part(TouchReach a, TouchReach b)
    {
        var gap = a.GapTo(b);
        if (gap is { X: < -Touching, Y: < -Touching } || a._from.X >= b._to.X || b._from.X >= a._to.X || a._from.Y >= b._to.Y || b._from.Y >= a._to.Y)
            return;
        if (gap.X >= gap.Y)
        {
            var (left, right) = a._min.X < b._min.X ? (a, b) : (b, a);
            var middle = (left._max.X + right._min.X) / 2;
            left._to.X = Math.Min(left._to.X, middle);
            right._from.X = Math.Max(right._from.X, middle);
        }
        else
        {
            var (upper, lower) = a._min.Y < b._min.Y ? (a, b) : (b, a);
            var middle = (upper._max.Y + lower._min.Y) / 2;
            upper._to.Y = Math.Min(upper._to.Y, middle);
            lower._from.Y = Math.Max(lower._from.Y, middle);
        }
    }

    // Below 0 by how much they overlap.
    private Vector2 GapTo(TouchReach other) => Vector2.Max(_min, other._min) - Vector2.Min(_max, other._max);

    private static void Narrow(ref float before, ref float behind, bool isBefore, float room)
    {
        if (isBefore)
            before = Math.Min(before, room);
        else
            behind = Math.Min(behind, room);
    }

    // Towards the control, so that halves never overlap.
    private float Whole(float inset) => MathF.Ceiling(Math.Min(0, inset) / _scale);
}
