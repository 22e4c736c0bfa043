namespace Velquor.Core;

/// <summary>A face at one size and style, with the atlas that the host made for it.</summary>
public sealed class __FontHandle(string face, int pixelHeight, uint flags)
{
    public string Face { get; } = face;

    /// <summary>The height in pixels of the real screen.</summary>
    public int PixelHeight { get; } = pixelHeight;

    public uint Flags { get; } = flags;

    public __FontAtlas? Atlas { get; internal set; }

    /// <summary>The state of the font cache in which the atlas was made.</summary>
    internal int Generation { get; set; }
}
