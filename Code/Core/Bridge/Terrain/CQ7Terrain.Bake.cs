using static Velquor.Core.Q7TerrainDef;

namespace Velquor.Core;

// Heights from the baked zone file.
public sealed partial class CQ7Terrain
{
    /// <summary>The square of the distance from the middle of a flat patch to its corners.</summary>
    private const float FlatPatchRadiusSquared = 512;

    /// <summary>Takes the baked heights in place of those read, when their grid is the same.</summary>
    public void ApplyBakeHeights25(string path)
    {
        m_bHeightsFromBake25 = false;
        if (Q7ZoneBake.Get(path) is not { } package)
            return;
        if (package.MapSize == m_ti_MapSize)
            TakeHeights(package);
        else
            Log.warn("zone_{}.bake yüksekliği kullanılmadı (ızgara paket {}, .gtd {}) - .gtd'den", package.Zone, package.MapSize, m_ti_MapSize);
    }

    /// <summary>Becomes a ground of the baked heights alone: without patches, textures and water.</summary>
    public bool LoadFromBake25(string path)
    {
        if (Q7ZoneBake.Get(path) is not { } package)
            return false;
        var size = package.MapSize;
        if (size <= PATCH_TILE_SIZE || (size - 1) % 4 != 0)
        {
            Log.warn("zone_{}.bake: geçersiz ızgara {} - arazi yüklenmedi", package.Zone, size);
            return false;
        }
        Release();
        SetGrid(size, new MAPDATA[size * size]);
        TakeHeights(package);
        MeasureHeights();
        for (var x = 0; x < m_pat_MapSize; x++)
        {
            for (var z = 0; z < m_pat_MapSize; z++)
                MeasurePatch(x, z);
        }
        Log.info("zone_{}: arazi yalnız pişirme paketinden ({} x {})", package.Zone, size, size);
        return true;
    }

    /// <summary>A copy of all heights, in the grid's order.</summary>
    public float[] BakeHeights25() => Array.ConvertAll(m_pMapData, point => point.fHeight);

    private void TakeHeights(Q7ZoneBake.Package package)
    {
        var points = m_pMapData;
        for (var i = 0; i < points.Length; i++)
            points[i].fHeight = package.HeightAt(i);
        m_bHeightsFromBake25 = true;
    }

    private void MeasurePatch(int patchX, int patchZ)
    {
        var (low, high) = (float.MaxValue, float.MinValue);
        for (var x = 0; x <= PATCH_TILE_SIZE; x++)
        {
            for (var z = 0; z <= PATCH_TILE_SIZE; z++)
            {
                var height = GetMapData(patchX * PATCH_TILE_SIZE + x, patchZ * PATCH_TILE_SIZE + z).fHeight;
                (low, high) = (Math.Min(low, height), Math.Max(high, height));
            }
        }
        var half = (high - low) / 2;
        m_ppPatchMiddleY[patchX, patchZ] = (low + high) / 2;
        m_ppPatchRadius[patchX, patchZ] = MathF.Sqrt(half * half + FlatPatchRadiusSquared);
    }
}
