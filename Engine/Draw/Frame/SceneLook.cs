/*
 * Keeps fog, surrounding light and the sky material as static state shared by the whole program;
 * values are stored as given, with no check or clamp.
 */
namespace Ombra;

public enum FogMode { Linear, Exponential, ExponentialSquared }

/// <summary>Fog, light from all around, and the sky.</summary>
public static class SceneLook
{
    public static bool Fog { get; set; }
    /// <summary>
    /// Starts as Linear, the enum's zero value.
    /// </summary>
    public static FogMode FogMode { get; set; }
    public static float FogStart { get; set; }
    public static float FogEnd { get; set; } = 300;
    public static float FogDensity { get; set; } = 0.01f;
    public static Color FogColor { get; set; }

    /// <summary>The light from above.</summary>
    public static Color Sky { get; set; }
    public static Color Equator { get; set; }
    public static Color Ground { get; set; }

    public static Material? SkyMaterial { get; set; }
}
