namespace Velquor.Core;

// Each frame: whether the shape is in view, and what its parts do then.
public partial class CQ7Shape
{
    /// <summary>"Fast": the last frame took <see cref="TickSahneStatik86"/>, so the host's scene draws it and nobody else.</summary>
    public bool m_bHizli86;

    /// <summary>"Static check": <see cref="m_bStatik86"/> has been decided, once and for all.</summary>
    public bool m_bStatikKontrol86;

    /// <summary>Nothing about it ever moves. In English: "static".</summary>
    public bool m_bStatik86;

    /// <summary>"Parts ready": all of them are marked as in view.</summary>
    public bool m_bParcaHazir86;

    /// <summary>"Centre" of a static shape, in the world.</summary>
    public __Vector3 m_vMerkez86;

    /// <summary>"Scale": the largest one of a static shape.</summary>
    public float m_fOlcek86;

    private float LargestScale => Math.Max(m_vScale.x, Math.Max(m_vScale.y, m_vScale.z));

    private __Vector3 Centre => (m_vMin + m_vMax) * 0.5f * m_Matrix;

    private bool IsScenery => this is not CQ7ShapeExtra && m_iEventID == 0;

    public override void Tick(float frame)
    {
        m_bParcaHazir86 = false;
        if (!m_bVisible)
            return;
        var scale = LargestScale;
        m_bDontRender = IsOutOfView(Centre, scale);
        if (m_bDontRender)
            return;
        base.Tick(frame);
        if (IsScenery && HostSceneDrawn25?.Invoke(this) == true)
        {
            MarkPartsInView();
        }
        else
        {
            foreach (var part in m_Parts)
                part.Tick(m_Matrix, m_qRot, scale);
        }
        TickEffect();
    }

    /// <summary>
    /// "Static scene tick": all that a static shape needs while the host's scene draws it. False when it needs <see cref="Tick"/>.
    /// </summary>
    public bool TickSahneStatik86()
    {
        if (!m_bStatikKontrol86)
        {
            m_bStatikKontrol86 = true;
            m_bStatik86 = IsScenery && m_KeyPos.m_nCount <= 0 && m_KeyRot.m_nCount <= 0 && m_KeyScale.m_nCount <= 0;
            (m_vMerkez86, m_fOlcek86) = (Centre, LargestScale);
        }
        m_bHizli86 = m_bStatik86 && m_pOfflineFX == null;
        if (!m_bHizli86 || !m_bVisible)
            return m_bHizli86;
        m_bDontRender = IsOutOfView(m_vMerkez86, m_fOlcek86);
        if (!m_bDontRender && !m_bParcaHazir86)
        {
            m_bParcaHazir86 = true;
            MarkPartsInView();
        }
        return true;
    }

    private bool IsOutOfView(__Vector3 centre, float scale) =>
        (m_vPos - s_CameraData.vEye).Magnitude() > s_CameraData.fFP + scale * m_fRadius * 2 || s_CameraData.IsOutOfFrustum(centre, Radius());

    private void MarkPartsInView()
    {
        foreach (var part in m_Parts)
            part.m_bOutOfCameraRange = false;
    }
}
