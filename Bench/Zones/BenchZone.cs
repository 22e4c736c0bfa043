/*
 * Makes a zone in memory from random numbers with a fixed seed: a terrain file, a shape file and
 * the meshes that the shapes name. The constructor stores them in Files and points the static
 * FileIO.FileSource there, so that Load finds them by name. Source and host flags are shared by
 * the whole process, so a zone must outlive what is loaded from it, and Dispose has to run before
 * other files are wanted.
 */
using System.Numerics;

namespace Velquor.Bench.Zones;

/// <summary>The files of a zone of 1 km with 5,000 shapes of 50 meshes and 20,000 collision faces, given to the core while it lives.</summary>
internal sealed class BenchZone : IDisposable
{
    public const int Points = 257, Meshes = 50;
    /// <summary>
    /// 257 points bound 256 tiles of 4, so a side is 1024 long.
    /// </summary>
    public const float Width = (Points - 1) * 4;

    /// <summary>
    /// Field initializers run before the constructor's body, so this still holds the source that
    /// Dispose must put back.
    /// </summary>
    private readonly Func<string, byte[]?>? _source = FileIO.FileSource;
    /// <summary>
    /// The same seed gives the same zone in each run, as long as the draws below keep their order.
    /// </summary>
    private readonly Random _random = new(1);

    public BenchZone()
    {
        Heights = [.. Enumerable.Range(0, Points * Points).Select(_ => _random.NextSingle())];
        var objects = new OpdFile { Name = "bench", MapWidth = Width, MapLength = Width };
        objects.CollisionVertices = [.. Many(20_000, _ => Place()).SelectMany(at => new[] { at, at + Vector3.UnitY, at + Vector3.UnitX })];
        objects.Shapes =
            Many(5000, i => new Q7Shape { Position = Place(), Parts = [new Q7SPart { MeshFile = MeshName(i % Meshes), Textures = ["a.dxt"] }] });
        objects.FillCells();
        Files["z.gtd"] = GtdFile.FromHeights("bench", Points, Heights).ToArray();
        Files["z.opd"] = objects.ToArray();
        for (var i = 0; i < Meshes; i++)
            Files[MeshName(i)] =
                Q7PMeshFile.Solid("", Many(600, _ => Place() / 200), new Vector3[600], new Vector2[600], Many(600, n => (ushort)n)).ToArray();
        // Hands out a copy, so a reader that changes its bytes leaves the next load untouched. An
        // unknown name gives null.
        FileIO.FileSource = name => Files.GetValueOrDefault(name)?.ToArray();
        (CQ7Terrain.s_bVisualByHost25, CQ7ShapeMgr.HostDeferZoneTextures25) = (true, () => true);
    }

    public float[] Heights { get; }

    public Dictionary<string, byte[]> Files { get; } = [];

    public static string MeshName(int i) => $"{i}.q7pmesh";

    public static T Load<T>(string file) where T : CQ7BaseFileAccess, new() =>
        new T() is var loaded && loaded.LoadFromFile(file) ? loaded : throw new InvalidDataException(file);

    /// <summary>
    /// Stays at or below 1023, thus in tile 255 at most, whose far neighbour 256 is still a point.
    /// </summary>
    public Vector3 Place() => new(_random.NextSingle() * (Width - 1), 0, _random.NextSingle() * (Width - 1));

    public void Dispose()
    {
        FileIO.FileSource = _source;
        CQ7Terrain.s_bVisualByHost25 = false;
        CQ7ShapeMgr.HostDeferZoneTextures25 = null;
    }

    private static T[] Many<T>(int count, Func<int, T> make) => [.. Enumerable.Range(0, count).Select(make)];
}
