namespace Velquor.View;

// Which cells of a sheet of emoticons hold a picture.
public sealed partial class TessunGame
{
    private const int Rows = 24;
    private const int Border = 3;
    private const int LeastPixels = 40;
    private const float FilledWithoutPixels = 0.25f;

    private static readonly Dictionary<Texture, bool> s_EmoticonFlip = [];
    private static Texture? s_PixelTex;
    private static byte[] s_Pixels = [];

    /// <summary>Whether a cell of a sheet, given by its texture coordinates, holds a picture. Of an unreadable sheet the first quarter does.</summary>
    public static bool EmoticonCellHasPicture(IDirect3DTexture9? sheet, float uMin, float vMin, float uMax, float vMax)
    {
        if (sheet?.HostTexture is not Texture texture || !ReadPixels(texture))
            return vMin < FilledWithoutPixels;
        if (!s_EmoticonFlip.TryGetValue(texture, out var isFlipped))
        {
            // The first row has pictures at its top.
            isFlipped = PictureCount(texture, 0, 0, 1, 1f / Rows, true) > PictureCount(texture, 0, 0, 1, 1f / Rows, false);
            s_EmoticonFlip[texture] = isFlipped;
        }
        return PictureCount(texture, uMin, vMin, uMax, vMax, isFlipped) > LeastPixels;
    }

    /// <summary>How many pixels of a cell, without its border, belong to a picture.</summary>
    internal static int PictureCount(Texture texture, float uMin, float vMin, float uMax, float vMax, bool flip)
    {
        if (!ReadPixels(texture))
            return 0;
        int width = texture.Width, height = texture.Height;
        var (top, bottom) = flip ? (1 - vMax, 1 - vMin) : (vMin, vMax);
        var firstRow = Math.Clamp((int)(top * height) + Border, 0, height - 1);
        var endRow = Math.Clamp((int)(bottom * height) - Border, 0, height);
        var firstColumn = Math.Clamp((int)(uMin * width) + Border, 0, width - 1);
        var endColumn = Math.Clamp((int)(uMax * width) - Border, 0, width);

        var count = 0;
        for (var row = firstRow; row < endRow; row++)
        {
            for (var column = firstColumn; column < endColumn; column++)
            {
                if (IsPicture(s_Pixels.AsSpan((row * width + column) * 4, 4)))
                    count++;
            }
        }
        return count;
    }

    private static bool IsPicture(ReadOnlySpan<byte> rgba) => rgba[3] >= 128 && !(rgba[0] >= 221 && rgba[2] >= 221 && rgba[1] < 40);

    private static bool ReadPixels(Texture texture)
    {
        if (ReferenceEquals(texture, s_PixelTex))
            return s_Pixels.Length > 0;
        (s_PixelTex, s_Pixels) = (texture, texture.Pixels() ?? []);
        return s_Pixels.Length > 0;
    }

    [Reset(Lifetime.Host)]
    private static void ResetEmoticonsStatics()
    {
        COffline2622Emoticon.HostCellHasPicture = null;
        s_PixelTex = null;
        s_Pixels = [];
        s_EmoticonFlip.Clear();
    }
}
