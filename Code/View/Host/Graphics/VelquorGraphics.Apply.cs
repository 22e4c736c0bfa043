namespace Velquor.View;

// The settings put into effect.
public static partial class VelquorGraphics
{
    private const int ShortestView = 100, LongestView = 500;

    private static int s_SentMotion, s_SentVisible;

    /// <summary>Puts the graphics settings into effect.</summary>
    /// <param name="expensive">Also what takes long to change.</param>
    public static void Apply(bool expensive)
    {
        var graphics = G!;
        SetQualityLevel(graphics.preset == VelquorGraphicsSettings.Custom ? NearestPreset(graphics) : graphics.preset, expensive);
        ApplyGame(graphics);
        VelquorFrameRate.BackgroundLimit = graphics.bgFrameLimit;
        VelquorFrameRate.Apply();
        TellServer(graphics);
    }

    /// <summary>Tells the game what it decides by itself.</summary>
    public static void ApplyGame(VelquorGraphicsSettings graphics)
    {
        if (CQ7Base.s_Options is { } options)
        {
            options.iViewDist = Math.Clamp(graphics.viewDist, ShortestView, LongestView);
            options.iUseShadow = graphics.charShadow > 0 ? 1 : 0;
        }
        CQ7CPlug.s_bRenderFX25 = graphics.weaponFx > 0;
        CGameProcMain.s_bOfflineEarthquake = graphics.earthquake;
        CGameProcMain.s_bOfflineTargetFx = graphics.targetFx;
    }

    /// <summary>Tells the game server of changed settings for the moves of others. A new connection is told anyhow.</summary>
    internal static void TellServer(VelquorGraphicsSettings graphics)
    {
        if (graphics.playerMotion == s_SentMotion && graphics.visiblePlayers == s_SentVisible)
            return;
        (s_SentMotion, s_SentVisible) = (graphics.playerMotion, graphics.visiblePlayers);
        ZuNetHost.Current?.SendNetSettings();
    }

    /// <summary>Switches the engine to the quality level of a preset.</summary>
    internal static void SetQualityLevel(string preset, bool expensive)
    {
        var level = Array.IndexOf(Graphics.Qualities, VelquorGraphicsSettings.QualityLevelFor(preset, Mobile));
        if (level >= 0 && level != Graphics.Quality)
            Graphics.SetQuality(level, expensive);
    }

    [Reset(Lifetime.Host)]
    private static void ResetApplyStatics() => s_SentMotion = s_SentVisible = 0;
}
