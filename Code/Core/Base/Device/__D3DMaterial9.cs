namespace Velquor.Core;

/// <summary>The colours of a surface, as the device keeps them.</summary>
public struct __D3DMaterial9
{
    public __ColorValue Diffuse;
    public __ColorValue Ambient;
    public __ColorValue Specular;
    public __ColorValue Emissive;
    public float Power;
}
