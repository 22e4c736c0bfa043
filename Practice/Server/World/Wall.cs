using System.Numerics;

namespace Velquor.Practice.Server;

/// <summary>A box on the ground that nobody walks or sees through.</summary>
/// <param name="Place">From the box's own axes to the zone's.</param>
/// <param name="Half">Half its width and depth.</param>
internal sealed record Wall(Matrix3x2 Place, Vector2 Half)
{
    private readonly Matrix3x2 _intoBox = Matrix3x2.Invert(Place, out var inverse) ? inverse : Matrix3x2.Identity;

    /// <summary>Whether a place is within the box, and farther from its sides than a margin.</summary>
    public bool Holds(Spot place, float margin) =>
        Vector2.LessThanAll(Vector2.Abs(Vector2.Transform(new(place.X, place.Z), _intoBox)), Half - new Vector2(margin));

    /// <summary>Whether a straight way meets the box, or comes nearer to it than a margin. One that begins there may lead away.</summary>
    public bool Blocks(Spot from, Spot to, float margin)
    {
        var (start, end) = (Vector2.Transform(new(from.X, from.Z), _intoBox), Vector2.Transform(new(to.X, to.Z), _intoBox));
        var half = Vector2.Max(Half + new Vector2(margin), Vector2.Zero);
        if (Vector2.LessThanAll(Vector2.Abs(start), half))
            return margin > 0 && Blocks(from, to, 0);

        // The shares of the way at which it crosses the lines of the four sides
        var (one, other) = ((-half - start) / (end - start), (half - start) / (end - start));
        var (enters, leaves) = (Vector2.MinNumber(one, other), Vector2.MaxNumber(one, other));
        return Math.Max(0, Math.Max(enters.X, enters.Y)) <= Math.Min(1, Math.Min(leaves.X, leaves.Y));
    }
}
