using SkiaSharp;

namespace Ombra;

/// <summary>
/// A picture file as a source. Beside "x.png" there may be "x.png.json": "pivot", "perUnit" and "border" (left, bottom, right, top) for sprites,
/// "mips", "wrap", "filter" and "group" for textures.
/// </summary>
internal sealed class Picture
{
    private readonly byte[] file;
    private readonly SourceValue? options;

    /// <exception cref="InvalidDataException">The file is no picture.</exception>
    internal Picture(string path)
    {
        Path = path;
        file = File.ReadAllBytes(path);
        string beside = path + ".json";
        if (File.Exists(beside))
        {
            Beside = File.ReadAllBytes(beside);
            options = SourceValue.Parse(beside, Beside);
        }
        foreach (var (name, value) in options?.Members ?? [])
            if (name is not ("pivot" or "perUnit" or "border" or "mips" or "wrap" or "filter" or "group")) throw value.Fault($"a picture has no \"{name}\"");
        var size = SKBitmap.DecodeBounds(file);
        if (size.IsEmpty) throw new InvalidDataException($"{path} is no picture.");
        (Width, Height) = (size.Width, size.Height);
    }

    internal string Path { get; }
    internal int Width { get; }
    internal int Height { get; }

    internal byte[] Content => file;

    /// <summary>The file with its options.</summary>
    internal byte[] Beside { get; } = [];

    /// <summary>RGBA, bottom row first.</summary>
    internal byte[] Pixels() => Texture.ReadImage(file)?.Pixels ?? throw new InvalidDataException($"{Path} is damaged.");

    internal T Option<T>(string name, T fallback) =>
        options?[name] is { } value ? (T)StoredValue.To(typeof(T), PlainValue.For(typeof(T), value, null))! : fallback;

    /// <summary>The picture as a texture of its own, top row first.</summary>
    internal TextureSource ToTexture()
    {
        var texture = TextureSource.FromImage(file, topFirst: true, Option("mips", false));
        (texture.Wrap, texture.Filter, texture.Group) = (Option("wrap", TextureWrap.Repeat), Option("filter", TextureFilter.Linear), Option("group", ""));
        return texture;
    }

    /// <summary>The picture as a sprite that lies there in a texture.</summary>
    internal RecordObject ToSprite(string name, string texture, RectF pixels) => new("", [
        (SpriteReader.Name, name), (SpriteReader.Texture, new AssetRef(texture, AssetKind.Texture)),
        (SpriteReader.Pixels, new[] { pixels.X, pixels.Y, pixels.Width, pixels.Height }),
        (SpriteReader.Pivot, PlainValue.For(typeof(Vector2), Option("pivot", new Vector2(0.5f)), null)),
        (SpriteReader.PerUnit, Option("perUnit", 100f)),
        (SpriteReader.Border, PlainValue.For(typeof(Vector4), Option("border", Vector4.Zero), null))]);
}
