namespace Velquor.Core;

// Sliding up and down, in jerks as on a chain, with one bounce at the bottom.
public sealed partial class CQ7ShapeExtra
{
    private const float AlmostLifted = 0.001f;
    private const float PulseRadiansPerSecond = 6 * MathF.PI;
    private const float PulseMetresPerTick = 0.05f;
    private const float SlideMetresPerSecond = 0.5f;
    private const float BounceHeight = 0.3f;
    private const float PhaseAtRest = 0.3f;
    private const int BounceSound = 6151;

    public float m_fOfflineHeightToReach;

    /// <summary>How far all parts are lifted.</summary>
    public float m_fOfflineHeightCur;

    public float m_fOfflinePhase;

    /// <summary>It will bounce when it next reaches the bottom.</summary>
    public bool m_bOfflineBounce = true;

    /// <summary>The height changed since the parts were last placed.</summary>
    public bool m_bOfflineSlideDirty;

    public void OfflineMoveUp(float height, bool immediately = false)
    {
        m_fOfflineHeightToReach = height;
        m_fOfflinePhase = 0;
        m_bOfflineBounce = true;
        if (immediately)
            m_fOfflineHeightCur = height - AlmostLifted;
        _hasSetOut = true;
    }

    /// <summary>One tick of the slide; false when there is none.</summary>
    public bool OfflineSlideStep()
    {
        if (m_fOfflineHeightCur == m_fOfflineHeightToReach)
            return false;
        m_fOfflinePhase = m_fOfflinePhase <= MathF.PI ? m_fOfflinePhase + s_fSecPerFrm * PulseRadiansPerSecond : 0;
        var step = MathF.Sin(m_fOfflinePhase) * PulseMetresPerTick + s_fSecPerFrm * SlideMetresPerSecond;
        var down = m_fOfflineHeightCur > m_fOfflineHeightToReach;
        m_fOfflineHeightCur += down ? -step : step;
        if (down ? m_fOfflineHeightCur > m_fOfflineHeightToReach : m_fOfflineHeightCur < m_fOfflineHeightToReach)
            return true;
        if (down && m_bOfflineBounce)
        {
            m_bOfflineBounce = false;
            m_fOfflineHeightCur += BounceHeight;
            s_SndMgr.PlayOnceAndRelease(BounceSound, m_vPos);
        }
        else
        {
            m_fOfflineHeightCur = m_fOfflineHeightToReach;
            m_bOfflineBounce = true;
            m_fOfflinePhase = PhaseAtRest;
        }
        return true;
    }
}
