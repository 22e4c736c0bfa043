using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>The ground of a zone: heights, tile textures, rivers and ponds.</summary>
public sealed partial class GtdFile
{
    /// <summary>The side of a cell in world units.</summary>
    public const float TileSize = 4;

    /// <summary>Cells a side of a patch.</summary>
    public const int PatchTileSize = 8;

    /// <summary>The texture index of a cell without one.</summary>
    public const int NoTile = 1023;

    /// <summary>The largest number of grid points a side.</summary>
    internal const int MaxMapSize = 4097;

    private const int PathBytes = 260;

    /// <summary>The header's version.</summary>
    public int Unknown { get; set; } = 1;

    /// <summary>The header's name, null when it is scrambled.</summary>
    public string? Name { get; set; }

    /// <summary>Whether the header has its name scrambled.</summary>
    public bool NewFormat { get; set; }

    /// <summary>The version of the river and pond sections, 0 unless <see cref="NewFormat"/>.</summary>
    public int WaterVersion { get; set; }

    /// <summary>Grid points a side: a power of two and one more.</summary>
    public int MapSize { get; set; }

    /// <summary>The heights of the grid points; point (x, z) lies at x * <see cref="MapSize"/> + z.</summary>
    public float[] Heights { get; set; } = [];

    /// <summary>The tile textures of the grid points, packed; see <see cref="PackAttr"/>.</summary>
    public uint[] Attr { get; set; } = [];

    /// <summary>Patches a side.</summary>
    public int PatchCount => (MapSize - 1) / PatchTileSize;

    public float[] PatchMiddleY { get; set; } = [];

    public float[] PatchRadius { get; set; } = [];

    /// <summary>The third value of each patch, when the records have one.</summary>
    public float[] PatchExtra { get; set; } = [];

    /// <summary>The size of a patch record: 8 bytes, or 12 in some files of the new format.</summary>
    public int PatchStride { get; set; } = 8;

    public byte[] GrassAttr { get; set; } = [];

    public string GrassFileName { get; set; } = "";

    /// <summary>The files of tile textures.</summary>
    public string[] TileSources { get; set; } = [];

    public TileRef[] Tiles { get; set; } = [];

    public List<GtdRiver> Rivers { get; } = [];

    public List<GtdPond> Ponds { get; } = [];

    /// <summary>Cells a side.</summary>
    public int CellCount => MapSize - 1;

    /// <summary>The side of the zone in world units.</summary>
    public float WorldSize => CellCount * TileSize;

    public int NumTileTex => Tiles.Length;

    public static int Tex1Idx(uint attr) => (int)(attr >> 11 & 1023);

    public static int Tex2Idx(uint attr) => (int)(attr >> 21 & 1023);

    public static int Tex1Dir(uint attr) => (int)(attr >> 1 & 31);

    public static int Tex2Dir(uint attr) => (int)(attr >> 6 & 31);

    public static bool IsTileFull(uint attr) => (attr & 1) != 0;

    /// <summary>Packs the tile textures of a cell with their directions.</summary>
    public static uint PackAttr(bool isTileFull, int tex1, int dir1 = 0, int tex2 = NoTile, int dir2 = 0) =>
        (isTileFull ? 1u : 0) | (uint)(dir1 & 31) << 1 | (uint)(dir2 & 31) << 6 | (uint)(tex1 & 1023) << 11 | (uint)(tex2 & 1023) << 21;

    /// <summary>The ground over a grid of heights, without textures and water.</summary>
    public static GtdFile FromHeights(string name, int mapSize, float[] heights)
    {
        var ground = new GtdFile
        {
            Name = name,
            MapSize = mapSize,
            Heights = heights,
            Attr = new uint[heights.Length],
            GrassAttr = new byte[heights.Length],
        };
        Array.Fill(ground.Attr, PackAttr(true, NoTile));
        ground.MeasurePatches();
        return ground;
    }

    /// <summary>Sets middle and radius of every patch from its heights.</summary>
    public void MeasurePatches()
    {
        PatchMiddleY = new float[PatchCount * PatchCount];
        PatchRadius = new float[PatchCount * PatchCount];
        for (var patch = 0; patch < PatchMiddleY.Length; patch++)
        {
            var (low, high) = (float.MaxValue, float.MinValue);
            for (var x = 0; x <= PatchTileSize; x++)
            {
                var column = patch / PatchCount * PatchTileSize + x;
                foreach (var height in Heights.AsSpan(column * MapSize + patch % PatchCount * PatchTileSize, PatchTileSize + 1))
                    (low, high) = (Math.Min(low, height), Math.Max(high, height));
            }
            PatchMiddleY[patch] = (low + high) / 2;
            // Half the diagonal of a patch, squared, is 512.
            PatchRadius[patch] = MathF.Sqrt((high - low) / 2 * ((high - low) / 2) + 512);
        }
    }

    public float HeightAt(int x, int z) => Heights[x * MapSize + z];

    public uint AttrAt(int x, int z) => Attr[x * MapSize + z];

    /// <summary>The first tile texture of a cell, -1 for none.</summary>
    public int CellTex1(int x, int z, out int direction)
    {
        direction = Tex1Dir(AttrAt(x, z));
        return Tex1Idx(AttrAt(x, z)) is var index && index < NumTileTex ? index : -1;
    }

    /// <summary>The second tile texture of a cell, -1 for none.</summary>
    public int CellTex2(int x, int z, out int direction)
    {
        direction = Tex2Dir(AttrAt(x, z));
        return Tex2Idx(AttrAt(x, z)) is var index && index < NumTileTex ? index : -1;
    }

    /// <summary>The height of the ground at a place of the world, negative infinity outside.</summary>
    public float GetHeight(float x, float z)
    {
        var (ix, iz) = ((int)x / (int)TileSize, (int)z / (int)TileSize);
        if (ix < 0 || iz < 0 || ix > MapSize - 2 || iz > MapSize - 2)
            return float.NegativeInfinity;
        var (dx, dz) = ((x - ix * TileSize) / TileSize, (z - iz * TileSize) / TileSize);
        var h00 = HeightAt(ix, iz);
        var h10 = HeightAt(ix + 1, iz);
        var h01 = HeightAt(ix, iz + 1);
        var h11 = HeightAt(ix + 1, iz + 1);
        // Neighbouring cells are split along opposite diagonals.
        if ((ix + iz) % 2 == 0)
            return dx >= dz ? h00 + (h10 - h00) * dx + (h11 - h10) * dz : h00 + (h11 - h01) * dx + (h01 - h00) * dz;
        return dx + dz <= 1
            ? h00 + (h10 - h00) * dx + (h01 - h00) * dz
            : h11 + (h01 - h11) * (1 - dx) + (h10 - h11) * (1 - dz);
    }

    /// <summary>Gives rivers and ponds without a texture that of another water.</summary>
    public void FillMissingWaterTextures()
    {
        var usual = Ponds.SelectMany(pond => new[] { pond.Texture, pond.Texture2 })
            .Concat(Rivers.Select(river => river.Texture))
            .FirstOrDefault(texture => texture.Length > 0) ?? "bat_water.dxt";
        foreach (var river in Rivers)
            if (river.Texture.Length == 0)
                river.Texture = usual;
        foreach (var pond in Ponds)
            if (pond.Texture.Length == 0 && pond.Vertices.Length > 0)
                pond.Texture = pond.Texture2.Length > 0 ? pond.Texture2 : usual;
    }

    private static bool IsMapSize(int size) => size is >= 2 and <= MaxMapSize && BitOperations.IsPow2(size - 1);
}
