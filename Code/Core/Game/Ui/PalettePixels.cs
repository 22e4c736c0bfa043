namespace Velquor.Core;

/// <summary>Pictures from which the player takes colours.</summary>
internal static class PalettePixels
{
    /// <summary>The pixels of a texture, four bytes each; null when it cannot be read.</summary>
    public static (byte[]? Rgba, int Width, int Height) Read(string file)
    {
        var texture = new CQ7Texture();
        var keptBefore = CQ7Texture.s_bKeepRGBA32;
        CQ7Texture.s_bKeepRGBA32 = true;
        try
        {
            return texture.LoadFromFile(file) ? (texture.m_RGBA32, texture.Width, texture.Height) : default;
        }
        finally
        {
            CQ7Texture.s_bKeepRGBA32 = keptBefore;
            texture.Dispose();
        }
    }

    /// <summary>The red, green and blue under a point of a control that shows a part of the texture; empty beyond the pixels.</summary>
    public static ReadOnlySpan<byte> Under(_POINT point, CQ7UIBase picture, __FLOAT_RECT part, byte[] rgba, int width, int height)
    {
        var x = Pixel(point.x - picture.m_rcRegion.left, picture.GetWidth(), part.left, part.right, width);
        var y = Pixel(point.y - picture.m_rcRegion.top, picture.GetHeight(), part.top, part.bottom, height);
        var at = sizeof(uint) * (x + y * width);
        return at + 2 < rgba.Length ? rgba.AsSpan(at, 3) : [];

        static int Pixel(int offset, int length, float from, float to, int pixels) =>
            Math.Max(0, Math.Min((int)((from + (offset + 0.5f) / Math.Max(1, length) * (to - from)) * pixels), pixels - 1));
    }
}
