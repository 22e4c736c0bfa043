namespace Ombra;

/// <summary>Vertices and indices. Refilling keeps the capacity; indices are not checked and nothing is worked out unasked.</summary>
public sealed class Mesh : EngineObject
{
    public int VertexCount { get; private set; }

    /// <summary>Refilled often, so its buffers stay where that is cheap.</summary>
    public bool Dynamic { get; set; }

    /// <summary>The box by which the mesh is culled.</summary>
    public Box Box { get; set; }

    public Matrix4x4[] BindPoses { get; set; } = [];

    public IReadOnlyList<MeshPart> Parts { get; private set; } = [];

    public void SetVertices(ReadOnlySpan<Vector3> vertices) => VertexCount = vertices.Length;

    public void SetNormals(ReadOnlySpan<Vector3> normals) { }

    public void SetColors(ReadOnlySpan<Color32> colors) { }

    public void SetUv(int set, ReadOnlySpan<Vector2> uv) { }

    /// <summary>Texture coordinates with a third number.</summary>
    public void SetUv3(int set, ReadOnlySpan<Vector3> uv) { }

    /// <summary><paramref name="wide"/> keeps 32 bits an index, else 16.</summary>
    public void SetIndices(ReadOnlySpan<int> indices, bool wide) { }

    public void SetParts(ReadOnlySpan<MeshPart> parts) => Parts = parts.ToArray();

    /// <summary>For each vertex the number of its weights (up to 255), and all weights in a row.</summary>
    public void SetWeights(ReadOnlySpan<byte> counts, ReadOnlySpan<BoneWeight> weights) { }

    /// <summary>Sets <see cref="Box"/> around all vertices.</summary>
    public void RecalcBox() { }

    /// <summary>Empties the mesh and keeps its capacity.</summary>
    public void Clear() => VertexCount = 0;
}
