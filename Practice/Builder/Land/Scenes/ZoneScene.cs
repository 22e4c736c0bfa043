using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>Makes the engine's scene of a zone of the game's own files, so that what is seen and what is walked on cannot differ.</summary>
internal static class ZoneScene
{
    /// <summary>The table has ten rows for each zone of the server.</summary>
    private const int RowsAZone = 10;

    /// <summary>Adds the scene and the baked file of each terrain that was made and that a row names, in a package of their own.</summary>
    /// <exception cref="InvalidDataException">The row names another file that was not made.</exception>
    public static void AddAll(PackageWriter packages, IEnumerable<__TABLE_ZONE> rows, IEnumerable<DataFile> made)
    {
        ComponentTypes.Register(typeof(ZUZone).Assembly);
        var (files, before) = (new LandFiles(made), packages.Package);
        foreach (var row in rows.Where(row => files.Has(row.szTerrainFN)).DistinctBy(row => row.szTerrainFN))
        {
            var name = TessunGame.ZoneSceneName(row.szTerrainFN);
            packages.Package = "zone_" + name;
            Add(packages, files, row, name);
        }
        packages.Package = before;
    }

    public static void Draw(TemplateWriter scene, int node, AssetRef mesh, AssetRef material, Shadow shadow) =>
        scene.Component(node, nameof(MeshRenderer), ("Mesh", mesh), ("Materials", new[] { material }), ("Shadow", shadow));

    private static void Add(PackageWriter packages, LandFiles files, __TABLE_ZONE row, string name)
    {
        var ground = files.Read<GtdFile>(row.szTerrainFN);
        var (colorMaps, objects) = (files.Read<TctFile>(row.szColorMapFN, ground.MapSize), files.Read<OpdFile>(row.szObjectPostDataFN));
        var (scene, assets) = (new TemplateWriter(), new SceneAssets(packages, files, name));
        var land = new SceneGround(ground, colorMaps, files, assets, scene);

        var root = scene.Node(name, -1, NodePlace.Start, layer: Layers.World);
        scene.Component(root, nameof(ZUZone), ("data", DataOf(assets, ground, colorMaps)), ("terrainMaterial", land.AddTerrain(root)),
            ("zoneId", (int)row.dwID / RowsAZone), ("skyFile", row.szSkySetting), ("minimapFile", row.szMiniMapFN));
        land.AddWater(root);
        new SceneObjects(files, assets, scene).Add(root, objects.Shapes);
        if (row.szLightObjFN.Length > 0)
            AddLamps(scene, root, files.Read<GloFile>(row.szLightObjFN));

        packages.Add("zone/" + name, AssetKind.Scene, scene.Save(), SourcePrefetch.ZoneLabel);
        packages.Add("zonebake/" + name, AssetKind.Bytes, BakedZone.Write(ground, objects), SourcePrefetch.ZoneLabel);
        packages.Add("zonemobile/" + name, AssetKind.TextureArray, land.Tiles(), SourcePrefetch.ZoneLabel);
    }

    private static void AddLamps(TemplateWriter scene, int root, GloFile lights)
    {
        var lamps = scene.Node("Lamps", root, NodePlace.Start);
        foreach (var (index, light) in lights.Lights.Index())
        {
            var node = scene.Node($"{light.Name}_{index}", lamps, NodePlace.Start with { Position = light.Position });
            scene.Component(node, nameof(Light), ("Kind", LightKind.Point), ("Color", new Color(light.Diffuse.R, light.Diffuse.G, light.Diffuse.B)),
                ("Range", light.Range));
            scene.Component(node, nameof(DuskLamp));
        }
    }

    private static AssetRef DataOf(SceneAssets assets, GtdFile ground, TctFile colorMaps) => assets.Record("data", AssetKind.Record, new
    {
        type = nameof(ZUZoneData),
        zoneName = ground.Name,
        mapSize = ground.MapSize,
        heights = ground.Heights,
        tileCount = ground.NumTileTex,
        colorMapCount = colorMaps.Maps.Length,
        minHeight = ground.Heights.Min(),
        maxHeight = ground.Heights.Max(),
    });
}
