namespace Velquor.Core;

// Both queries move the ray into the mesh's space, once, and meet front faces only. Their outputs are optional; element 0 is written.
public sealed partial class CQ7VMesh
{
    private int TriangleCount => (m_nIC > 0 ? m_nIC : m_nVC) / 3;

    /// <summary>Whether a ray meets the mesh. The first triangle of the list that it meets counts, not the nearest.</summary>
    public bool Pick(in __Matrix44 world, __Vector3 origin, __Vector3 direction, Span<__Vector3> vCol = default, Span<__Vector3> vNormal = default)
    {
        if (m_nVC <= 0)
            return false;
        var toMesh = world.Inverse();
        origin *= toMesh;
        direction = toMesh.Turn(direction);
        for (var i = 0; i < TriangleCount; i++)
        {
            var triangle = TriangleAt(i);
            if (!triangle.IsMetBy(origin, direction, out var hit))
                continue;
            triangle.Report(world, hit, vCol, vNormal);
            return true;
        }
        return false;
    }

    /// <summary>
    /// Whether a segment crosses a face, with the crossing nearest to its start, or starts inside the mesh, which leaves the outputs as they are.
    /// </summary>
    public bool CheckCollision(in __Matrix44 world, __Vector3 v0, __Vector3 v1, Span<__Vector3> vCol = default, Span<__Vector3> vNormal = default)
    {
        if (m_nVC <= 0)
            return false;
        var toMesh = world.Inverse();
        var start = v0 * toMesh;
        var end = v1 * toMesh;
        var closest = float.MaxValue;
        for (var i = 0; i < TriangleCount; i++)
        {
            var triangle = TriangleAt(i);
            if (!triangle.IsCrossedBy(start, end, out var hit))
                continue;
            var distance = (hit - start).Magnitude();
            if (distance < closest)
            {
                closest = distance;
                triangle.Report(world, hit, vCol, vNormal);
            }
        }
        return closest < float.MaxValue || IsBehindEveryFace(start);
    }

    private bool IsBehindEveryFace(__Vector3 point)
    {
        for (var i = 0; i < TriangleCount; i++)
        {
            var triangle = TriangleAt(i);
            if (triangle.Normal.Dot(point - triangle.A) > 0)
                return false;
        }
        return true;
    }

    private Triangle3 TriangleAt(int i) => new(
        m_pVertices![GetColIndexByiOrder(3 * i)], m_pVertices[GetColIndexByiOrder(3 * i + 1)], m_pVertices[GetColIndexByiOrder(3 * i + 2)]);
}
