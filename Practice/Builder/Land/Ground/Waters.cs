/*
 * Makes the flat water meshes that ZoneGround adds to the terrain file, one for each river and
 * pond of its plan. River lays a ribbon along a course and Pond a square grid; both build their
 * points with Vertex, which puts them at height 0.
 */
using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>The surfaces of rivers and ponds. They reach under their banks, so the ground draws the shore.</summary>
internal static class Waters
{
    private const float PictureSize = 14;
    private const int PondSide = 5;

    public static GtdRiver River(Trail course)
    {
        var vertices = new List<WaterVertex>();
        var (points, run) = (course.Points, 0f);
        for (var i = 0; i < points.Length; i++)
        {
            var (before, here) = (points[Math.Max(i - 1, 0)].AsVector2(), points[i].AsVector2());
            // The direction runs from the point before to the point after, which smooths bends; at
            // the ends the point itself stands in. The two must differ, or normalizing gives NaN.
            var along = Vector2.Normalize(points[Math.Min(i + 1, points.Length - 1)].AsVector2() - before);
            run += Vector2.Distance(before, here);
            foreach (var side in (ReadOnlySpan<float>)[1, 1 / 3f, -1 / 3f, -1])
            {
                // With a Z of 4 the water reaches 4 + 3.5 + 1 = 8.5 to either side.
                var across = side * (points[i].Z + ZoneGround.Bank + 1);
                vertices.Add(Vertex(here + new Vector2(along.Y, -along.X) * across, new Vector2(across, run)));
            }
        }
        return new GtdRiver { Vertices = [.. vertices], Texture = LandFiles.WaterName };
    }

    public static GtdPond Pond(Oval pond)
    {
        var reach = pond.Radii * 1.2f + Vector2.One;
        // The grid steps are -1, -.5, 0, .5 and 1 times the reach.
        var places = Enumerable.Range(0, PondSide * PondSide)
            .Select(i => pond.Middle + (new Vector2(i / PondSide, i % PondSide) * 2 / (PondSide - 1) - Vector2.One) * reach);
        WaterVertex[] vertices = [.. places.Select(at => Vertex(at, at))];
        return new GtdPond { Width = PondSide, VertexCount = vertices.Length, Vertices = vertices, Texture = LandFiles.WaterName };
    }

    private static WaterVertex Vertex(Vector2 at, Vector2 onPicture) =>
        new(new Vector3(at.X, 0, at.Y), Vector3.UnitY, uint.MaxValue, onPicture / PictureSize, onPicture / PictureSize);
}
