/*
 * Holds a position and a normal, of which ToD3D passes on the position alone, in white.
 * D3D9DeviceExt.Lock returns null for this type.
 */
namespace Velquor.Core;

/// <summary>A vertex with a normal.</summary>
public struct __VertexXyzNormal : IQ7Vertex
{
    public float x;
    public float y;
    public float z;
    public float nx;
    public float ny;
    public float nz;

    public void Set(float x, float y, float z, float nx, float ny, float nz)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.nx = nx;
        this.ny = ny;
        this.nz = nz;
    }

    public readonly void ToD3D(out D3DVertex vertex) => vertex = new D3DVertex
    {
        x = x,
        y = y,
        z = z,
        color = 0xFFFFFFFF,
    };
}
