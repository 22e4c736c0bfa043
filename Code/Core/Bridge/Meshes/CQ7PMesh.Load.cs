/*
 * Fills a progressive mesh from one of two formats, chosen in Load by the file's extension. A
 * plain list of vertices and indices becomes a mesh whose coarsest and finest levels are the same.
 * The other format holds the vertices and indices for full detail plus the steps that
 * CQ7PMeshInstance replays to gain or lose detail. Counts are held against fixed caps and the
 * bytes left before arrays are made from them, and contents are checked afterwards, because
 * SplitOne and CollapseOne use the stored places and amounts as they are.
 */
namespace Velquor.Core;

// The two kinds of mesh files. Whatever loads is safe to split, collapse and draw without further checks.
public partial class CQ7PMesh
{
    // Bytes of a record in the file
    public const int SIZEOF_VERTEXT1 = 32;
    public const int SIZEOF_EDGECOLLAPSE = 24;
    public const int SIZEOF_LODCTRLVALUE = 8;

    private const uint MostVertices = 4_000_000;
    private const uint MostIndices = 16_000_000;
    private const uint MostControlValues = 100_000;
    private const uint MostPlainVertices = 1_000_000;
    private const uint MostPlainIndices = 3_000_000;
    /// <summary>
    /// The limit itself still passes, on either side of zero.
    /// </summary>
    private const float FarthestPlainPosition = 1_000_000;

    public override bool Load(FileReader reader)
    {
        // The plain format has no object header, so this branch must come before base.Load. It
        // relies on m_szFileName being set already.
        if (m_szFileName.EndsWith(".q7mesh", StringComparison.OrdinalIgnoreCase))
        {
            LoadPlainMesh25(reader);
            return true;
        }
        if (!base.Load(reader))
            return false;
        ReadCounts(reader);
        // Sizes the arrays that the next two reads fill, so it has to follow ReadCounts.
        Create(m_iMaxNumVertices, m_iMaxNumIndices);
        reader.ReadRecords(m_pVertices.AsSpan());
        reader.ReadRecords(m_pIndices.AsSpan());
        ReadSteps(reader);
        ReadControlValues(reader);
        MeshIndices.Check(m_pIndices, m_iMaxNumVertices);
        CheckSteps();
        FindMinMax();
        return true;
    }

    /// <summary>Reads a plain mesh file as a mesh with one level.</summary>
    public void LoadPlainMesh25(FileReader reader)
    {
        // The cast turns a negative count into a huge one: −1 becomes 4,294,967,295 and fails the
        // cap. Dividing the bytes left gives the whole records that can follow; 100 bytes hold 3
        // vertices.
        if (!reader.Read(out int vertexCount) || (uint)vertexCount > MostPlainVertices || vertexCount > reader.Remaining / SIZEOF_VERTEXT1)
            throw new Q7RuntimeError($"CQ7PMesh(.q7mesh): bozuk kose sayisi {vertexCount}");
        var vertices = reader.ReadArray<__VertexT1>(vertexCount, "vertices");
        if (!reader.Read(out int indexCount) || (uint)indexCount > MostPlainIndices || indexCount > reader.Remaining / sizeof(ushort))
            throw new Q7RuntimeError($"CQ7PMesh(.q7mesh): bozuk indeks sayisi {indexCount}");
        var indices = reader.ReadArray<ushort>(indexCount, "indices");
        for (var i = 0; i < vertices.Length; i++)
        {
            if (!IsNear(vertices[i].x) || !IsNear(vertices[i].y) || !IsNear(vertices[i].z))
                throw new Q7RuntimeError($"CQ7PMesh(.q7mesh): NaN / sonsuz kose ({i})");
        }
        MeshIndices.Check(indices, vertexCount);

        // Everything was read into locals up to here, so a file that is refused above leaves the
        // mesh's former contents in place.
        Empty();
        m_pVertices = vertexCount > 0 ? vertices : null;
        m_pIndices = indexCount > 0 ? indices : null;
        // Equal minimum and maximum, with the collapse count that Empty set to 0, leave SplitOne
        // and CollapseOne nothing to do.
        m_iMinNumVertices = m_iMaxNumVertices = vertexCount;
        m_iMinNumIndices = m_iMaxNumIndices = indexCount;
        FindMinMax();

        // A comparison with NaN is false, so NaN is refused along with infinities.
        static bool IsNear(float value) => MathF.Abs(value) <= FarthestPlainPosition;
    }

    public static void ReadEdgeCollapse(FileReader reader, out __EdgeCollapse record)
    {
        reader.Read(out record.NumIndicesToLose);
        reader.Read(out record.NumIndicesToChange);
        reader.Read(out record.NumVerticesToLose);
        reader.Read(out record.iIndexChanges);
        reader.Read(out record.CollapseTo);
        reader.Read(out record.bShouldCollapse);
        // Five four-byte fields and the flag's byte make 21; skipping 3 reaches the 24 of
        // SIZEOF_EDGECOLLAPSE, where the next record starts.
        reader.Seek(3, (int)SeekOrigin.Current); // padding
    }

