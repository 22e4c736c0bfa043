namespace Velquor.Core;

/// <summary>All shapes of a zone, and its collision faces, sorted into cells of 16 m so that only those nearby are looked at.</summary>
public abstract partial class CQ7ShapeMgr : CQ7BaseFileAccess
{
    /// <summary>"The scene draws": whether the host's scene shows this manager's zone.</summary>
    public static Func<CQ7ShapeMgr, bool>? HostSahneCiziyor86;

    /// <summary>"Fast shapes": static shapes that the scene draws get only <see cref="CQ7Shape.TickSahneStatik86"/>.</summary>
    public static bool s_bSekilHizli86 = true;

    private static readonly Comparison<CQ7Shape> m_SortByCamDist80 = SortByCameraDistance;

    /// <summary>In the order of the file; cells name them by their place here.</summary>
    public readonly List<CQ7Shape> m_Shapes = [];

    /// <summary>Those that the last tick found in view.</summary>
    public readonly List<CQ7Shape> m_ShapesToRender = [];

    /// <summary>Those around the camera that have a collision mesh, wherever it looks.</summary>
    private readonly List<CQ7Shape> _solidShapes = [];

    /// <summary>Those that the server knows.</summary>
    public readonly List<CQ7Shape> m_ShapesHaveID = [];

    /// <summary>The nearer to the eye comes first.</summary>
    public static int SortByCameraDistance(CQ7Shape a, CQ7Shape b) =>
        (a.m_vPos - s_CameraData.vEye).Magnitude().CompareTo((b.m_vPos - s_CameraData.vEye).Magnitude());

    /// <summary>Tells the player how far loading has come.</summary>
    public abstract void UpdateLoadStatus(int iLoadedShapes, int iTotalShapes);

    public int ShapeCount() => m_Shapes.Count;

    public CQ7Shape? ShapeByIndex(int index) => (uint)index < m_Shapes.Count ? m_Shapes[index] : null;

    public CQ7Shape? ShapeGetByID(int eventId)
    {
        foreach (var shape in m_ShapesHaveID)
        {
            if (shape.m_iEventID == eventId)
                return shape;
        }
        return null;
    }

    /// <summary>Ticks the shapes of the cells as far around the camera as it sees, and lists those in view and those that may be in the way.</summary>
    public void Tick()
    {
        var fast = s_bSekilHizli86 && HostSahneCiziyor86?.Invoke(this) == true;
        var (eye, reach) = (s_CameraData.vEye, s_CameraData.fFP);
        var left = Cell(eye.x - reach);
        var right = Cell(eye.x + reach);
        var near = Cell(eye.z - reach);
        var far = Cell(eye.z + reach);
        m_ShapesToRender.Clear();
        _solidShapes.Clear();
        for (var z = near; z < far; z++)
        {
            for (var x = left; x < right; x++)
            {
                if (m_pCells[x, z] is { } cell)
                    TickShapes(cell, fast);
            }
        }

        static int Cell(float place) => Math.Clamp(FloatToInt.Truncate(place / CellSize), 0, MostCells);
    }

    /// <summary>Draws the shapes in view that the host's scene does not show by itself.</summary>
    public void Render()
    {
        foreach (var shape in m_ShapesToRender)
        {
            if (!shape.m_bHizli86)
                shape.Render();
        }
    }

    public void ReleaseShapes()
    {
        m_Shapes.ForEach(static shape => shape.Dispose());
        m_Shapes.Clear();
        m_ShapesHaveID.Clear();
        m_ShapesToRender.Clear();
        _solidShapes.Clear();
        m_ColShapesBuf80.Clear();
    }

    public override void Release()
    {
        ReleaseShapes();
        ReleaseCollision();
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        HostSahneCiziyor86 = null;
        HostDeferZoneTextures25 = null;
        s_bSekilHizli86 = true;
        s_iOfflineEnvFxCount = 0;
    }

    private void TickShapes(__CellMain cell, bool fast)
    {
        foreach (var index in cell.pwShapeIndices)
        {
            // Cells of the baked file alone name shapes that were never loaded.
            if (ShapeByIndex(index) is not { } shape)
                continue;
            if (!fast || !shape.TickSahneStatik86())
            {
                shape.m_bHizli86 = false;
                shape.Tick(My3D.FRAME_SELFPLAY);
            }
            if (!shape.m_bDontRender)
                m_ShapesToRender.Add(shape);
            if (shape is { m_bVisible: true, m_pMeshCollision: not null })
                _solidShapes.Add(shape);
        }
    }
}
