using System.Globalization;
using System.Text.Json;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>
/// Brings the game's data files into the engine's packages, where <see cref="PackContentSource"/> finds them: textures as assets of their own,
/// all others in packs by folder, with an index of everything.
/// </summary>
/// <param name="packages">Get the files.</param>
/// <param name="folder">Where the packages will be saved.</param>
internal sealed class DataPacks(PackageWriter packages, string folder)
{
    /// <summary>What one has to fetch before the game starts.</summary>
    public const string DataLabel = "src", BootLabel = "boot";

    private const string TextureExtension = ".dxt";
    private const int PackBytes = 8 << 20;

    private readonly HashSet<string> _names = [];
    private readonly ContentIndexWriter _index = new();

    /// <summary>Adds files in a package of their own, which a build leaves alone while they stay the same.</summary>
    /// <exception cref="InvalidDataException">Two files have the same name.</exception>
    public void Add(string package, IEnumerable<DataFile> files)
    {
        var all = files.Select(file => (Key: ContentSource.Normalize(file.Name, ""), File: file)).OrderBy(file => file.Key, StringComparer.Ordinal).ToArray();
        if (all.FirstOrDefault(file => !_names.Add(file.Key)).File is { } twice)
            throw new InvalidDataException($"There are two files {twice.Name}.");
        if (all.Length == 0)
            return;
        var kinds = all.ToLookup(file => file.Key.EndsWith(TextureExtension, StringComparison.Ordinal));
        foreach (var ((key, _), size) in kinds[true].Zip(SizesOf(package, [.. kinds[true].Select(texture => texture.File)])))
            ListTexture(key, size[0], size[1], (D3DFormat)size[2], size[3]);
        var packs = Lay(package, kinds[false]);
        KeptPackages.Add(packages, folder, all.Select(file => file.File), package, DataLabel, () =>
        {
            foreach (var (address, content) in packs)
                packages.Add(address, AssetKind.Bytes, Join(content), DataLabel);
            foreach (var (key, stored) in SideBySide.Select(kinds[true], texture => (texture.Key, Store(texture.Key, texture.File))))
                packages.Add(ContentFormat.TextureAddress(key), AssetKind.Texture, stored, DataLabel);
        });
    }

    /// <summary>Adds the index of all files.</summary>
    public void AddIndex() => packages.Add(PackContentSource.IndexKey, AssetKind.Bytes, _index.ToBytes(), BootLabel); // a package is fetched as a whole

    /// <summary>
    /// Whether a picture lies in the content once, as a texture that both sides of the game show. The engine's side has smaller ones on pages, where
    /// many of them are one draw.
    /// </summary>
    public static bool IsShared(float width, float height) => width * height > 1 << 17;

    /// <summary>Adds the textures of windows to the present package by themselves; <see cref="ListTexture"/> has the index name each.</summary>
    public static void AddTextures(PackageWriter packages, IEnumerable<DataFile> files)
    {
        foreach (var (name, stored) in SideBySide.Select(files, file => new DataFile(file.Name, Store(ContentSource.Normalize(file.Name, ""), file))))
            packages.Add(AddressOf(name), AssetKind.Texture, stored, DataLabel);
    }

    /// <summary>The address of a texture by its name in the game.</summary>
    public static string AddressOf(string texture) => ContentFormat.TextureAddress(ContentSource.Normalize(texture, ""));

    /// <summary>Has the index name a texture that lies in another package.</summary>
    public void ListTexture(string name, int width, int height, D3DFormat format, int levels) => _index.Add(name, new ContentIndex.Entry
    {
        Kind = ContentIndex.Entry.Texture, Flags = ContentIndex.Entry.HasPixels,
        Width = (ushort)width, Height = (ushort)height, D3DFormat = (int)format, Mips = (byte)levels,
    });

