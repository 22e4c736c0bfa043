using System.Numerics;
using System.Runtime.InteropServices;

namespace Velquor.View;

/// <summary>The vertices and indices of all effects of a frame. Strips and fans become lists, so that neighbours can share a draw.</summary>
internal sealed class FxGeometry
{
    private readonly List<int> _indices = new(2048);
    private Vector3[] _positions = new Vector3[1024];
    private Color32[] _colors = new Color32[1024];
    private Vector2[] _uvs = new Vector2[1024];

    // For each vertex of the primitive at hand: its place is no number.
    private bool[] _bad = new bool[256];

    public int VertexCount { get; private set; }

    public int IndexCount => _indices.Count;

    public int VertexCapacity => _positions.Length;

    public int IndexCapacity => _indices.Capacity;

    public ReadOnlySpan<Vector3> Positions => _positions.AsSpan(0, VertexCount);

    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(_indices);

    /// <summary>What a D3DPT_ type is made of; none for an unknown one.</summary>
    public static MeshKind? KindOf(int primitiveType) => primitiveType switch
    {
        D3D9.D3DPT_POINTLIST => MeshKind.Points,
        D3D9.D3DPT_LINELIST or D3D9.D3DPT_LINESTRIP => MeshKind.Lines,
        D3D9.D3DPT_TRIANGLELIST or D3D9.D3DPT_TRIANGLESTRIP or D3D9.D3DPT_TRIANGLEFAN => MeshKind.Triangles,
        _ => null,
    };

    // Times 0, every finite number gives 0 and every other one NaN.
    public static bool IsFinite(in Matrix4x4 matrix) => matrix * 0 == default;

    /// <summary>Adds a primitive and widens a box around it. False when it has vertices without a place: what uses them is left out.</summary>
    /// <param name="type">A D3DPT_ number.</param>
    /// <param name="vertices">All of the primitive.</param>
    /// <param name="screen">Brings vertices of the screen into the world; none for those of the world.</param>
    /// <param name="min">The box's least corner.</param>
    /// <param name="max">Its greatest.</param>
    public bool Append(int type, ReadOnlySpan<D3DVertex> vertices, FxUnprojection? screen, ref Vector3 min, ref Vector3 max)
    {
        MakeRoom(vertices.Length);
        var sound = true;
        for (var i = 0; i < vertices.Length; i++)
        {
            ref readonly var vertex = ref vertices[i];
            var position = screen?.ToWorld(vertex.x, vertex.y, vertex.z) ?? new Vector3(vertex.x, vertex.y, vertex.z);
            _bad[i] = position * 0 != default;
            if (_bad[i])
                (position, sound) = (default, false);
            else
                (min, max) = (Vector3.MinNative(min, position), Vector3.MaxNative(max, position));
            var argb = vertex.hasColor ? vertex.color : uint.MaxValue;
            _positions[VertexCount + i] = position;
            _colors[VertexCount + i] = new Color32((byte)(argb >> 16), (byte)(argb >> 8), (byte)argb, (byte)(argb >> 24));
            _uvs[VertexCount + i] = new Vector2(vertex.u, vertex.v);
        }
        AddIndices(type, vertices.Length);
        VertexCount += vertices.Length;
        return sound;
    }

    public void Upload(Mesh mesh)
    {
        mesh.SetVertices(Positions);
        mesh.SetColors(_colors.AsSpan(0, VertexCount));
        mesh.SetUv(0, _uvs.AsSpan(0, VertexCount));
        mesh.SetIndices(Indices, wide: true);
    }

    public void Clear()
    {
        VertexCount = 0;
        _indices.Clear();
    }

    private void MakeRoom(int count)
    {
        if (_bad.Length < count)
            _bad = new bool[Math.Max(count, 2 * _bad.Length)];
        if (VertexCount + count <= _positions.Length)
            return;
        var size = Math.Max(VertexCount + count, 2 * _positions.Length);
        Array.Resize(ref _positions, size);
        Array.Resize(ref _colors, size);
        Array.Resize(ref _uvs, size);
    }

    private void AddIndices(int type, int count)
    {
        switch (type)
        {
            case D3D9.D3DPT_POINTLIST:
                for (var i = 0; i < count; i++)
                    AddShape(i);
                break;
            case D3D9.D3DPT_LINELIST or D3D9.D3DPT_LINESTRIP:
                for (var i = 1; i < count; i += type == D3D9.D3DPT_LINELIST ? 2 : 1)
                    AddShape(i - 1, i);
                break;
            case D3D9.D3DPT_TRIANGLELIST:
                for (var i = 2; i < count; i += 3)
                    AddShape(i - 2, i - 1, i);
                break;
            case D3D9.D3DPT_TRIANGLESTRIP:
                // Every other one is turned over, so that all face the same way.
                for (var i = 2; i < count; i++)
                    AddShape(i - 2 + i % 2, i - 1 - i % 2, i);
                break;
            default:
                for (var i = 2; i < count; i++)
                    AddShape(0, i - 1, i);
                break;
        }
    }

    private void AddShape(params ReadOnlySpan<int> corners)
    {
        foreach (var corner in corners)
        {
            if (_bad[corner])
                return;
        }
        foreach (var corner in corners)
            _indices.Add(VertexCount + corner);
    }
}
