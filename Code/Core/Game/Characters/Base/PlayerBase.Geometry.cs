namespace Velquor.Core;

// Where a character is and how large.
public partial class CPlayerBase
{
    // A drawbridge is an NPC that tilts about its foot.
    private const float DeckLength = 23.8f;
    private const float DeckHalfWidth = 5.2f;
    private const float DeckOverhang = 0.5f;
    private const float DeckThickness = 0.1f;
    private const float DeckTiltTolerance = 0.01f;

    public __Vector3 Position() => m_Chr.m_vPos;

    public __Quaternion Rotation() => m_Chr.m_qRot;

    public __Vector3 Scale() => m_Chr.m_vScale;

    public float Yaw() => m_fYawCur;

    public float MoveSpeed() => m_fMoveSpeedPerSec;

    public int LODLevel() => m_Chr.m_nLOD;

    public float Height() => m_pShapeExtraRef is { } shape ? (shape.RawMax().y - shape.RawMin().y) * shape.m_vScale.y : m_Chr.Height();

    public float Radius() => m_pShapeExtraRef?.Radius() ?? m_Chr.Radius();

    public __Vector3 Min() => m_pShapeExtraRef?.Min() ?? m_Chr.Min();

    public __Vector3 Max() => m_pShapeExtraRef?.Max() ?? m_Chr.Max();

    public __Vector3 Center() => Min() + (Max() - Min()) * 0.5f;

    public __Vector3 HeadPosition() => Raised(Position(), m_Chr.Height());

    /// <summary>The first joint, in the space of the model.</summary>
    public __Vector3 RootPosition() => JointMatrixGet(0)?.Pos() ?? default;

    /// <summary>Where the character faces.</summary>
    public __Vector3 Direction() => new __Vector3(0, 0, 1) * new __Matrix44(Rotation());

    public float Distance(__Vector3 point) => (Position() - point).Magnitude();

    public float Distance(float x, float y, float z) => Distance(new __Vector3(x, y, z));

    public __Matrix44? JointMatrixGet(int joint) => m_Chr.MatrixGet(joint);

    /// <summary>Where a joint is in the world; false when the skeleton has none of that number.</summary>
    public bool JointPosGet(int joint, out __Vector3 position)
    {
        var matrix = JointMatrixGet(joint);
        position = matrix.HasValue ? matrix.Value.Pos() * m_Chr.m_Matrix : default;
        return matrix.HasValue;
    }

    /// <summary>Moves the model. Unless forced it then falls or climbs to the ground that it had.</summary>
    public void PositionSet(__Vector3 position, bool bForcely)
    {
        m_Chr.PosSet(position);
        if (bForcely)
            m_fYNext = position.y;
    }

    public void PositionSet(float x, float y, float z, bool bForcely) => PositionSet(new __Vector3(x, y, z), bForcely);

    public void ScaleSet(float scale)
    {
        m_fScaleToSet = m_fScalePrev = scale;
        m_Chr.ScaleSet(scale, scale, scale);
    }

    /// <summary>Grows or shrinks to a scale within a second.</summary>
    public void ScaleSetGradually(float scale)
    {
        m_fScaleToSet = scale;
        m_fScalePrev = Scale().y;
    }

    public void RegenerateCollisionMesh() => m_Chr.RegenerateCollisionMesh();

    /// <summary>The highest deck of a lowered drawbridge over a point of the ground.</summary>
    public static bool OfflineBridgeHeight(float x, float y, float z, out float height)
    {
        height = NoGround;
        if (s_pOPMgr == null)
            return false;
        foreach (var (_, npc) in s_pOPMgr.m_NPCs)
        {
            if (npc.m_fOfflineTiltTarget > 0 && MathF.Abs(npc.m_fOfflineTilt - npc.m_fOfflineTiltTarget) <= DeckTiltTolerance)
                height = MathF.Max(height, npc.DeckHeight(x, z));
        }
        return height > NoGround;
    }

    protected static __Vector3 Raised(__Vector3 point, float by) => point with { y = point.y + by };

    protected static __Vector3 Flat(__Vector3 vector) => vector with { y = 0 };

    protected static __Vector3 Unit(__Vector3 vector)
    {
        vector.Normalize();
        return vector;
    }

    private float DeckHeight(float x, float z)
    {
        var foot = Position();
        var reach = MathF.Sin(m_fOfflineTilt) * DeckLength;
        var (sin, cos) = MathF.SinCos(m_fYawCur);
        var along = (x - foot.x) * sin + (z - foot.z) * cos;
        var across = (x - foot.x) * cos - (z - foot.z) * sin;
        if (reach <= 0.1f || along < -DeckOverhang || along > reach + DeckOverhang || MathF.Abs(across) > DeckHalfWidth)
            return NoGround;
        return foot.y + MathF.Cos(m_fOfflineTilt) * DeckLength * Math.Clamp(along / reach, 0, 1) + DeckThickness;
    }
}
