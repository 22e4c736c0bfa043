namespace Velquor.Content.Formats;

/// <summary>The pixel formats of texture files, under the codes that stand in them.</summary>
public enum D3DFormat
{
    Unknown = 0,
    R8G8B8 = 20,
    A8R8G8B8 = 21,
    X8R8G8B8 = 22,
    A1R5G5B5 = 25,
    A4R4G4B4 = 26,
    DXT1 = 0x31545844,
    DXT2 = 0x32545844,
    DXT3 = 0x33545844,
    DXT4 = 0x34545844,
    DXT5 = 0x35545844,
}
