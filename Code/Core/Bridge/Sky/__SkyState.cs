namespace Velquor.Core;

/// <summary>All that the host needs to draw the sky of one frame. Colours are 0xAARRGGBB; what a sky lacks is 0 or null.</summary>
public sealed class __SkyState
{
    public uint dwGameTime;
    public int iYear, iMonth, iDay, iHour, iMin, iHourFix;
    public uint crSky, crFog;

    public float fSunRadian;

    /// <summary>Towards the sun.</summary>
    public __Vector3 vSunDir;

    public uint crSun, crGlow, crFlare;
    public float fSunRatio, fGlowRatio, fFlareRatio;
    public IDirect3DTexture9? pTexSun, pTexGlow, pTexFlare;

    public float fMoonRadian;
    public __Vector3 vMoonDir;
    public int iMoonPhase;
    public float fMoonRatio;

    /// <summary>The rectangle of the phase in the moon's texture.</summary>
    public float fMoonU0, fMoonV0, fMoonU1, fMoonV1;

    public IDirect3DTexture9? pTexMoon;

    public uint eCloud1, eCloud2, eCloud3;
    public IDirect3DTexture9? pTexCloud1, pTexCloud2, pTexCloud3;
    public uint crCloud1, crCloud2, crCloud3;

    /// <summary>How far both layers have drifted.</summary>
    public float fCloudU1, fCloudV1, fCloudU2, fCloudV2;

    public int iStarCount;
    public float fStarAlpha;

    public readonly uint[] crLightDiffuse = new uint[Q7SkyMngDef.MAX_GAME_LIGHT], crLightAmbient = new uint[Q7SkyMngDef.MAX_GAME_LIGHT];

    /// <summary>Where the sun's light goes.</summary>
    public __Vector3 vSunLightDir;

    public bool bFogEnable;
    public float fFogStart, fFogEnd, fFogDensity, fFarPlane;

    public byte eWeather;
    public int iWeatherPercent;
    public CQ7GERain? pRain;
    public CQ7GESnow? pSnow;
}
