namespace Velquor.Core;

/// <summary>A triangle that rays meet from its front, the side that <see cref="Normal"/> points to.</summary>
public readonly record struct Triangle3(__Vector3 A, __Vector3 B, __Vector3 C)
{
    /// <summary>Its length is twice the area.</summary>
    public __Vector3 Normal
    {
        get
        {
            __Vector3 normal = default;
            normal.Cross(B - A, C - B);
            return normal;
        }
    }

    public __Vector3 UnitNormal
    {
        get
        {
            var normal = Normal;
            normal.Normalize();
            return normal;
        }
    }

    public bool IsMetBy(__Vector3 origin, __Vector3 direction, out __Vector3 hit) =>
        MathUtils._IntersectTriangle(origin, direction, A, B, C, out _, out _, out _, out hit);

    /// <summary>Whether a segment goes through the front; its start may lie on it, its end may not.</summary>
    public bool IsCrossedBy(__Vector3 start, __Vector3 end, out __Vector3 hit) =>
        IsMetBy(start, end - start, out hit) && !MathUtils._IntersectTriangle(end, end - start, A, B, C);

    /// <summary>Writes a hit and the unit normal, both moved into the world, to the outputs that were given.</summary>
    public void Report(in __Matrix44 world, __Vector3 hit, Span<__Vector3> vCol, Span<__Vector3> vNormal)
    {
        if (!vCol.IsEmpty)
            vCol[0] = hit * world;
        if (vNormal.IsEmpty)
            return;
        vNormal[0] = world.Turn(Normal);
        vNormal[0].Normalize();
    }
}
