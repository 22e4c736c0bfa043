using System.Numerics;

namespace Velquor.Practice.Builder;

/// <summary>The course of a path or a river, with its corners rounded.</summary>
internal sealed class Trail
{
    private const int Roundings = 2;

    // Each rounding cuts the corners off, at these parts of every stretch.
    private static readonly float[] s_cuts = [.25f, .75f];

    /// <param name="corners">x and z of the zone, and half the width there.</param>
    public Trail(IEnumerable<Vector3> corners)
    {
        Points = [.. corners];
        for (var i = 0; i < Roundings; i++)
            Points = [Points[0], .. Stretches.SelectMany(stretch => s_cuts.Select(at => Vector3.Lerp(stretch.From, stretch.To, at))),
                Points[^1]];
    }

    /// <summary>x and z of the zone, and half the width there.</summary>
    public Vector3[] Points { get; }

    public IEnumerable<(Vector3 From, Vector3 To)> Stretches => Points.Zip(Points.Skip(1));

    /// <summary>How far a place lies outside of one stretch; below 0 inside.</summary>
    public static float Outside(Vector3 from, Vector3 to, Vector2 at)
    {
        var along = (to - from).AsVector2();
        var share = Math.Clamp(Vector2.Dot(at - from.AsVector2(), along) / Math.Max(along.LengthSquared(), 1e-6f), 0, 1);
        var nearest = Vector3.Lerp(from, to, share);
        return Vector2.Distance(at, nearest.AsVector2()) - nearest.Z;
    }

    /// <summary>How far a place lies outside of all of it; below 0 inside.</summary>
    public float Outside(Vector2 at)
    {
        var least = float.MaxValue;
        for (var i = 1; i < Points.Length; i++)
            least = Math.Min(least, Outside(Points[i - 1], Points[i], at));
        return least;
    }
}
