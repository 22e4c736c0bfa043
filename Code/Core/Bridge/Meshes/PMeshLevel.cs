namespace Velquor.Core;

/// <summary>The level of detail at which one user has a shared progressive mesh, and the moves between the levels.</summary>
public abstract class PMeshLevel : CQ7Base
{
    /// <summary>The mesh's index list while it stands at the level where it began, then its own copy.</summary>
    public ushort[]? m_pIndices;

    public int m_iNumIndices;
    public int m_iNumVertices;

    /// <summary>How many steps up from the coarsest level it stands; −1 when the mesh has none.</summary>
    public int m_pCollapseUpTo = -1;

    protected abstract CQ7PMesh? SharedMesh { get; }

    private ref readonly __EdgeCollapse NextStep => ref SharedMesh!.m_pCollapses![m_pCollapseUpTo];

    public bool IsLOD() => m_pCollapseUpTo >= 0;

    public int GetNumVertices() => m_iNumVertices;

    public int GetNumIndices() => m_iNumIndices;

    public ushort[]? GetIndices() => m_pIndices;

    /// <summary>One step finer; false at full detail.</summary>
    public bool SplitOne()
    {
        if (m_pCollapseUpTo < 0 || m_pCollapseUpTo >= SharedMesh!.m_iNumCollapses)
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
        if (IsLOD() && VerticesAt(SharedMesh!.m_pLODCtrlValues, distance) is { } count)
            SetLODByNumVertices(count);
    }

    protected void StartCoarsest(CQ7PMesh mesh)
    {
        (m_iNumIndices, m_iNumVertices) = (mesh.m_iMinNumIndices, mesh.m_iMinNumVertices);
        m_pCollapseUpTo = mesh.m_iNumCollapses > 0 ? 0 : -1;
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
        if (m_pIndices == SharedMesh!.m_pIndices)
            m_pIndices = m_pIndices?.ToArray();
        for (var i = 0; i < step.NumIndicesToChange; i++)
            m_pIndices![SharedMesh.m_pAllIndexChanges![step.iIndexChanges + i]] = (ushort)vertex;
    }
}
