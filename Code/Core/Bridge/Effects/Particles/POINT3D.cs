namespace Velquor.Core;

/// <summary>A point as the record of an emitter holds it.</summary>
public struct POINT3D(float x, float y, float z)
{
    public float x = x, y = y, z = z;
}
