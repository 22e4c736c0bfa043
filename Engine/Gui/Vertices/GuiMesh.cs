namespace Ombra;

/// <summary>The vertices of one graphic as it built them, in its own space.</summary>
internal struct GuiMesh
{
    private GuiVertex[]? vertices;
    private int[]? indices;
    private int vertexCount, indexCount;

    internal readonly ReadOnlySpan<GuiVertex> Vertices => vertices.AsSpan(0, vertexCount);
    internal readonly ReadOnlySpan<int> Indices => indices.AsSpan(0, indexCount);

    /// <summary>Takes over what was built; true when only values of vertices changed.</summary>
    internal bool Take(VertexBuilder built)
    {
        var same = built.Count == vertexCount && built.Indices.SequenceEqual(Indices);
        if (!same)
        {
            (vertexCount, indexCount) = (built.Count, built.Indices.Length);
            if (vertices is null || vertices.Length < vertexCount)
                vertices = new GuiVertex[vertexCount];
            if (indices is null || indices.Length < indexCount)
                indices = new int[indexCount];
            built.Indices.CopyTo(indices);
        }
        built.Vertices.CopyTo(vertices);
        return same;
    }
}
