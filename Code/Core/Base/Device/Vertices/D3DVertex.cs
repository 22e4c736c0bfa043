namespace Velquor.Core;

/// <summary>The one vertex that hosts draw; every kind of <see cref="IQ7Vertex"/> turns into it.</summary>
public struct D3DVertex
{
    public float x;
    public float y;
    public float z;
    public float rhw;
    public uint color;
    public float u;
    public float v;
    public float u2;
    public float v2;

    /// <summary>The position is one of the screen, in pixels.</summary>
    public bool transformed;

    /// <summary>The colour came with the vertex; else it is white.</summary>
    public bool hasColor;
}
