using static Velquor.Core.Q7CloakDef;

namespace Velquor.Core;

// The steps of the cloth. Forces and speeds count for each step, however long the frame is.
public partial class CQ7Cloak
{
    /// <summary>A spring that is no longer than this has no direction.</summary>
    public const float SPRING_TOLERANCE = 1e-6f;

    public const float SPRING_COEFFICIENT = 0.3f;

    private const float Drag = 0.99f;
    private const float PatternSeconds = 2, PauseSeconds = 1;
    private const float WeightAtRest = -0.0015f, WeightInMotion = -0.0025f, WalkingWind = 0.0005f, RunningWind = 0.0009f;

    // The twist of each particle of the anchor line.
    private static readonly float[] s_Weight = [-0.03f, -0.02f, -0.01f, 0, 0.01f, 0.02f, 0.03f];

    /// <summary>An AMP_ number of <see cref="Q7CloakDef"/>.</summary>
    public byte m_eAnchorPattern;

    /// <summary>Seconds until the pattern ends, or until the next one may start.</summary>
    public float m_fAnchorPreserveTime;

    /// <summary>What the pattern has added to each particle of the anchor line.</summary>
    public readonly __Vector3[] m_vOffset = new __Vector3[CLOAK_MAX_WIDTH];

    public float m_fPrevYaw;
    public __Vector3 m_GravityForce;

    /// <summary>The wind of the wearer's motion in this step.</summary>
    public __Vector3 m_Force;

    private bool MayStartPattern => m_eAnchorPattern == AMP_NONE && m_fAnchorPreserveTime < 0;

    /// <summary>One step, for a wearer who looks along <paramref name="yaw"/> and moves as a CLOAK_MOVE_ number says.</summary>
    public virtual void Tick(int level, float yaw, byte motion)
    {
        if (m_nLOD < 0)
            return;
        m_fAnchorPreserveTime -= s_fSecPerFrm;
        if (m_eAnchorPattern != AMP_NONE && m_fAnchorPreserveTime < 0)
            RestoreAnchorLine();
        TickByPlayerMotion(motion);
        TickYaw(yaw);
        UpdateLocalForce();
        ApplyForce();
        m_Force.Zero();
    }

    public void TickByPlayerMotion(byte motion)
    {
        if (motion == CLOAK_MOVE_STOP)
            m_GravityForce.y = WeightAtRest;
        if (motion is not (CLOAK_MOVE_WALK or CLOAK_MOVE_RUN))
            return;
        var runs = motion == CLOAK_MOVE_RUN;
        (m_Force.z, m_GravityForce.y) = (runs ? RunningWind : WalkingWind, WeightInMotion);
        if (MayStartPattern)
            MoveAnchorLine(runs ? AMP_MOVEXZ2 : AMP_MOVEXZ, PatternSeconds);
    }

    public void TickYaw(float yaw)
    {
        if (yaw != m_fPrevYaw && MayStartPattern)
            MoveAnchorLine(yaw > m_fPrevYaw ? AMP_YAWCCW : AMP_YAWCW, PatternSeconds);
        m_fPrevYaw = yaw;
    }

    /// <summary>Twists or shifts the anchor line for some seconds, unless it is moved already.</summary>
    public void MoveAnchorLine(byte pattern, float preserveTime)
    {
        if (m_eAnchorPattern != AMP_NONE || m_nLOD < 0)
            return;
        var shift = pattern switch
        {
            AMP_MOVEXZ => new __Vector3((rand() % 2 - 1) * 0.01f, 0, 0.03f),
            AMP_MOVEXZ2 => new __Vector3((rand() % 2 - 1) * 0.02f, 0, 0.04f),
            _ => default,
        };
        for (var i = 0; i < m_nGridW; i++)
        {
            m_vOffset[i] = pattern is AMP_YAWCCW or AMP_YAWCW ? new __Vector3(0, 0, s_Weight[i]) : shift;
            m_pParticle[i].Position += m_vOffset[i];
        }
        (m_fAnchorPreserveTime, m_eAnchorPattern) = (preserveTime, pattern);
    }

    public void RestoreAnchorLine()
    {
        DebugUtils.__ASSERT(m_eAnchorPattern != AMP_NONE, "call berserk");
        if (m_eAnchorPattern == AMP_NONE)
            return;
        for (var i = 0; i < m_nGridW; i++)
            m_pParticle[i].Position -= m_vOffset[i];
        Array.Clear(m_vOffset);
        (m_fAnchorPreserveTime, m_eAnchorPattern) = (PauseSeconds, AMP_NONE);
    }

    /// <summary>Finds the pull of all springs, before any particle moves.</summary>
    public void UpdateLocalForce()
    {
        for (var i = 0; i < m_pParticle.Length; i++)
        {
            var (row, column) = Math.DivRem(i, m_nGridW);
            var pull = Stretch(i, i - 1, column > 0) + Stretch(i, i + 1, column < m_nGridW - 1)
                + Stretch(i, i - m_nGridW, row > 0) + Stretch(i, i + m_nGridW, row < m_nGridH - 1);
            m_pParticle[i].LocalForce = pull * SPRING_COEFFICIENT;
        }
    }

    /// <summary>Moves the particles below the anchor line, and the vertices that the mesh has for them.</summary>
    public void ApplyForce()
    {
        for (var i = m_nGridW; i < m_pParticle.Length; i++)
        {
            var particle = m_pParticle[i];
            var way = particle.Velocity + (m_GravityForce + m_Force + particle.LocalForce);
            particle.Position += way;
            particle.Velocity = way * Drag;
            var index = i + CLOAK_SKIP_LINE * m_nGridW;
            if (m_pVertex == null || index >= m_pVertex.Length)
                continue;
            ref var vertex = ref m_pVertex[index];
            vertex.x += way.x;
            vertex.y += way.y;
            vertex.z += way.z;
        }
    }

    private __Vector3 Stretch(int from, int to, bool exists)
    {
        if (!exists)
            return default;
        var spring = m_pParticle[to].Position - m_pParticle[from].Position;
        var length = spring.Magnitude();
        return length > SPRING_TOLERANCE ? spring * (1 - RestLength / length) : spring;
    }
}
