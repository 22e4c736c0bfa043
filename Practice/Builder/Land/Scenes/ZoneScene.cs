/*
 * Turns rows of the zone table into packages that hold a scene, its baked file and its terrain.
 * MakeAll picks the rows and makes the zones side by side, and Make splits each zone in two: a
 * terrain package, which goes through the recipe cache, and a zone package, which is built on each
 * run. The scene refers to the terrain's meshes, material and data record by name alone, so both
 * halves must build their SceneAssets with the same zone name.
 */
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>Makes the engine's scene of a zone of the game's own files, so that what is seen and what is walked on cannot differ.</summary>
internal static class ZoneScene
{
    /// <summary>
    /// AddData stores the record under this name in the terrain package, and Add points the ZUZone
    /// component to it from the zone package.
    /// </summary>
    private const string Data = "data";

    /// <summary>The code that makes scenes of the land.</summary>
    public static readonly string[] Code =
    [
        "Practice/Builder/Land", "Practice/Builder/Kit", "Engine/Build", "Engine/Assets", "Engine/Draw", "Engine/Values", "Code/Core/Base/Maths",
        "Code/Core/Shared/Files", "Code/View/World", "Code/View/Host/Content", "Code/View/Host/Game/TessunGame.ZoneScenes.cs",
    ];

    /// <summary>Makes the scene and the baked file of each terrain that was made and that a row names, in a package of their own.</summary>
    /// <exception cref="InvalidDataException">The row names another file that was not made.</exception>
    public static IEnumerable<DataFile> MakeAll(IEnumerable<__TABLE_ZONE> rows, DataFile[] made)
    {
        // Scenes name their components by type name only, so the assembly that holds the types is
        // registered before any zone is made.
        ComponentTypes.Register(typeof(ZUZone).Assembly);
        var files = new LandFiles(made);
        // Rows whose terrain is not among the made files are passed over. Where several rows share
        // a terrain the first one wins, and its objects, sky, lamps and zone number go into the
        // scene. Each zone reads through a LandFiles of its own.
        return SideBySide.Select(rows.Where(row => files.Has(row.szTerrainFN)).DistinctBy(row => row.szTerrainFN), row => Make(row, new LandFiles(made)))
            .SelectMany(zone => zone);
    }

    private static DataFile[] Make(__TABLE_ZONE row, LandFiles files)
    {
        var name = TessunGame.ZoneSceneName(row.szTerrainFN);
        // The terrain takes longest, and knows nothing of what stands on it.
        using var land = new Fingerprint();
        // These hashes stand for the terrain's input in the recipe. Whatever else AddTerrain comes
        // to read from the row or the files must be added here too, or the cache could give back
        // terrain made from old input.
        land.Add(new[] { row.szTerrainFN, row.szColorMapFN, LandFiles.Tiles }.Select(files.Hash));
        var terrain = RecipeCache.Shared.Get(new Recipe("zone terrain/" + name, () => Assets("terrain_", packages => AddTerrain(packages, files, row, name)))
        {
            Code = Code, Values = land.ToString(),
        });
        // The zone package stays out of the cache, as it also depends on objects, lamps and row
        // values that the fingerprint doesn't cover.
        return [.. terrain, .. Assets("zone_", packages => Add(packages, files, row, name))];

        IEnumerable<DataFile> Assets(string package, Action<PackageWriter> add) => KeptAssets.Of(packages =>
        {
            // The package is named before anything is added, so that all of it lands there; the
            // prefix keeps the two packages of a zone apart.
            packages.Package = package + name;
            add(packages);
        });
    }

    public static void Draw(TemplateWriter scene, int node, AssetRef mesh, AssetRef material, Shadow shadow) =>
        scene.Component(node, nameof(MeshRenderer), ("Mesh", mesh), ("Materials", new[] { material }), ("Shadow", shadow));

    private static void AddTerrain(PackageWriter packages, LandFiles files, __TABLE_ZONE row, string name)
    {
        var ground = files.Read<GtdFile>(row.szTerrainFN);
        // The colour maps can only be read after the ground, whose map size they need.
        var (colorMaps, assets) = (files.Read<TctFile>(row.szColorMapFN, ground.MapSize), new SceneAssets(packages, files, name));
        AddData(assets, ground, colorMaps);
        // Make also adds the chunk meshes, the material and the texture arrays to this package;
        // the tiles that it returns are stored once more under a name of their own.
        packages.Add("zonemobile/" + name, AssetKind.TextureArray, new SceneTerrain(ground, colorMaps, files, assets).Make(), SourcePrefetch.ZoneLabel);
    }

    private static void Add(PackageWriter packages, LandFiles files, __TABLE_ZONE row, string name)
    {
        var ground = files.Read<GtdFile>(row.szTerrainFN);
        var objects = files.Read<OpdFile>(row.szObjectPostDataFN);
        var (scene, assets) = (new TemplateWriter(), new SceneAssets(packages, files, name));
        var land = new SceneGround(ground, assets, scene);

        var root = scene.Node(name, -1, NodePlace.Start, layer: Layers.World);
        // AddTerrain runs while these arguments are put together, so the Terrain node is already
        // in the scene when the root gets its ZUZone.
        scene.Component(root, nameof(ZUZone), ("data", assets.Named(Data, AssetKind.Record)), ("terrainMaterial", land.AddTerrain(root)),
            ("zoneId", ZoneNumber.ToServer((int)row.dwID)), ("skyFile", row.szSkySetting), ("minimapFile", row.szMiniMapFN));
        land.AddWater(root);
        new SceneObjects(files, assets, scene).Add(root, objects);
        // An empty file name means a zone without lamps, which then has no "Lamps" node either.
        if (row.szLightObjFN.Length > 0)
            AddLamps(scene, root, files.Read<GloFile>(row.szLightObjFN));

        packages.Add("zone/" + name, AssetKind.Scene, scene.Save(), SourcePrefetch.ZoneLabel);
        packages.Add("zonebake/" + name, AssetKind.Bytes, BakedZone.Write(ground, objects), SourcePrefetch.ZoneLabel);
    }

    private static void AddLamps(TemplateWriter scene, int root, GloFile lights)
    {
        var lamps = scene.Node("Lamps", root, NodePlace.Start);
        foreach (var (index, light) in lights.Lights.Index())
        {
            var node = scene.Node($"{light.Name}_{index}", lamps, NodePlace.Start with { Position = light.Position });
            // A lamp whose range is just LanternReach still counts as one that only glints.
            scene.Component(node, nameof(Light), ("Kind", LightKind.Point), ("Color", new Color(light.Diffuse.R, light.Diffuse.G, light.Diffuse.B)),
                ("Range", light.Range), ("OnlyGlints", light.Range <= ThingCatalog.LanternReach));
            scene.Component(node, nameof(DuskLamp));
        }
    }

    /// <summary>
    /// Min and Max throw on an empty sequence, so the ground must have at least one height.
    /// </summary>
    private static void AddData(SceneAssets assets, GtdFile ground, TctFile colorMaps) => assets.Record(Data, AssetKind.Record, new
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