    /// <summary>Reads files that have just been made, so that no damaged one reaches a player. Those that are kept were read before.</summary>
    /// <exception cref="InvalidDataException">A file is not what its name says.</exception>
    public static void Check(DataFile[] made) => SideBySide.Select(made.Where(file => file.Place == null), file => Read(file, made));

    // Width, height, format and levels of each. They are kept, so that a package that stays needs none of its textures.
    private static int[][] SizesOf(string package, DataFile[] textures)
    {
        using var known = new Fingerprint();
        known.Add(textures.Select(texture => texture.Hash));
        var sizes = RecipeCache.Shared.Get(new Recipe("texture sizes/" + package, () => [new DataFile("", JsonSerializer.SerializeToUtf8Bytes(Array.ConvertAll(textures, SizeOf)))])
        {
            Code = ["Practice/Builder/Packs"], Values = known.ToString(),
        });
        return JsonSerializer.Deserialize<int[][]>(sizes[0].Content)!;

        static int[] SizeOf(DataFile file)
        {
            var texture = Q7TextureFile.Load(new ZUReader(file.Content, file.Name));
            return [texture.Width, texture.Height, (int)texture.Format, texture.MipCount];
        }
    }

    // Names and lengths are enough to tell where everything lies in a pack.
    private List<(string Address, DataFile[] Content)> Lay(string package, IEnumerable<(string Key, DataFile File)> files)
    {
        var packs = new List<(string, DataFile[])>();
        foreach (var group in files.GroupBy(file => TopFolder(file.Key)))
        {
            var (no, size) = (0, 0L);
            foreach (var pack in group.GroupBy(file => (int)((size += file.File.Length) / PackBytes)))
            {
                var address = string.Create(CultureInfo.InvariantCulture, $"pack/{package}/{group.Key}/{no++}");
                var (number, offset) = (_index.AddPack(address), 0);
                foreach (var (key, file) in pack)
                {
                    _index.Add(key, new ContentIndex.Entry { Kind = ContentIndex.Entry.Raw, Pack = number, Offset = (uint)offset, Length = (uint)file.Length });
                    offset += file.Length;
                }
                packs.Add((address, [.. pack.Select(file => file.File)]));
            }
        }
        return packs;
    }

    private static byte[] Join(DataFile[] files)
    {
        var (joined, end) = (new byte[files.Sum(file => file.Length)], 0);
        foreach (var file in files)
        {
            file.Content.CopyTo(joined, end);
            end += file.Length;
        }
        return joined;
    }

    private static string TopFolder(string key) => key[..Math.Max(0, key.IndexOf('/'))];

    private static byte[] Store(string key, DataFile file)
    {
        var source = ToSource(Q7TextureFile.Load(new ZUReader(file.Content, file.Name)), QualityGroup(key));
        // The game's side says itself how it draws a window's texture, the engine's side shows it as a sprite.
        if (key.StartsWith("ui/", StringComparison.Ordinal))
            source.Wrap = TextureWrap.Clamp;
        return source.Save();
    }

    // Players choose the quality of the world's textures and that of characters and effects.
    private static string QualityGroup(string key) => TopFolder(key) switch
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

    private static object? Read(DataFile file, DataFile[] all)
    {
        try
        {
            var name = file.Name.ToLowerInvariant();
            if (name.EndsWith(".uif", StringComparison.Ordinal))
                return UifReader.Read(file.Content);
            var ground = Path.ChangeExtension(name, ".gtd");
            var isMap = name.EndsWith(".tct", StringComparison.Ordinal) || name.EndsWith(".tlt", StringComparison.Ordinal);
            var mapSize = isMap && Array.Find(all, other => other.Name.Equals(ground, StringComparison.OrdinalIgnoreCase)) is { } terrain
                ? GtdFile.Load(new ZUReader(terrain.Content, ground)).MapSize : 0;
            return LegacyFiles.Read(name, file.Content, mapSize);
        }
        catch (Exception e) when (e is ZUFormatException or Q7RuntimeError)
        {
            throw new InvalidDataException($"{file.Name}: {e.Message}");
        }
    }
}
