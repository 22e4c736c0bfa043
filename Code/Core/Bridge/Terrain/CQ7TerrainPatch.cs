using System.Runtime.CompilerServices;
using static Velquor.Core.Q7TerrainDef;

namespace Velquor.Core;

/// <summary>A slot of the terrain's ring: 8 × 8 tiles at one of three levels of detail.</summary>
/// <remarks>A tick only notes that the mesh is out of date. It is built when it is read, which nobody does while the host draws the zone.</remarks>
public sealed class CQ7TerrainPatch : IDisposable
{
    /// <summary>It is in view and inside the zone.</summary>
    public bool m_bIsRender;

    /// <summary>Its first tile; y is the world's z.</summary>
    public _POINT m_ti_LBPoint = new(-1, -1);

    public CQ7Terrain? m_pRefTerrain;

    /// <summary>Whether the left, top, right and bottom edge do without further vertices.</summary>
    public InlineArray4<bool> m_IsBlunt;

    public CQ7Texture? m_pRefColorTex;

    /// <summary>1 (finest) to 3; 0 before it has one.</summary>
    public int m_iLevel;

    private TerrainPatchMesh? _mesh;
    private bool _outOfDate;

    public CQ7TerrainPatch() => ((Span<bool>)m_IsBlunt).Fill(true);

    /// <summary>Tiles along a side of a cell.</summary>
    public int m_CellSize => m_iLevel == 0 ? 0 : 1 << m_iLevel;

    /// <summary>Cells along a side.</summary>
    public int m_NumCell => m_iLevel == 0 ? 0 : PATCH_TILE_SIZE >> m_iLevel;

    /// <summary>What a renderer would draw; null before the patch has a level.</summary>
    public TerrainPatchMesh? Mesh
    {
        get
        {
            if (m_iLevel == 0 || m_pRefTerrain == null)
                return null;
            _mesh ??= new TerrainPatchMesh(this, m_pRefTerrain);
            if (_outOfDate)
                _mesh.Build();
            _outOfDate = false;
            return _mesh;
        }
    }

    public static float UVConvert(float uv) => uv;

    public void Init(CQ7Terrain? terrain = null)
    {
        Release();
        m_bIsRender = false;
        m_ti_LBPoint = new _POINT(-1, -1);
        m_pRefTerrain = terrain;
        m_pRefColorTex = null;
        m_iLevel = 0;
        ((Span<bool>)m_IsBlunt).Fill(true);
    }

    public int GetLevel() => m_iLevel;

    public void SetLevel(int level)
    {
        if (level == m_iLevel)
            return;
        m_iLevel = level;
        Release();
    }

    public void Tick()
    {
        var tiles = (m_pRefTerrain?.m_ti_MapSize ?? 0) - 1;
        if ((uint)m_ti_LBPoint.x >= tiles || (uint)m_ti_LBPoint.y >= tiles)
            m_bIsRender = false;
        _outOfDate |= m_bIsRender;
    }

    /// <summary>Records nothing: the host's scene shows the ground.</summary>
    public void Render()
    {
    }

    public void Release()
    {
        _mesh?.Release();
        (_mesh, _outOfDate) = (null, false);
    }

    public void Dispose() => Release();
}
