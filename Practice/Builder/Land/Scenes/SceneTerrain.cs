using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>What the terrain of a zone's scene is drawn with. The triangles are those of the height query; of a cell's tiles the first shows.</summary>
internal sealed class SceneTerrain(GtdFile ground, TctFile colorMaps, LandFiles files, SceneAssets assets)
{
    public const string Material = "terrain";

    private const int ChunkCells = 16, BlockCells = 32;

    /// <summary>After the solid things that hide it, before the cards that it hides.</summary>
    private const int GroundQueue = 2100;

    private readonly ColorMapLayers _layers = new(colorMaps);

    /// <summary>The first cell of each mesh.</summary>
    public static IEnumerable<(int X, int Z)> Chunks(GtdFile ground)
    {
        var side = ground.CellCount / ChunkCells;
        return Enumerable.Range(0, side * side).Select(chunk => (chunk / side * ChunkCells, chunk % side * ChunkCells));
    }

    /// <summary>The name of the mesh that begins at a cell.</summary>
    public static string NameOf((int X, int Z) first) => FormattableString.Invariant($"ground_{first.X}_{first.Z}");

    /// <summary>Makes all that the terrain is drawn with, and gives its tiles.</summary>
    public byte[] Make()
    {
        foreach (var (x, z) in Chunks(ground))
            MakeChunk(x, z);
        var tiles = Tiles();
        assets.Material(Material, "Velquor/Terrain", GroundQueue, ["_ZU_LIT"],
            ("_TileArray", assets.Add("tiles", AssetKind.TextureArray, () => tiles)),
            ("_ColorMapArray", assets.Add("colors", AssetKind.TextureArray, _layers.Save)));
        return tiles;
    }

    private byte[] Tiles() => TextureSource.SaveArray([.. ground.Tiles
        .Select(tile => files.Read<GttFile>(ground.TileSources[tile.SrcIdx]).Tiles[tile.TileIdx])
        .Select(tile => ColorMapLayers.WithLevels(tile.DecodeRgba32(0), tile.Width, TextureWrap.Repeat, "Terrain"))]);

    private void MakeChunk(int firstX, int firstZ)
    {
        // Cells share a point where they have the same tile.
        var points = new OrderedDictionary<(int X, int Z, int Tile), bool>();
        var indices = new List<int>();
        for (var cell = 0; cell < ChunkCells * ChunkCells; cell++)
        {
            var (x, z) = (firstX + cell / ChunkCells, firstZ + cell % ChunkCells);
            var tile = Math.Max(0, ground.CellTex1(x, z, out _));
            int Point(int east, int north)
            {
                points.TryAdd((x + east, z + north, tile), true, out var index);
                return index;
            }
            var a = Point(0, 0);
            var b = Point(0, 1);
            var c = Point(1, 1);
            var d = Point(1, 0);
            indices.AddRange((x + z) % 2 == 0 ? [a, b, c, a, c, d] : [a, b, d, b, c, d]);
        }
        Vector3[] places = [.. points.Keys.Select(point =>
            new Vector3(point.X * GtdFile.TileSize, ground.HeightAt(point.X, point.Z), point.Z * GtdFile.TileSize))];
        assets.Mesh(NameOf((firstX, firstZ)), places, [.. points.Keys.Select(point => Normal(point.X, point.Z))], [.. indices], mesh =>
        {
            mesh.SetUv3(0, [.. points.Keys.Select(point => new Vector3(point.X - firstX, point.Z - firstZ, point.Tile))]);
            mesh.SetUv3(1, Array.ConvertAll(places, at => _layers.Coordinates(firstX / BlockCells, firstZ / BlockCells, new Vector2(at.X, at.Z))));
        });
    }

    private Vector3 Normal(int x, int z)
    {
        float Height(int east, int north) => ground.HeightAt(Math.Clamp(x + east, 0, ground.CellCount), Math.Clamp(z + north, 0, ground.CellCount));
        return Vector3.Normalize(new Vector3(Height(-1, 0) - Height(1, 0), 2 * GtdFile.TileSize, Height(0, -1) - Height(0, 1)));
    }
}
