using System.Numerics;
using Velquor.Content.Formats;

namespace Velquor.Practice.Builder;

/// <summary>A model: three corners for each triangle, clockwise from outside. x is to the right, y up, z ahead.</summary>
internal sealed class KitMesh
{
    public List<Corner> Corners { get; } = [];

    public List<RestJoint> Joints { get; } = [];

    public int Triangles => Corners.Count / 3;

    /// <summary>The box around it.</summary>
    public (Vector3 Low, Vector3 High) Bounds => Corners.Aggregate((Low: Vector3.PositiveInfinity, High: Vector3.NegativeInfinity),
        (box, corner) => (Vector3.Min(box.Low, corner.Position), Vector3.Max(box.High, corner.Position)));

    /// <summary>Adds a triangle that faces the way of its normals, unless it has no area.</summary>
    public void Triangle(Corner a, Corner b, Corner c)
    {
        var facing = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
        if (facing.LengthSquared() > 1e-16f)
            Corners.AddRange(Vector3.Dot(facing, a.Normal + b.Normal + c.Normal) > 0 ? [a, b, c] : [a, c, b]);
    }

    public void Quad(Corner a, Corner b, Corner c, Corner d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>Adds the triangles of another mesh at a place, and gives this one.</summary>
    public KitMesh Add(KitMesh other, Matrix4x4 place, Func<Corner, Corner>? change = null)
    {
        Matrix4x4.Invert(place, out var inverse);
        var normals = Matrix4x4.Transpose(inverse);
        var isMirrored = place.GetDeterminant() < 0;
        for (var i = 0; i < other.Corners.Count; i++)
        {
            var corner = other.Corners[isMirrored ? i + 2 - i % 3 * 2 : i];
            corner = corner with
            {
                Position = Vector3.Transform(corner.Position, place),
                Normal = KitMath.Unit(Vector3.TransformNormal(corner.Normal, normals)),
            };
            Corners.Add(change?.Invoke(corner) ?? corner);
        }
        return this;
    }

    /// <summary>A copy with every corner changed.</summary>
    public KitMesh With(Func<Corner, Corner> change)
    {
        var copy = new KitMesh();
        copy.Corners.AddRange(Corners.Select(change));
        copy.Joints.AddRange(Joints);
        return copy;
    }

    /// <summary>One mesh for each texture, as a part has only one; lamps are apart from what is lit.</summary>
    public IEnumerable<(string Texture, PaintKind Kind, KitMesh Mesh)> Parts()
    {
        foreach (var corners in Corners.GroupBy(corner => (corner.Paint.Texture, corner.Paint.Kind == PaintKind.Lamp)))
        {
            var part = new KitMesh();
            part.Corners.AddRange(corners);
            var kind = part.Corners[0].Paint.Kind;
            yield return (corners.Key.Texture, kind is PaintKind.Skin or PaintKind.Metal ? PaintKind.Plain : kind, part);
        }
    }

    /// <summary>The mesh of one part as a plain mesh file, with equal corners joined.</summary>
    /// <exception cref="InvalidDataException">It has more corners than a file can number.</exception>
    public Q7MeshFile ToMeshFile()
    {
        var (vertices, indices) = Join(corner => (corner.Position, corner.Normal, Uv: corner.Paint.Uv(corner.U, corner.V)));
        return new Q7MeshFile
        {
            Positions = Array.ConvertAll(vertices, vertex => vertex.Position),
            Normals = Array.ConvertAll(vertices, vertex => vertex.Normal),
            UVs = Array.ConvertAll(vertices, vertex => vertex.Uv),
            Indices = indices,
        };
    }

    /// <summary>The same as a progressive mesh that has full detail only.</summary>
    public Q7PMeshFile ToPMeshFile(string name)
    {
        var plain = ToMeshFile();
        return Q7PMeshFile.Solid(name, plain.Positions, plain.Normals, plain.UVs, plain.Indices);
    }

    /// <summary>The different values that the corners have, and for each corner the place of its own.</summary>
    public (T[] Values, ushort[] Indices) Join<T>(Func<Corner, T> value) where T : notnull
    {
        var places = new OrderedDictionary<T, bool>();
        var indices = new ushort[Corners.Count];
        for (var i = 0; i < indices.Length; i++)
        {
            places.TryAdd(value(Corners[i]), true, out var place);
            indices[i] = place <= ushort.MaxValue
                ? (ushort)place : throw new InvalidDataException($"A mesh of {Triangles} triangles has too many corners for one file.");
        }
        return ([.. places.Keys], indices);
    }
}
