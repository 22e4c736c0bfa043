using static Velquor.Core.Q7TerrainDef;

namespace Velquor.Core;

// Tile textures and the colour map. While the host draws the zone they stay empty.
public sealed partial class CQ7Terrain
{
    private const uint MostTileTextures = 20000;
    private const uint MostTileFiles = 1024;

    /// <summary>Reads which textures the tiles use, and loads them.</summary>
    public void LoadTileInfo(FileReader reader)
    {
        ReleaseAll(m_TileTex);
        LoadStep?.Invoke("Loading Terrain Tile Data...", 0);
        reader.Read(out int count);
        if ((uint)count > MostTileTextures)
            throw new Q7RuntimeError("CQ7Terrain: invalid tile texture count");
        if (count == 0)
            return;
        reader.Read(out int fileCount);
        if ((uint)fileCount > MostTileFiles)
            throw new Q7RuntimeError("CQ7Terrain: invalid GTT texture count");
        reader.Require(fileCount, MAX_PATH, "names of tile files");
        var files = new string[fileCount];
        foreach (ref var file in files.AsSpan())
            file = reader.ReadString(MAX_PATH);
        var tiles = fileCount > 0 ? reader.ReadArray<TileRef>(count, "tiles") : [];
        if (Array.Exists(tiles, tile => tile.SrcIdx < 0 || (tile.SrcIdx >= fileCount && !s_bVisualByHost25)))
            throw new Q7RuntimeError("CQ7Terrain: invalid GTT filename index");
        if (Array.Exists(tiles, tile => tile.TileIdx < 0))
            throw new Q7RuntimeError("CQ7Terrain: invalid tile texture index");
        for (var i = 0; i < count; i++)
            m_TileTex.Add(NewTexture());
        if (!s_bVisualByHost25)
            LoadTileTextures(files, tiles);
    }

    /// <summary>A file that the terrain names: the one in the folder of its own client, when there is such a one.</summary>
    public string Offline2720ClientFile(string name) =>
        m_szOffline2720Root != null && !Q7Offline2720.IsRooted(name) && Q7Offline2720.Under(m_szOffline2720Root, name) is { } path
        && FileIO.Exists(path) ? path : name;

    /// <summary>Loads the colour map; false when there is no such file. Throws for a bad one.</summary>
    public bool LoadColorMap(string fileName)
    {
        const int firstPercent = 60, percents = 15;
        var side = m_iNumColorMap = m_pat_MapSize * PATCH_PIXEL_SIZE / COLORMAPTEX_SIZE;
        ReleaseAll(m_ColorMapTex);
        for (var i = 0; i < side * side; i++)
            m_ColorMapTex.Add(NewTexture());
        if (s_bVisualByHost25)
            return true;
        using var reader = new FileReader();
        if (!reader.OpenExisting(fileName))
        {
            Log.warn("Failed to load ColorMap - {}", fileName);
            return false;
        }
        for (var x = 0; x < side; x++)
        {
            for (var z = 0; z < side; z++)
                m_ColorMapTex[x * side + z].Load(reader);
            LoadStep?.Invoke($"Loading colormap {x * 100 / side} %", firstPercent + x * percents / side);
        }
        return true;
    }

    /// <summary>The first texture of a tile, or null.</summary>
    public CQ7Texture? GetTileTex(int x, int z) => (uint)x < m_ti_MapSize && (uint)z < m_ti_MapSize ? TileTexture(GetMapData(x, z).Tex1Idx) : null;

    /// <summary>Both textures of the tile at a place in the world; false outside the grid.</summary>
    public bool GetTileTexInfo(float x, float z, out TERRAINTILETEXINFO first, out TERRAINTILETEXINFO second)
    {
        var (tileX, tileZ) = (Real2Tile(x), Real2Tile(z));
        (first, second) = (default, default);
        if ((uint)tileX >= m_ti_MapSize || (uint)tileZ >= m_ti_MapSize)
            return false;
        var point = GetMapData(tileX, tileZ);
        (first.pTex, second.pTex) = (TileTexture(point.Tex1Idx), TileTexture(point.Tex2Idx));
        return true;
    }

    private CQ7Texture? TileTexture(uint index) => index < m_TileTex.Count ? m_TileTex[(int)index] : null;

    private CQ7Texture NewTexture() => new() { m_iFileFormatVersion = m_iFileFormatVersion, m_iLOD = s_Options?.iTexLOD_Terrain ?? 0 };

    // Each file is opened once, and walked from its first texture to its last.
    private void LoadTileTextures(string[] files, TileRef[] tiles)
    {
        var done = 0;
        foreach (var ofFile in tiles.Index().GroupBy(tile => tile.Item.SrcIdx))
        {
            var path = Offline2720ClientFile(files[ofFile.Key]);
            using var reader = new FileReader();
            if (!reader.OpenExisting(path))
            {
                Log.warn("{} - Can't open file (read)", path);
                continue;
            }
            try
            {
                var (place, start) = (0, 0);
                foreach (var (slot, tile) in ofFile.OrderBy(tile => tile.Item.TileIdx))
                {
                    reader.Seek(start, (int)SeekOrigin.Begin);
                    for (; place < tile.TileIdx; place++)
                        CQ7Texture.SkipFileHandle(reader);
                    start = reader.Position;
                    m_TileTex[slot].Load(reader);
                    ShowPercent("Loading Terrain Tile Data...", ++done * 100 / tiles.Length);
                }
            }
            catch (Q7RuntimeError e)
            {
                Log.warn("{} - Failed to read file ({})", path, e.Message);
            }
        }
    }
}
