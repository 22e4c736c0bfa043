using System.Numerics;

namespace Velquor.Core;

/// <summary>The box around the positions of a mesh; all zeros without any.</summary>
public readonly record struct MeshBounds(__Vector3 Min, __Vector3 Max)
{
    /// <summary>Half the diagonal.</summary>
    public float Radius => (Max - Min).Magnitude() * 0.5f;

    public static MeshBounds Of(ReadOnlySpan<__Vector3> positions)
    {
        var bounds = positions.IsEmpty ? default : new MeshBounds(positions[0], positions[0]);
        foreach (var position in positions)
            bounds = bounds.With(position);
        return bounds;
    }

    public static MeshBounds Of(ReadOnlySpan<__VertexT1> vertices)
    {
        var bounds = vertices.IsEmpty ? default : new MeshBounds(vertices[0].V, vertices[0].V);
        foreach (ref readonly var vertex in vertices)
            bounds = bounds.With(vertex.V);
        return bounds;
    }

    /// <summary>The box around this one after a matrix moved it.</summary>
    public MeshBounds Moved(in __Matrix44 matrix)
    {
        var middle = (Min + Max) * 0.5f * matrix;
        var half = (Max - Min) * 0.5f;
        var m = matrix.Simd;
        var reach = new __Vector3((Vector4.Abs(m.X) * half.x + Vector4.Abs(m.Y) * half.y + Vector4.Abs(m.Z) * half.z).AsVector3());
        return new MeshBounds(middle - reach, middle + reach);
    }

    /// <summary>The box that also holds this point.</summary>
    public MeshBounds With(__Vector3 point) =>
        new(new __Vector3(Vector3.MinNumber(Min.Simd, point.Simd)), new __Vector3(Vector3.MaxNumber(Max.Simd, point.Simd)));
}
