/*
 * Adds the ground and the water of a zone to its scene, under a root that the caller gives. The
 * terrain's meshes and material are only named here, since SceneTerrain makes them, so both sides
 * must go by the same Chunks, NameOf and Material. Water is made here in full: every river and
 * pond gets a mesh, a material and a node with a WaterSurface.
 */
using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>The ground and the water of a zone's scene.</summary>
internal sealed class SceneGround(GtdFile ground, SceneAssets assets, TemplateWriter scene)
{
    /// <summary>Adds the node "Terrain", which shows what <see cref="SceneTerrain"/> made, and gives its material.</summary>
    public AssetRef AddTerrain(int root)
    {
        var (material, terrain) = (assets.Named(SceneTerrain.Material, AssetKind.Material), scene.Node("Terrain", root, NodePlace.Start));
        foreach (var name in SceneTerrain.Chunks(ground).Select(SceneTerrain.NameOf))
            ZoneScene.Draw(scene, scene.Node(name, terrain, NodePlace.Start), assets.Named(name, AssetKind.Mesh), material, Shadow.Off);
        return material;
    }

    public void AddWater(int root)
    {
        var water = scene.Node("Water", root, NodePlace.Start);
        // Rivers and ponds are counted apart, so the prefix keeps river_0 from meeting pond_0 in
        // one package.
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
        // The kind is part of the name because _Flow differs with it: a river and a pond of the
        // same texture need two materials.
        var material = assets.Material($"{kind}_{SceneAssets.NameOf(texture)}".ToLowerInvariant(), "Velquor/Water", -1, [],
            ("_BaseMap", SceneAssets.TextureKey(LandFiles.WaterFolder + texture)), ("_Flow", new[] { 0, isRiver ? 1f : 0 }));
        var node = scene.Node(name, parent, NodePlace.Start);
        ZoneScene.Draw(scene, node, mesh, material, Shadow.Off);
        // Height, area and flow come from the same points as the mesh, so they follow any change
        // to it. A pond keeps the default flow.
        scene.Component(node, nameof(WaterSurface), ("kind", kind), ("height", WaterSurface.HeightOf(places)), ("area", Box.Around(places)),
            ("flow", isRiver ? WaterSurface.FlowOf(places, uvs) : default), ("textureName", texture));
    }
}
