using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>Where the files of the land lie, and those that were made so far, read back as the game will find them.</summary>
internal sealed class LandFiles(IEnumerable<DataFile> files)
{
    /// <summary>Has the files that a zone alone uses.</summary>
    public const string Folder = @"Zones\";

    public const string Tiles = Folder + "tiles.gtt";
    public const string WaterFolder = @"misc\river\", WaterName = "water.dxt";

    /// <summary>The names of shapes that hold all small plants of a square begin with this.</summary>
    public const string GrowthPrefix = "growth";

    private readonly Dictionary<string, DataFile> _files = files.DistinctBy(file => file.Name).ToDictionary(file => file.Name);
    private readonly Dictionary<string, object> _read = [];

    public static string OfZone(string zone, string extension) => $"{Folder}{zone}.{extension}";

    public static string MeshOf(string name) => $@"Object\{name}.q7pmesh";

    public static string TextureOf(string name) => $@"Object\{name}.dxt";

    public bool Has(string name) => _files.ContainsKey(name);

    /// <exception cref="InvalidDataException">There is no such file.</exception>
    public byte[] Bytes(string name) => Find(name).Content;

    /// <summary>Changes with the file.</summary>
    /// <exception cref="InvalidDataException">There is no such file.</exception>
    public byte[] Hash(string name) => Find(name).Hash;

    /// <summary>What a file holds.</summary>
    /// <param name="name">As the game asks for it.</param>
    /// <param name="mapSize">The grid points a side, for colour maps.</param>
    /// <exception cref="InvalidDataException">There is no such file.</exception>
    public T Read<T>(string name, int mapSize = 0)
    {
        if (!_read.TryGetValue(name, out var content))
            _read[name] = content = LegacyFiles.Read(name, Bytes(name), mapSize)!;
        return (T)content;
    }

    private DataFile Find(string name) => _files.GetValueOrDefault(name) ?? throw new InvalidDataException($"A zone needs the file {name}, which nothing makes.");
}
