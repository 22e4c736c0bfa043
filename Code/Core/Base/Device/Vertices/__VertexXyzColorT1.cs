/*
 * Turns a position, its own colour and a texture pair into a D3DVertex. D3D9DeviceExt.Lock maps no
 * format to this type and returns null for it, so its arrays have to be made elsewhere.
 */
namespace Velquor.Core;

/// <summary>A vertex with a colour and one texture pair; 24 bytes.</summary>
public struct __VertexXyzColorT1 : IQ7Vertex
{
    public float x;
    public float y;
    public float z;
    public uint color;
    public float tu;
    public float tv;

    public void Set(float x, float y, float z, uint color, float tu, float tv)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.color = color;
        this.tu = tu;
        this.tv = tv;
    }

    public readonly void ToD3D(out D3DVertex vertex) => vertex = new D3DVertex
    {
        x = x,
        y = y,
        z = z,
        color = color,
        u = tu,
        v = tv,
        hasColor = true,
    };
}
