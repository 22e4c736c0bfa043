namespace Velquor.Core;

/// <summary>A light of the device.</summary>
public struct __D3DLight9
{
    /// <summary>1 point, 2 spot, 3 directional.</summary>
    public int Type;

    public __ColorValue Diffuse;
    public __ColorValue Specular;
    public __ColorValue Ambient;
    public __Vector3 Position;
    public __Vector3 Direction;
    public float Range;
    public float Falloff;
    public float Attenuation0;
    public float Attenuation1;
    public float Attenuation2;

    /// <summary>The angle of a spot's inner cone in radians.</summary>
    public float Theta;

    /// <summary>The angle of a spot's outer cone in radians.</summary>
    public float Phi;

    public readonly __D3DLight9 Clone() => this;
}
