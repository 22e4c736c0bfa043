namespace Velquor.Core;

/// <summary>A vertex of a river or a pond; 44 bytes, as in the file.</summary>
public struct __VertexWater : IQ7Vertex
{
    public float x, y, z;
    public float nx, ny, nz;
    public uint color;
    public float u, v;
    public float u2, v2;

    public readonly void ToD3D(out D3DVertex vertex) =>
        vertex = new D3DVertex { x = x, y = y, z = z, color = color, hasColor = true, u = u, v = v, u2 = u2, v2 = v2 };
}
