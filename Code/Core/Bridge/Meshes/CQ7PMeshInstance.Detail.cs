namespace Velquor.Core;

// Moving between the levels of detail.
public partial class CQ7PMeshInstance
{
    private ref readonly __EdgeCollapse NextStep => ref m_pPMesh!.m_pCollapses![m_pCollapseUpTo];

    /// <summary>One step finer; false at full detail.</summary>
    public bool SplitOne()
    {
        if (m_pCollapseUpTo < 0 || m_pCollapseUpTo >= m_pPMesh!.m_iNumCollapses)
            return false;
        m_iNumIndices += NextStep.NumIndicesToLose;
        m_iNumVertices += NextStep.NumVerticesToLose;
        Rewrite(NextStep, m_iNumVertices - 1);
        m_pCollapseUpTo++;
        return true;
    }

    /// <summary>One step coarser; false at the coarsest level.</summary>
    public bool CollapseOne()
    {
        if (m_pCollapseUpTo <= 0)
            return false;
        m_pCollapseUpTo--;
        m_iNumIndices -= NextStep.NumIndicesToLose;
        m_iNumVertices -= NextStep.NumVerticesToLose;
        Rewrite(NextStep, NextStep.CollapseTo);
        return true;
    }

    /// <summary>Goes to the finest level with at most so many vertices, and on to the end of a group of steps that belong together.</summary>
    public void SetLODByNumVertices(int count)
    {
        if (m_pCollapseUpTo < 0 || count == m_iNumVertices)
            return;
        if (count > m_iNumVertices)
        {
            while (m_iNumVertices < count && m_iNumVertices + NextStep.NumVerticesToLose <= count && SplitOne())
            {
            }
        }
        else
        {
            while (count < m_iNumVertices && CollapseOne())
            {
            }
        }
        while (NextStep.bShouldCollapse && SplitOne())
        {
        }
    }

    /// <summary>Goes to the level that the mesh's control values ask for at a distance; without any to full detail.</summary>
    public void SetLOD(float distance)
    {
        if (IsLOD() && VerticesAt(m_pPMesh!.m_pLODCtrlValues, distance) is { } count)
            SetLODByNumVertices(count);
    }

    private static int? VerticesAt(ReadOnlySpan<__LODCtrlValue> values, float distance)
    {
        if (values.IsEmpty)
            return int.MaxValue;
        if (distance < values[0].fDist)
            return values[0].iNumVertices;
        if (distance > values[^1].fDist)
            return values[^1].iNumVertices;
        for (var i = 1; i < values.Length; i++)
        {
            var (near, far) = (values[i - 1], values[i]);
            if (far.fDist > distance)
                return near.iNumVertices + (int)((distance - near.fDist) * (far.iNumVertices - near.iNumVertices) / (far.fDist - near.fDist));
        }
        return null;
    }

    private void Rewrite(in __EdgeCollapse step, int vertex)
    {
        for (var i = 0; i < step.NumIndicesToChange; i++)
            m_pIndices![m_pPMesh!.m_pAllIndexChanges![step.iIndexChanges + i]] = (ushort)vertex;
    }
}
