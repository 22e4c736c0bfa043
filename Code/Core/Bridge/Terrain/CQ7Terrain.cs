using static Velquor.Core.Q7TerrainDef;

namespace Velquor.Core;

/// <summary>The ground of a zone: a square grid of heights, 4 m apart, with its textures, rivers and ponds. The host's scene draws it.</summary>
public sealed partial class CQ7Terrain : CQ7BaseFileAccess
{
    private const int TileBlendStages = 3;
    private const uint TileCapability = 0x800;
    private const int FirstLodLevel = 3;

    /// <summary>The host draws the current zone from a scene of its own, so the terrain loads no pictures.</summary>
    public static bool s_bVisualByHost25;

    /// <summary>Whether the host has a scene for a terrain file.</summary>
    public static Func<string, bool>? HostZoneSceneExists;

    /// <summary>The texture's u at the four corners of a tile, for each of the eight ways to lay it.</summary>
    public static readonly float[,] m_fTileDirU =
        { { 0, 1, 0, 1 }, { 0, 0, 1, 1 }, { 1, 0, 1, 0 }, { 1, 1, 0, 0 }, { 1, 0, 1, 0 }, { 0, 0, 1, 1 }, { 0, 1, 0, 1 }, { 1, 1, 0, 0 } };

    /// <summary>The v that goes with <see cref="m_fTileDirU"/>.</summary>
    public static readonly float[,] m_fTileDirV =
        { { 0, 0, 1, 1 }, { 1, 0, 1, 0 }, { 1, 1, 0, 0 }, { 0, 1, 0, 1 }, { 0, 0, 1, 1 }, { 0, 1, 0, 1 }, { 1, 1, 0, 0 }, { 1, 0, 1, 0 } };

    /// <summary>Follows a load: what is being loaded, and a percentage.</summary>
    public Action<string, int>? LoadStep;

    /// <summary>The file of the zone's light maps; empty = it has none.</summary>
    public string LightMapFile = "";

    public bool m_bHeightsFromBake25;

    /// <summary>The client folder of a file of the generation 2720.</summary>
    public string? m_szOffline2720Root;

    public __Material m_Material;
    public int m_ShadeMode = 2;
    public int m_FillMode = 3;

    /// <summary>The grid: point (x, z) is at x × <see cref="m_ti_MapSize"/> + z.</summary>
    public MAPDATA[] m_pMapData = [];

    /// <summary>Points along a side.</summary>
    public int m_ti_MapSize;

    /// <summary>Patches along a side.</summary>
    public int m_pat_MapSize;

    // The sphere around each patch, by x and z
    public float[,] m_ppPatchRadius = new float[0, 0];
    public float[,] m_ppPatchMiddleY = new float[0, 0];

    public readonly List<CQ7Texture> m_TileTex = [];
    public readonly List<CQ7Texture> m_ColorMapTex = [];

    /// <summary>Textures along a side of the colour map.</summary>
    public int m_iNumColorMap;

    public readonly CQ7Texture m_pBaseTex = new();
    public CQ7River? m_pRiver;
    public CQ7Pond? m_pPond;
    public bool m_bAvailableTile = true;

    private __Vector3[]? _normals;
    private float _lowest;
    private float _highest;

    public CQ7Terrain() => m_Material.Init();

    /// <summary>Room for a normal at each point, made for whoever first asks; see <see cref="GetNormal"/> for the real ones.</summary>
    public __Vector3[] m_pNormal => _normals ??= new __Vector3[m_pMapData.Length];

    /// <summary>Gets ready for a load.</summary>
    public void Init()
    {
        Release();
        TestAvailableTile();
        m_Material.Init();
        (m_ShadeMode, m_FillMode) = (2, 3);
        CreateRing();
        if (!s_bVisualByHost25)
            m_pBaseTex.LoadFromFile(@"Misc\Terrain_Base.bmp");
        SetLODLevel(FirstLodLevel);
        (m_pRiver, m_pPond) = (new CQ7River(), new CQ7Pond());
    }

    public void TestAvailableTile()
    {
        m_bAvailableTile = s_DevCaps.MaxTextureBlendStages >= TileBlendStages && (s_DevCaps.PrimitiveMiscCaps & TileCapability) != 0;
        if (!m_bAvailableTile)
            Log.warn("terrain tile not supported..");
    }

    /// <summary>A point of the grid; zeros outside of it.</summary>
    public MAPDATA GetMapData(int x, int z) => (uint)x < m_ti_MapSize && (uint)z < m_ti_MapSize ? m_pMapData[x * m_ti_MapSize + z] : default;

    /// <summary>Does nothing: normals are worked out when they are asked for.</summary>
    public void SetNormals()
    {
    }

    public void SetFillMode(int mode) => m_FillMode = mode;

    public void SetShadeMode(int mode) => m_ShadeMode = mode;

    /// <summary>Records nothing: the host's scene shows the ground.</summary>
    public void Render()
    {
    }

    public override void Release() => ReleaseTerrain();

    public void ReleaseTerrain()
    {
        m_pRiver?.Dispose();
        m_pPond?.Dispose();
        (m_pRiver, m_pPond) = (null, null);
        ReleaseAll(m_TileTex);
        ReleaseAll(m_ColorMapTex);
        m_iNumColorMap = 0;
        m_pBaseTex.Release();
        ReleaseRing();
        SetGrid(0, []);
        m_bHeightsFromBake25 = false;
        base.Release();
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }

    [Reset(Lifetime.Host)]
    private static void Reset() => (HostZoneSceneExists, s_bVisualByHost25) = (null, false);

    private static void ReleaseAll(List<CQ7Texture> textures)
    {
        textures.ForEach(static texture => texture.Release());
        textures.Clear();
    }

    private void SetGrid(int size, MAPDATA[] points)
    {
        m_ti_MapSize = size;
        m_pat_MapSize = (size - 1) / PATCH_TILE_SIZE;
        m_pMapData = points;
        _normals = null;
        m_ppPatchRadius = new float[m_pat_MapSize, m_pat_MapSize];
        m_ppPatchMiddleY = new float[m_pat_MapSize, m_pat_MapSize];
    }
}
