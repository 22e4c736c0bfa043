namespace Velquor.Core;

/// <summary>A flake of snow.</summary>
public struct __SnowParticle
{
    /// <summary>The point that it sways around.</summary>
    public __Vector3 vPos;

    /// <summary>Its corners, from its centre.</summary>
    public __Vector3 vOffset1, vOffset2, vOffset3;

    public float fRadius;

    /// <summary>Where it is on its sway.</summary>
    public float fRadian;
}
