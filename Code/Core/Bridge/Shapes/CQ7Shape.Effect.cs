namespace Velquor.Core;

// The effect that a shape may carry, such as the fire of a torch.
public partial class CQ7Shape
{
    /// <summary>Makes the bundle of an effect; without it a plain one is made.</summary>
    public static Func<CQ7FXBundle>? s_OfflineFXFactory;

    /// <summary>Effects run within this distance from the camera, seen from above.</summary>
    public static float s_fOfflineFxRange25 = float.MaxValue;

    public CQ7FXBundle? m_pOfflineFX;
    public __Vector3 m_vOfflineFXOffset;
    public __Vector3 m_vOfflineFXDir;

    public bool OfflineFxInRange25()
    {
        var toEye = s_CameraData.vEye - m_vPos;
        toEye.y = 0;
        return FxReaches25(toEye.Magnitude());
    }

    /// <summary>Whether the player wants effects of the surroundings at a distance from the camera.</summary>
    public static bool FxReaches25(float distance) =>
        s_fOfflineFxRange25 >= float.MaxValue || (s_fOfflineFxRange25 > 0 && distance <= s_fOfflineFxRange25);

    /// <summary>Starts an effect in place of the one it has; none when the file does not load.</summary>
    public void OfflineSetFX(string fileName, __Quaternion rotation, __Vector3 offset, float scale)
    {
        OfflineReleaseFX();
        var effect = s_OfflineFXFactory?.Invoke() ?? new CQ7FXBundle();
        if (!effect.LoadFromFile(fileName))
        {
            effect.Dispose();
            return;
        }
        effect.m_fTargetScale = scale > 0 ? scale : 1;
        (m_vOfflineFXOffset, m_vOfflineFXDir) = (offset, new __Vector3(0, 0, 1) * new __Matrix44(rotation));
        Place(effect);
        effect.OfflineTriggerBase(-1, -1, -1, -1);
        Place(effect);
        m_pOfflineFX = effect;
    }

    public void OfflineReleaseFX()
    {
        m_pOfflineFX?.Dispose();
        m_pOfflineFX = null;
    }

    private void TickEffect()
    {
        if (m_pOfflineFX == null || !OfflineFxInRange25())
            return;
        Place(m_pOfflineFX);
        m_pOfflineFX.Tick();
    }

    private void Place(CQ7FXBundle effect)
    {
        effect.m_vPos = effect.m_vDestPos = m_vPos + m_vOfflineFXOffset;
        effect.m_vDir = m_vOfflineFXDir;
    }
}
