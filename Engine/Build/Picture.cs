using SkiaSharp;

namespace Ombra;

/// <summary>
/// A picture file as a source. Beside "x.png" there may be "x.png.json": "pivot", "perUnit" and "border" (left, bottom, right, top) for sprites,
/// "mips", "wrap", "filter" and "group" for textures.
/// </summary>
internal sealed class Picture
{
    private readonly SourceValue? options;

    /// <exception cref="InvalidDataException">The file is no picture.</exception>
    internal Picture(string path) : this(path, File.ReadAllBytes(path))
    {
        var beside = path + ".json";
        if (!File.Exists(beside))
            return;
        Beside = File.ReadAllBytes(beside);
        options = SourceValue.Parse(beside, Beside);
        foreach (var (name, value) in options.Members ?? throw options.Fault($"{options} is no object"))
            if (name is not ("pivot" or "perUnit" or "border" or "mips" or "wrap" or "filter" or "group"))
                throw value.Fault($"a picture has no \"{name}\"");
    }

    /// <summary>A picture that is no file.</summary>
    /// <exception cref="InvalidDataException">The bytes are no picture.</exception>
    internal Picture(string path, byte[] content)
    {
        (Path, Content) = (path, content);
        var size = SKBitmap.DecodeBounds(content);
        if (size.IsEmpty)
            throw new InvalidDataException($"{path} is no picture.");
        (Width, Height) = (size.Width, size.Height);
    }

    internal string Path { get; }
    internal string Name => System.IO.Path.GetFileNameWithoutExtension(Path);
    internal int Width { get; }
    internal int Height { get; }

    internal byte[] Content { get; }

    /// <summary>The edges that a sliced image does not stretch: left, bottom, right, top.</summary>
    internal Vector4 Border { private get; init; }

    /// <summary>The columns that it lacks.</summary>
    internal Seam Seam { private get; init; }

    /// <summary>The rows that it lacks.</summary>
    internal Seam Rows { private get; init; }

    /// <summary>The file with its options.</summary>
    internal byte[] Beside { get; } = [];

    /// <summary>RGBA, bottom row first.</summary>
    internal byte[] Pixels() => Texture.ReadImage(Content)?.Pixels ?? throw new InvalidDataException($"{Path} is damaged.");

    internal T Option<T>(string name, T fallback) =>
        options?[name] is { } value ? (T)StoredValue.To(typeof(T), PlainValue.For(typeof(T), value, null))! : fallback;

    /// <summary>The picture as a texture of its own, top row first.</summary>
    internal TextureSource ToTexture()
    {
        var texture = TextureSource.FromImage(Content, topFirst: true, Option("mips", false));
        texture.Wrap = Option("wrap", TextureWrap.Repeat);
        texture.Filter = Option("filter", TextureFilter.Linear);
        texture.Group = Option("group", "");
        return texture;
    }

    /// <summary>The picture as a sprite that lies there in a texture.</summary>
    internal RecordObject ToSprite(string texture, RectF pixels) => new("", [
        (SpriteReader.Name, Name), (SpriteReader.Texture, new AssetRef(texture, AssetKind.Texture)),
        (SpriteReader.Pixels, new[] { pixels.X, pixels.Y, pixels.Width, pixels.Height }),
        (SpriteReader.Pivot, PlainValue.For(typeof(Vector2), Option("pivot", new Vector2(0.5f)), null)),
        (SpriteReader.PerUnit, Option("perUnit", 100f)),
        (SpriteReader.Border, PlainValue.For(typeof(Vector4), Option("border", Border), null)),
        (SpriteReader.Seam, PlainValue.For(typeof(Seam), Seam, null)),
        (SpriteReader.Rows, PlainValue.For(typeof(Seam), Rows, null))]);
}
