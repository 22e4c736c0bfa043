namespace Ombra;

/// <summary>Collects the vertices and triangles of a graphic. It is reused, so it keeps its capacity.</summary>
public sealed class VertexBuilder
{
    private GuiVertex[] vertices = new GuiVertex[64];
    private int[] indices = new int[96];
    private int indexCount;

    // What Underlay put before the graphic itself.
    private int under, underIndices;

    /// <summary>How many vertices there are.</summary>
    public int Count { get; private set; }

    internal Span<GuiVertex> Vertices => vertices.AsSpan(0, Count);
    internal ReadOnlySpan<int> Indices => indices.AsSpan(0, indexCount);

    /// <summary>Adds a vertex and returns its number.</summary>
    public int Add(Vector2 position, Color32 color, Vector2 uv = default, Vector2 uv2 = default)
    {
        Reserve(1, 0);
        vertices[Count] = new GuiVertex { Position = position, Color = color, Uv = uv, Uv2 = uv2 };
        return Count++;
    }

    /// <summary>Adds a triangle of three vertices that were added before.</summary>
    public void Triangle(int a, int b, int c)
    {
        Reserve(0, 3);
        indices[indexCount++] = a;
        indices[indexCount++] = b;
        indices[indexCount++] = c;
    }

    public void Clear() => Count = indexCount = under = underIndices = 0;

    /// <summary>Adds a rectangle that shows the part <paramref name="uv"/> of the texture, and the part <paramref name="uv2"/> of the whole graphic.</summary>
    internal void Quad(RectF place, Color32 color, RectF uv, RectF uv2)
    {
        Reserve(4, 6);
        var first = Add(place.Min, color, uv.Min, uv2.Min);
        Add(new Vector2(place.X, place.Max.Y), color, new Vector2(uv.X, uv.Max.Y), new Vector2(uv2.X, uv2.Max.Y));
        Add(place.Max, color, uv.Max, uv2.Max);
        Add(new Vector2(place.Max.X, place.Y), color, new Vector2(uv.Max.X, uv.Y), new Vector2(uv2.Max.X, uv2.Y));
        Triangle(first, first + 1, first + 2);
        Triangle(first, first + 2, first + 3);
    }

    /// <summary>Puts copies of the graphic behind it, and in front of the copies made before; each stands aside by one of the steps.</summary>
    internal void Underlay(ReadOnlySpan<Vector2> steps, Color color, bool useAlpha)
    {
        int own = Count - under, ownIndices = indexCount - underIndices;
        int more = own * steps.Length, moreIndices = ownIndices * steps.Length;
        if (more == 0)
            return;
        Reserve(more, moreIndices);
        Array.Copy(vertices, under, vertices, under + more, own);
        Array.Copy(indices, underIndices, indices, underIndices + moreIndices, ownIndices);
        (Count, indexCount) = (Count + more, indexCount + moreIndices);
        int from = under + more, fromIndices = underIndices + moreIndices;
        for (var i = fromIndices; i < indexCount; i++)
            indices[i] += more;

        var flat = (Color32)color;
        foreach (var step in steps)
        {
            for (var i = 0; i < own; i++)
            {
                ref var copy = ref vertices[under + i];
                copy = vertices[from + i];
                copy.Position += step;
                copy.Color = useAlpha ? flat with { A = (byte)(flat.A * copy.Color.A / 255) } : flat;
            }
            for (var i = 0; i < ownIndices; i++)
                indices[underIndices + i] = indices[fromIndices + i] - from + under;
            (under, underIndices) = (under + own, underIndices + ownIndices);
        }
    }

    private void Reserve(int more, int moreIndices)
    {
        if (Count + more > vertices.Length)
            Array.Resize(ref vertices, Math.Max(Count + more, vertices.Length * 2));
        if (indexCount + moreIndices > indices.Length)
            Array.Resize(ref indices, Math.Max(indexCount + moreIndices, indices.Length * 2));
    }
}
