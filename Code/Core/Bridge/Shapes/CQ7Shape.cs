namespace Velquor.Core;

/// <summary>A thing that stands in the world, made of parts: a house, a tree, a chair. The host draws it.</summary>
public partial class CQ7Shape : CQ7TransformCollision
{
    /// <summary>The fewest bytes of a shape in a file.</summary>
    internal const int LeastBytes = 68;

    private const int MostParts = 4096;

    /// <summary>Draws a shape.</summary>
    public static Action<CQ7Shape>? HostRender;

    /// <summary>Whether the host's scene of the zone shows this shape by itself.</summary>
    public static Func<CQ7Shape, bool>? HostSceneDrawn25;

    public int m_iBelong;

    /// <summary>The number by which the server knows it; 0 for mere scenery.</summary>
    public int m_iEventID;

    public int m_iEventType;
    public int m_iNPC_ID;
    public int m_iNPC_Status;

    /// <summary>The last tick found it out of view.</summary>
    public bool m_bDontRender;

    public bool m_bVisible = true;
    public readonly List<CQ7SPart> m_Parts = [];

    public CQ7Shape() => m_dwType |= My3D.OBJ_SHAPE;

    public int PartCount() => m_Parts.Count;

    public CQ7SPart? Part(int index) => (uint)index < m_Parts.Count ? m_Parts[index] : null;

    public __Matrix44 GetPartMatrix(int index) => m_Parts[index].m_Matrix;

    public CQ7SPart PartAdd()
    {
        m_Parts.Add(new CQ7SPart());
        return m_Parts[^1];
    }

    public void PartDelete(int index)
    {
        if (Part(index) is not { } part)
            return;
        part.Dispose();
        m_Parts.RemoveAt(index);
    }

    /// <summary>Reads a shape file, or a shape of a zone's object file. Throws for bad data.</summary>
    public override bool Load(FileReader reader)
    {
        base.Load(reader);
        using var step = VelquorMarkers.Sample(VelquorMarkers.SekilParca);
        DisposeParts();
        var count = reader.ReadCount(CQ7SPart.LeastBytes, "parts");
        if (count > MostParts)
            throw new Q7RuntimeError($"a shape cannot have {count} parts");
        for (var i = 0; i < count; i++)
            PartAdd().Load(reader);
        ReCalcPartMatrix();
        reader.Read(out m_iBelong);
        reader.Read(out m_iEventID);
        reader.Read(out m_iEventType);
        reader.Read(out m_iNPC_ID);
        if (!reader.Read(out m_iNPC_Status))
            Log.warn("{} - the file ends inside the event numbers of shape \"{}\"", reader.Path, m_szName);
        FindMinMax();
        return true;
    }

    public bool LoadTransformOnly(FileReader reader) => LoadTransformOnlyBase(reader);

    public override void ReCalcMatrix()
    {
        base.ReCalcMatrix();
        ReCalcPartMatrix();
    }

    public void ReCalcPartMatrix()
    {
        foreach (var part in m_Parts)
            part.ReCalcMatrix(m_Matrix);
    }

    /// <summary>Takes box and radius from the parts that have a mesh, as they stand now.</summary>
    public override void FindMinMax()
    {
        MeshBounds? bounds = null;
        var toShape = m_Matrix.Inverse();
        foreach (var part in m_Parts)
        {
            if (part.Mesh() is not { } mesh)
                continue;
            var box = new MeshBounds(mesh.m_vMin, mesh.m_vMax).Moved(part.m_Matrix * toShape);
            bounds = bounds?.With(box.Min).With(box.Max) ?? box;
        }
        BoundsSet(bounds ?? default);
    }

    /// <summary>Shows the whole shape at its finest, wherever the camera is.</summary>
    public void SetMaxLOD()
    {
        m_bDontRender = false;
        foreach (var part in m_Parts)
        {
            part.m_bOutOfCameraRange = false;
            part.m_PMInst.SetLOD(0);
        }
    }

    public virtual void Render()
    {
        if (!m_bVisible || m_bDontRender)
            return;
        HostRender?.Invoke(this);
        if (m_pOfflineFX != null && OfflineFxInRange25())
            m_pOfflineFX.Render();
    }

    /// <summary>Empties the shape; an attached effect stays.</summary>
    public override void Release()
    {
        (m_bVisible, m_bDontRender) = (true, false);
        m_iBelong = m_iEventID = m_iEventType = m_iNPC_ID = m_iNPC_Status = 0;
        DisposeParts();
        base.Release();
    }

    public override void Dispose()
    {
        DisposeParts();
        OfflineReleaseFX();
        base.Dispose();
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        HostRender = null;
        HostSceneDrawn25 = null;
        s_fOfflineFxRange25 = float.MaxValue;
    }

    private void DisposeParts()
    {
        m_Parts.ForEach(static part => part.Dispose());
        m_Parts.Clear();
    }
}
