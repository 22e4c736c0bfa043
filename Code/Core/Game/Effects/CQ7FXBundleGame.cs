using static Velquor.Core.Q7FXDef;

namespace Velquor.Core;

/// <summary>An effect in the world: it starts at a character, and sits on or flies to a character or a place.</summary>
public sealed class CQ7FXBundleGame : CQ7FXBundle
{
    /// <summary>How high what lies on the ground lies over it.</summary>
    public const float AboveGround = 0.1f;

    /// <summary>In place of a joint: the ground under a character.</summary>
    private const int Feet = -1;

    private const float NearPlanesBeforeCamera = 3;

    /// <summary>The row of the table of effects.</summary>
    public int m_iID = -1;

    /// <summary>The number by which whoever started it finds it again.</summary>
    public int m_iIdx;

    /// <summary>It goes to a place, not to a character.</summary>
    public bool m_bRegion;

    /// <summary>From the start to the destination, when it was triggered.</summary>
    public float m_fDistance;

    /// <summary>Of its arc.</summary>
    public float m_fHeight;

    public int m_iViewHandle = -1;
    public bool m_bViewStopping;

    private float _flown;

    /// <summary>What it is a copy of, if the manager made it.</summary>
    public FXBUNDLEORIGIN? Origin { get; init; }

    public bool IsFlying => m_dwState == FX_BUNDLE_STATE_LIVE && m_iMoveType != FX_BUNDLE_MOVE_NONE;

    // What doesn't fly comes to its destination with the first tick.
    protected override __Vector3 FirstPlace => m_iMoveType == FX_BUNDLE_MOVE_NONE ? m_vDestPos : m_vPos;

    /// <summary>Where the parts that lie on the ground do so.</summary>
    public static float GroundHeight(__Vector3 middle, float x, float z) =>
        (CGameBase.ACT_WORLD?.GetHeightAround(middle, x, z) ?? Q7TerrainDef.NoGround) + AboveGround;

    public override CQ7FXPartBase? AllocatePart(int iPartType) => iPartType switch
    {
        FX_PART_TYPE_BOARD => new CQ7FXPartBillBoardGame(),
        FX_PART_TYPE_BOTTOMBOARD => new CQ7FXPartBottomBoardGame(),
        _ => base.AllocatePart(iPartType),
    };

    /// <summary>Starts it towards a character; without that character it stays dead.</summary>
    public override void Trigger(int sourceId, int targetId, int targetJoint, int soundId)
    {
        m_bRegion = false;
        if (CGameBase.CharacterGetByID(targetId, false) is not { } target)
            return;
        var source = StartAt(sourceId);
        if (source != null)
            m_vDestPos = source.Position() + source.Direction();
        if (target != source)
        {
            if (m_bDependScale)
                m_fTargetScale = MathF.Max(2 * target.Radius(), target.Height());
            m_vDestPos = PointOn(target, targetJoint, target.Height() / 2) ?? target.Center();
        }
        Aim();
        if (m_bStatic)
            Trigger(sourceId, m_vDestPos, soundId);
        else
            OfflineTriggerBase(sourceId, targetId, targetJoint, soundId);
    }

    public void Trigger(int sourceId, __Vector3 TargetPos, int soundId)
    {
        m_bRegion = true;
        StartAt(sourceId);
        m_vDestPos = TargetPos;
        Aim();
        OfflineTriggerBase(sourceId, -1, -1, soundId);
    }

    public override bool Tick()
    {
        if (m_dwState == FX_BUNDLE_STATE_DEAD)
            return false;
        m_fLife += s_fSecPerFrm;
        if (m_dwState == FX_BUNDLE_STATE_LIVE)
        {
            var target = CGameBase.CharacterGetByID(m_iTargetID, false);
            if (!m_bRegion && target != null)
                m_vDestPos = PointOn(target, m_iTargetJoint, 0) ?? m_vDestPos;
            Move(target);
            if (!m_bRegion && target == null && m_iSourceID == m_iTargetID && m_iSourceID >= 0) // that of a torch has nobody
                Stop(); // whoever carried it has left
        }
        return TickParts();
    }

    public override void Recycle()
    {
        base.Recycle();
        m_iID = -1;
        m_iIdx = 0;
        m_iViewHandle = -1;
        m_bRegion = m_bViewStopping = false;
        m_fDistance = m_fHeight = _flown = 0;
    }

    private CPlayerBase? StartAt(int sourceId)
    {
        var source = CGameBase.CharacterGetByID(sourceId, true);
        if (source != null)
            m_vPos = JointOrPosition(source, m_iSourceJoint);
        return source;
    }

    private void Aim()
    {
        m_fDistance = (m_vDestPos - m_vPos).Magnitude();
        m_fHeight = m_fDistance / 2;
        Head(m_vDestPos - m_vPos);
    }

    private void Head(__Vector3 direction)
    {
        m_vDir = direction;
        m_vDir.Normalize();
    }

    private void Move(CPlayerBase? target)
    {
        var step = s_fSecPerFrm * m_fVelocity;
        switch (m_iMoveType)
        {
            case FX_BUNDLE_MOVE_NONE:
                Head((target != null && m_iSourceID == m_iTargetID ? target.Direction() : m_vDir) with { y = 0 });
                m_vPos = m_vDestPos;
                break;
            case FX_BUNDLE_MOVE_DIR_FLEXABLETARGET or FX_BUNDLE_MOVE_DIR_FLEXABLETARGET_RATIO:
                if (target != null)
                {
                    m_vDestPos = JointOrPosition(target, m_iTargetJoint);
                    Head(m_vDestPos - m_vPos);
                }
                m_vPos += m_vDir * step;
                break;
            case FX_BUNDLE_MOVE_DIR_FIXEDTARGET or FX_BUNDLE_MOVE_DIR_SLOW:
                m_vPos += m_vDir * step;
                break;
            case FX_BUNDLE_MOVE_CURVE_FIXEDTARGET:
                m_vPos += m_vDir * step;
                m_vPos.y += ArcHeight(_flown + step) - ArcHeight(_flown);
                _flown += step;
                break;
            case FX_BUNDLE_REGION_POISON when CGameProcedure.s_pEng?.CameraGetActive() is { } camera:
                Head(camera.m_vAt - camera.m_vPos);
                m_vPos = camera.m_vPos + m_vDir * (s_CameraData.fNP * NearPlanesBeforeCamera);
                break;
        }
    }

    // Above the straight line; behind the destination it is below, so that a miss goes into the ground.
    private float ArcHeight(float flown) => m_fDistance == 0 ? 0 : MathF.Sin(flown * MathF.PI / m_fDistance) * m_fHeight;

    private static __Vector3 JointOrPosition(CPlayerBase character, int joint) =>
        character.m_pShapeExtraRef != null ? character.Center() : character.JointPosGet(joint, out var point) ? point : character.Position();

    /// <summary>Null for a number that means neither a joint nor the feet.</summary>
    private static __Vector3? PointOn(CPlayerBase character, int joint, float shiftWithoutJoint)
    {
        if (character.m_pShapeExtraRef != null)
            return character.Center();
        if (joint == Feet)
            return character.Center() with { y = character.Min().y };
        if (joint < 0)
            return null;
        return character.JointPosGet(joint, out var point) ? point : character.Position() + shiftWithoutJoint;
    }
}
