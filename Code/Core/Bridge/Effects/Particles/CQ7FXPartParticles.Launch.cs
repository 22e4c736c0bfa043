using static Velquor.Core.Q7FXDef;

namespace Velquor.Core;

// The launch of particles: spreading in a cone, or gathering toward a point.
public sealed partial class CQ7FXPartParticles
{
    private const int ConeSpins = 360;

    /// <summary>The turn of one direction onto another; false when they span no axis for it.</summary>
    public static bool RotateQuaternion(__Vector3 vSrcDir, __Vector3 vDestDir, out __Quaternion pQt)
    {
        vSrcDir.Normalize();
        vDestDir.Normalize();
        var axis = FxMath.Cross(vSrcDir, vDestDir);
        pQt = default;
        pQt.RotationAxis(axis, FxMath.Angle(vSrcDir, vDestDir));
        return !FxMath.IsZero(axis);
    }

    public static __Vector3 RandomCreatePos(__Vector3 MinCreate, __Vector3 MaxCreate)
    {
        float z = Between(MinCreate.z, MaxCreate.z), y = Between(MinCreate.y, MaxCreate.y), x = Between(MinCreate.x, MaxCreate.x);
        return new __Vector3(x, y, z);
    }

    /// <summary>"Turn the offset": with the direction of a bundle that flies.</summary>
    public __Vector3 KaymaDondur81(__Vector3 v) =>
        m_pRefBundle is not { m_iMoveType: not FX_BUNDLE_MOVE_NONE } || FxMath.IsZero(v) ? v : v * FxMath.Alignment(FxMath.Ahead, BundleDirection);

    /// <summary>Launches <see cref="m_iNumCreate"/> particles, or as many as are free.</summary>
    public void CreateParticles()
    {
        var gathers = m_dwEmitType == FX_PART_PARTICLE_EMIT_TYPE_GATHER;
        if (m_pRefBundle == null || m_pVBList_Dead.Count == 0 || m_pVBList_Alive.Count > m_iNumLodParticle)
            return;
        if (!gathers && m_dwEmitType != FX_PART_PARTICLE_EMIT_TYPE_SPREAD)
            return;

        var heading = m_vEmitterDir * Onto(BundleDirection);
        var axis = heading.Magnitude() != 0 ? m_vPtEmitDir * Onto(heading) : m_vPtEmitDir;
        var turn = Onto(axis);
        var origin = BundlePosition + KaymaDondur81(m_vCurrPos);
        var boxScale = LeadingShape?.m_vScale ?? new __Vector3(1, 1, 1) * TargetScale;
        var goal = new __Vector3(m_uEmitCon.vGatherPoint.x, m_uEmitCon.vGatherPoint.y, m_uEmitCon.vGatherPoint.z) * turn;
        for (var i = 0; i < m_iNumCreate && m_pVBList_Dead.First is { Value: var particle } node; i++)
        {
            if (!gathers)
                particle.m_vVelocity = ConeDirection() * turn * m_fPtVelocity * TargetScale;
            particle.m_vLcPos = RandomCreatePos(m_MinCreateRange * boxScale, m_MaxCreateRange * boxScale) * turn;
            if (gathers)
                particle.m_vVelocity = FxMath.Normalized(goal - particle.m_vLcPos) * m_fPtVelocity;
            (particle.m_vAxis, particle.m_vCreatePoint) = (axis, origin);
            particle.m_fSize *= TargetScale;
            MoveTo(m_pVBList_Alive, node);
        }
    }

    // Turns +z onto a direction. For the opposite direction, and for none, it reverses all three axes.
    private static __Matrix44 Onto(__Vector3 direction)
    {
        if (RotateQuaternion(FxMath.Ahead, direction, out var rotation))
            return new __Matrix44(rotation);
        var turn = __Matrix44.GetIdentity();
        if (rotation.w != 1)
            turn.Scale(new __Vector3(-1, -1, -1));
        return turn;
    }

    private __Vector3 ConeDirection()
    {
        float opening = m_uEmitCon.fEmitAngle, degrees = 0;
        if (opening != 0)
        {
            int draw = rand(), whole = FloatToInt.Truncate(opening);
            degrees = (whole == 0 ? draw : draw % whole) - opening * 0.5f;
        }
        var (aside, ahead) = MathF.SinCos(MathUtils.DegreesToRadians(degrees));
        // Whole radians scatter around the circle as evenly as degrees would.
        var (sin, cos) = MathF.SinCos(rand() % ConeSpins);
        return new __Vector3(aside * cos, aside * sin, ahead);
    }
}
