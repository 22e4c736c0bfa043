using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>The ground and the water of a zone's scene. The triangles are those of the height query; of a cell's tiles the first shows.</summary>
internal sealed class SceneGround(GtdFile ground, TctFile colorMaps, LandFiles files, SceneAssets assets, TemplateWriter scene)
{
    private const int ChunkCells = 16, BlockCells = 32;

    /// <summary>After the solid things that hide it, before the cards that it hides.</summary>
    private const int GroundQueue = 2100;

    private readonly ColorMapLayers _layers = new(colorMaps);

    public byte[] Tiles() => TextureSource.SaveArray([.. ground.Tiles
        .Select(tile => files.Read<GttFile>(ground.TileSources[tile.SrcIdx]).Tiles[tile.TileIdx])
        .Select(tile => ColorMapLayers.WithLevels(tile.DecodeRgba32(0), tile.Width, TextureWrap.Repeat, "Terrain"))]);

    /// <summary>Adds the node "Terrain" and gives its material.</summary>
    public AssetRef AddTerrain(int root)
    {
        var side = ground.CellCount / ChunkCells;
        var meshes = Enumerable.Range(0, side * side).Select(i => Chunk(i / side * ChunkCells, i % side * ChunkCells)).ToArray();
        var material = assets.Material("terrain", "Velquor/Terrain", GroundQueue, ["_ZU_LIT"],
            ("_TileArray", assets.Add("tiles", AssetKind.TextureArray, Tiles)),
            ("_ColorMapArray", assets.Add("colors", AssetKind.TextureArray, _layers.Save)));
        var terrain = scene.Node("Terrain", root, NodePlace.Start);
        foreach (var mesh in meshes)
            ZoneScene.Draw(scene, scene.Node(Path.GetFileName(mesh.Key), terrain, NodePlace.Start), mesh, material, Shadow.Off);
        return material;
    }

    public void AddWater(int root)
    {
        var water = scene.Node("Water", root, NodePlace.Start);
        foreach (var (i, river) in ground.Rivers.Index())
            AddSurface(water, $"river_{i}", WaterSurface.Kind.River, river.Vertices, river.BuildIndices(), river.Texture);
        foreach (var (i, pond) in ground.Ponds.Index())
            AddSurface(water, $"pond_{i}", WaterSurface.Kind.Pond, pond.Vertices, pond.BuildIndices(), pond.Texture);
    }

    private void AddSurface(int parent, string name, WaterSurface.Kind kind, WaterVertex[] vertices, int[] indices, string texture)
    {
        var (places, uvs) = (Array.ConvertAll(vertices, vertex => vertex.Pos), Array.ConvertAll(vertices, vertex => vertex.UV));
        var mesh = assets.Mesh(name, places, Array.ConvertAll(vertices, vertex => vertex.Normal), indices, made => made.SetUv(0, uvs));
        var isRiver = kind == WaterSurface.Kind.River;
        var material = assets.Material($"{kind}_{SceneAssets.NameOf(texture)}".ToLowerInvariant(), "Velquor/Water", -1, [],
            ("_BaseMap", SceneAssets.TextureKey(LandFiles.WaterFolder + texture)), ("_Flow", new[] { 0, isRiver ? 1f : 0 }));
        var node = scene.Node(name, parent, NodePlace.Start);
        ZoneScene.Draw(scene, node, mesh, material, Shadow.Off);
        scene.Component(node, nameof(WaterSurface), ("kind", kind), ("height", WaterSurface.HeightOf(places)), ("area", Box.Around(places)),
            ("flow", isRiver ? WaterSurface.FlowOf(places, uvs) : default), ("textureName", texture));
    }

    private AssetRef Chunk(int firstX, int firstZ)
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
            var (a, b, c, d) = (Point(0, 0), Point(0, 1), Point(1, 1), Point(1, 0));
            indices.AddRange((x + z) % 2 == 0 ? [a, b, c, a, c, d] : [a, b, d, b, c, d]);
        }
        Vector3[] places = [.. points.Keys.Select(point =>
            new Vector3(point.X * GtdFile.TileSize, ground.HeightAt(point.X, point.Z), point.Z * GtdFile.TileSize))];
        return assets.Mesh($"ground_{firstX}_{firstZ}", places, [.. points.Keys.Select(point => Normal(point.X, point.Z))], [.. indices], mesh =>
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
