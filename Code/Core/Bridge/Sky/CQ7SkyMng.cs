/*
 * Holds the bodies and lights of the sky and moves them with each Tick. The schedule runs first
 * and starts the fades that are due, then bodies, lights, falling weather and sound advance, and
 * last the host gets the finished state. The getters for colours, sizes and the angle give 0 while
 * a body is missing, so they can be called before a sky is loaded. Release empties the sky but
 * leaves calendar and clock as they are.
 */
using static Velquor.Core.Q7SkyMngDef;

namespace Velquor.Core;

/// <summary>The sky of a zone: its clock, its bodies, the colours of its lights and its weather. The host draws it.</summary>
public sealed partial class CQ7SkyMng : CQ7BaseFileAccess
{
    // All are null until a sky is loaded.
    public CQ7Sky? m_pSky;
    public CQ7Moon? m_pMoon;
    public CQ7Sun? m_pSun;
    public CQ7Cloud? m_pCloud;
    public CQ7Star? m_pStar;
    /// <summary>
    /// Index 0 belongs to SDC_LIGHT0COLOR, and so on; StartDay fills the slots with new fades.
    /// </summary>
    public readonly CQ7ColorChange?[] m_pLightColorDiffuses = new CQ7ColorChange?[MAX_GAME_LIGHT];
    public readonly CQ7ColorChange?[] m_pLightColorAmbients = new CQ7ColorChange?[MAX_GAME_LIGHT];

    public CQ7Sun? GetSunPointer() => m_pSun;

    public uint GetSkyColor() => m_pSky?.m_SkyColor.GetCurColor() ?? 0;

    public uint GetFogColor() => m_pSky?.m_FogColor.GetCurColor() ?? 0;

    public float GetSunAngleByRadin() => m_pSun?.m_fCurRadian ?? 0;

    public uint GetSunColor() => SunColor(CQ7Sun.Disc);

    public uint GetGlowColor() => SunColor(CQ7Sun.Glow);

    public uint GetFlareColor() => SunColor(CQ7Sun.Flare);

    public float GetSunRatio() => SunRatio(CQ7Sun.Disc);

    public float GetGlowRatio() => SunRatio(CQ7Sun.Glow);

    public float GetFlareRatio() => SunRatio(CQ7Sun.Flare);

    public uint GetCloud1Color() => m_pCloud?.m_Color1.GetCurColor() ?? 0;

    public uint GetCloud2Color() => m_pCloud?.m_Color2.GetCurColor() ?? 0;

    public uint GetLightDiffuseColor(int index) => LightColor(m_pLightColorDiffuses, index);

    public uint GetLightAmbientColor(int index) => LightColor(m_pLightColorAmbients, index);

    public void Tick()
    {
        // The host gets this same time, so that its hour fits the day that the schedule may just
        // have begun.
        var gameTime = TickSchedule();
        // The moon is not ticked here, as the schedule sets its angle and its phase.
        m_pSky?.Tick();
        m_pSun?.Tick();
        m_pCloud?.Tick();
        m_pStar?.Tick();
        for (var i = 0; i < MAX_GAME_LIGHT; i++)
        {
            m_pLightColorDiffuses[i]?.Tick();
            m_pLightColorAmbients[i]?.Tick();
        }
        _falling.Tick();
        TickSound();
        if (HostApply == null)
            return;
        BuildHostState(s_HostState, gameTime);
        HostApply(s_HostState);
    }

    /// <summary>Nothing: the host has drawn what <see cref="Tick"/> gave it.</summary>
    public void Render()
    {
    }

    /// <inheritdoc cref="Render"/>
    public void RenderWeather()
    {
    }

    public override void Release()
    {
        base.Release();
        foreach (var body in new CQ7Base?[] { m_pSky, m_pMoon, m_pSun, m_pCloud, m_pStar })
            body?.Dispose();
        m_pSky = null;
        m_pMoon = null;
        m_pSun = null;
        m_pCloud = null;
        m_pStar = null;
        Array.Clear(m_pLightColorDiffuses);
        Array.Clear(m_pLightColorAmbients);
        m_DayChanges.Clear();
        m_iDayChangeCurPos = 0;
        // Sets the weather back to clear, or catching up after the next load would darken the new
        // sky.
        ReleaseWeather();
    }

    public override void Dispose()
    {
        Release();
        base.Dispose();
    }

    /// <summary>
    /// As uint a negative index becomes a huge one, -1 turning into 4294967295, so one comparison
    /// covers both ends.
    /// </summary>
    private static uint LightColor(CQ7ColorChange?[] colors, int index) => (uint)index < colors.Length ? colors[index]?.GetCurColor() ?? 0 : 0;

    private uint SunColor(int part) => m_pSun?.m_Parts[part].Color.GetCurColor() ?? 0;

    private float SunRatio(int part) => m_pSun?.m_Parts[part].Delta.GetCurDelta() ?? 0;
}
