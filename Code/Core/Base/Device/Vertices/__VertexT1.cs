/*
 * Takes its values through Set and turns them into the common D3DVertex. D3D9DeviceExt.Lock
 * divides a buffer's length by the size of this struct, so 320 bytes hold 10.
 */
namespace Velquor.Core;

/// <summary>A vertex with normal and one texture pair; 32 bytes.</summary>
public struct __VertexT1 : IQ7Vertex
{
    public float x;
    public float y;
    public float z;
    public float nx;
    public float ny;
    public float nz;
    public float tu;
    public float tv;

    public void Set(float x, float y, float z, float nx, float ny, float nz, float tu, float tv)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.nx = nx;
        this.ny = ny;
        this.nz = nz;
        this.tu = tu;
        this.tv = tv;
    }

    /// <summary>The position.</summary>
    public readonly __Vector3 V => new(x, y, z);

    /// <summary>
    /// D3DVertex has no normal, so it is dropped; white goes with hasColor left false.
    /// </summary>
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
