using System.Globalization;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>
/// Brings the game's data files into the engine's packages, where <see cref="PackContentSource"/> finds them: textures as assets of their own,
/// all others in packs by folder, with an index of everything.
/// </summary>
internal sealed class DataPacks
{
    /// <summary>What one has to fetch before the game starts.</summary>
    public const string DataLabel = "src", BootLabel = "boot";

    private const string TexturePackage = "textures";
    private const int PackBytes = 8 << 20;

    private readonly SortedDictionary<string, DataFile> _files = new(StringComparer.Ordinal);
    private readonly ContentIndexWriter _index = new();

    /// <exception cref="InvalidDataException">Two files have the same name.</exception>
    public void Add(IEnumerable<DataFile> files)
    {
        foreach (var file in files)
        {
            if (!_files.TryAdd(ContentSource.Normalize(file.Name, ""), file))
                throw new InvalidDataException($"There are two files {file.Name}.");
        }
    }

    /// <summary>
    /// Whether a picture lies in the content once, as a texture that both sides of the game show. The engine's side has smaller ones on pages, where
    /// many of them are one draw.
    /// </summary>
    public static bool IsShared(float width, float height) => width * height > 1 << 17;

    /// <summary>Adds the textures of windows to the present package by themselves; <see cref="ListTexture"/> has the index name each.</summary>
    public static void AddTextures(PackageWriter packages, IEnumerable<DataFile> files)
    {
        foreach (var (name, stored) in SideBySide.Select(files, file => new DataFile(file.Name, Store(ContentSource.Normalize(file.Name, ""), Texture(file)))))
            packages.Add(AddressOf(name), AssetKind.Texture, stored, DataLabel);

        static Q7TextureFile Texture(DataFile file) => Q7TextureFile.Load(new ZUReader(file.Content, file.Name));
    }

    /// <summary>The address of a texture by its name in the game.</summary>
    public static string AddressOf(string texture) => ContentFormat.TextureAddress(ContentSource.Normalize(texture, ""));

    /// <summary>Has the index name a texture that lies in another package.</summary>
    public void ListTexture(string name, int width, int height, D3DFormat format, int levels) => _index.Add(name, new ContentIndex.Entry
    {
        Kind = ContentIndex.Entry.Texture, Flags = ContentIndex.Entry.HasPixels,
        Width = (ushort)width, Height = (ushort)height, D3DFormat = (int)format, Mips = (byte)levels,
    });

    /// <exception cref="InvalidDataException">A file is not what its name says.</exception>
    public void AddTo(PackageWriter packages)
    {
        var main = packages.Package;
        var raw = new List<(string Key, byte[] Content)>();
        foreach (var (key, content, texture) in SideBySide.Select(_files, file => Prepare(file.Key, file.Value)))
        {
            if (texture != null)
                AddTexture(packages, key, texture, content);
            else
                raw.Add((key, content));
        }
        packages.Package = DataLabel;
        foreach (var folder in raw.GroupBy(file => file.Key[..Math.Max(0, file.Key.IndexOf('/'))]))
        {
            var (no, size) = (0, 0L);
            foreach (var pack in folder.GroupBy(file => (int)((size += file.Content.Length) / PackBytes)))
                AddPack(packages, string.Create(CultureInfo.InvariantCulture, $"pack/{folder.Key}/{no++}"), pack);
        }
        packages.Package = main;
        packages.Add(PackContentSource.IndexKey, AssetKind.Bytes, _index.ToBytes(), BootLabel); // a package is fetched as a whole
    }

    private void AddPack(PackageWriter packages, string address, IEnumerable<(string Key, byte[] Content)> files)
    {
        var number = _index.AddPack(address);
        var bytes = new byte[files.Sum(file => file.Content.Length)];
        var pack = new MemoryStream(bytes);
        foreach (var (key, content) in files)
        {
            _index.Add(key, new ContentIndex.Entry { Kind = ContentIndex.Entry.Raw, Pack = number, Offset = (uint)pack.Position, Length = (uint)content.Length });
            pack.Write(content);
        }
        packages.Add(address, AssetKind.Bytes, bytes, DataLabel);
    }

    // In a package of their own: two are written side by side, and seldom do both change.
    private void AddTexture(PackageWriter packages, string key, Q7TextureFile texture, byte[] stored)
    {
        packages.Package = TexturePackage;
        packages.Add(ContentFormat.TextureAddress(key), AssetKind.Texture, stored, DataLabel);
        ListTexture(key, texture.Width, texture.Height, texture.Format, texture.MipCount);
    }

    // What a package holds of a file, and the texture if it is one.
    private (string Key, byte[] Content, Q7TextureFile? Texture) Prepare(string key, DataFile file) =>
        Read(key, file) is Q7TextureFile texture ? (key, Store(key, texture), texture) : (key, file.Content, null);

    private static byte[] Store(string key, Q7TextureFile texture)
    {
        var source = ToSource(texture, QualityGroup(key));
        // The game's side says itself how it draws a window's texture, the engine's side shows it as a sprite.
        if (key.StartsWith("ui/", StringComparison.Ordinal))
            source.Wrap = TextureWrap.Clamp;
        return source.Save();
    }

    // Players choose the quality of the world's textures and that of characters and effects.
    private static string QualityGroup(string key) => key[..Math.Max(0, key.IndexOf('/'))] switch
    {
        "object" => "World",
        "chr" or "item" => "Character",
        "fx" => "Fx",
        _ => "",
    };

    /// <summary>A texture of the game for the engine. Blocks stay as they are where that knows them; everything else becomes plain pixels.</summary>
    public static TextureSource ToSource(Q7TextureFile texture, string group = "")
    {
        var (format, levels) = texture.Format switch
        {
            D3DFormat.DXT1 => (Ombra.TextureFormat.Bc1, texture.Mips),
            D3DFormat.DXT3 => (Ombra.TextureFormat.Bc3, Array.ConvertAll(texture.Mips, level => DxtEncoder.Dxt3ToDxt5(level))),
            D3DFormat.DXT5 => (Ombra.TextureFormat.Bc3, texture.Mips),
            _ => (Ombra.TextureFormat.Rgba8, [.. Enumerable.Range(0, texture.MipCount).Select(level => texture.DecodeRgba32(level))]),
        };
        return new TextureSource(texture.Width, texture.Height, format, levels) { TopFirst = true, Group = group };
    }

    // Every file is read once, so that no damaged one reaches a player.
    private object? Read(string key, DataFile file)
    {
        try
        {
            if (key.EndsWith(".uif", StringComparison.Ordinal))
                return UifReader.Read(file.Content);
            var ground = Path.ChangeExtension(key, ".gtd");
            var isMap = key.EndsWith(".tct", StringComparison.Ordinal) || key.EndsWith(".tlt", StringComparison.Ordinal);
            var mapSize = isMap && _files.TryGetValue(ground, out var terrain) ? GtdFile.Load(new ZUReader(terrain.Content, ground)).MapSize : 0;
            return LegacyFiles.Read(key, file.Content, mapSize);
        }
        catch (Exception e) when (e is ZUFormatException or Q7RuntimeError)
        {
            throw new InvalidDataException($"{file.Name}: {e.Message}");
        }
    }
}
