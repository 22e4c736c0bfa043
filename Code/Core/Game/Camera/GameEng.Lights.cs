namespace Velquor.Core;

// The three lights that follow the sky, and the lightning in them.
public sealed partial class CGameEng
{
    public const float LIGHTNING_DURATION = 2;

    private const float SecondFlashSeconds = 1.6f;
    private const float CameraLightAbove = 16;

    /// <summary>The lights belong to <see cref="CLightMgr"/>.</summary>
    public CQ7Light? m_pRefLightSun, m_pRefLightSupport, m_pRefLightCam;

    public float m_fLightningTimeRemain;

    public void SetDefaultLight(CQ7Light? sun, CQ7Light? support, CQ7Light? cam)
    {
        m_pRefLightSun = sun;
        m_pRefLightSupport = support;
        m_pRefLightCam = cam;
    }

    public void Lightning() => m_fLightningTimeRemain = LIGHTNING_DURATION;

    /// <summary>How bright the lightning is, 0 to 1: a short flash, then a long one.</summary>
    public float LightningStrength() => m_fLightningTimeRemain switch
    {
        > SecondFlashSeconds and var left => (left - SecondFlashSeconds) / (LIGHTNING_DURATION - SecondFlashSeconds),
        > 0 and var left => left / SecondFlashSeconds,
        _ => 0,
    };

    /// <summary>A light's colour in a flash, which pulls it towards a bluish white.</summary>
    public static __ColorValue Flashed(__ColorValue color, float strength) => new(
        color.r + (1 - color.r) * strength * 0.4f, color.g + (1 - color.g) * strength * 0.5f, color.b + (1 - color.b) * strength, color.a);

    private void TickLights(ReadOnlySpan<uint> diffuses, ReadOnlySpan<uint> ambients, float sunRadian)
    {
        if (m_pRefLightSun is { } sun)
        {
            sun.m_Data.Direction = CQ7Sun.LightDirection(sunRadian);
            Tint(sun, diffuses[0], ambients[0]);
        }
        if (m_pRefLightSupport is { } support)
        {
            support.m_Data.Direction.Set(2, -3, 2);
            support.m_Data.Direction.Normalize();
            Tint(support, diffuses[1], ambients[1]);
        }
        if (m_pRefLightCam is { } lamp)
        {
            lamp.PosSet(s_CameraData.vEye + s_up * CameraLightAbove);
            Tint(lamp, diffuses[2], ambients[2]);
        }
    }

    // Each light uses up a frame of the lightning, so with all three it is over in a third of its time.
    private void Tint(CQ7Light light, uint diffuse, uint ambient)
    {
        light.m_Data.Diffuse = Flashed(new __ColorValue(diffuse), LightningStrength());
        light.m_Data.Ambient = new __ColorValue(ambient);
        m_fLightningTimeRemain = Math.Max(0, m_fLightningTimeRemain - s_fSecPerFrm);
    }
}
