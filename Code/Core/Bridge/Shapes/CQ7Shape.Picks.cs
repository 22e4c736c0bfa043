namespace Velquor.Core;

// Picks on the triangles that are drawn. Boxes are tested in their own space, where a turned shape still fills them.
public partial class CQ7Shape
{
    /// <summary>From this many indices on it pays to test a part's box first.</summary>
    private const int IndicesWorthABox = 195;

    /// <summary>The first part that the ray through a pixel meets, or −1.</summary>
    public override int CheckCollisionPrecisely(
        bool bIgnoreBoxCheck, int ixScreen, int iyScreen, Span<__Vector3> vCol = default, Span<__Vector3> vNormal = default)
    {
        s_CameraData.RayThrough(ixScreen, iyScreen, out var origin, out var direction);
        return CheckCollisionPrecisely(bIgnoreBoxCheck, origin, direction, vCol, vNormal);
    }

    /// <summary>The first part of the list that a ray meets, which need not be the nearest, or −1.</summary>
    public int CheckCollisionPrecisely(
        bool bIgnoreBoxCheck, __Vector3 origin, __Vector3 direction, Span<__Vector3> vCol = default, Span<__Vector3> vNormal = default)
    {
        var toShape = m_Matrix.Inverse();
        if (!bIgnoreBoxCheck && !MathUtils._CheckCollisionByBox(origin * toShape, toShape.Turn(direction), m_vMin, m_vMax))
            return -1;
        for (var i = 0; i < m_Parts.Count; i++)
        {
            if (Pick(m_Parts[i], origin, direction, vCol, vNormal))
                return i;
        }
        return -1;
    }

    public int GetIndexbufferCount(int part) => Part(part)?.m_PMInst.m_iNumIndices ?? 0;

    public int GetIndexByiOrder(int part, int order) => m_Parts[part].m_PMInst.GetIndexByiOrder(order);

    public __Vector3 GetVertexByIndex(int part, int index) => m_Parts[part].m_PMInst.GetVertexByIndex(index);

    /// <summary>Records nothing.</summary>
    public void PartialRender(int part, int count, ushort[] indices)
    {
    }

    private static bool Pick(CQ7SPart part, __Vector3 origin, __Vector3 direction, Span<__Vector3> vCol, Span<__Vector3> vNormal)
    {
        if (part.Mesh() is not { m_pVertices: { } vertices } mesh)
            return false;
        var indices = part.m_PMInst.m_pIndices.AsSpan(0, part.m_PMInst.m_iNumIndices);
        var toPart = part.m_Matrix.Inverse();
        (origin, direction) = (origin * toPart, toPart.Turn(direction));
        if (indices.Length >= IndicesWorthABox && !MathUtils._CheckCollisionByBox(origin, direction, mesh.m_vMin, mesh.m_vMax))
            return false;
        for (var i = 0; i + 2 < indices.Length; i += 3)
        {
            var triangle = new Triangle3(vertices[indices[i]].V, vertices[indices[i + 1]].V, vertices[indices[i + 2]].V);
            if (!triangle.IsMetBy(origin, direction, out var hit))
                continue;
            triangle.Report(part.m_Matrix, hit, vCol, vNormal);
            return true;
        }
        return false;
    }
}
