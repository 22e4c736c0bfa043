/*
 * Names the pixel formats and ways of reading a texture, and works out how many bytes a picture
 * takes.
 */
namespace Ombra;

/// <summary>
/// Packages store these as numbers, as they do wrap and filter, so existing members must keep their
/// places.
/// </summary>
public enum TextureFormat { Rgba8, R8, Bc1, Bc3, Bc7, Rgba16F }

public enum TextureWrap { Repeat, Clamp }

public enum TextureFilter { Point, Linear }

/// <summary>
/// Block formats round each side up to whole blocks: 5 x 5 in Bc1 takes 2 x 2 blocks of 8 bytes, 32
/// in all.
/// </summary>
internal static class TextureFormats
{
    /// <summary>Whether the format holds blocks of 4 x 4 pixels.</summary>
    internal static bool Compressed(this TextureFormat format) => format is TextureFormat.Bc1 or TextureFormat.Bc3 or TextureFormat.Bc7;

    /// <summary>What a picture of this size takes.</summary>
    internal static int Bytes(this TextureFormat format, int width, int height) => format switch
    {
        TextureFormat.R8 => width * height,
        TextureFormat.Bc1 => (width + 3) / 4 * ((height + 3) / 4) * 8,
        TextureFormat.Bc3 or TextureFormat.Bc7 => (width + 3) / 4 * ((height + 3) / 4) * 16,
        TextureFormat.Rgba16F => width * height * 8,
        _ => width * height * 4,
    };
}
