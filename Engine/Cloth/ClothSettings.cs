namespace Ombra;

/// <summary>How a cloth behaves. Shares run from 0 to 1; a particle's depth is 0 at the pins and 1 at the far hem.</summary>
public sealed record ClothSettings
{
    public float Gravity { get; init; } = 4;

    /// <summary>The share of gravity that is left out while the cloth hangs as it did when it was built.</summary>
    public float GravityFalloff { get; init; } = 0.5f;

    /// <summary>The share of its speed that a particle loses in a sixtieth of a second.</summary>
    public float Damping { get; init; } = 0.06f;

    /// <summary>How far particles stay off the capsule.</summary>
    public float Radius { get; init; } = 0.03f;

    /// <summary>How strongly the cloth returns to its shape, times a factor that goes with depth from x to y.</summary>
    public float Stiffness { get; init; } = 0.2f;
    public Vector2 StiffnessByDepth { get; init; } = new(1, 0.3f);

    /// <summary>The share of that return which does not become speed.</summary>
    public float VelocityAttenuation { get; init; } = 0.8f;

    /// <summary>Degrees by which it may bend at a particle, times a factor that goes with depth from x to y.</summary>
    public float AngleLimit { get; init; } = 45;
    public Vector2 AngleLimitByDepth { get; init; } = new(0.2f, 1);

    /// <summary>The share by which a particle may come nearer to its pin.</summary>
    public float TetherCompression { get; init; } = 0.6f;

    /// <summary>How much neighbouring triangles resist folding.</summary>
    public float Bending { get; init; } = 0.8f;

    /// <summary>How much it keeps its width.</summary>
    public float Spread { get; init; }

    /// <summary>How far the hem may sink from its own shape towards the capsule, for a wearer who is wider than that; none = any way.</summary>
    public float? Backstop { get; init; }

    /// <summary>The share of the wearer's motion that leaves the cloth behind, and how much less it is near the pins.</summary>
    public float WorldInertia { get; init; } = 1;
    public float DepthInertia { get; init; } = 0.2f;

    /// <summary>Whatever the wearer moves or turns (degrees) faster than this in a second carries the cloth along.</summary>
    public float MovementSpeedLimit { get; init; } = 2.5f;
    public float RotationSpeedLimit { get; init; } = 360;

    public float ParticleSpeedLimit { get; init; } = 3;

    /// <summary>A jump or a turn (degrees) beyond this in one frame puts the cloth back into its shape.</summary>
    public float TeleportDistance { get; init; } = 1.5f;
    public float TeleportRotation { get; init; } = 100;

    public float WindInfluence { get; init; } = 0.6f;

    /// <summary>Gusts a second.</summary>
    public float WindFrequency { get; init; } = 0.8f;

    /// <summary>How far gusts turn aside, times the wind's own turbulence.</summary>
    public float WindTurbulence { get; init; } = 1;

    /// <summary>From an even wave, 0, to irregular gusts, 1.</summary>
    public float WindBlend { get; init; } = 0.7f;

    /// <summary>1 = a gust meets all particles at once.</summary>
    public float WindSynchronization { get; init; } = 0.5f;

    /// <summary>How much less the wind does near the pins.</summary>
    public float WindDepthWeight { get; init; } = 0.3f;

    /// <summary>The share of the wearer's speed that blows against the cloth.</summary>
    public float MovingWind { get; init; } = 0.4f;
}
