namespace Ombra;

public enum LightKind { Directional, Point, Spot }

public enum LightShadow { None, Soft }

/// <summary>
/// Shines along its entity's +z, or all around. The brightest directional light is the sun, and only it casts shadows; of the others,
/// the lamps, a camera takes the nearest eight.
/// </summary>
public sealed class Light : Component
{
    [Stored] public LightKind Kind { get; set; }
    [Stored] public Color Color { get; set; } = Color.White;
    [Stored] public float Intensity { get; set; } = 1;

    /// <summary>Where a lamp's light has faded to nothing.</summary>
    [Stored] public float Range { get; set; } = 10;

    /// <summary>It is too weak to light anything, but lies in the water near a brighter one.</summary>
    [Stored] public bool OnlyGlints { get; set; }

    /// <summary>The whole width of a spot's cone in degrees: where its light is full, and where it ends.</summary>
    [Stored] public float InnerAngle { get; set; } = 20;
    [Stored] public float OuterAngle { get; set; } = 30;

    [Stored] public LightShadow Shadow { get; set; }

    /// <summary>Of the sun: how much of its light clouds scatter, from 0 to 1. That comes from all around, and fills the shadows.</summary>
    public float Scattered { get; set; }

    internal Vector3 Shine => new Vector3(Color.R, Color.G, Color.B) * Intensity;
}
