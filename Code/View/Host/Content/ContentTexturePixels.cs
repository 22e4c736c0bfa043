namespace Velquor.View;

/// <summary>Reads the pixels of textures back.</summary>
public static class ContentTexturePixels
{
    /// <summary>Red, green, blue and alpha bytes of the largest level, rows as the texture has them; null when they cannot be read.</summary>
    public static byte[]? Rgba32(Texture? texture) => texture is { Alive: true, Readable: true } ? texture.Pixels() : null;
}
