/*
 * Carries a point already placed on the screen: ToD3D copies all its fields and marks the result
 * as transformed, so that x and y count as pixels.
 */
namespace Velquor.Core;

/// <summary>A vertex on the screen with a colour and one texture pair.</summary>
public struct __VertexTransformed : IQ7Vertex
{
    public float x;
    public float y;
    public float z;
    public float rhw;
    public uint color;
    public float tu;
    public float tv;

    public void Set(float x, float y, float z, float rhw, uint color, float tu, float tv)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.rhw = rhw;
        this.color = color;
        this.tu = tu;
        this.tv = tv;
    }

    /// <summary>
    /// Both flags must be set here, since fields left out of the initializer become false.
    /// </summary>
    public readonly void ToD3D(out D3DVertex vertex) => vertex = new D3DVertex
    {
        x = x,
        y = y,
        z = z,
        rhw = rhw,
        color = color,
        u = tu,
        v = tv,
        transformed = true,
        hasColor = true,
    };
}
