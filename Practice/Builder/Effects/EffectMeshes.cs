using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>The few meshes that effects wrap their pictures around, each a handful of quads.</summary>
internal static class EffectMeshes
{
    private const int SleeveSides = 18, SleevePictures = 3;

    // The place of a quad's corner from its number and a u and v of 0 or 1, and the texture pair there.
    private delegate (Vector3 Place, Vector2 UV) CornerOf(int quad, float u, float v);

    private static readonly Dictionary<string, (int Quads, CornerOf Corner)> s_meshes = new()
    {
        ["sleeve"] = (SleeveSides, Sleeve),
        ["dart"] = (2, Dart),
        ["pointer"] = (1, Pointer),
    };

    public static bool Has(string mesh) => s_meshes.ContainsKey(mesh);

    public static DataFile Make(string file, string mesh)
    {
        var (quads, cornerOf) = s_meshes[mesh];
        Vector2[] square = [new(0, 0), new(1, 0), new(1, 1), new(0, 0), new(1, 1), new(0, 1)];
        var corners = Enumerable.Range(0, quads).SelectMany(quad => square.Select(at => cornerOf(quad, at.X, at.Y))).ToArray();
        return new DataFile(file, Q7PMeshFile.Solid(mesh, [.. corners.Select(corner => corner.Place)], new Vector3[corners.Length],
            [.. corners.Select(corner => corner.UV)], [.. corners.Select((_, i) => (ushort)i)]).ToArray());
    }

    // Around the vertical, wider above, and wound so that each picture climbs.
    private static (Vector3, Vector2) Sleeve(int quad, float u, float v)
    {
        var along = (quad % (SleeveSides / SleevePictures) + u) * SleevePictures / SleeveSides;
        var (sin, cos) = float.SinCosPi(2 * (quad + u) / SleeveSides);
        var radius = 1 - .25f * v;
        return (new Vector3(sin * radius, .5f - v + .5f * along, cos * radius), new Vector2(along, v));
    }

    // Two crossed blades, with the top of the picture behind.
    private static (Vector3, Vector2) Dart(int quad, float u, float v) =>
        ((quad == 0 ? Vector3.UnitX : Vector3.UnitY) * (u - .5f) + Vector3.UnitZ * (v - .8f), new Vector2(u, v));

    // Lies before the feet of a body of radius and height 1 around the origin.
    private static (Vector3, Vector2) Pointer(int quad, float u, float v) =>
        (new Vector3(1.6f * (u - .5f), -.42f, 2.2f - 1.4f * v), new Vector2(u, v));
}
