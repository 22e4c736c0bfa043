/*
 * Carries a coloured screen point without texture: ToD3D copies all its fields, sets both flags
 * and leaves the two texture pairs of the D3DVertex at 0.
 */
namespace Velquor.Core;

/// <summary>A vertex on the screen with a colour.</summary>
public struct __VertexTransformedColor : IQ7Vertex
{
    public float x;
    public float y;
    public float z;
    public float rhw;
    public uint color;

    public void Set(float x, float y, float z, float rhw, uint color)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.rhw = rhw;
        this.color = color;
    }

    public readonly void ToD3D(out D3DVertex vertex) => vertex = new D3DVertex
    {
        x = x,
        y = y,
        z = z,
        rhw = rhw,
        color = color,
        transformed = true,
        hasColor = true,
    };
}
