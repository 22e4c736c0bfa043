/*
 * Turns a position, its own colour and two texture pairs into a D3DVertex. D3D9DeviceExt.Lock maps
 * no format to this type and returns null for it.
 */
namespace Velquor.Core;

/// <summary>A vertex with a colour and two texture pairs.</summary>
public struct __VertexXyzColorT2 : IQ7Vertex
{
    public float x;
    public float y;
    public float z;
    public uint color;
    public float tu;
    public float tv;
    public float tu2;
    public float tv2;

    public void Set(float x, float y, float z, uint color, float tu, float tv, float tu2, float tv2)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.color = color;
        this.tu = tu;
        this.tv = tv;
        this.tu2 = tu2;
        this.tv2 = tv2;
    }

    /// <summary>
    /// The position is not one of the screen: transformed stays false and rhw 0, while hasColor
    /// keeps the colour in use.
    /// </summary>
    public readonly void ToD3D(out D3DVertex vertex) => vertex = new D3DVertex
    {
        x = x,
        y = y,
        z = z,
        color = color,
        u = tu,
        v = tv,
        u2 = tu2,
        v2 = tv2,
        hasColor = true,
    };
}
