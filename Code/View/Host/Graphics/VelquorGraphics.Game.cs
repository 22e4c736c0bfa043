namespace Velquor.View;

// The settings put into effect: what the game decides by itself.
public static partial class VelquorGraphics
{
    /// <summary>The shortest and the longest distance of the view.</summary>
    public const int ViewMin86 = 100, ViewMax86 = 500;

    // From this value of charShadow on, characters cast shadows in the sun in place of a dark spot.
    private const int RealShadows = 2;

    private const int MostCharDetail = 2, FewTraceSteps = 10, ManyTraceSteps = 30;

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

    private static void ApplyView(VelquorGraphicsSettings graphics)
    {
        var distance = Math.Clamp(graphics.viewDist, ViewMin86, ViewMax86);
        CQ7Base.s_Options?.iViewDist = distance;
    }

    private static void ApplyCharacterShadows(VelquorGraphicsSettings graphics)
    {
        var real = graphics.charShadow >= RealShadows && (graphics.shadowQuality > 0 || CinematicOn(graphics));
        // Without a limit on the casters nobody is left who needs the dark spot.
        CQ7Base.s_Options?.iUseShadow = graphics.charShadow <= 0 || real && graphics.shadowCasters < 1 ? 0 : 1;
    }

    private static void ApplyCharacters(VelquorGraphicsSettings graphics)
    {
        CQ7Chr.s_iAnimThin25 = MostCharDetail - Math.Clamp(graphics.charDetail, 0, MostCharDetail);
        Graphics.SkinWeights = graphics.charDetail < 1 ? 2 : 4;
    }

    private static void ApplyEffects(VelquorGraphicsSettings graphics)
    {
        CQ7CPlug.s_bRenderFX25 = graphics.weaponFx > 0;
        CQ7Chr.s_iTraceMaxSteps25 = graphics.weaponFx == 1 ? FewTraceSteps : ManyTraceSteps;
        CGameProcMain.s_bOfflineEarthquake = graphics.earthquake;
        CGameProcMain.s_bOfflineTargetFx = graphics.targetFx;
    }
}
