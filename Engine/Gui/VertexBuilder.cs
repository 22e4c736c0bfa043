namespace Ombra;

/// <summary>Collects the vertices and triangles of a graphic. It is reused, so it keeps its capacity.</summary>
public sealed class VertexBuilder
{
    private GuiVertex[] vertices = new GuiVertex[64];
    private int[] indices = new int[96];
    private int indexCount;

    /// <summary>How many vertices there are.</summary>
    public int Count { get; private set; }

    internal Span<GuiVertex> Vertices => vertices.AsSpan(0, Count);
    internal ReadOnlySpan<int> Indices => indices.AsSpan(0, indexCount);

    /// <summary>Adds a vertex and returns its number.</summary>
    public int Add(Vector2 position, Color32 color, Vector2 uv = default, Vector2 uv2 = default)
    {
        if (Count == vertices.Length) Array.Resize(ref vertices, Count * 2);
        vertices[Count] = new GuiVertex { Position = position, Color = color, Uv = uv, Uv2 = uv2 };
        return Count++;
    }

    /// <summary>Adds a triangle of three vertices that were added before.</summary>
    public void Triangle(int a, int b, int c)
    {
        if (indexCount + 3 > indices.Length) Array.Resize(ref indices, indices.Length * 2);
        indices[indexCount++] = a;
        indices[indexCount++] = b;
        indices[indexCount++] = c;
    }

    public void Clear() => Count = indexCount = 0;
}
