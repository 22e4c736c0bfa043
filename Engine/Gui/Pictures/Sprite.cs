namespace Ombra;

/// <summary>A part of a texture that is shown as a picture of its own.</summary>
public sealed class Sprite : EngineObject
{
    // Only those with a name; who forgets a sprite need not destroy it.
    private static readonly Dictionary<string, List<WeakReference<Sprite>>> ByName = new(StringComparer.Ordinal);

    /// <param name="texture">The picture that holds it.</param>
    /// <param name="pixels">Counted from the bottom left of the picture.</param>
    /// <param name="pivot">As a share of its size.</param>
    /// <param name="perUnit">Pixels for one unit.</param>
    /// <param name="border">The edges that a sliced image does not stretch: left, bottom, right, top.</param>
    public Sprite(Texture texture, RectF pixels, Vector2 pivot, float perUnit = 100, Vector4 border = default)
    {
        Texture = texture;
        Pixels = pixels;
        Pivot = pivot;
        PerUnit = perUnit;
        Border = border;
    }

    public Texture Texture { get; }
    public RectF Pixels { get; }
    public Vector2 Pivot { get; }
    public float PerUnit { get; }
    public Vector4 Border { get; }

    /// <summary>Columns that it shows although its texture lacks them. A radial filling does not know them.</summary>
    public Seam Seam { get; init; }

    /// <summary>The same for rows, counted from the bottom.</summary>
    public Seam Rows { get; init; }

    /// <summary>In pixels, with those that its texture lacks.</summary>
    public Vector2 Size => Pixels.Size + new Vector2(Seam.Width, Rows.Width);

    /// <summary>Its part of the texture, upright whichever row of the texture comes first.</summary>
    internal RectF Uv
    {
        get
        {
            float width = Math.Max(1, Texture.Width), height = Math.Max(1, Texture.Height);
            return Texture.TopFirst
                ? new RectF(Pixels.X / width, 1 - Pixels.Y / height, Pixels.Width / width, -Pixels.Height / height)
                : new RectF(Pixels.X / width, Pixels.Y / height, Pixels.Width / width, Pixels.Height / height);
        }
    }

    /// <summary>A part of it as a sprite of its own.</summary>
    /// <param name="part">In its pixels, from the bottom left. What reaches beyond the texture is cut off.</param>
    public Sprite Cut(RectF part) => new(Texture, InTexture(part), new Vector2(0.5f), PerUnit)
    {
        Seam = Seam.Within(part.X, part.Width), Rows = Rows.Within(part.Y, part.Height),
    };

    // Where the texture has a part of it.
    private RectF InTexture(RectF part)
    {
        float x = Math.Clamp(Pixels.X + First(Seam, part.X), 0, Texture.Width - 1), y = Math.Clamp(Pixels.Y + First(Rows, part.Y), 0, Texture.Height - 1);
        float width = part.Width - Seam.Within(part.X, part.Width).Width, height = part.Height - Rows.Within(part.Y, part.Height).Width;
        return new RectF(x, y, Math.Min(width, Texture.Width - x), Math.Min(height, Texture.Height - y));

        static float First(Seam seam, float at) => at <= seam.At ? at : Math.Max(seam.At, at - seam.Width);
    }

    /// <summary>The oldest living sprite of exactly this name.</summary>
    internal static Sprite? Named(string name)
    {
        if (!ByName.TryGetValue(name, out var sprites))
            return null;
        foreach (var reference in sprites)
            if (reference.TryGetTarget(out var sprite) && sprite.Alive && sprite.Name == name)
                return sprite;
        ByName.Remove(name);
        return null;
    }

    private protected override void NameChanged()
    {
        if (Name.Length == 0)
            return;
        if (!ByName.TryGetValue(Name, out var sprites))
            ByName[Name] = sprites = [];
        sprites.RemoveAll(static r => !r.TryGetTarget(out var sprite) || !sprite.Alive);
        sprites.Add(new WeakReference<Sprite>(this));
    }
}
