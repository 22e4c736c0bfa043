using System.Runtime.CompilerServices;
using static Velquor.Core.Q7TerrainDef;

namespace Velquor.Core;

/// <summary>The vertices of a patch at one level: a quad for each tile at the finest, a fan for each cell at the others.</summary>
public sealed class TerrainPatchMesh
{
    private const int Tiles = PATCH_TILE_SIZE * PATCH_TILE_SIZE;
    private const uint OnePair = D3D9.D3DFVF_XYZ | D3D9.D3DFVF_NORMAL | D3D9.D3DFVF_TEX1;
    private const uint TwoPairs = D3D9.D3DFVF_XYZ | D3D9.D3DFVF_NORMAL | D3D9.D3DFVF_TEX2;

    /// <summary>A tile's corners lie this far inside its light map.</summary>
    private const float LightMapBorder = 1f / LIGHTMAP_TEX_SIZE;

    public readonly IDirect3DVertexBuffer9 m_pVB;
    public readonly List<FANINFO> m_FanInfoList = [];

    // The rest is for the finest level. Tile i is 8 × its x + its z within the patch.

    /// <summary>The first and the second texture of each tile.</summary>
    public readonly uint[][] m_pTileTexIndx = [new uint[Tiles], new uint[Tiles]];

    public readonly bool[] m_pIsTileFull = new bool[Tiles];

    /// <summary>A quad for each tile that has a light map.</summary>
    public readonly IDirect3DVertexBuffer9? m_pLightMapVB;

    public readonly CQ7Texture?[] m_pRefLightMapTex = new CQ7Texture?[Tiles];
    public int m_NumLightMapTex;

    private readonly CQ7TerrainPatch _patch;
    private readonly CQ7Terrain _terrain;

    internal TerrainPatchMesh(CQ7TerrainPatch patch, CQ7Terrain terrain)
    {
        (_patch, _terrain) = (patch, terrain);
        var capacity = m_VBSize[patch.m_iLevel - 1];
        var plain = new IDirect3DVertexBuffer9(capacity * Unsafe.SizeOf<__VertexT1>(), OnePair);
        m_pVB = patch.m_iLevel == 1 ? new IDirect3DVertexBuffer9(capacity * Unsafe.SizeOf<__VertexT2>(), TwoPairs) : plain;
        m_pLightMapVB = patch.m_iLevel == 1 ? plain : null;
        foreach (var indices in m_pTileTexIndx)
            Array.Fill(indices, uint.MaxValue);
    }

    /// <summary>The most vertices of each level.</summary>
    public static ReadOnlySpan<int> m_VBSize => [256, 56, 10];

    // The corners of a square, clockwise from its first; edge i of a patch goes from corner i to the next.
    private static ReadOnlySpan<byte> CornerX => [0, 0, 1, 1, 0];

    private static ReadOnlySpan<byte> CornerZ => [0, 1, 1, 0, 0];

    /// <summary>The column of each corner in the terrain's tables of orientations.</summary>
    private static ReadOnlySpan<byte> CornerEntry => [2, 0, 1, 3];

    internal void Release()
    {
        m_pVB.Release();
        m_pLightMapVB?.Release();
    }

    internal void Build()
    {
        m_FanInfoList.Clear();
        m_NumLightMapTex = 0;
        if (_patch.m_iLevel == 1)
        {
            for (var tile = 0; tile < Tiles; tile++)
                BuildQuad(tile);
            return;
        }
        var used = 0;
        for (var cell = 0; cell < _patch.m_NumCell * _patch.m_NumCell; cell++)
            used += BuildFan(m_pVB.Lock<__VertexT1>(0).AsSpan(used), cell / _patch.m_NumCell, cell % _patch.m_NumCell);
    }

    /// <summary>Where a point lies in the colour map's texture of the patch.</summary>
    private (float U, float V) ColorMapPlace(int x, int z)
    {
        var first = _patch.m_ti_LBPoint;
        return ((first.x % UNITUV + x - first.x) / (float)UNITUV, 1 - (first.y % UNITUV + z - first.y) / (float)UNITUV);
    }

