using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>Vertices and indices. Refilling keeps the capacity; indices are not checked and nothing is worked out unasked.</summary>
public sealed partial class Mesh : EngineObject
{
    private readonly List<MeshPart> parts = [];

    public int VertexCount { get; private set; }

    /// <summary>Refilled often, so its buffers stay where that is cheap.</summary>
    public bool Dynamic { get; set; }

    /// <summary>The box by which the mesh is culled.</summary>
    public Box Box { get; set; }

    /// <summary>Without any, all indices are one part of triangles.</summary>
    public IReadOnlyList<MeshPart> Parts => parts;

    public override long MemoryBytes => streams.Sum(static s => (long)s.Length) + indexBytes.Length;

    /// <summary>The places as they were set last; they hold until the next refill.</summary>
    public ReadOnlySpan<Vector3> Vertices => Read<Vector3>(Positions);

    /// <summary>The normals as they were set last; empty without any.</summary>
    public ReadOnlySpan<Vector3> VertexNormals => Read<Vector3>(Normals);

    /// <summary>The texture coordinates of a set; empty when the mesh lacks them or they have three numbers.</summary>
    public ReadOnlySpan<Vector2> Uv(int set) => streams[UvSet(set)].Parts == 2 ? Read<Vector2>(UvSet(set)) : default;

    public void SetVertices(ReadOnlySpan<Vector3> vertices)
    {
        VertexCount = vertices.Length;
        Fill(Positions, vertices);
    }

    public void SetNormals(ReadOnlySpan<Vector3> normals) => Fill(Normals, normals);

    public void SetColors(ReadOnlySpan<Color32> colors) => Fill(Colors, colors);

    /// <param name="set">0 or 1.</param>
    /// <param name="uv">One for each vertex.</param>
    public void SetUv(int set, ReadOnlySpan<Vector2> uv) => Fill(UvSet(set), uv);

    /// <summary>Texture coordinates with a third number.</summary>
    public void SetUv3(int set, ReadOnlySpan<Vector3> uv) => Fill(UvSet(set), uv);

    /// <summary><paramref name="wide"/> keeps 32 bits an index, else 16.</summary>
    public void SetIndices(ReadOnlySpan<int> indices, bool wide)
    {
        var into = RoomForIndices(indices.Length, wide);
        if (wide)
        {
            MemoryMarshal.AsBytes(indices).CopyTo(into);
            return;
        }
        var narrow = MemoryMarshal.Cast<byte, ushort>(into);
        for (var i = 0; i < indices.Length; i++)
            narrow[i] = (ushort)indices[i];
    }

    public void SetParts(ReadOnlySpan<MeshPart> parts)
    {
        this.parts.Clear();
        this.parts.AddRange(parts);
    }

    /// <summary>Sets <see cref="Box"/> around all vertices.</summary>
    public void RecalcBox() => Box = Box.Around(Vertices);

    /// <summary>Empties the mesh and keeps its capacity.</summary>
    public void Clear()
    {
        Change();
        VertexCount = IndexCount = 0;
        parts.Clear();
        Weights = ([], []);
        for (var i = 0; i < streams.Length; i++)
            streams[i].Clear();
    }

    private Span<byte> RoomForIndices(int count, bool wide)
    {
        var bytes = count * (wide ? 4 : 2);
        if (indexBytes.Length < bytes)
            indexBytes = new byte[Math.Max(bytes, indexBytes.Length * 2)];
        IndexCount = count;
        indicesWide = wide;
        indicesFresh = true;
        return indexBytes.AsSpan(0, bytes);
    }
}
