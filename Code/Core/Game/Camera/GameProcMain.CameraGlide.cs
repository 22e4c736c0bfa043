namespace Velquor.Core;

// The camera keys of the touch set name a goal, and the camera glides there (kamera hedefi: camera goal).
public partial class CGameProcMain
{
    private const float CameraGlideRate = 12, ZoomReached = 0.002f, OffsetReached = 0.01f;

    public bool m_bKameraHedef79;
    public float m_fKameraZoomHedef79, m_fKameraOfsetHedef79;

    private void MobilKameraTick25()
    {
        if (!m_bKameraHedef79 || s_pEng is not { } camera)
            return;
        var zoom = m_fKameraZoomHedef79 - camera.m_fZoomBackwardOrFoward;
        var offset = m_fKameraOfsetHedef79 - camera.m_fOffsetVPGod;
        m_bKameraHedef79 = Math.Abs(zoom) >= ZoomReached || Math.Abs(offset) >= OffsetReached;
        var rest = m_bKameraHedef79 ? MathF.Exp(-CameraGlideRate * s_fSecPerFrm) : 0;
        camera.m_fZoomBackwardOrFoward = m_fKameraZoomHedef79 - zoom * rest;
        camera.m_fOffsetVPGod = m_fKameraOfsetHedef79 - offset * rest;
    }
}
