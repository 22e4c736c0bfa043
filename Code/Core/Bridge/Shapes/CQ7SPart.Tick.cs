namespace Velquor.Core;

// What a part in view does each frame.
public sealed partial class CQ7SPart
{
    private const float LongestCalm = 3;

    /// <summary>How far the strongest wind bends a part about each axis, in radians.</summary>
    private static readonly __Vector3 s_fullSway = new(0.05f, 0.02f, 0.05f);

    /// <summary>Seconds until the wind changes.</summary>
    public float m_fTimeToSetWind;

    // The strength of the wind, 0 to 1, and how far the part has given way to it
    public float m_fWindFactorToReach;
    public float m_fWindFactorCur;

    /// <summary>Looks whether the part is in view; if so chooses its detail and texture, and turns it to the camera or with the wind.</summary>
    public void Tick(in __Matrix44 parent, __Quaternion parentRotation, float scale)
    {
        if (Mesh() is not { } mesh)
            return;
        var centre = (mesh.m_vMin + mesh.m_vMax) * 0.5f * m_Matrix;
        m_bOutOfCameraRange = s_CameraData.IsOutOfFrustum(centre, mesh.m_fRadius * scale);
        if (m_bOutOfCameraRange)
            return;
        m_PMInst.SetLOD((centre - s_CameraData.vEye).Magnitude() * s_CameraData.fFOV / scale);
        if (m_TexRefs.Count > 1)
        {
            var next = m_fTexIndex + s_fSecPerFrm * m_fTexFPS;
            m_fTexIndex = next >= 0 && next < m_TexRefs.Count ? next : 0;
        }
        if ((m_Mtl.nRenderFlags & My3D.RF_BOARD_Y) != 0)
            FaceCamera(parent, parentRotation);
        if ((m_Mtl.nRenderFlags & My3D.RF_WINDY) != 0)
            Sway(parent);
    }

    private static float RandomShare() => GameRandom.Next() % 100 / 100f;

    private void FaceCamera(in __Matrix44 parent, __Quaternion parentRotation)
    {
        var toEye = s_CameraData.vEye - m_vPivot * parent;
        m_Matrix.RotationY(MathF.Atan2(-toEye.x, -toEye.z));
        parentRotation.AxisAngle(out var axis, out var angle);
        if (angle != 0)
        {
            __Quaternion back = default;
            back.RotationAxis(axis, -angle);
            m_Matrix *= back;
        }
        PlaceIn(parent);
    }

    private void Sway(in __Matrix44 parent)
    {
        m_fTimeToSetWind -= s_fSecPerFrm;
        if (m_fTimeToSetWind <= 0)
        {
            m_fWindFactorToReach = RandomShare();
            m_fTimeToSetWind = RandomShare() * LongestCalm;
            return;
        }
        if (m_fWindFactorCur == m_fWindFactorToReach)
            return;
        var step = s_fSecPerFrm * MathF.Abs(m_fWindFactorToReach - m_fWindFactorCur);
        if (m_fWindFactorCur < m_fWindFactorToReach)
            m_fWindFactorCur += step;
        if (m_fWindFactorCur > m_fWindFactorToReach)
            m_fWindFactorCur -= step;
        if (MathF.Abs(m_fWindFactorToReach - m_fWindFactorCur) < step)
            m_fWindFactorCur = m_fWindFactorToReach;
        m_Matrix.Rotation(s_fullSway * m_fWindFactorCur);
        PlaceIn(parent);
    }

    /// <summary>Makes a world matrix of the turn that <see cref="m_Matrix"/> holds.</summary>
    private void PlaceIn(in __Matrix44 parent)
    {
        m_Matrix *= parent;
        m_Matrix.PosSet(m_vPivot * parent);
    }
}
