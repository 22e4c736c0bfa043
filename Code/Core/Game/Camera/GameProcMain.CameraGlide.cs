namespace Velquor.Core;

// The camera keys of the touch set name a goal, and the camera glides there (kamera hedefi: camera goal).
public partial class CGameProcMain
{
    private const float CameraGlideRate = 12, ZoomReached = 0.002f, OffsetReached = 0.01f;

    public bool m_bKameraHedef79;
    public float m_fKameraZoomHedef79, m_fKameraOfsetHedef79;

    /// <summary>Steps away from the character (1) or nearer (-1), or back to the usual distance (0). In English: "mobile camera".</summary>
    public void MobilKamera25(int dir)
    {
        const float step = 0.15f, leastZoom = 0.4f, mostZoom = 1.6f;
        const float offsetPerZoom = 8, leastOffset = 2, mostOffset = 20, usualOffset = 7;
        if (s_pEng is not { } camera)
            return;
        if (!m_bKameraHedef79)
        {
            m_bKameraHedef79 = true;
            m_fKameraZoomHedef79 = camera.m_fZoomBackwardOrFoward;
            m_fKameraOfsetHedef79 = camera.m_fOffsetVPGod;
        }
        var change = step * Math.Sign(dir);
        m_fKameraZoomHedef79 = dir == 0 ? 1 : Math.Clamp(m_fKameraZoomHedef79 + change, leastZoom, mostZoom);
        m_fKameraOfsetHedef79 = dir == 0 ? usualOffset : Math.Clamp(m_fKameraOfsetHedef79 + offsetPerZoom * change, leastOffset, mostOffset);
    }

    [EachFrame(345)]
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
