/*
 * Reads and writes a mesh as a vertex count, the vertices, an index count and the indices, with
 * nothing behind them. Load and ToArray must keep the same order.
 */
using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>A plain mesh: vertices and a list of triangles.</summary>
public sealed class Q7MeshFile
{
    /// <summary>
    /// Checked before the vertices are read; at 32 bytes each, this allows 32,000,000 bytes.
    /// </summary>
    internal const int MaxVertices = 1_000_000;
    internal const int MaxIndices = 3_000_000;

    public Vector3[] Positions { get; set; } = [];

    public Vector3[] Normals { get; set; } = [];

    public Vector2[] UVs { get; set; } = [];

    /// <summary>
    /// Sixteen bits reach vertices 0 to 65535.
    /// </summary>
    public ushort[] Indices { get; set; } = [];

    /// <summary>Reads a whole mesh file.</summary>
    public static Q7MeshFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static Q7MeshFile Load(ZUReader file)
    {
        MeshVertex.Read(file, file.ReadCount(MaxVertices, "implausible mesh vertex count "), out var positions, out var normals, out var uvs);
        var indices = file.ReadUInt16s(file.ReadCount(MaxIndices, "implausible mesh index count "));
        file.ExpectEof();
        return new Q7MeshFile { Positions = positions, Normals = normals, UVs = uvs, Indices = indices };
    }

    /// <summary>The mesh as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        writer.WriteInt32(Positions.Length);
        // Refuses arrays of unequal length, since the count above comes from Positions alone.
        MeshVertex.Write(writer, Positions, Normals, UVs);
        writer.WriteInt32(Indices.Length);
        writer.WriteArray<ushort>(Indices);
    });
}
