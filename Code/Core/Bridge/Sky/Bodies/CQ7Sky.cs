/*
 * Fades the colours of sky and fog and copies the fog's into the corners of two bands. Init lays
 * out the bands, and Tick then moves both fades on and recolours the corners, so the bands follow
 * the fog only while it is called.
 */
namespace Velquor.Core;

/// <summary>The colours of sky and fog, and two bands of fog along the horizon.</summary>
public sealed class CQ7Sky : CQ7Base
{
    private const uint UsualSky = 0xFF5284DE, UsualFog = 0xFFB5C6DE;

    public readonly CQ7ColorChange m_SkyColor = new(), m_FogColor = new();

    /// <summary>The band at the horizon, which thins out upwards, and the one below it.</summary>
    public readonly __VertexXyzColor[] m_vFronts = new __VertexXyzColor[4], m_Bottom = new __VertexXyzColor[4];

    public CQ7Sky() => Release();

    public void Init()
    {
        Release();
        SetBand(m_vFronts, top: 0.5f, bottom: 0.1f, topColor: UsualFog & ~CQ7ColorChange.AlphaMask);
        // Its top meets the bottom of the other band at 0.1, which leaves no gap.
        SetBand(m_Bottom, top: 0.1f, bottom: -5, topColor: UsualFog);
    }

    public void Tick()
    {
        m_SkyColor.Tick();
        m_FogColor.Tick();
        var fog = m_FogColor.GetCurColor();
        // Only red, green and blue come from the fog. Each corner keeps the alpha from Init, 0 at
        // the top and 255 at the bottom, which makes the band thin out.
        foreach (ref var corner in m_vFronts.AsSpan())
            corner.color = corner.color & CQ7ColorChange.AlphaMask | fog & ~CQ7ColorChange.AlphaMask;
        foreach (ref var corner in m_Bottom.AsSpan())
            corner.color = fog;
    }

    public override void Release()
    {
        base.Release();
        m_SkyColor.ChangeColor(UsualSky);
        m_FogColor.ChangeColor(UsualFog);
    }

    private static void SetBand(__VertexXyzColor[] band, float top, float bottom, uint topColor)
    {
        const float side = 3.5f, ahead = 1.5f;
        band[0].Set(side, top, ahead, topColor);
        band[1].Set(side, bottom, ahead, UsualFog);
        band[2].Set(-side, bottom, ahead, UsualFog);
        band[3].Set(-side, top, ahead, topColor);
    }
}
