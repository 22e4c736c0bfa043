/*
 * Gathers what the host needs to draw a frame into one state object. Tick calls BuildHostState
 * after the bodies have moved; it fills in clock, colours, lights and weather itself and leaves
 * sun, moon, clouds and fog to the Tell methods. A body that is not loaded gives zeros, no texture
 * and, for clouds, CLOUD_NONE. The object is used again for the next frame, so a field that is
 * skipped once would keep its old value.
 */
namespace Velquor.Core;

// What the host is told.
public sealed partial class CQ7SkyMng
{
    /// <summary>Draws the sky of a frame. The state is filled anew in the next one.</summary>
    public static Action<__SkyState>? HostApply;

    /// <summary>Takes sky, sun and fog away.</summary>
    public static Action? HostReset;

    private static __SkyState s_HostState = new();

    public void BuildHostState(__SkyState state, uint gameTime)
    {
        state.dwGameTime = gameTime;
        state.iYear = m_iYear;
        state.iMonth = m_iMonth;
        state.iDay = m_iDay;
        state.iHourFix = m_iHourFix;
        (state.iHour, state.iMin) = HourAndMinute(gameTime);
        (state.crSky, state.crFog) = (GetSkyColor(), GetFogColor());
        state.iStarCount = m_pStar?.GetNumStar() ?? 0;
        state.fStarAlpha = (float)state.iStarCount / CQ7Star.MaxStars;
        for (var i = 0; i < Q7SkyMngDef.MAX_GAME_LIGHT; i++)
            (state.crLightDiffuse[i], state.crLightAmbient[i]) = (GetLightDiffuseColor(i), GetLightAmbientColor(i));
        state.eWeather = m_eWeather;
        state.iWeatherPercent = m_iWeatherPercentHost;
        state.pRain = m_pGERain;
        state.pSnow = m_pGESnow;
        TellSun(state);
        TellMoon(state);
        TellClouds(state);
        TellFog(state);
    }

    /// <summary>
    /// The new state also lets go of the textures and effects that the old one held.
    /// </summary>
    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        HostApply = null;
        HostReset = null;
        s_HostState = new __SkyState();
    }

    /// <summary>
    /// Fog comes from the device and not from the sky's own fields. Direct3D hands out float states
    /// as raw bits, so 0x3F800000 is read as 1.0. Without a device the four states read 0, and the
    /// fog is off.
    /// </summary>
    private static void TellFog(__SkyState state)
    {
        state.bFogEnable = Read(D3D9.D3DRS_FOGENABLE) != 0;
        state.fFogStart = BitConverter.Int32BitsToSingle(Read(D3D9.D3DRS_FOGSTART));
        state.fFogEnd = BitConverter.Int32BitsToSingle(Read(D3D9.D3DRS_FOGEND));
        state.fFogDensity = BitConverter.Int32BitsToSingle(Read(D3D9.D3DRS_FOGDENSITY));
        state.fFarPlane = s_CameraData.fFP;

        static int Read(int renderState)
        {
            var value = 0;
            s_lpD3DDev?.GetRenderState(renderState, out value);
            return value;
        }
    }

    private void TellSun(__SkyState state)
    {
        state.fSunRadian = GetSunAngleByRadin();
        (state.vSunDir, state.vSunLightDir) = (CQ7Sun.Direction(state.fSunRadian), CQ7Sun.LightDirection(state.fSunRadian));
        state.crSun = GetSunColor();
        state.crGlow = GetGlowColor();
        state.crFlare = GetFlareColor();
        state.fSunRatio = GetSunRatio();
        state.fGlowRatio = GetGlowRatio();
        state.fFlareRatio = GetFlareRatio();
        state.pTexSun = Picture(CQ7Sun.Disc);
        state.pTexGlow = Picture(CQ7Sun.Glow);
        state.pTexFlare = Picture(CQ7Sun.Flare);

        IDirect3DTexture9? Picture(int part) => m_pSun?.m_Parts[part].pTex?.m_lpTexture;
    }

    private void TellMoon(__SkyState state)
    {
        (state.fMoonRadian, state.fMoonRatio) = (m_pMoon?.m_fCurRadian ?? 0, m_pMoon?.m_fMoonRatio ?? 0);
        // The sun's formula serves the moon too, as PlaceSunAndMoon sets both on the same circle,
        // half a turn apart.
        state.vMoonDir = CQ7Sun.Direction(state.fMoonRadian);
        (state.iMoonPhase, state.pTexMoon) = (m_pMoon?.GetMoonPhaseIndex() ?? 0, m_pMoon?.m_pTexture?.m_lpTexture);
        // Two opposite corners are enough to tell which rectangle of the texture is shown.
        var (topLeft, bottomRight) = (m_pMoon?.m_pVertices[0] ?? default, m_pMoon?.m_pVertices[2] ?? default);
        state.fMoonU0 = topLeft.tu;
        state.fMoonV0 = topLeft.tv;
        state.fMoonU1 = bottomRight.tu;
        state.fMoonV1 = bottomRight.tv;
    }

    private void TellClouds(__SkyState state)
    {
        const uint none = Q7CloudDef.CLOUD_NONE, alpha = CQ7ColorChange.AlphaMask;
        var clouds = m_pCloud;
        (state.eCloud1, state.eCloud2, state.eCloud3) = clouds == null ? (none, none, none) : (clouds.m_eCloud1, clouds.m_eCloud2, clouds.m_eCloud3);
        state.pTexCloud1 = clouds?.GetTex(state.eCloud1);
        state.pTexCloud2 = clouds?.GetTex(state.eCloud2);
        state.pTexCloud3 = clouds?.GetTex(state.eCloud3);
        var corner = clouds?.m_pVertices[0] ?? default;
        state.fCloudU1 = corner.tu;
        state.fCloudV1 = corner.tv;
        state.fCloudU2 = corner.tu2;
        state.fCloudV2 = corner.tv2;
        state.crCloud1 = GetCloud1Color();
        state.crCloud2 = GetCloud2Color();
        state.crCloud3 = 0;
        if (clouds == null || state.eCloud3 == none)
            return;
        // Whole colours are compared, so alpha, the top byte, decides first. Only the alpha of the
        // fade is taken over: 0x40FFFFFF and a cloud of 0xFF808080 give 0x40808080.
        if (clouds.m_Alpha.GetCurColor() is var fade && fade < state.crCloud2)
            state.crCloud2 = fade & alpha | state.crCloud2 & ~alpha;
        // Flipping the alpha gives the third cloud what the second lacks: 0x40808080 becomes
        // 0xBF808080, and 64 and 191 make 255.
        state.crCloud3 = state.crCloud2 ^ alpha;
    }
}