    private void ReadCounts(FileReader reader)
    {
        reader.Read(out m_iNumCollapses);
        reader.Read(out m_iTotalIndexChanges);
        reader.Read(out m_iMaxNumVertices);
        reader.Read(out m_iMaxNumIndices);
        reader.Read(out m_iMinNumVertices);
        var whole = reader.Read(out m_iMinNumIndices);
        if ((uint)m_iNumCollapses > MostVertices || (uint)m_iMaxNumVertices > MostVertices
            || (uint)m_iTotalIndexChanges > MostIndices || (uint)m_iMaxNumIndices > MostIndices)
        {
            throw new Q7RuntimeError($"CQ7PMesh: bozuk sayilar ({m_iMaxNumVertices} kose, {m_iMaxNumIndices} indeks, {m_iNumCollapses} cokus)");
        }
        // Cannot overflow an int: at the caps it is 64 + 96 + 128 + 32 = 320 million bytes. Raise
        // a cap only with this sum in mind.
        var bytes = m_iTotalIndexChanges * sizeof(int) + m_iNumCollapses * SIZEOF_EDGECOLLAPSE
            + m_iMaxNumVertices * SIZEOF_VERTEXT1 + m_iMaxNumIndices * sizeof(ushort);
        if (!whole || (uint)m_iMinNumVertices > m_iMaxNumVertices || (uint)m_iMinNumIndices > m_iMaxNumIndices || bytes > reader.Remaining)
            throw new Q7RuntimeError($"CQ7PMesh: {m_szFileName} is not a progressive mesh (counts exceed the file)");
    }

    private void ReadSteps(FileReader reader)
    {
        // The extra step stays all zeros. SetLODByNumVertices looks at the next step even at full
        // detail, and its false bShouldCollapse ends the loop there.
        m_pCollapses = m_iNumCollapses > 0 ? new __EdgeCollapse[m_iNumCollapses + 1] : null;
        foreach (ref var step in m_pCollapses.AsSpan(0, m_iNumCollapses))
        {
            ReadEdgeCollapse(reader, out step);
            // With an offset of at least 0, the subtraction in CheckSteps cannot overflow and
            // Rewrite cannot start before the array.
            step.iIndexChanges = Math.Max(step.iIndexChanges, 0);
        }
        m_pAllIndexChanges = m_iTotalIndexChanges > 0 ? reader.ReadArray<int>(m_iTotalIndexChanges, "index changes") : null;
    }

    private void ReadControlValues(FileReader reader)
    {
        reader.Read(out m_iLODCtrlValueCount);
        if ((uint)m_iLODCtrlValueCount > MostControlValues || m_iLODCtrlValueCount > reader.Remaining / SIZEOF_LODCTRLVALUE)
            throw new Q7RuntimeError($"CQ7PMesh: bozuk LOD sayisi {m_iLODCtrlValueCount}");
        // Null makes VerticesAt answer int.MaxValue, which means full detail at any distance.
        m_pLODCtrlValues = m_iLODCtrlValueCount > 0 ? reader.ReadArray<__LODCtrlValue>(m_iLODCtrlValueCount, "control values") : null;
    }

    private void CheckSteps()
    {
        if (m_pAllIndexChanges != null && Array.Exists(m_pAllIndexChanges, place => (uint)place >= m_iMaxNumIndices))
            throw new Q7RuntimeError("CQ7PMesh: an index change lies outside the index list");
        // Replays the splits from the coarsest level, in long so that large amounts cannot wrap.
        // With 3 vertices at least and 5 at most, two steps of 1 reach 4 and 5; a third would
        // reach 6 and is refused.
        long vertices = m_iMinNumVertices, indices = m_iMinNumIndices;
        for (var i = 0; i < m_iNumCollapses; i++)
        {
            var step = m_pCollapses![i];
            vertices += step.NumVerticesToLose;
            indices += step.NumIndicesToLose;
            var fits = step.NumVerticesToLose >= 0 && step.NumIndicesToLose >= 0 && vertices <= m_iMaxNumVertices && indices <= m_iMaxNumIndices;
            // A step that changes no indices never enters Rewrite's loop, so its offset and target
            // do not matter. Otherwise SplitOne writes the vertex count less one, hence at least
            // one vertex.
            var changesFit = step.NumIndicesToChange <= 0
                || (step.NumIndicesToChange <= m_iTotalIndexChanges - step.iIndexChanges
                    && (uint)step.CollapseTo < m_iMaxNumVertices && vertices > 0);
            if (!fits || !changesFit)
                throw new Q7RuntimeError($"CQ7PMesh: collapse {i} reaches outside the mesh");
        }
    }
}
