namespace Velquor.View;

// The settings put into effect: what the game decides by itself.
public static partial class VelquorGraphics
{
    /// <summary>The shortest and the longest distance of the view.</summary>
    public const int ViewMin86 = 100, ViewMax86 = 500;

    // From this value of charShadow on, characters cast shadows in the sun in place of a dark spot.
    private const int RealShadows = 2;

    private const int MostCharDetail = 2, FewTraceSteps = 10, ManyTraceSteps = 30, NearestNames = 16, FarthestNames = 64;
    private const float NearEffects = 40;

    private static readonly Func<float, float, bool> s_ShadowSuppress = CharacterView.RealShadowAt25;

    /// <summary>Tells the game what it decides by itself; no record means the current one.</summary>
    public static void ApplyGame(VelquorGraphicsSettings? graphics = null)
    {
        if ((graphics ?? G) is not { } record)
            return;
        ApplyView(record);
        ApplyCharacterShadows(record);
        ApplyCharacters(record);
        ApplyEffects(record);
    }

    /// <summary>Chooses between dark spots and shadows in the sun, by the settings and by whether it casts any.</summary>
    public static void ApplyCharacterShadows()
    {
        if (G is { } record)
            ApplyCharacterShadows(record);
    }

    private static void ApplyView(VelquorGraphicsSettings graphics)
    {
        var distance = Math.Clamp(graphics.viewDist, ViewMin86, ViewMax86);
        CQ7Base.s_Options?.iViewDist = distance;
        VelquorWorldRules.ApplyCullDistances(TessunGame.Instance?.MainCamera, distance, graphics.objectDist);
    }

    private static void ApplyCharacterShadows(VelquorGraphicsSettings graphics)
    {
        var real = graphics.charShadow >= RealShadows && (graphics.shadowQuality > 0 || CinematicOn(graphics));
        // Without a limit on the casters nobody is left who needs the dark spot, until the sun is low.
        CQ7Base.s_Options?.iUseShadow = graphics.charShadow <= 0 || real && SkyLighting.SunCasts && graphics.shadowCasters < 1 ? 0 : 1;
        CharacterView.ShadowMode = real ? RealShadows : graphics.charShadow;
        CharacterView.ShadowMaxCasters = graphics.shadowCasters;
        // With the sun's shadows off nobody casts one, so everybody keeps the spot.
        CQ7FXView.HostShadowSuppress25 = real ? s_ShadowSuppress : null;
    }

    private static void ApplyCharacters(VelquorGraphicsSettings graphics)
    {
        CPlayerOtherMgr.s_iMinLODDelta25 = CQ7Chr.s_iAnimThin25 = MostCharDetail - Math.Clamp(graphics.charDetail, 0, MostCharDetail);
        Graphics.SkinWeights = graphics.charDetail < 1 ? 2 : 4;
        CPlayerBase.s_fNameDistance25 = Math.Clamp(graphics.nameDistance, NearestNames, FarthestNames);
        CPlayerOtherMgr.s_iVisiblePlayers25 = Math.Max(graphics.visiblePlayers, 0);
        CPlayerOtherMgr.s_iHidePlayers25 = Math.Clamp(graphics.hidePlayers, 0, 2);
        CPlayerOtherMgr.s_iNameMax25 = Math.Max(graphics.nameMax, 0);
    }

    private static void ApplyEffects(VelquorGraphicsSettings graphics)
    {
        CQ7CPlug.s_bRenderFX25 = graphics.weaponFx > 0;
        CQ7Chr.s_iTraceMaxSteps25 = graphics.weaponFx switch { < 1 => 0, 1 => FewTraceSteps, _ => ManyTraceSteps };
        CGameProcMain.s_bOfflineEarthquake = graphics.earthquake;
        CGameProcMain.s_bOfflineTargetFx = graphics.targetFx;
        CQ7FXMgr.s_iOtherPlayerFx25 = Math.Clamp(graphics.otherPlayerFx, 0, 2);
        CQ7FXMgr.s_bNpcFx25 = graphics.npcFx;
        CQ7Shape.s_fOfflineFxRange25 = graphics.envFx switch { < 1 => 0, 1 => NearEffects, _ => float.MaxValue };
        CQ7FXPartParticles.s_fParticleScale25 = graphics.fxDetail switch { < 1 => 0.45f, 1 => 0.7f, _ => 1 };
        FxHalfRes.Enabled = graphics.fxResolution == 1;
        ApplyPreload(graphics.fxPreload);
    }

    private static void ApplyPreload(bool on)
    {
        if (CQ7FXMgr.s_bSkillFxPreload25 == on)
            return;
        CQ7FXMgr.s_bSkillFxPreload25 = on;
        if (on)
            CGameProcMain.RequestSkillFxPreload25();
        else
            CGameProcedure.s_pFX?.ClearPreload25();
    }
}
