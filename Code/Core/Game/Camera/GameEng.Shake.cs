namespace Velquor.Core;

// Effects move the camera up and down: a shake that dies away, and an even vibration.
public sealed partial class CGameEng
{
    private const float NoShakePending = -1;

    public int m_iOfflineShakeType;
    public float m_fOfflineShakeDelay = NoShakePending;
    public bool m_bOfflineShake;

    /// <summary>The phase of the shake.</summary>
    public float m_fOfflineShakeT;

    public bool m_bOfflineVibrate;
    public float m_fOfflineVibPhase, m_fOfflineVibAmp;

    /// <summary>The displacement of the step before.</summary>
    public float m_fOfflineVibLast;

    /// <summary>Seconds left, and half-cycles a second.</summary>
    public float m_fOfflineVibLeft, m_fOfflineVibSpeed;

    /// <summary>Shakes after a delay in seconds, in the manner of preset 1 to 4 or the usual one.</summary>
    public void OfflineShakeStart(int iType, float fDelay) => (m_iOfflineShakeType, m_fOfflineShakeDelay) = (iType, Math.Max(0, fDelay));

    public void OfflineVibrate(float fAmp, float fSpeed, float fSeconds)
    {
        m_fOfflineVibAmp = fAmp;
        m_fOfflineVibSpeed = fSpeed;
        m_fOfflineVibLeft = fSeconds;
        m_bOfflineVibrate = true;
        m_fOfflineVibPhase = 0;
        m_fOfflineVibLast = 0;
    }

    private static (float Look, float Frequency, float Amplitude) ShakePreset(int type) => type switch
    {
        1 => (2, 3, 0.5f),
        2 => (2, 3, 3),
        3 => (5, 2, 0.5f),
        4 => (5, 2, 0.25f),
        _ => (10, 1, 0.25f),
    };

    private void OfflineShakeTick()
    {
        OfflineVibrateTick();
        if (m_fOfflineShakeDelay >= 0 && (m_fOfflineShakeDelay -= s_fSecPerFrm) < 0)
        {
            m_bOfflineShake = true;
            m_fOfflineShakeT = 0;
            m_fOfflineShakeDelay = NoShakePending;
        }
        if (!m_bOfflineShake)
            return;

        var (look, frequency, amplitude) = ShakePreset(m_iOfflineShakeType);
        var phase = m_fOfflineShakeT;
        var damping = MathF.PI / frequency + phase;
        Jolt(-amplitude * MathF.Sin(frequency * phase) / (damping * damping), look);

        var slowPart = phase >= MathF.PI / 6 && phase < MathF.PI / look;
        if (phase < frequency * MathF.PI)
            m_fOfflineShakeT += (slowPart ? 1 : look) * MathF.PI * s_fSecPerFrm;
        else
            (m_bOfflineShake, m_fOfflineShakeT) = (false, 0);
    }

    private void OfflineVibrateTick()
    {
        if (!m_bOfflineVibrate)
            return;
        if (m_fOfflineVibPhase != 0)
        {
            var displacement = -m_fOfflineVibAmp * MathF.Sin(m_fOfflineVibPhase);
            Jolt(displacement - m_fOfflineVibLast, look: 2);
            m_fOfflineVibLast = displacement;
        }
        m_fOfflineVibLeft -= s_fSecPerFrm;
        if (m_fOfflineVibPhase < MathF.PI)
        {
            m_fOfflineVibPhase += m_fOfflineVibSpeed * MathF.PI * s_fSecPerFrm;
            return;
        }
        m_fOfflineVibPhase = 0;
        if (m_fOfflineVibLeft < 0)
            (m_bOfflineVibrate, m_fOfflineVibLeft) = (false, 0);
    }

    /// <summary>Lifts the eye, and the target by a multiple of that.</summary>
    private void Jolt(float lift, float look)
    {
        m_vEyeToReach.y += lift;
        m_vAtToReach.y += look * lift;
    }
}
