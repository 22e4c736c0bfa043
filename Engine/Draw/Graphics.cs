namespace Ombra;

/// <summary>The graphics device and the settings of the picture.</summary>
public static partial class Graphics
{
    /// <summary>Window pixels; may be 0 while the window is minimised.</summary>
    public static int Width { get; internal set; }

    public static int Height { get; internal set; }

    public static string DeviceName => "none";
    public static string ApiName => "none";
    public static string ApiVersion => "";
    public static int VideoMemoryMb => 0;

    public static bool Supports(TextureFormat format) => true;

    /// <summary>Whether the device runs compute shaders.</summary>
    public static bool Compute => false;
}
