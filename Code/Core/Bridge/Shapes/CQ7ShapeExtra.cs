namespace Velquor.Core;

/// <summary>
/// A shape whose parts move when the server says so: the leaves of a gate turn, a lift slides. It moves only while it is in view; out of view
/// it is solid at once where it will come to rest.
/// </summary>
public sealed partial class CQ7ShapeExtra : CQ7Shape
{
    /// <summary>So far before its goal a part is put that shall be there at once: the next tick then arrives, in radians.</summary>
    private const float AlmostTurned = 0.01f;

    /// <summary>One for each part.</summary>
    public readonly List<__Rotation> m_Rotations = [];

    /// <summary>It is not yet solid where it moves to.</summary>
    private bool _hasSetOut;

    public CQ7ShapeExtra() => m_dwType |= My3D.OBJ_SHAPE_EXTRA;

    public override bool Load(FileReader reader)
    {
        var loaded = base.Load(reader);
        m_Rotations.Clear();
        m_Parts.ForEach(_ => m_Rotations.Add(new __Rotation()));
        return loaded;
    }

    /// <summary>Lets a part turn about an axis of its own to an angle, at so many radians a second.</summary>
    public void RotateTo(int part, __Vector3 axis, float radians, float radiansPerSecond, bool immediately = false)
    {
        if ((uint)part >= m_Rotations.Count)
            return;
        var rotation = m_Rotations[part];
        rotation.vAxis = axis;
        rotation.fRadianToReach = radians;
        rotation.fRadianPerSec = radiansPerSecond;
        if (immediately)
            rotation.fRadianCur = radians - AlmostTurned;
        _hasSetOut = true;
    }

    public float OfflineRotationCur(int part) => (uint)part < m_Rotations.Count ? m_Rotations[part].fRadianCur : 0;

    /// <summary>The world matrix of a part that is turned or lifted, also out of view; false, and no change, for one that is not.</summary>
    public bool PartMatrixFromState25(int part, ref __Matrix44 matrix)
    {
        if ((uint)part >= MovingParts || (m_Rotations[part].fRadianCur == 0 && m_fOfflineHeightCur == 0))
            return false;
        matrix = PartMatrix(part);
        return true;
    }

    public override void Tick(float frame)
    {
        if (!m_bVisible)
        {
            m_bDontRender = true;
            return;
        }
        base.Tick(frame);
        m_bOfflineSlideDirty |= OfflineSlideStep();
        if (m_bDontRender && _hasSetOut)
            BecomeSolidAtGoal();
        if (m_bDontRender || m_Parts.Count == 0)
            return;
        var slid = m_bOfflineSlideDirty;
        m_bOfflineSlideDirty = false;
        var arrived = slid && m_fOfflineHeightCur == m_fOfflineHeightToReach;
        for (var i = 0; i < MovingParts; i++)
        {
            var rotation = m_Rotations[i];
            if (!slid && (m_Parts[i].m_bOutOfCameraRange || !rotation.IsTurning))
                continue;
            arrived |= rotation.IsTurning && rotation.Advance(s_fSecPerFrm);
            m_Parts[i].m_Matrix = PartMatrix(i);
        }
        if (arrived)
            BecomeSolidAtGoal();
    }

    public override void Release()
    {
        base.Release();
        m_Rotations.Clear();
    }

    public override void Dispose()
    {
        m_Rotations.Clear();
        base.Dispose();
    }

    private int MovingParts => Math.Min(m_Parts.Count, m_Rotations.Count);

    private __Matrix44 PartMatrix(int part, bool atGoal = false)
    {
        var rotation = m_Rotations[part];
        __Quaternion turn = default;
        turn.RotationAxis(rotation.vAxis, atGoal ? rotation.fRadianToReach : rotation.fRadianCur);
        var local = new __Matrix44(turn);
        local.PosSet(m_Parts[part].m_vPivot + new __Vector3(0, atGoal ? m_fOfflineHeightToReach : m_fOfflineHeightCur, 0));
        return local * m_Matrix;
    }

    // What nobody sees has not moved yet, but ways lead past it too.
    private void BecomeSolidAtGoal()
    {
        _hasSetOut = false;
        PlaceParts(atGoal: true);
        MakeCollisionMeshByParts();
        PlaceParts(atGoal: false);
    }

    private void PlaceParts(bool atGoal)
    {
        for (var i = 0; i < MovingParts; i++)
            m_Parts[i].m_Matrix = PartMatrix(i, atGoal);
    }

    /// <summary>How a part is turned, and where it is turning to.</summary>
    public sealed class __Rotation
    {
        /// <summary>0 at rest.</summary>
        public float fRadianPerSec;

        public __Vector3 vAxis = new(0, 1, 0);
        public float fRadianCur;
        public float fRadianToReach;

        internal bool IsTurning => fRadianPerSec != 0 && fRadianCur != fRadianToReach;

        public __Rotation Clone() => (__Rotation)MemberwiseClone();

        /// <summary>Turns on; true when that ends the turn.</summary>
        internal bool Advance(float seconds)
        {
            var step = (fRadianCur < fRadianToReach ? fRadianPerSec : -fRadianPerSec) * seconds;
            fRadianCur += step;
            if (MathF.Abs(fRadianToReach - fRadianCur) > MathF.Abs(step))
                return false;
            (fRadianCur, fRadianPerSec) = (fRadianToReach, 0);
            return true;
        }
    }
}
