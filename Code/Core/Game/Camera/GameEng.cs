namespace Velquor.Core;

/// <summary>The game's engine: it places the camera around the player's character and gives the sky's colours to three lights.</summary>
public sealed partial class CGameEng : CQ7Eng
{
    private const float FieldOfViewDegrees = 70, NearPlane = 0.7f, FarPlane = 512;
    private const float LeastFarShare = 0.25f, FarPlaneLagSeconds = 5, NearestFarPlane = 64;

    private static readonly __Vector3 s_up = new(0, 1, 0);

    /// <summary>The cameras, which the engine owns.</summary>
    public readonly List<CQ7Camera> m_Cameras = [];

    public CQ7Camera? m_pActiveCam;

    /// <summary>Eye and target of this frame, before anything got in the way.</summary>
    public __Vector3 m_vEyeToReach, m_vAtToReach;

    /// <summary>The share of the view distance that the weather leaves: now, and where it is heading.</summary>
    public float m_fFPDeltaCur = 1, m_fFPDeltaToReach = 1;

    public CGameEng()
    {
        var camera = new CQ7Camera { m_bFogUse = true };
        camera.m_Data.fFOV = MathUtils.DegreesToRadians(FieldOfViewDegrees);
        (camera.m_Data.fNP, camera.m_Data.fFP) = (NearPlane, FarPlane);
        CameraAdd(camera);
        m_pActiveCam = camera;
        (m_vEyeToReach, m_vAtToReach) = (camera.m_vPos, camera.m_vAt);
    }

    public void CameraAdd(CQ7Camera camera) => m_Cameras.Add(camera);

    public int CameraCount() => m_Cameras.Count;

    public CQ7Camera? Camera(int index) => (uint)index < m_Cameras.Count ? m_Cameras[index] : null;

    public void CameraSetActiveByIndex(int index) => m_pActiveCam = Camera(index) ?? m_pActiveCam;

    public void SetActiveCamera(CQ7Camera? camera) => m_pActiveCam = camera;

    public CQ7Camera? CameraGetActive() => m_pActiveCam;

    public float FarPlaneDeltaCur() => m_fFPDeltaCur;

    public float FarPlaneDeltaToReach() => m_fFPDeltaToReach;

    /// <summary>Lets the view reach only a share of the view distance, a quarter at least.</summary>
    public void FarPlaneDeltaSet(float fFPDelta, bool bUpdateImmediately)
    {
        m_fFPDeltaToReach = Math.Clamp(fFPDelta, LeastFarShare, 1);
        if (bUpdateImmediately)
            m_fFPDeltaCur = m_fFPDeltaToReach;
    }

    /// <summary>Places camera and lights for this frame. The colours are those of the sun, the support light and the camera's light.</summary>
    public void Tick(
        ReadOnlySpan<uint> crDiffuses, ReadOnlySpan<uint> crAmbients, uint crFog,
        __Vector3 vPosPlayer, __Quaternion qtPlayer, float fHeightPlayer, float fSunRadianZ)
    {
        if (m_pActiveCam is not { } camera)
            return;
        PlaceAround(vPosPlayer, qtPlayer, fHeightPlayer);
        OfflineShakeTick();
        AllocProbe.Isaret("kam on");
        Aim(camera);
        AllocProbe.Isaret("kam cozum");
        camera.m_Data.fFP = StepFarPlane();
        camera.m_FogColor = crFog;
        camera.Tick(My3D.FRAME_SELFPLAY);
        AllocProbe.Isaret("kam tick");
        TickLights(crDiffuses, crAmbients, fSunRadianZ);
    }

    /// <summary>Hands the camera to the device; the lights get there by <see cref="CLightMgr.Tick"/>.</summary>
    public void ApplyCameraAndLight() => m_pActiveCam?.Apply();

    /// <summary>Tells a device that was reset what the camera sees: the sky asks it for the fog before the next frame applies a camera.</summary>
    public void RestoreCamera()
    {
        if (m_pActiveCam is not { } camera)
            return;
        s_lpD3DDev?.GetViewport(out camera.m_Data.vp);
        camera.Apply();
    }

    public override void Dispose()
    {
        foreach (var camera in m_Cameras)
            camera.Dispose();
        m_Cameras.Clear();
        m_pActiveCam = null;
        base.Dispose();
    }

    // The host's rig keeps out of walls softly; without one the eye jumps out of them.
    private void Aim(CQ7Camera camera)
    {
        var eye = m_vEyeToReach;
        var at = m_vAtToReach;
        var up = s_up;
        var lens = camera.m_Data;
        var collide = m_eViewPoint != GameEngDef.VP_FIRST_PERSON;
        var resolved = CameraRigHost.Rig?.Resolve(CameraRigMode.Gameplay, ref eye, ref at, ref up, ref lens.fFOV, lens.fNP, lens.fFP, collide);
        if (resolved != true && collide && CGameBase.ACT_WORLD is { } world)
        {
            world.CheckCollisionCameraWithTerrain(ref eye, at, lens.fNP);
            world.CheckCollisionCameraWithShape(ref eye, at, lens.fNP);
        }
        camera.LookAt(eye, at, up);
    }

    private float StepFarPlane()
    {
        m_fFPDeltaCur += (m_fFPDeltaToReach - m_fFPDeltaCur) * Math.Min(1, s_fSecPerFrm / FarPlaneLagSeconds);
        var viewDistance = s_Options?.iViewDist ?? FarPlane;
        return Math.Max(m_fFPDeltaCur * viewDistance, Math.Min(viewDistance, NearestFarPlane));
    }
}
