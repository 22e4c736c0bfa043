/*
 * Turns a position and its own colour into a D3DVertex. D3D9DeviceExt.Lock counts it by its 16
 * bytes, so a buffer of 64 holds 4.
 */
namespace Velquor.Core;

/// <summary>A vertex with a colour.</summary>
public struct __VertexXyzColor : IQ7Vertex
{
    public float x;
    public float y;
    public float z;
    public uint color;

    public void Set(float x, float y, float z, uint color)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.color = color;
    }

    public readonly void ToD3D(out D3DVertex vertex) => vertex = new D3DVertex
    {
        x = x,
        y = y,
        z = z,
        color = color,
        hasColor = true,
    };
}
