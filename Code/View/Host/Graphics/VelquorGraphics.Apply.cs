namespace Velquor.View;

// The settings put into effect: the order, and what the engine gets.
public static partial class VelquorGraphics
{
    /// <summary>The cinematic mode has at least this level of shadows, and shadows this far.</summary>
    public const int CinematicShadowQuality = 3;
    public const float CinematicShadowDistance = 350;

    private const int HighestShadowsOnTouch = 2, ShortestShadows = 20, LongestShadows = 100;
    private const int LeastRenderPercent = 50, MostPixelsOnTouch = 1080, MostMipLimit = 3, MostAniso = 16;
    private const float LeastRenderScale = 0.3f, UpscalerSharpness = 0.8f;

    // By the level of shadows
    private static readonly (int Map, int Cascades, bool Soft)[] s_ShadowLevels =
        [(0, 1, false), (512, 1, false), (1024, 2, false), (2048, 4, true), (4096, 4, true)];

    private static readonly float[] s_MeshLodThreshold = [2, 1, 0.5f, 0.05f];
    private static readonly int s_SkyLowId = Shader.Id("_VelquorSkyLow"), s_WaterLowId = Shader.Id("_VelquorWaterLow");

    // Whether the engine has a setting of each name that was written
    private static readonly Dictionary<string, bool> s_Fields = [];

    private static int s_SentMotion = -1, s_SentVisible = -1;

    /// <summary>Whether the graphics card could choose by itself what it draws.</summary>
    public static bool GpuDrivenSupported => Graphics.Compute;

    /// <summary>Whether the cinematic mode holds; a touch device has none.</summary>
    public static bool CinematicOn(VelquorGraphicsSettings? graphics) => graphics is { cinematic: true } && !Mobile;

    /// <summary>The factor ("yüzey": surface) by which a touch device draws at most 1080 pixels on its short side.</summary>
    public static float MobilYuzey86() => Mobile ? Math.Min(1, (float)MostPixelsOnTouch / Math.Min(Graphics.Width, Graphics.Height)) : 1;

    /// <summary>Puts the graphics settings into effect.</summary>
    /// <param name="expensive">Also what takes long to change.</param>
    public static void Apply(bool expensive)
    {
        var graphics = G!;
        SetQualityLevel(graphics.preset == VelquorGraphicsSettings.Custom ? NearestPreset(graphics) : graphics.preset, expensive);
        ApplyPipeline(graphics);
        ApplyTextures(graphics);
        ApplyDetail(graphics);
        OmbraPostFx.Apply(graphics);
        ApplyGame(graphics);
        VelquorFrameRate.BackgroundLimit = graphics.bgFrameLimit;
        VelquorFrameRate.Apply();
        VelquorPerfHost.OverlayMode = graphics.perfHud;
        WeatherSystem.RateScale = Math.Clamp(graphics.weather / 100f, 0, 1);
        var supersample = graphics.previewScale < 2 ? 1 : 2;
        if (OmbraUIChrCameras.Supersample != supersample)
            OmbraUIChrCameras.SetSupersample(supersample);
        CloakCloth.ApplySetting(graphics.cloth);
        TellServer(graphics);
    }

    /// <summary>Sets only the share of the window's pixels at which the world is drawn; no record means the current one.</summary>
    public static void ApplyRenderScale(VelquorGraphicsSettings? graphics = null)
    {
        if ((graphics ?? G) is not { } record)
            return;
        var scale = Math.Clamp(record.renderScale, LeastRenderPercent, 100) / 100f * VelquorDynamicResolution.Multiplier * MobilYuzey86();
        SetField("renderScale", Math.Max(scale, LeastRenderScale));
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

    private static void ApplyPipeline(VelquorGraphicsSettings graphics)
    {
        ApplyRenderScale(graphics);
        SetField("upscaler", graphics.upscaler == 1 ? 1 : 0);
        SetField("sharpness", UpscalerSharpness);
        ApplyShadows(graphics);
        SetField("addLights", graphics.addLights is 0 or 1 ? graphics.addLights : 2);
        SetField("msaa", graphics.antiAlias switch { 5 => 4, 4 => 2, _ => 1 });
        SetField("gpuDriven", graphics.gpuDriven > 0 && GpuDrivenSupported);
        SetField("ssao", CinematicOn(graphics));
    }

    private static void ApplyShadows(VelquorGraphicsSettings graphics)
    {
        var cinematic = CinematicOn(graphics);
        var highest = Mobile ? HighestShadowsOnTouch : s_ShadowLevels.Length - 1;
        var level = Math.Clamp(graphics.shadowQuality, cinematic ? CinematicShadowQuality : 0, highest);
        var (map, cascades, soft) = s_ShadowLevels[level];
        SetField("shadowMap", map);
        SetField("shadowCascades", cascades);
        SetField("softShadows", soft);
        var distance = cinematic ? CinematicShadowDistance : Math.Clamp(graphics.shadowDistance, ShortestShadows, LongestShadows);
        SetField("shadowDistance", level > 0 ? distance : 0);
    }

    private static void ApplyTextures(VelquorGraphicsSettings graphics)
    {
        var (world, characters) = (Math.Clamp(graphics.texWorld, 0, MostMipLimit), Math.Clamp(graphics.texChar, 0, MostMipLimit));
        Graphics.SetMipLimit("World", world);
        Graphics.SetMipLimit("Terrain", world);
        Graphics.SetMipLimit("Ground", world / 2); // its colours are coarse already, and only the lowest preset can do with less
        Graphics.SetMipLimit("Character", characters);
        Graphics.SetMipLimit("Fx", characters);
        Graphics.Aniso = Math.Clamp(graphics.aniso, 0, MostAniso);
    }

    private static void ApplyDetail(VelquorGraphicsSettings graphics)
    {
        Graphics.MeshLod = s_MeshLodThreshold[Math.Clamp(graphics.meshLod, 0, s_MeshLodThreshold.Length - 1)];
        VelquorWorldRules.ApplyTerrainDetail(graphics.terrainDetail);
        Globals.Set(s_SkyLowId, graphics.skyDetail < 1 ? 1 : 0);
        Globals.Set(s_WaterLowId, graphics.waterQuality < 1 ? 1 : 0);
    }

    /// <summary>Writes a setting of the engine's pipeline; one that it lacks is reported once.</summary>
    internal static void SetField(string name, object value)
    {
        if (!s_Fields.TryGetValue(name, out var exists))
        {
            s_Fields[name] = exists = Graphics.Get(name) != null;
            if (!exists)
                EngineLog.Warn("[Velquor] QRP alanı yok: " + name);
        }
        if (exists)
            Graphics.TrySet(name, value);
    }

    [Reset(Lifetime.Host)]
    private static void ResetApplied()
    {
        s_SentMotion = s_SentVisible = -1;
        Graphics.ResetSettings();
        Globals.Set(s_SkyLowId, 0);
        Globals.Set(s_WaterLowId, 0);
    }
}
