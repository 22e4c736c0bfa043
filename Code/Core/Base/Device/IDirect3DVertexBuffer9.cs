namespace Velquor.Core;

/// <summary>A recorded vertex buffer: remembers its format and holds the array that its owner fills.</summary>
public sealed class IDirect3DVertexBuffer9(int length, uint format)
{
    /// <summary>The size in bytes that it was made for.</summary>
    public int Length { get; } = length;

    /// <summary>The format of its vertices.</summary>
    public uint Format { get; } = format;

    /// <summary>The vertices, once the buffer was locked or its owner stored an array.</summary>
    public Array? Vertices { get; set; }

    /// <summary>Drops the vertices.</summary>
    public int Release()
    {
        Vertices = null;
        return 0;
    }
}
