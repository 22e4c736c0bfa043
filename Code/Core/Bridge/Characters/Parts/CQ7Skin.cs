namespace Velquor.Core;

/// <summary>A mesh that joints move.</summary>
/// <remarks>
/// Models share their skins, and <see cref="CQ7Chr.BuildMesh(int)"/> writes its pose into <see cref="CQ7IMesh.m_pVertices"/>:
/// the bind pose is <see cref="__VertexSkinned.vOrigin"/>.
/// </remarks>
public sealed class CQ7Skin : CQ7IMesh
{
    private const int ReservedBytes = 8;

    public __VertexSkinned[]? m_pSkinVertices;

    public CQ7Skin() => m_dwType |= My3D.OBJ_SKIN;

    public __VertexSkinned[]? SkinVertices() => m_pSkinVertices;

    public override bool Create(int faces, int positions, int pairs)
    {
        if (!base.Create(faces, positions, pairs))
            return false;
        m_pSkinVertices = new __VertexSkinned[positions];
        return true;
    }

    public override bool Load(FileReader reader)
    {
        if (!base.Load(reader))
            return false;
        LoadVertices(reader, m_pSkinVertices);
        return true;
    }

    /// <summary>Whether a ray in the mesh's space meets the front of a face; the first one in the list gives the point.</summary>
    public bool CheckCollisionPrecisely(__Vector3 origin, __Vector3 direction, Span<__Vector3> pvPick = default)
    {
        if (m_pVertices == null || m_pwVtxIndices == null)
            return false;
        for (var i = 0; i < m_nFC * 3; i += 3)
        {
            if (!MathUtils._IntersectTriangle(origin, direction, Corner(i), Corner(i + 1), Corner(i + 2), out _, out _, out _, out var hit))
                continue;
            if (!pvPick.IsEmpty)
                pvPick[0] = hit;
            return true;
        }
        return false;
    }

    public override void Release()
    {
        m_pSkinVertices = null;
        base.Release();
    }

    public override void Dispose()
    {
        m_pSkinVertices = null;
        base.Dispose();
    }

    // Vertices with equal joints or weights share them. An array for each would give the collector most of its work when a crowd arrives.
    private static void LoadVertices(FileReader reader, Span<__VertexSkinned> vertices)
    {
        var (knownJoints, knownWeights) = (new SharedArrays<int>(), new SharedArrays<float>());
        Span<int> joints = stackalloc int[Q7ChrDef.MAX_CHR_JOINT];
        Span<float> weights = stackalloc float[Q7ChrDef.MAX_CHR_JOINT];
        foreach (ref var vertex in vertices)
        {
            reader.Read(out vertex.vOrigin);
            reader.Read(out vertex.nAffect);
            var count = vertex.nAffect;
            var whole = reader.Seek(ReservedBytes, 1) && count <= Q7ChrDef.MAX_CHR_JOINT;
            for (var i = 0; whole && i < count; i++)
                whole = reader.Read(out joints[i]);
            if (!whole || (count >= 2 && !reader.ReadRecords(weights[..count])))
                throw new Q7RuntimeError("CQ7Skin: the joints of a vertex exceed the file");
            vertex.pnJoints = count >= 1 ? knownJoints.Of(joints[..count]) : null;
            vertex.pfWeights = count >= 2 ? knownWeights.Of(weights[..count]) : null;
        }
    }

    private __Vector3 Corner(int corner)
    {
        ref readonly var vertex = ref m_pVertices![m_pwVtxIndices![corner]];
        return new __Vector3(vertex.x, vertex.y, vertex.z);
    }
}
