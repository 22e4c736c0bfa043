using static Velquor.Core.GameEngDef;

namespace Velquor.Core;

// Where the eye stands, and how the player moves it. Angles are radians.
public sealed partial class CGameEng
{
    private const float Degree = MathF.PI / 180;
    private const float LowestPitch = -50 * Degree, LowestOrbitPitch = 10 * Degree, HighestPitch = 70 * Degree;
    private const float LeastZoom = 0.4f, MostZoom = 1.6f;
    private const float NearestOrbit = 2, FarthestOrbit = 10, NearPortrait = 3, OrbitZoomSpeed = 4;
    private const float EyesBelowTop = 0.1f;

    /// <summary>Where the eye looks at a character, from the feet up.</summary>
    public const float TargetShareOfHeight = 0.8f;

    public sbyte m_eViewPoint = VP_THIRD_PERSON;
    public float m_fRotPitchBackward, m_fRotPitchFirstPerson, m_fRotPitchFoward;
    public float m_fRotPitchThirdFirson = 25 * Degree;

    /// <summary>Distance and yaw on the free orbit.</summary>
    public float m_fOffsetVPGod = 7, m_fRotYawVPGod;

    /// <summary>A factor on the distance behind or in front of the character.</summary>
    public float m_fZoomBackwardOrFoward = 1;

    /// <summary>
    /// Camera and player turn by rates, so much in a second. Times this, a rate turns them by a sixtieth of that, however long the frame took: for
    /// gestures and the wheel.
    /// </summary>
    public static float PerGesture => 1 / 60f / Math.Max(s_fSecPerFrm, 0.0005f);

    public sbyte ViewPoint() => m_eViewPoint;

    public float CameraYaw() => m_fRotYawVPGod;

    /// <summary>How the player looks at the character, to be kept and given back.</summary>
    public (sbyte ViewPoint, float Yaw, float Pitch, float Distance) View
    {
        get => (m_eViewPoint, m_fRotYawVPGod, m_fRotPitchThirdFirson, m_fOffsetVPGod);
        set => (m_eViewPoint, m_fRotYawVPGod, m_fRotPitchThirdFirson, m_fOffsetVPGod) = value;
    }

    /// <summary>Looks a character in the face, from near by. It can turn before the eye then.</summary>
    public void LookInTheFace(float yaw) => View = (VP_THIRD_PERSON, yaw + MathF.PI, LowestOrbitPitch, NearPortrait);

    /// <summary>Takes a view point, or for any other number the next one.</summary>
    public void ViewPointChange(int eVP) =>
        m_eViewPoint = (byte)eVP <= VP_THIRD_PERSON ? (sbyte)eVP : (sbyte)((m_eViewPoint + 1) % (VP_THIRD_PERSON + 1));

    public void CameraPitchAdd(float fRotXPerSec)
    {
        if (m_pActiveCam == null)
            return;
        switch (m_eViewPoint)
        {
            case VP_BACKWARD: Pitch(ref m_fRotPitchBackward, LowestPitch); break;
            case VP_FIRST_PERSON: Pitch(ref m_fRotPitchFirstPerson, LowestPitch); break;
            case VP_FOWARD: Pitch(ref m_fRotPitchFoward, LowestPitch); break;
            case VP_THIRD_PERSON: Pitch(ref m_fRotPitchThirdFirson, LowestOrbitPitch); break;
        }

        void Pitch(ref float pitch, float lowest) => pitch = Math.Clamp(pitch + fRotXPerSec * s_fSecPerFrm, lowest, HighestPitch);
    }

    /// <summary>Goes round on the free orbit. The other view points turn with the character.</summary>
    public void CameraYawAdd(float fRotYPerSec)
    {
        if (m_eViewPoint == VP_THIRD_PERSON)
            m_fRotYawVPGod += fRotYPerSec * s_fSecPerFrm;
    }

    /// <summary>A positive rate brings the eye nearer.</summary>
    public void CameraZoom(float fDelta)
    {
        if (m_pActiveCam == null)
            return;
        var step = fDelta * s_fSecPerFrm;
        if (m_eViewPoint is VP_BACKWARD or VP_FOWARD)
            m_fZoomBackwardOrFoward = Math.Clamp(m_fZoomBackwardOrFoward - step, LeastZoom, MostZoom);
        else if (m_eViewPoint == VP_THIRD_PERSON) // the touch set's buttons go farther; the eye must not jump in from there
            m_fOffsetVPGod = Math.Clamp(m_fOffsetVPGod - OrbitZoomSpeed * step, NearestOrbit, Math.Max(FarthestOrbit, m_fOffsetVPGod));
    }

    private void PlaceAround(__Vector3 feet, __Quaternion rotation, float height)
    {
        rotation.AxisAngle(out var axis, out var yaw);
        if (axis.y < 0)
            yaw = -yaw;
        var distance = 2 * height * m_fZoomBackwardOrFoward;
        m_vAtToReach = feet + s_up * (TargetShareOfHeight * height);
        switch (m_eViewPoint)
        {
            case VP_BACKWARD:
                m_vEyeToReach = m_vAtToReach - Ahead(yaw, m_fRotPitchBackward) * (distance / s_CameraData.fFOV);
                break;
            case VP_FIRST_PERSON:
                m_vEyeToReach = feet + s_up * (height - EyesBelowTop);
                m_vAtToReach = m_vEyeToReach + Ahead(yaw, m_fRotPitchFirstPerson);
                break;
            case VP_FOWARD:
                m_vEyeToReach = m_vAtToReach + Ahead(yaw, -m_fRotPitchFoward) * distance;
                break;
            case VP_THIRD_PERSON:
                m_vEyeToReach = m_vAtToReach - Ahead(m_fRotYawVPGod, m_fRotPitchThirdFirson) * m_fOffsetVPGod;
                break;
        }
    }

    /// <summary>The z axis, pitched down and then turned.</summary>
    private static __Vector3 Ahead(float yaw, float pitch) =>
        new(MathF.Sin(yaw) * MathF.Cos(pitch), -MathF.Sin(pitch), MathF.Cos(yaw) * MathF.Cos(pitch));
}
