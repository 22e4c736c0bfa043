using static Velquor.Core.GameDef;

namespace Velquor.Core;

// A character's frame: it falls, grows, turns, plays and, dying, slides.
public partial class CPlayerBase
{
    private const float Gravity = 9.8f;
    private const float TurnSpeed = 1.5f * MathF.PI;

    // A body slides at full speed for the first time and comes to rest at the second.
    private const float SlideFullTime = 0.2f;
    private const float SlideEndTime = 0.4f;
    private const float SlideSpeed = 5;

    // Higher than this above the terrain a character stands on something else.
    private const float OnTerrainTolerance = 0.5f;

    public float m_fRotRadianPerSec = TurnSpeed;
    public float m_fMoveSpeedPerSec;
    public float m_fYawCur, m_fYawToReach;

    /// <summary>The tilt of a drawbridge about its foot, in radians.</summary>
    public float m_fOfflineTilt, m_fOfflineTiltTarget;

    /// <summary>The height of the ground under the character.</summary>
    public float m_fYNext;

    /// <summary>How far it fell in the last frame.</summary>
    public float m_fGravityCur;

    public float m_fScaleToSet = 1, m_fScalePrev = 1;

    public virtual void Tick()
    {
        if (m_pShapeExtraRef != null)
        {
            m_pShapeExtraRef.Tick(My3D.FRAME_SELFPLAY);
            return;
        }
        TickFall();
        TickScale();
        AllocProbe.Isaret("t on");
        TickYaw();
        AllocProbe.Isaret("t yaw");
        TickAnimation();
        AllocProbe.Isaret("t anim");
        TickDurationColor();
        AllocProbe.Isaret("t renk");
        TickSound();
        AllocProbe.Isaret("t ses");
        if (m_fTimeAfterDeath > 0)
            m_fTimeAfterDeath += s_fSecPerFrm;
        if (m_eState == PSA_DYING)
            TickDying();
        TickBalloon();
    }

    public void RotateTo(float yaw, bool bImmediately)
    {
        m_fYawToReach = WrapYaw(yaw);
        if (!bImmediately)
            return;
        m_fYawCur = m_fYawToReach;
        Turn(); // the first step of a walk already goes there, and not into the wall before which the character stood
    }

    /// <summary>Begins to turn towards another character.</summary>
    public void RotateTo(CPlayerBase? other)
    {
        if (other != null && other != this)
            RotateAlong(other.Position() - Position(), false);
    }

    public void TickYaw()
    {
        if (m_fYawCur != m_fYawToReach && IsAlive())
            m_fYawCur = NextYaw(m_fRotRadianPerSec * s_fSecPerFrm);
        var tiltLeft = m_fOfflineTiltTarget - m_fOfflineTilt;
        m_fOfflineTilt = MathF.Abs(tiltLeft) <= s_fSecPerFrm ? m_fOfflineTiltTarget : m_fOfflineTilt + MathF.CopySign(s_fSecPerFrm, tiltLeft);
        Turn();
    }

    private void Turn()
    {
        __Quaternion rotation = default, tilt = default;
        rotation.RotationAxis(new __Vector3(0, 1, 0), m_fYawCur);
        if (m_fOfflineTilt != 0)
        {
            tilt.RotationAxis(new __Vector3(1, 0, 0), m_fOfflineTilt);
            rotation = tilt * rotation;
        }
        m_Chr.RotSet(rotation);
    }

    protected void RotateAlong(__Vector3 direction, bool immediately) => RotateTo(MathUtils._Yaw2D(direction.x, direction.z), immediately);

    protected static float TerrainHeight(__Vector3 at) => ACT_WORLD?.GetHeightWithTerrain(at.x, at.z) ?? NoGround;

    /// <summary>Sets the ground to stand on. Where there is none the character keeps its height: it would fall for ever.</summary>
    protected void StandOn(float ground)
    {
        if (ground > NoGround)
            m_fYNext = ground;
    }

    private static float WrapYaw(float yaw)
    {
        yaw -= MathF.Tau * MathF.Truncate(yaw / MathF.Tau);
        return yaw - MathF.Tau * MathF.Truncate(yaw / MathF.PI);
    }

    private float NextYaw(float step)
    {
        var left = m_fYawToReach - m_fYawCur;
        if (MathF.Abs(left) <= step)
            return m_fYawToReach;
        var yaw = m_fYawCur + (left is (> 0 and < MathF.PI) or <= -MathF.PI ? step : -step);
        return MathF.Abs(yaw) > MathF.PI ? WrapYaw(yaw) : yaw;
    }

    private void TickFall()
    {
        var position = Position();
        if (position.y == m_fYNext)
            return;
        if (position.y > m_fYNext)
        {
            m_fGravityCur += Gravity * s_fSecPerFrm;
            position.y -= m_fGravityCur;
        }
        if (position.y <= m_fYNext)
        {
            position.y = m_fYNext;
            m_fGravityCur = 0;
        }
        m_Chr.PosSet(position);
    }

    private void TickScale()
    {
        if (m_fScaleToSet == m_fScalePrev)
            return;
        var change = m_fScaleToSet - m_fScalePrev;
        var scale = Scale().y + change * s_fSecPerFrm;
        if (change > 0 ? scale >= m_fScaleToSet : scale <= m_fScaleToSet)
            scale = m_fScalePrev = m_fScaleToSet;
        m_Chr.ScaleSet(scale, scale, scale);
    }

    private void TickDying()
    {
        if (m_eStateDying is PSD_DISJOINT or PSD_KNOCK_DOWN && m_fTimeDying < SlideEndTime && Radius() > 0)
            Slide(m_fTimeDying <= SlideFullTime ? SlideSpeed : (SlideEndTime - m_fTimeDying) * SlideSpeed);
        m_fTimeDying += s_fSecPerFrm;
    }

    // Small bodies fly farther. One that dies on a bridge stays on it.
    private void Slide(float speed)
    {
        var from = Position();
        var to = from - m_vDirDying * (speed * (0.7f / Radius() + 0.3f) * s_fSecPerFrm);
        if (m_fYNext - TerrainHeight(from) < OnTerrainTolerance)
            StandOn(TerrainHeight(to));
        m_Chr.PosSet(to with { y = m_fYNext });
    }

    private void ResetMotion()
    {
        m_fRotRadianPerSec = TurnSpeed;
        m_fYawCur = m_fYawToReach = m_fYNext = m_fMoveSpeedPerSec = m_fGravityCur = m_fOfflineTilt = m_fOfflineTiltTarget = 0;
        m_fScaleToSet = m_fScalePrev = 1;
    }
}
