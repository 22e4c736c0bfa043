namespace Velquor.View;

/// <summary>The heights of a zone, as its scene carries them.</summary>
public sealed class ZUZoneData : Record
{
    /// <summary>The side of a cell in world units.</summary>
    public const float TileSize = 4;

    public string zoneName = "";

    /// <summary>Grid points a side.</summary>
    public int mapSize;

    /// <summary>Point (i, j) lies at i * <see cref="mapSize"/> + j; i runs along x.</summary>
    public float[] heights = [];

    public int tileCount;
    public int colorMapCount;
    public float minHeight;
    public float maxHeight;

    public float WorldSize => (mapSize - 1) * TileSize;

    public float HeightAt(int i, int j) => heights[j + i * mapSize];

    /// <summary>The height on the triangles of the grid, negative infinity outside. The first cells reach one cell beyond their edge.</summary>
    public float GetHeight(float x, float z)
    {
        // Written so that what is no number lies outside too.
        if (mapSize < 2 || !(x > -TileSize && z > -TileSize && x < WorldSize && z < WorldSize))
            return float.NegativeInfinity;
        var (i, j) = ((int)(x / TileSize), (int)(z / TileSize));
        var (dx, dz) = (x / TileSize - i, z / TileSize - j);
        var h00 = HeightAt(i, j);
        var h10 = HeightAt(i + 1, j);
        var h01 = HeightAt(i, j + 1);
        var h11 = HeightAt(i + 1, j + 1);
        // Neighbouring cells are split along opposite diagonals.
        if ((i + j) % 2 == 0)
            return dz > dx ? h00 + (h01 - h00) * dz + (h11 - h01) * dx : h00 + (h10 - h00) * dx + (h11 - h10) * dz;
        return dx + dz <= 1 ? h00 + (h10 - h00) * dx + (h01 - h00) * dz : h11 + (h01 - h11) * (1 - dx) + (h10 - h11) * (1 - dz);
    }
}
