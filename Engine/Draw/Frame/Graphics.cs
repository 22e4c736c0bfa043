namespace Ombra;

/// <summary>The graphics device and the settings of the picture.</summary>
public static partial class Graphics
{
    private static readonly bool NoBlocks = Array.Exists(Platform.CommandLine, static a => a.TrimStart('-') == "no-bc");

    /// <summary>Window pixels; may be 0 while the window is minimised.</summary>
    public static int Width { get; internal set; }

    public static int Height { get; internal set; }

    public static string DeviceName => Gpu.Facts.Device;
    public static string ApiName => Gpu.Facts.Api;
    public static string ApiVersion => Gpu.Facts.Version;

    /// <summary>0 when the driver does not say.</summary>
    public static int VideoMemoryMb => Gpu.Facts.MemoryMb;

    /// <summary>What all textures and targets take on the card.</summary>
    public static long TextureBytes => GpuHandle.TextureBytes;

    /// <summary>Whether the card reads the format itself; if not, textures of it still work and take more memory. The start option "no-bc" denies the compressed ones.</summary>
    public static bool Supports(TextureFormat format) => !(NoBlocks && format.Compressed()) && Gpu.Supports(format);

    /// <summary>Whether the device runs compute shaders.</summary>
    public static bool Compute => false;
}
