namespace Velquor.Content.Formats;

/// <summary>The colour maps of a zone: pictures of its ground, each for 32 x 32 cells.</summary>
public sealed class TctFile
{
    private const int CellsPerMap = 32;

    /// <summary>Colour maps a side.</summary>
    public int NumCM { get; set; }

    /// <summary>The colour maps; block (x, z) lies at z + x * <see cref="NumCM"/>.</summary>
    public Q7TextureFile[] Maps { get; set; } = [];

    /// <summary>The colour maps a side of a zone with so many grid points a side.</summary>
    public static int NumColorMaps(int mapSize) => (mapSize - 1) / CellsPerMap;

    /// <summary>Reads a whole colour-map file of a zone with so many grid points a side.</summary>
    public static TctFile Load(string path, int mapSize) => Load(ZUReader.Open(path), mapSize);

    /// <inheritdoc cref="Load(string, int)"/>
    public static TctFile Load(ZUReader file, int mapSize)
    {
        var side = NumColorMaps(mapSize);
        var maps = new TctFile { NumCM = side, Maps = new Q7TextureFile[side * side] };
        foreach (ref var map in maps.Maps.AsSpan())
            map = Q7TextureFile.Read(file);
        file.ExpectEof();
        return maps;
    }

    public Q7TextureFile Get(int x, int z) => Maps[z + x * NumCM];

    /// <summary>The colour maps as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        ZUWriter.Require(Maps.Length == NumCM * NumCM, $"{Maps.Length} colour maps for {NumCM} a side");
        foreach (var map in Maps)
            map.Write(writer);
    });
}
