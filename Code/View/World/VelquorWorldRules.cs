namespace Velquor.View;

/// <summary>Keeps a zone cheap to draw: the smaller a thing, the sooner it goes out of sight.</summary>
public static class VelquorWorldRules
{
    public const string LayerSmall = "World_Small", LayerMedium = "World_Medium", LayerLarge = "World_Large";
    public const int Small = 0, Medium = 1, Large = 2;

    /// <summary>The radii below which a part is small, and medium.</summary>
    public const float SmallRadius = 2, MediumRadius = 8;

    public const float RefViewDist = 512, RefSmallDist = RefViewDist * SmallShare, RefMediumDist = RefViewDist * MediumShare;

    /// <summary>The height of a view of 60 degrees at distance 1.</summary>
    public const float ViewHeight = 1.1547005f;

    // The share of the view distance at which things go, and how near that is at least.
    private const float SmallShare = 0.35f, MediumShare = 0.7f, NearestSmall = 60, NearestMedium = 100;

    private const float LeastLodBias = 0.35f;
    private const int UsualTerrainDetail = 1;

    private static readonly string[] s_layers = [LayerSmall, LayerMedium, LayerLarge];
    private static readonly float[] s_TerrainBias = [0.5f, 0, -1];
    private static MaterialBlock? s_NoGrd;

    /// <summary>0 to 2.</summary>
    public static int TerrainDetail { get; set => field = Math.Clamp(value, 0, s_TerrainBias.Length - 1); } = UsualTerrainDetail;

    /// <summary>A mesh is measured as if it were not turned, which would make its box larger.</summary>
    public static int SizeClass(Renderer? renderer)
    {
        if (!renderer)
            return Large;
        var half = renderer is MeshRenderer { Mesh: { Alive: true } mesh } ? mesh.Box.Half * renderer.Entity.WorldScale : renderer.WorldBox.Half;
        return half.Length() switch { < SmallRadius => Small, < MediumRadius => Medium, _ => Large };
    }

    public static bool IsDynamicPart(Entity part) => part.Get<ZUBillboardY>() || part.Get<ZUTextureFlipbook>() || part.Get<ZUFlag>();

    /// <summary>Sets up a static part of a shape, and gives its size class.</summary>
    public static int ApplyToPart(MeshRenderer part, bool blended)
    {
        var size = SizeClass(part);
        part.Entity.Layer = Layers.Find(s_layers[size]);
        part.Probes = false;
        part.MotionVectors = false;
        part.Occlusion = true;
        (part.Shadow, part.Receives) = (size == Small || blended ? Shadow.Off : Shadow.On, true);
        ApplyCullGroup(part, size);
        return size;
    }

    public static void ApplyCullGroup(MeshRenderer part, int sizeClass)
    {
        var group = part.Entity.Get<CullGroup>();
        if (sizeClass == Large)
        {
            group?.Destroy();
            return;
        }
        group ??= part.Entity.Add<CullGroup>();
        group.Renderers = [part];
        group.Threshold = Math.Clamp(group.WorldSize / ((sizeClass == Small ? RefSmallDist : RefMediumDist) * ViewHeight), 0.0001f, 0.99f);
    }

    public static void ApplyToTerrain(MeshRenderer ground)
    {
        ground.Shadow = Shadow.Off;
        ground.Receives = true;
        ground.Probes = false;
        ground.MotionVectors = false;
    }

    public static void ApplyTerrainDetail(ZUZone zone)
    {
        foreach (var ground in zone.Entity.Child("Terrain")?.Below<MeshRenderer>() ?? [])
            ground.DetailBias = s_TerrainBias[TerrainDetail];
    }

    /// <summary>Sets the level for the zones that stand and those to come.</summary>
    public static void ApplyTerrainDetail(int level)
    {
        TerrainDetail = level;
        foreach (var zone in ZUZone.Active)
            ApplyTerrainDetail(zone);
    }

    public static void ApplyCullDistances(Camera? camera, int viewDist, int objectDistPercent)
    {
        if (!camera)
            return;
        var reach = viewDist * Math.Clamp(objectDistPercent, 25, 100) / 100f;
        var distances = new float[camera.CullDistances.Length];
        distances[Layers.WorldSmall] = Math.Max(Math.Min(viewDist, NearestSmall), reach * SmallShare);
        distances[Layers.WorldMedium] = Math.Max(Math.Min(viewDist, NearestMedium), reach * MediumShare);
        camera.CullDistances = distances;
        Graphics.LodBias = Math.Max(LeastLodBias, reach / RefViewDist);
    }

    /// <summary>Marks a renderer that changes in every frame, so that no batch on the graphics card takes it.</summary>
    public static void ExcludeFromGpuDriven(Renderer? renderer)
    {
        if (!renderer || renderer.Block is { IsEmpty: false })
            return;
        if (s_NoGrd == null)
            (s_NoGrd = new MaterialBlock()).SetFloat(Shader.Id("_VelquorNoGrd"), 1);
        renderer.Block = s_NoGrd;
    }

    [Reset(Lifetime.Host)]
    private static void Reset() => (TerrainDetail, s_NoGrd) = (UsualTerrainDetail, null);
}
