using System.Globalization;

namespace Velquor.Practice.Builder;

/// <summary>Finds the pictures that layouts name, and draws the plates and paintings among them.</summary>
/// <param name="common">Has the looks of the plates.</param>
/// <param name="folder">Has the game's textures as PNG files in "textures", and those of small screens in "atlases".</param>
internal sealed class LayoutPictures(LayoutCommon common, string folder)
{
    public const string PaintingMark = "paint:";

    private const string PlateMark = "plate:", NameMark = " as ";

    private readonly SortedDictionary<string, BuiltPicture> _built = new(StringComparer.Ordinal);
    private readonly SortedSet<string> _atlases = new(StringComparer.Ordinal);

    /// <summary>Every texture that the layouts read so far show, by its name in the game.</summary>
    public IReadOnlyDictionary<string, BuiltPicture> Built => _built;

    /// <summary>The atlases of small screens with all their pictures: plates that the common files name, the anvil's light, and files.</summary>
    public IEnumerable<(string Key, IEnumerable<(string Sprite, byte[] Png, int Border)> Pictures)> Atlases =>
        common.Atlases.Union(_atlases).Select(name => (AtlasKey(name), common.DrawAtlas(name)
            .Concat(name == AnvilLight.Atlas ? AnvilLight.Pictures : [])
            .Concat(Files(name).Select(file => (Path.GetFileNameWithoutExtension(file), File.ReadAllBytes(file), 0)))));

    /// <summary>How thick the lines of plates are that are found from now on.</summary>
    public int Thickness { get; set; } = 1;

    /// <summary>A picture as a source names it: "plate:look", "paint:name", a texture of the game, or "atlas/sprite".</summary>
    public LayoutPicture Find(LayoutKeys keys, SourceValue source, RectI box, float[]? uv, bool sliced)
    {
        var name = keys.Fill(source.Text ?? throw keys.Fault($"a picture is a name, not {source}"));
        var part = uv is [var left, var top, var right, var bottom] ? new __FLOAT_RECT(left, top, right, bottom) : new __FLOAT_RECT(0, 0, 1, 1);
        if (!name.Contains(':') && !name.Contains('\\'))
            return new LayoutPicture("", Sprite(name) ?? throw source.Fault($"{keys.Control}: there is no picture \"{name}\""), part, sliced);

        // The game asks for some plates and paintings under names of its own.
        (name, var givenName) = name.Split(NameMark) is [var picture, var given] ? (picture, given.ToLowerInvariant()) : (name, null);
        string texture;
        if (name.StartsWith(PlateMark, StringComparison.Ordinal))
        {
            var look = name[PlateMark.Length..];
            texture = givenName ?? string.Create(CultureInfo.InvariantCulture, $"ui\\plate_{look}_{box.Width}x{box.Height}{(Thickness > 1 ? $"_{Thickness}" : "")}.dxt");
            if (common.Plate(look) is not { } plate)
                throw source.Fault($"{keys.Control}: the common file has no plate \"{look}\"");
            if (box.Width < 1 || box.Height < 1)
                throw source.Fault($"{keys.Control}: a plate cannot be {box.Width} × {box.Height} pixels large");
            if (!_built.ContainsKey(texture))
            {
                var larger = givenName == null ? 1 : 2; // the game shows those in other sizes too
                _built[texture] = new Plate(plate).Draw(larger * box.Width, larger * box.Height, larger * Thickness);
            }
        }
        else if (name.StartsWith(PaintingMark, StringComparison.Ordinal))
        {
            var painting = name[PaintingMark.Length..];
            texture = givenName ?? string.Create(CultureInfo.InvariantCulture, $"ui\\paint_{painting}_{box.Width}x{box.Height}.dxt");
            if (!_built.ContainsKey(texture))
                _built[texture] = new BuiltPicture(Paintings.Begin(painting, box.Width, box.Height) ?? throw source.Fault($"{keys.Control}: there is no painting \"{painting}\""));
        }
        else
        {
            texture = name.ToLowerInvariant();
            if (!_built.ContainsKey(texture))
                _built[texture] = BuiltPicture.Read(Path.Combine(folder, "textures", Path.ChangeExtension(texture, ".png").Replace('\\', '/')))
                    ?? throw source.Fault($"{keys.Control}: there is no picture \"{name}\"");
        }
        var sprite = UiTextureAddress.Of(texture).Address;
        return new LayoutPicture(texture, IsWhole(part) ? sprite : Cut(texture, sprite, part), part, sliced);
    }

    /// <summary>The sprite behind a picture of an added component; null when there is none.</summary>
    public string? Sprite(string name)
    {
        if (name.Split('/') is not [var atlas, var sprite])
            return null;
        if (File.Exists(Path.Combine(folder, "atlases", atlas, sprite + ".png")))
            _atlases.Add(atlas);
        else if (!common.HasPicture(atlas, sprite))
            return null;
        return $"{AtlasKey(atlas)}#{sprite}";
    }

    private IEnumerable<string> Files(string atlas) => ContentSources.FilesBelow(Path.Combine(folder, "atlases", atlas), "*.png");

    private static string AtlasKey(string name) => UiAtlasBinder.AtlasPrefix + name;

    // The engine shows whole sprites, so a part of a texture becomes one of its own.
    private string Cut(string texture, string sprite, in __FLOAT_RECT part)
    {
        var key = string.Create(CultureInfo.InvariantCulture, $"{sprite}~{part.left:0.####}_{part.top:0.####}_{part.right:0.####}_{part.bottom:0.####}");
        _built[texture].Parts[key] = part;
        return key;
    }

    private static bool IsWhole(in __FLOAT_RECT part) => part is { left: 0, top: 0, right: 1, bottom: 1 };
}
