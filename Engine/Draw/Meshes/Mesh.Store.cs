using System.Runtime.InteropServices;

namespace Ombra;

// In packages a mesh is: i32 vertices and box; for each attribute i32 parts (0 = the mesh lacks it, -4 = colours of bytes) and its values;
// i32 number of indices, i32 whether they have 32 bits, and they; then with an i32 count each: parts, bind poses, weights, the last with
// the number of weights of each vertex before them.
public sealed partial class Mesh
{
    private const int ColorParts = -4;

    /// <summary>The bytes that a package holds of the mesh.</summary>
    public byte[] ToBytes()
    {
        Wake();
        var into = new MemoryStream();
        Write(into, [VertexCount]);
        Write(into, [Box]);
        foreach (ref var stream in streams.AsSpan(0, BoneNumbers))
        {
            Write(into, [stream.Length == 0 ? 0 : stream.Colors ? ColorParts : stream.Parts]);
            into.Write(stream.Bytes);
        }
        Write(into, [IndexCount, indicesWide ? 1 : 0]);
        into.Write(indexBytes.AsSpan(0, IndexCount * (indicesWide ? 4 : 2)));
        Write(into, [parts.Count]);
        Write<MeshPart>(into, CollectionsMarshal.AsSpan(parts));
        Write(into, [BindPoses.Length]);
        Write<Matrix4x4>(into, BindPoses);
        Write(into, [Weights.Weights.Length]);
        if (Weights.Weights.Length > 0)
            Write<byte>(into, Weights.Counts);
        Write<BoneWeight>(into, Weights.Weights);
        return into.ToArray();
    }

    /// <summary>Another mesh with the same content.</summary>
    /// <exception cref="InvalidDataException">Its attributes differ in length, or an index or a weight points to nothing.</exception>
    public Mesh Copy()
    {
        var copy = Read(ToBytes());
        copy.Name = Name;
        return copy;
    }

    /// <summary>Any thread may read a mesh.</summary>
    /// <exception cref="InvalidDataException">The bytes do not hold what they say, or point outside of it.</exception>
    internal static Mesh Read(ReadOnlySpan<byte> bytes)
    {
        var from = new ByteCursor(bytes);
        var mesh = new Mesh { VertexCount = from.Take<int>(), Box = from.Take<Box>() };
        foreach (ref var stream in mesh.streams.AsSpan(0, BoneNumbers))
        {
            var count = from.Take<int>();
            switch (count)
            {
                case 0: break;
                case 2: stream.Fill(from.Take<Vector2>(mesh.VertexCount)); break;
                case 3: stream.Fill(from.Take<Vector3>(mesh.VertexCount)); break;
                case ColorParts: stream.Fill(from.Take<Color32>(mesh.VertexCount)); break;
                default: throw new InvalidDataException($"No attribute has {count} parts.");
            }
        }
        if (mesh.streams[Positions].Parts != 3)
            throw new InvalidDataException("The mesh has no places.");
        var indices = from.Take<int>();
        var wide = from.Take<int>() != 0;
        var stored = wide ? MemoryMarshal.AsBytes(from.Take<int>(indices)) : MemoryMarshal.AsBytes(from.Take<ushort>(indices));
        stored.CopyTo(mesh.RoomForIndices(indices, wide));
        mesh.SetParts(from.Take<MeshPart>(from.Take<int>()));
        mesh.BindPoses = from.Take<Matrix4x4>(from.Take<int>()).ToArray();
        var weights = from.Take<int>();
        if (weights != 0)
            mesh.SetWeights(from.Take<byte>(mesh.VertexCount), from.Take<BoneWeight>(weights));
        mesh.Check();
        from.End();
        return mesh;
    }

    internal int IndexAt(int at) => indicesWide ? MemoryMarshal.Cast<byte, int>(indexBytes)[at] : MemoryMarshal.Cast<byte, ushort>(indexBytes)[at];

    private static void Write<T>(MemoryStream into, ReadOnlySpan<T> values) where T : unmanaged => into.Write(MemoryMarshal.AsBytes(values));

    // The card would read whatever lies behind the vertices.
    private void Check()
    {
        for (var i = 0; i < PartCount; i++)
        {
            var part = PartAt(i);
            if (part.Start < 0 || part.Count < 0 || part.Start > IndexCount - part.Count)
                throw new InvalidDataException($"Part {i} lies outside of the indices.");
            for (var k = part.Start; k < part.Start + part.Count; k++)
            {
                if ((uint)(IndexAt(k) + part.BaseVertex) >= (uint)VertexCount)
                    throw new InvalidDataException($"Index {k} points to no vertex.");
            }
        }
        var sum = 0;
        foreach (var count in Weights.Counts)
            sum += count;
        if (sum != Weights.Weights.Length)
            throw new InvalidDataException($"The vertices have {sum} weights, not {Weights.Weights.Length}.");
        foreach (var weight in Weights.Weights)
            if ((uint)weight.Bone >= (uint)BindPoses.Length)
                throw new InvalidDataException($"There is no bone {weight.Bone}.");
    }
}