    private int BuildFan(Span<__VertexT1> fan, int column, int row)
    {
        var (size, last) = (_patch.m_CellSize, _patch.m_NumCell - 1);
        var (firstX, firstZ) = (_patch.m_ti_LBPoint.x + column * size, _patch.m_ti_LBPoint.y + row * size);
        ReadOnlySpan<bool> onPatchEdge = [column == 0, row == last, column == last, row == 0];
        var count = 0;
        fan[count++] = FanVertex(firstX + size / 2, firstZ + size / 2);
        for (var edge = 0; edge < 4; edge++)
        {
            // A neighbour one level finer has a vertex at every tile (level 1) or at every fourth (level 2).
            var step = !onPatchEdge[edge] || _patch.m_IsBlunt[edge] ? size : _patch.m_iLevel == 2 ? 1 : size / 2;
            var (alongX, alongZ) = (CornerX[edge + 1] - CornerX[edge], CornerZ[edge + 1] - CornerZ[edge]);
            for (var along = 0; along < size; along += step)
                fan[count++] = FanVertex(firstX + CornerX[edge] * size + alongX * along, firstZ + CornerZ[edge] * size + alongZ * along);
        }
        fan[count++] = fan[1];
        m_FanInfoList.Add(new FANINFO(count - 2, count));
        return count;
    }

    private __VertexT1 FanVertex(int x, int z)
    {
        var (point, (u, v)) = (_terrain.GridPoint(x, z), ColorMapPlace(x, z));
        return new __VertexT1 { x = point.x, y = point.y, z = point.z, ny = 1, tu = u, tv = v };
    }

    private void BuildQuad(int tile)
    {
        var (x, z) = (_patch.m_ti_LBPoint.x + tile / PATCH_TILE_SIZE, _patch.m_ti_LBPoint.y + tile % PATCH_TILE_SIZE);
        var data = _terrain.GetMapData(x, z);
        m_pTileTexIndx[0][tile] = data.Tex1Idx;
        m_pTileTexIndx[1][tile] = data.Tex2Idx;
        m_pIsTileFull[tile] = data.bIsTileFull;
        var textured = data.bIsTileFull && data.Tex1Idx < _terrain.m_TileTex.Count;
        var lightMap = _terrain.GetLightMap(x, z);
        for (var i = 0; i < 4; i++)
        {
            // The first and the third vertex lie on the tile's diagonal.
            var corner = (i + (CQ7Terrain.IsOdd(x, z) ? 1 : 0)) % 4;
            var (right, up) = (CornerX[corner], CornerZ[corner]);
            var point = _terrain.GridPoint(x + right, z + up);
            var (u, v) = textured ? Oriented(data.Tex1Dir, corner) : ColorMapPlace(x + right, z + up);
            var (u2, v2) = textured ? Oriented(data.Tex2Dir, corner) : (right, up);
            m_pVB.Lock<__VertexT2>(0)![4 * tile + i].Set(point.x, point.y, point.z, 0, 1, 0, u, v, u2, v2);
            if (lightMap != null)
                m_pLightMapVB.Lock<__VertexT1>(0)![4 * m_NumLightMapTex + i].Set(point.x, point.y, point.z, 0, 1, 0, Inset(right), Inset(1 - up));
        }
        if (lightMap != null)
            m_pRefLightMapTex[m_NumLightMapTex++] = lightMap;

        static float Inset(int side) => side == 0 ? LightMapBorder : 1 - LightMapBorder;
    }

    private static (float U, float V) Oriented(uint orientation, int corner)
    {
        var row = orientation % CQ7Terrain.m_fTileDirU.GetLength(0); // the file has room for more than there are
        return (CQ7Terrain.m_fTileDirU[row, CornerEntry[corner]], CQ7Terrain.m_fTileDirV[row, CornerEntry[corner]]);
    }
}
