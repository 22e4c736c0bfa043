namespace Ombra;

/// <summary>A box along the axes, given by its centre and half its size.</summary>
public readonly record struct Box(Vector3 Center, Vector3 Half)
{
    public Vector3 Min => Center - Half;
    public Vector3 Max => Center + Half;

    /// <summary>The smallest box around the points; an empty box at the origin without any.</summary>
    public static Box Around(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty)
            return default;
        Vector3 min = points[0], max = points[0];
        foreach (var point in points[1..])
        {
            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }
        return FromCorners(min, max);
    }

    /// <summary>The smallest box around two boxes.</summary>
    public static Box Around(Box a, Box b) => FromCorners(Vector3.Min(a.Min, b.Min), Vector3.Max(a.Max, b.Max));

    /// <summary>The smallest box along the axes around this one after the transformation.</summary>
    public Box Transformed(Matrix4x4 m) => new(
        Vector3.Transform(Center, m),
        new Vector3(
            MathF.Abs(m.M11) * Half.X + MathF.Abs(m.M21) * Half.Y + MathF.Abs(m.M31) * Half.Z,
            MathF.Abs(m.M12) * Half.X + MathF.Abs(m.M22) * Half.Y + MathF.Abs(m.M32) * Half.Z,
            MathF.Abs(m.M13) * Half.X + MathF.Abs(m.M23) * Half.Y + MathF.Abs(m.M33) * Half.Z));

    private static Box FromCorners(Vector3 min, Vector3 max) => new((min + max) / 2, (max - min) / 2);
}
