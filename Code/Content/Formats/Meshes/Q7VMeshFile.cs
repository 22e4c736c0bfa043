using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>A collision mesh: positions and, when there are indices, a list of triangles over them.</summary>
public sealed class Q7VMeshFile
{
    public string Name { get; set; } = "";

    public Vector3[] Vertices { get; set; } = [];

    public ushort[] Indices { get; set; } = [];

    /// <summary>Reads a whole collision-mesh file.</summary>
    public static Q7VMeshFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static Q7VMeshFile Load(ZUReader file)
    {
        var mesh = new Q7VMeshFile
        {
            Name = file.ReadString(),
            Vertices = file.ReadArray<Vector3>(file.ReadCount(Q7MeshFile.MaxVertices, "implausible vmesh vertex count ")),
            Indices = file.ReadUInt16s(file.ReadCount(Q7MeshFile.MaxIndices, "implausible vmesh index count ")),
        };
        file.ExpectEof();
        return mesh;
    }

    /// <summary>The mesh as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(writer =>
    {
        writer.WriteString(Name, ZUWriter.MaxName);
        writer.WriteInt32(Vertices.Length);
        writer.WriteArray<Vector3>(Vertices);
        writer.WriteInt32(Indices.Length);
        writer.WriteArray<ushort>(Indices);
    });
}
