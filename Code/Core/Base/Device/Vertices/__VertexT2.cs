/*
 * Takes its values through Set and turns them into the common D3DVertex. Ten floats make 40 bytes,
 * by which D3D9DeviceExt.Lock divides a buffer's length: 100 bytes hold 2.
 */
namespace Velquor.Core;

/// <summary>A vertex with normal and two texture pairs.</summary>
public struct __VertexT2 : IQ7Vertex
{
    public float x;
    public float y;
    public float z;
    public float nx;
    public float ny;
    public float nz;
    public float tu;
    public float tv;
    public float tu2;
    public float tv2;

    public void Set(float x, float y, float z, float nx, float ny, float nz, float tu, float tv, float tu2, float tv2)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.nx = nx;
        this.ny = ny;
        this.nz = nz;
        this.tu = tu;
        this.tv = tv;
        this.tu2 = tu2;
        this.tv2 = tv2;
    }

    /// <summary>
    /// Both texture pairs are copied and the normal is not; rhw stays 0 and both flags false.
    /// </summary>
    public readonly void ToD3D(out D3DVertex vertex) => vertex = new D3DVertex
    {
        x = x,
        y = y,
        z = z,
        color = 0xFFFFFFFF,
        u = tu,
        v = tv,
        u2 = tu2,
        v2 = tv2,
    };
}
