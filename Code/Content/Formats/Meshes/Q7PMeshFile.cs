using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>
/// A progressive mesh: stored at its lowest detail, with the splits that lead back to full detail and a table that gives
/// the wanted detail for a distance.
/// </summary>
public sealed partial class Q7PMeshFile
{
    private const int MaxCollapses = 1_000_000;
    private const int MaxIndexChanges = 10_000_000;
    private const int MaxLods = 1000;

    /// <summary>One collapse of an edge, 24 bytes in the file. Undone, it is the split that adds vertices and triangles.</summary>
    public readonly record struct EdgeCollapse(
        int NumIndicesToLose, int NumIndicesToChange, int NumVerticesToLose, int IndexChanges, int CollapseTo, bool ShouldCollapse)
    {
        internal const int Size = 24;
    }

    /// <summary>The number of vertices that a distance asks for.</summary>
    public readonly record struct LodValue(float Distance, int NumVertices)
    {
        internal const int Size = 8;
    }

    public string Name { get; set; } = "";

    public int NumCollapses => Collapses.Length;

    public int TotalIndexChanges => IndexChanges.Length;

    /// <summary>Vertices at full detail.</summary>
    public int MaxVertices => Positions.Length;

    /// <summary>Indices at full detail.</summary>
    public int MaxIndices => Indices.Length;

    /// <summary>Vertices at the lowest detail.</summary>
    public int MinVertices { get; set; }

    /// <summary>Indices at the lowest detail.</summary>
    public int MinIndices { get; set; }

    public Vector3[] Positions { get; set; } = [];

    public Vector3[] Normals { get; set; } = [];

    public Vector2[] UVs { get; set; } = [];

    /// <summary>All triangles, as their indices read at the lowest detail.</summary>
    public ushort[] Indices { get; set; } = [];

    /// <summary>The collapses in the order in which they are undone.</summary>
    public EdgeCollapse[] Collapses { get; set; } = [];

    /// <summary>Places in the index list that the collapses rewrite, one run for each.</summary>
    public int[] IndexChanges { get; set; } = [];

    public LodValue[] Lods { get; set; } = [];

    /// <summary>A mesh that has full detail only.</summary>
    public static Q7PMeshFile Solid(string name, Vector3[] positions, Vector3[] normals, Vector2[] uvs, ushort[] indices) => new()
    {
        Name = name,
        Positions = positions,
        Normals = normals,
        UVs = uvs,
        Indices = indices,
        MinVertices = positions.Length,
        MinIndices = indices.Length,
    };

    /// <summary>Reads a whole mesh file.</summary>
    public static Q7PMeshFile Load(string path) => Load(ZUReader.Open(path));

    /// <inheritdoc cref="Load(string)"/>
    public static Q7PMeshFile Load(ZUReader file)
    {
        var mesh = Read(file);
        file.ExpectEof();
        return mesh;
    }

    /// <summary>Reads the mesh at the reader's position.</summary>
    public static Q7PMeshFile Read(ZUReader reader)
    {
        var mesh = new Q7PMeshFile { Name = reader.ReadString() };
        var collapses = reader.ReadInt32();
        var indexChanges = reader.ReadInt32();
        var vertices = reader.ReadInt32();
        var indices = reader.ReadInt32();
        mesh.MinVertices = reader.ReadInt32();
        mesh.MinIndices = reader.ReadInt32();
        if ((uint)vertices > Q7MeshFile.MaxVertices || (uint)indices > Q7MeshFile.MaxIndices
            || (uint)collapses > MaxCollapses || (uint)indexChanges > MaxIndexChanges)
            throw reader.Error("implausible pmesh header");

        MeshVertex.Read(reader, vertices, out var positions, out var normals, out var uvs);
        mesh.Positions = positions;
        mesh.Normals = normals;
        mesh.UVs = uvs;
        mesh.Indices = reader.ReadUInt16s(indices);

        reader.NeedRecords(collapses, EdgeCollapse.Size);
        mesh.Collapses = new EdgeCollapse[collapses];
        foreach (ref var collapse in mesh.Collapses.AsSpan())
        {
            collapse = new EdgeCollapse(
                reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), Math.Max(0, reader.ReadInt32()), reader.ReadInt32(), reader.ReadByte() != 0);
            reader.Skip(3);
        }
        mesh.IndexChanges = reader.ReadInt32s(indexChanges);

        var lods = reader.ReadCount(MaxLods, "implausible LOD count ");
        reader.NeedRecords(lods, LodValue.Size);
        mesh.Lods = new LodValue[lods];
        foreach (ref var lod in mesh.Lods.AsSpan())
            lod = new LodValue(reader.ReadSingle(), reader.ReadInt32());
        return mesh;
    }

    /// <summary>The mesh as a file.</summary>
    public byte[] ToArray() => ZUWriter.ToArray(Write);

    /// <summary>Writes the mesh, whose splits must lead to full detail.</summary>
    public void Write(ZUWriter writer)
    {
        BuildFullDetail(out _);
        writer.WriteString(Name, ZUWriter.MaxName);
        writer.WriteInt32(NumCollapses);
        writer.WriteInt32(TotalIndexChanges);
        writer.WriteInt32(MaxVertices);
        writer.WriteInt32(MaxIndices);
        writer.WriteInt32(MinVertices);
        writer.WriteInt32(MinIndices);
        MeshVertex.Write(writer, Positions, Normals, UVs);
        writer.WriteArray<ushort>(Indices);
        foreach (var collapse in Collapses)
        {
            writer.WriteInt32(collapse.NumIndicesToLose);
            writer.WriteInt32(collapse.NumIndicesToChange);
            writer.WriteInt32(collapse.NumVerticesToLose);
            writer.WriteInt32(collapse.IndexChanges);
            writer.WriteInt32(collapse.CollapseTo);
            writer.WriteBool(collapse.ShouldCollapse);
            writer.WriteZeros(3);
        }
        writer.WriteArray<int>(IndexChanges);
        writer.WriteInt32(Lods.Length);
        foreach (var lod in Lods)
        {
            writer.WriteSingle(lod.Distance);
            writer.WriteInt32(lod.NumVertices);
        }
    }
}
