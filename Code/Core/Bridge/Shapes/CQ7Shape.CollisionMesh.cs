namespace Velquor.Core;

// A collision mesh made of the parts as they stand, for shapes that move or that the server switches.
public partial class CQ7Shape
{
    /// <summary>Entries in the triangle list of the collision mesh; −1 without one.</summary>
    public int GetColIndexbufferCount() => m_pMeshCollision is not { } mesh ? -1 : mesh.m_nIC > 0 ? mesh.m_nIC : mesh.m_nVC;

    public int GetColIndexByiOrder(int order) => m_pMeshCollision!.GetColIndexByiOrder(order);

    public __Vector3 GetColVertexByIndex(int index) => m_pMeshCollision!.GetColVertexByIndex(index);

    public void PartialColRender(int count, int[] indices) => m_pMeshCollision?.PartialColRender(count, indices);

    public void PartialGetCollision(int index, ref __Vector3 position) => m_pMeshCollision?.PartialGetCollision(index, ref position);

    /// <summary>Collides as a box around each part from now on; false, and no change, when no part has a mesh.</summary>
    public bool MakeCollisionMeshByParts()
    {
        var positions = new List<__Vector3>();
        var indices = new List<ushort>();
        var box = new CQ7VMesh();
        foreach (var part in m_Parts)
        {
            if (part.Mesh() is not { } mesh)
                continue;
            box.CreateCube(mesh.m_vMin, mesh.m_vMax);
            Append(part, box.m_pVertices!, box.m_pwIndices!, positions, indices);
        }
        return TakeCollisionMesh(positions, indices);
    }

    /// <summary>Collides as all triangles of the parts from now on; as their boxes when 16-bit indices cannot name so many vertices.</summary>
    public bool MakeCollisionMeshByPartsDetail()
    {
        if (m_Parts.Sum(part => (long)(part.Mesh()?.m_iMaxNumVertices ?? 0)) > ushort.MaxValue + 1)
            return MakeCollisionMeshByParts();
        var (positions, indices) = (new List<__Vector3>(), new List<ushort>());
        foreach (var part in m_Parts)
        {
            if (part.Mesh() is not { m_pVertices: { } vertices, m_pIndices: not null })
                continue;
            part.m_PMInst.SetLODByNumVertices(vertices.Length);
            Append(part, Array.ConvertAll(vertices, vertex => vertex.V), part.m_PMInst.m_pIndices!, positions, indices);
        }
        return TakeCollisionMesh(positions, indices);
    }

    private void Append(CQ7SPart part, __Vector3[] partPositions, ushort[] partIndices, List<__Vector3> positions, List<ushort> indices)
    {
        // The indices come first: the tick may choose a coarser level, which rewrites them.
        foreach (var index in partIndices)
            indices.Add((ushort)(positions.Count + index));
        part.Tick(m_Matrix, m_qRot, 1);
        var toShape = part.m_Matrix * m_Matrix.Inverse();
        foreach (var position in partPositions)
            positions.Add(position * toShape);
    }

    private bool TakeCollisionMesh(List<__Vector3> positions, List<ushort> indices)
    {
        if (positions.Count == 0 || indices.Count == 0)
            return false;
        var mesh = new CQ7VMesh { m_pVertices = [.. positions], m_nVC = positions.Count, m_pwIndices = [.. indices], m_nIC = indices.Count };
        mesh.FindMinMax();

        // The shapes of a zone have no file name, and the count repeats when meshes go: the name may be taken.
        var number = s_MngVMesh.Count;
        do
            mesh.FileNameSet($"{m_szFileName}_collision_{number++}.q7vmesh");
        while (s_MngVMesh.IsExist(mesh.m_szFileName));

        s_MngVMesh.Delete(ref m_pMeshCollision, release: true);
        s_MngVMesh.Add(m_pMeshCollision = mesh);
        FindMinMax();
        return true;
    }
}
