/*
 * Builds the capsule as ten rings of 16 corners, from the top pole to the bottom one, and joins
 * each ring to the next with quads. The rim of the caps occurs twice, once raised and once
 * lowered, and the quads between these two rings form the straight side.
 */
using System.Numerics;

namespace Velquor.View;

/// <summary>An upright capsule around the origin, 1 wide and 2 high.</summary>
internal static class CapsuleMesh
{
    private const int Sides = 16, CapRings = 5;
    private const float Radius = 0.5f;

    public static Mesh Make()
    {
        List<Vector3> places = [], normals = [];
        for (var ring = 0; ring < 2 * CapRings; ring++)
        {
            // Both caps have a ring at their rim; the side lies between the two.
            var upper = ring < CapRings;
            // Sine is the ring's width and cosine its height. Rings 4 and 5 both get a quarter of
            // the full turn, the rim; ring 9 gets half a turn, the bottom pole.
            var (width, height) = float.SinCosPi((upper ? ring : ring - 1) / (2f * (CapRings - 1)));
            for (var side = 0; side < Sides; side++)
            {
                var (z, x) = float.SinCosPi(2f * side / Sides);
                normals.Add(new Vector3(x * width, height, z * width));
                places.Add(Radius * (normals[^1] + (upper ? Vector3.UnitY : -Vector3.UnitY)));
            }
        }
        var mesh = new Mesh { Name = "capsule" };
        mesh.SetVertices([.. places]);
        mesh.SetNormals([.. normals]);
        // The last ring is left out, as no ring lies below it.
        mesh.SetIndices([.. Enumerable.Range(0, places.Count - Sides).SelectMany(QuadBelow)], wide: false);
        mesh.RecalcBox();
        return mesh;
    }

    private static int[] QuadBelow(int corner)
    {
        // Wraps within the ring: corner 31 is followed by 16, not 32.
        var next = corner / Sides * Sides + (corner + 1) % Sides;
        return [corner, next, next + Sides, corner, next + Sides, corner + Sides];
    }
}
