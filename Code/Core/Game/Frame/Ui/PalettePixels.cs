namespace Velquor.Core;

/// <summary>Pictures from which the player takes colours.</summary>
internal static class PalettePixels
{
    // The engine's copy of a window names no textures.
    private const string UsualTexture = @"ui\ui_palette.dxt";

    /// <summary>So many colours stand in a row of the palette, and as many rows below each other.</summary>
    public const int Side = 8;

    /// <summary>The height and width of a colour that a finger hits at once.</summary>
    public const int Fingertip = 106;

    /// <summary>The pixels of what a picture shows, four bytes each; null when they cannot be read.</summary>
    public static (byte[]? Rgba, int Width, int Height) Read(CQ7UIImage picture)
    {
        var file = picture.m_szTexFN is { Length: > 0 } named ? named : UsualTexture;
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

    /// <summary>Makes the colours of a palette so large.</summary>
    public static void SetColorSize(CQ7UIBase palette, CQ7UIImage picture, int width, int height) =>
        Grow(palette, picture, Side * width - picture.GetWidth(), Side * height - picture.GetHeight());

    /// <summary>Makes a part of a palette larger, and its ground with it. What stands below the part moves down, what stands above only gets wider.</summary>
    public static void Grow(CQ7UIBase palette, CQ7UIBase grown, int wider, int higher)
    {
        var (begin, end) = (grown.m_rcRegion.top, grown.m_rcRegion.bottom);
        if ((wider, higher) == (0, 0))
            return;
        foreach (var part in palette.m_Children.Append(palette))
        {
            if (part.m_rcRegion.top >= end)
                part.MoveOffset(0, higher);
            else
                part.SetSize(part.GetWidth() + wider, part.GetHeight() + (part.m_rcRegion.bottom > begin ? higher : 0));
        }
    }

    /// <summary>The part of the texture that the engine shows.</summary>
    public static __FLOAT_RECT ShownPart(CQ7UIImage? picture, int width, int height) =>
        picture != null && width > 0 && height > 0 && UiNative25.Nodes?.SpriteSize(picture) is var (shownWidth, shownHeight)
            ? new __FLOAT_RECT(0, 0, Math.Min(1, shownWidth / width), Math.Min(1, shownHeight / height))
            : new __FLOAT_RECT(0, 0, 1, 1);

    /// <summary>The red, green and blue under a point of a picture; empty beyond the pixels.</summary>
    public static ReadOnlySpan<byte> Under(_POINT point, CQ7UIImage picture, byte[] rgba, int width, int height)
    {
        var part = picture.m_frcUVRect is var own && own.left < own.right && own.top < own.bottom ? own : ShownPart(picture, width, height);
        var x = Pixel(point.x - picture.m_rcRegion.left, picture.GetWidth(), part.left, part.right, width);
        var y = Pixel(point.y - picture.m_rcRegion.top, picture.GetHeight(), part.top, part.bottom, height);
        var at = sizeof(uint) * (x + y * width);
        return at + 2 < rgba.Length ? rgba.AsSpan(at, 3) : [];

        static int Pixel(int offset, int length, float from, float to, int pixels) =>
            Math.Max(0, Math.Min((int)((from + (offset + 0.5f) / Math.Max(1, length) * (to - from)) * pixels), pixels - 1));
    }
}
