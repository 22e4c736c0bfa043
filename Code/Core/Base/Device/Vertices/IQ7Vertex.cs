namespace Velquor.Core;

/// <summary>A vertex that hosts can draw.</summary>
public interface IQ7Vertex
{
    void ToD3D(out D3DVertex vertex);
}
