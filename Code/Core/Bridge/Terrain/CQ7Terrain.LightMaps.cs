using static Velquor.Core.Q7TerrainDef;

namespace Velquor.Core;

// The light maps of the patch under the camera and the eight around it.
public sealed partial class CQ7Terrain
{
    private const int LightMapCells = 3;
    private const int LightMapKeyStride = 10000;

    /// <summary>By x and z, with the camera's patch in the middle; the key of a texture is its tile's x × 10000 + z.</summary>
    public readonly CSiraliHarita88<uint, CQ7Texture>[,] m_LightMapPatch =
        { { new(), new(), new() }, { new(), new(), new() }, { new(), new(), new() } };

    private bool _lightMapsBroken;

    /// <summary>The light map of a tile near the camera, or null.</summary>
    public CQ7Texture? GetLightMap(int tileX, int tileZ)
    {
        var (x, z) = (Tile2Patch(tileX) - m_pat_CenterPos.x + 1, Tile2Patch(tileZ) - m_pat_CenterPos.y + 1);
        return IsLightMapCell(x, z) && m_LightMapPatch[x, z].TryGetValue(LightMapKey(tileX, tileZ), out var texture) ? texture : null;
    }

    /// <summary>After the camera went in a DIR_ direction, keeps the cells that stay near it and loads the others.</summary>
    public void SetLightMap(int direction)
    {
        if (s_bVisualByHost25 || _lightMapsBroken || direction == DIR_CM || LightMapFile.Length == 0)
            return;
        using var reader = new FileReader();
        if (!reader.OpenExisting(LightMapFile))
            return;
        try
        {
            reader.Skip(sizeof(int), "header");
            var offsets = reader.ReadArray<int>(m_pat_MapSize * m_pat_MapSize, "offsets of patches");
            var (dx, dz) = direction == DIR_WARP ? (LightMapCells, LightMapCells) : (direction % 3 - 1, 1 - direction / 3);
            MoveLightMaps(dx, dz, reader, offsets);
        }
        catch (Q7RuntimeError e)
        {
            Log.warn("{} - Failed to read file ({})", LightMapFile, e.Message);
            ReleaseLightMaps();
            _lightMapsBroken = true;
        }
    }

    /// <summary>Loads a cell anew. Throws for bad data.</summary>
    public void SetLightMapPatch(int x, int z, FileReader reader, int[] offsets)
    {
        var cell = Emptied(m_LightMapPatch[x, z]);
        var (patchX, patchZ) = (x + m_pat_CenterPos.x - 1, z + m_pat_CenterPos.y - 1);
        if (!IsPatch(patchX, patchZ) || offsets[patchZ * m_pat_MapSize + patchX] is not (> 0 and var offset))
            return;
        if (!reader.Seek(offset, (int)SeekOrigin.Begin))
            throw new Q7RuntimeError($"the light maps of patch {patchX}, {patchZ} lie outside the file");
        for (var left = reader.ReadCount(2 * sizeof(int), "light maps"); left > 0; left--)
        {
            reader.Read(out int tileX);
            reader.Read(out int tileZ);
            var texture = new CQ7Texture { m_iFileFormatVersion = m_iFileFormatVersion };
            texture.Load(reader);
            if (!cell.TryAdd(LightMapKey(tileX + patchX * PATCH_TILE_SIZE, tileZ + patchZ * PATCH_TILE_SIZE), texture))
                texture.Dispose();
        }
    }

    /// <summary>Hands the textures of another cell over to this one.</summary>
    public void ReplaceLightMapPatch(int x, int z, CSiraliHarita88<uint, CQ7Texture> source)
    {
        var cell = Emptied(m_LightMapPatch[x, z]);
        foreach (var (key, texture) in source)
            cell.Add(key, texture);
        source.Clear();
    }

    private static bool IsLightMapCell(int x, int z) => (uint)x < LightMapCells && (uint)z < LightMapCells;

    private static uint LightMapKey(int tileX, int tileZ) => (uint)(tileX * LightMapKeyStride + tileZ);

    private static CSiraliHarita88<uint, CQ7Texture> Emptied(CSiraliHarita88<uint, CQ7Texture> cell)
    {
        foreach (var (_, texture) in cell)
            texture.Dispose();
        cell.Clear();
        return cell;
    }

    // Going along the move, each cell is handed on before it is overwritten.
    private void MoveLightMaps(int dx, int dz, FileReader reader, int[] offsets)
    {
        for (var row = 0; row < LightMapCells; row++)
        {
            for (var column = 0; column < LightMapCells; column++)
            {
                var (x, z) = (dx < 0 ? LightMapCells - 1 - column : column, dz < 0 ? LightMapCells - 1 - row : row);
                if (IsLightMapCell(x + dx, z + dz))
                    ReplaceLightMapPatch(x, z, m_LightMapPatch[x + dx, z + dz]);
                else
                    SetLightMapPatch(x, z, reader, offsets);
            }
        }
    }

    private void ReleaseLightMaps()
    {
        foreach (var cell in m_LightMapPatch)
            Emptied(cell);
        _lightMapsBroken = false;
    }
}
