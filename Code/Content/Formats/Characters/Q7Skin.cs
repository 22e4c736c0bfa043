/*
 * Reads and writes one skin: a name, three counts, then the blocks whose lengths follow from those
 * counts. Positions, normals and skin vertices run in parallel, one of each to a vertex, while
 * faces pick texture coordinates through indices of their own. Write checks that the arrays agree
 * before it puts out anything, because Read has only the counts to find the blocks again.
 */
using System.Numerics;

namespace Velquor.Content.Formats;

/// <summary>The skinned mesh of a body part at one level of detail.</summary>
public sealed class Q7Skin
{
    private const int MaxCount = 1_000_000;
    private const int MaxJoints = 256;

    /// <summary>
    /// Position and normal alternate in the file, so the order of these two must match what Write
    /// puts out.
    /// </summary>
    private readonly record struct Vertex(Vector3 Position, Vector3 Normal);

    public string Name { get; set; } = "";

    public int FaceCount { get; set; }

    public Vector3[] Positions { get; set; } = [];

    public Vector3[] Normals { get; set; } = [];

    /// <summary>Three places in <see cref="Positions"/> a face.</summary>
    public ushort[] FaceVertexIndices { get; set; } = [];

    public Vector2[] UVs { get; set; } = [];

    /// <summary>Three places in <see cref="UVs"/> a face.</summary>
    public ushort[] FaceUVIndices { get; set; } = [];

    public Q7SkinVertex[] SkinVertices { get; set; } = [];

    /// <summary>Whether there is nothing to show.</summary>
    public bool IsEmpty => FaceCount == 0 || Positions.Length == 0;

    /// <summary>Reads the skin at the reader's position.</summary>
    public static Q7Skin Read(ZUReader reader)
    {
        var skin = new Q7Skin { Name = reader.ReadString() };
        var faces = reader.ReadInt32();
        var vertices = reader.ReadInt32();
        var uvs = reader.ReadInt32();
        // The cast turns a negative count into a huge one, -1 into 4294967295, so one comparison
        // refuses both ends. It also keeps 3 * faces within 3,000,000.
        if ((uint)faces > MaxCount || (uint)vertices > MaxCount || (uint)uvs > MaxCount)
            throw reader.Refusal($"implausible skin counts {faces}/{vertices}/{uvs}");

        skin.FaceCount = faces;
        var isMesh = faces != 0 && vertices != 0;
        if (isMesh)
        {
            var stored = reader.ReadArray<Vertex>(vertices);
            skin.Positions = Array.ConvertAll(stored, vertex => vertex.Position);
            skin.Normals = Array.ConvertAll(stored, vertex => vertex.Normal);
            skin.FaceVertexIndices = reader.ReadUInt16s(3 * faces);
        }
        // Texture coordinates depend on their own count, not on isMesh; without faces their index
        // block has length 0.
        if (uvs > 0)
        {
            skin.UVs = reader.ReadArray<Vector2>(uvs);
            skin.FaceUVIndices = reader.ReadUInt16s(3 * faces);
        }
        // Skin vertices stand behind the texture blocks, hence the second test. They are read
        // singly because their size varies with their joints.
        if (isMesh)
        {
            skin.SkinVertices = new Q7SkinVertex[vertices];
            // The ref makes each assignment land in the array itself.
            foreach (ref var vertex in skin.SkinVertices.AsSpan())
                vertex = ReadSkinVertex(reader);
        }
        return skin;
    }

    public void Write(ZUWriter writer)
    {
        // The second half reads as (FaceCount == 0) == (Positions.Length == 0): both are zero or
        // neither is, since Read skips the mesh blocks when either count is 0.
        ZUWriter.Require(FaceVertexIndices.Length == 3 * FaceCount && FaceCount == 0 == (Positions.Length == 0),
            $"the skin \"{Name}\" with {FaceCount} faces, {FaceVertexIndices.Length} indices and {Positions.Length} positions");
        ZUWriter.Require(Normals.Length == Positions.Length && SkinVertices.Length == Positions.Length,
            $"the skin \"{Name}\": it needs a normal and a skin vertex for each position");
        // Two faces need 6 indices when there are texture coordinates, and none when there are
        // not.
        ZUWriter.Require(FaceUVIndices.Length == (UVs.Length == 0 ? 0 : 3 * FaceCount) && (UVs.Length == 0 || FaceCount > 0),
            $"the skin \"{Name}\" with {UVs.Length} texture coordinates and {FaceUVIndices.Length} indices of them");

        writer.WriteString(Name, ZUWriter.MaxName);
        writer.WriteInt32(FaceCount);
        writer.WriteInt32(Positions.Length);
        writer.WriteInt32(UVs.Length);
        // Zip stops at the shorter array; the length check above keeps it from dropping vertices.
        foreach (var (position, normal) in Positions.Zip(Normals))
        {
            writer.WriteVector3(position);
            writer.WriteVector3(normal);
        }
        writer.WriteArray<ushort>(FaceVertexIndices);
        writer.WriteArray<Vector2>(UVs);
        writer.WriteArray<ushort>(FaceUVIndices);
        foreach (var vertex in SkinVertices)
            WriteSkinVertex(writer, vertex);
    }

    private static Q7SkinVertex ReadSkinVertex(ZUReader reader)
    {
        var origin = reader.ReadVector3();
        var joints = reader.ReadInt32();
        // These 8 bytes are not kept; WriteSkinVertex puts zeros in their place.
        reader.Skip(8);
        if ((uint)joints > MaxJoints)
            throw reader.Refusal($"implausible joint affect count {joints}");
        // Joints come before weights: 3 joints take 12 bytes of each, a single joint 4 bytes and
        // no weights.
        return new Q7SkinVertex(origin, reader.ReadInt32s(joints), joints > 1 ? reader.ReadSingles(joints) : null);
    }

    private static void WriteSkinVertex(ZUWriter writer, Q7SkinVertex vertex)
    {
        var joints = vertex.Joints.Length;
        // Null counts as no weights. One joint with one weight is refused, as ReadSkinVertex would
        // take that weight for the next vertex.
        ZUWriter.Require(joints <= MaxJoints && (vertex.Weights?.Length ?? 0) == (joints > 1 ? joints : 0),
            $"a skin vertex with {joints} joints and {vertex.Weights?.Length ?? 0} weights");
        writer.WriteVector3(vertex.Origin);
        writer.WriteInt32(joints);
        writer.WriteZeros(8);
        writer.WriteArray<int>(vertex.Joints);
        writer.WriteArray<float>(vertex.Weights);
    }
}
