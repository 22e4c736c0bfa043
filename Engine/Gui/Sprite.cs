namespace Ombra;

/// <summary>A part of a texture that is shown as a picture of its own.</summary>
public sealed class Sprite : EngineObject
{
    /// <param name="texture">The picture that holds it.</param>
    /// <param name="pixels">Counted from the bottom left of the picture.</param>
    /// <param name="pivot">As a share of its size.</param>
    /// <param name="perUnit">Pixels for one unit.</param>
    /// <param name="border">The edges that a sliced image does not stretch: left, bottom, right, top.</param>
    public Sprite(Texture texture, RectF pixels, Vector2 pivot, float perUnit = 100, Vector4 border = default) =>
        (Texture, Pixels, Pivot, PerUnit, Border) = (texture, pixels, pivot, perUnit, border);

    public Texture Texture { get; }
    public RectF Pixels { get; }
    public Vector2 Pivot { get; }
    public float PerUnit { get; }
    public Vector4 Border { get; }

    internal static Sprite? Named(string name) => null;
}
