namespace Velquor.Core;

/// <summary>A texture as a content source hands it over.</summary>
public struct ContentTexture
{
    /// <summary>The engine's texture.</summary>
    public object? Host;

    public int Width;

    public int Height;

    /// <summary>The format code of the file it came from.</summary>
    public int D3DFormat;

    public int Mips;

    /// <summary>Four bytes for each pixel, when they were asked for and can be read.</summary>
    public byte[]? Rgba32;

    /// <summary>Called once by the receiver when it no longer needs the texture.</summary>
    public Action? Release;
}
