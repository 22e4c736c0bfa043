/*
 * Turns a position and a texture pair into a white D3DVertex with hasColor false.
 * D3D9DeviceExt.Lock counts it by its 20 bytes, so a buffer of 100 holds 5.
 */
namespace Velquor.Core;

/// <summary>A vertex with one texture pair.</summary>
public struct __VertexXyzT1 : IQ7Vertex
{
    public float x;
    public float y;
    public float z;
    public float tu;
    public float tv;

    public void Set(float x, float y, float z, float tu, float tv)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.tu = tu;
        this.tv = tv;
    }

    public readonly void ToD3D(out D3DVertex vertex) => vertex = new D3DVertex
    {
        x = x,
        y = y,
        z = z,
        color = 0xFFFFFFFF,
        u = tu,
        v = tv,
    };
}
