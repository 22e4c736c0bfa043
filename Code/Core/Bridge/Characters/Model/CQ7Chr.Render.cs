using System.Diagnostics;

namespace Velquor.Core;

// The level of detail, and what the host is told.
public sealed partial class CQ7Chr
{
    /// <summary>Makes the visual of a model.</summary>
    public static Func<CQ7Chr, IQ7ChrVisual?>? HostCreateVisual;

    /// <summary>How opaque the model is that is rendered next; its visual reads it.</summary>
    public static float s_fHostAlphaFactor = 1;

    /// <summary>The row of <see cref="Q7ChrDef.CHR_LOD_CALCULATION_VALUES"/>: the higher, the coarser are all models.</summary>
    public static int s_iLODDelta;

    /// <summary>The milliseconds that <see cref="Render"/> has spent on joints.</summary>
    public static double ProfJointsMs;

    public IQ7ChrVisual? m_pVisual;

    /// <summary>The level of detail: −1 out of view, 0 to 3, and 4 when the model is too small to be seen.</summary>
    public int m_nLOD;

    private bool IsDrawn => m_pRootJointRef != null && (uint)m_nLOD < Q7ChrDef.MAX_CHR_LOD;

    public static int LODDelta() => s_iLODDelta;

    public static void LODDeltaSet(int mode)
    {
        if (s_iLODDelta >= 0 && mode < Q7ChrDef.MAX_CHR_LOD_DELTA)
            s_iLODDelta = mode;
    }

    /// <summary>Brings the joints up to date, hands the pose to the visual and records trails and effects.</summary>
    public void Render()
    {
        if (!IsDrawn)
            return;
        m_nLOD = FinalLOD25();
        s_lpD3DDev?.SetTransform(D3D9.D3DTS_WORLD, m_Matrix);
        if (JointsDue25())
            UpdateJoints();
        AllocProbe.Isaret("chr eklem");
        VisualPose();
        AllocProbe.Isaret("chr poz");
        foreach (var part in m_Parts)
            part.Render(m_nLOD);
        AllocProbe.Isaret("chr parca");
        for (var i = 0; i < m_Plugs.Count; i++)
            RenderPlug(i, m_Plugs[i]);
        m_pFXPlug?.Render();
    }

    /// <summary>The visual, made at the first need; null without a host.</summary>
    public IQ7ChrVisual? VisualGet() => m_pVisual ??= HostCreateVisual?.Invoke(this);

    public void VisualPartsChanged() => VisualGet()?.SetParts(this);

    public void VisualPlugsChanged() => VisualGet()?.SetPlugs(this);

    public void VisualPose()
    {
        if (VisualGet() is not { } visual)
            return;
        visual.SetVisible(true);
        visual.UpdatePose(this, m_Matrix, m_MtxJoints);
    }

    /// <summary>Hides the model, and the models that its plugs carry.</summary>
    public void VisualHide()
    {
        m_pVisual?.SetVisible(false);
        foreach (var plug in m_Plugs)
            plug.HideChrTypePlug25();
    }

    /// <inheritdoc cref="VisualHide"/>
    public void HideVisual25() => VisualHide();

    // The first level whose bound exceeds the ratio, or 4.
    private static int LevelOf(float ratio, int mode)
    {
        var bounds = Q7ChrDef.CHR_LOD_CALCULATION_VALUES[mode];
        var level = 0;
        while (level < bounds.Length && !(ratio < bounds[level]))
            level++;
        return level;
    }

    private float DistanceRatio() => (m_vPos - s_CameraData.vEye).Magnitude() * s_CameraData.fFOV / (m_fRadius * m_vScale.x);

    // The level at which a model that is drawn will be rendered.
    private int FinalLOD25() => s_iLODDelta > 0 ? Math.Min(LevelOf(DistanceRatio(), s_iLODDelta), Q7ChrDef.MAX_CHR_LOD - 1) : m_nLOD;

    private void UpdateJoints()
    {
        var start = Stopwatch.GetTimestamp();
        if (s_bJointJob25)
            TickJointsJob25();
        else
            TickJoints();
        ProfJointsMs += Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private void RenderPlug(int slot, CQ7CPlug plug)
    {
        if (!plug.m_bVisible || plug.m_nJointIndex < 0)
            return;
        if (plug.m_nJointIndex >= m_MtxJoints.Count)
        {
            if (!plug.m_bJointWarned25)
                Log.warn("plug eklem indeksi disarida: {} >= {} ({})", plug.m_nJointIndex, m_MtxJoints.Count, plug.m_szFileName);
            plug.m_bJointWarned25 = true;
            return;
        }
        plug.Render(m_Matrix, m_MtxJoints[plug.m_nJointIndex]);
        if (plug.m_ePlugType == Q7ChrDef.PLUGTYPE_NORMAL)
            OfflineRenderTrace(slot, plug);
    }
}
