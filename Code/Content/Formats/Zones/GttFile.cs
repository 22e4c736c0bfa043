namespace Velquor.Content.Formats;

/// <summary>Tile textures of the ground, one behind the other.</summary>
public sealed class GttFile
{
    public Q7TextureFile[] Tiles { get; set; } = [];

    /// <summary>Reads a whole file of tile textures.</summary>
    public static GttFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static GttFile Load(ZUReader file)
    {
        var tiles = new List<Q7TextureFile>();
        while (file.Remaining > 0)
            tiles.Add(Q7TextureFile.Read(file));
        if (tiles.Count == 0)
            throw file.Error("empty .gtt");
        return new GttFile { Tiles = [.. tiles] };
    }

    /// <summary>The textures as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        ZUWriter.Require(Tiles.Length > 0, $"a file without tile textures");
        foreach (var tile in Tiles)
            tile.Write(writer);
    });
}
