namespace Ombra;

/// <summary>Draws that hold for this frame only. Everything is copied at the call.</summary>
public static class Draw
{
    /// <summary>How many draws were asked for since the frame before was shown.</summary>
    internal static int Count { get; private set; }

    /// <summary>Draws a part of a mesh, for one camera or for all; it casts no shadow.</summary>
    public static void Mesh(Mesh mesh, int part, in Matrix4x4 world, Material material, int layer = 0, Camera? only = null,
        MaterialBlock? block = null, SamplerState? sampler = null, Box? box = null) => Count++;

    /// <summary>A picture on the window, in pixels from the top left corner; <paramref name="behind"/> puts it behind all that the main camera draws.</summary>
    public static void Picture(RectF pixels, Texture texture, Color color, bool flip = false, bool behind = false) => Count++;

    /// <summary>A line of text on the window, in pixels from the top left corner.</summary>
    public static void Text(RectF pixels, string text, int size, Color color) => Count++;

    /// <summary>Forgets the draws of the frame that is over.</summary>
    internal static void Clear() => Count = 0;
}
