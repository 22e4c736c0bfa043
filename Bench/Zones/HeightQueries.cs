/*
 * Times GetHeight of a loaded terrain against Blend, which works on the array that the terrain
 * file was made from. Both loops go through the same places, drawn beforehand so that the random
 * numbers are not timed.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Velquor.Bench.Zones;

/// <summary>Heights at random places, beside a look-up in a bare array that blends the four heights around the place.</summary>
internal sealed class HeightQueries() : Measurement("zone: a height query, times a bare look-up between four heights", limit: 2)
{
    /// <summary>
    /// Takes up the results, so that the loops have an effect and cannot be optimized away.
    /// </summary>
    private float _sum;

    public override double Run()
    {
        using var zone = new BenchZone();
        using var terrain = BenchZone.Load<CQ7Terrain>("z.gtd");
        Vector3[] places = [.. Enumerable.Range(0, 100_000).Select(_ => zone.Place())];
        void Ours()
        {
            foreach (var place in places)
                _sum += terrain.GetHeight(place.X, place.Z);
        }
        void Bare()
        {
            foreach (var place in places)
                _sum += Blend(zone.Heights, place.X / 4, place.Z / 4);
        }
        Remark = $"{ShortestOf(30, Ours) * 1e9 / places.Length:0.0} ns";
        return TimesAsLong(101, Ours, Bare, () => { });
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static float Blend(float[] heights, float x, float z)
    {
        var (tileX, tileZ) = ((int)x, (int)z);
        // Points lie in runs of 257 along z. For x 1.5 and z 2.25, near is 259 and far is 516; the
        // blend is then 0.25 along z and 0.5 along x.
        var (near, far) = (tileX * BenchZone.Points + tileZ, (tileX + 1) * BenchZone.Points + tileZ);
        return float.Lerp(float.Lerp(heights[near], heights[near + 1], z - tileZ), float.Lerp(heights[far], heights[far + 1], z - tileZ), x - tileX);
    }
}
