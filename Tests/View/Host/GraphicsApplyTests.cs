/*
 * Applies graphics settings and reads them back from the pipeline, the camera, the post effects
 * and the game's options. Engine stands for the engine's own Graphics, because here Graphics means
 * the settings record. The constructor makes the main camera and a fresh record, and PostState
 * turns the post effects into one line of text to compare.
 */
using Engine = Ombra.Graphics;

namespace Velquor.Tests.View;

public class GraphicsApplyTests : SettingsTest
{
    /// <summary>
    /// The order of the names is the order of the values in the expected texts, here and in the
    /// keys below.
    /// </summary>
    private static readonly string[] s_Pipeline =
        ["renderScale", "shadowMap", "shadowCascades", "softShadows", "shadowDistance", "addLights", "msaa", "ssao"];
    private static readonly string[] s_PostKeys = ["g_bloom", "g_toneColor", "g_vignette", "g_antiAlias", "g_brightness", "g_colorFilter"];

    private readonly Camera _camera;

    public GraphicsApplyTests()
    {
        _camera = new Entity("camera") { Tag = "MainCamera" }.Add<Camera>();
        Settings.graphics = new VelquorGraphicsSettings();
    }

    /// <summary>
    /// Cinematic mode lifts shadows, their distance and ambient occlusion even for dusuk but leaves
    /// its render scale. On a touch device it does not: ultra falls to a shadow map of 1024 with 2
    /// cascades.
    /// </summary>
    [Theory]
    [InlineData("cokdusuk", false, false, "0.6 0 1 False 0 0 1 False", "0 0 0 0 5 0")]
    [InlineData("dusuk", false, false, "0.75 0 1 False 0 1 1 False", "0 0 0 1 5 0")]
    [InlineData("orta", false, false, "0.9 1024 2 False 40 2 1 False", "1 1 1 2 5 0")]
    [InlineData("yuksek", false, false, "1 2048 4 True 60 2 1 False", "2 1 1 3 5 0")]
    [InlineData("ultra", false, false, "1 4096 4 True 80 2 4 False", "2 1 1 5 5 0")]
    [InlineData("dusuk", true, false, "0.75 2048 4 True 350 1 1 True", "0 0 0 3 5 0")]
    [InlineData("ultra", true, true, "1 1024 2 False 80 2 4 False", "2 1 1 5 5 0")]
    public void A_preset_reaches_pipeline_camera_and_volume(string preset, bool cinematic, bool touch, string pipeline, string post)
    {
        // The record is filled with the desktop's values even in the touch case, so any difference
        // there comes from Apply.
        Graphics.ApplyPreset(preset, touch: false);
        (Graphics.cinematic, MobileBoot.TouchPlatform) = (cinematic, touch);

        VelquorGraphics.Apply(true);

        Assert.Equal(pipeline, string.Join(' ', s_Pipeline.Select(name => FormattableString.Invariant($"{Engine.Get(name)}"))));
        Assert.Equal(post, PostState());
        Assert.Equal((Graphics.texWorld, Graphics.texChar, Graphics.aniso), (Engine.MipLimit("Terrain"), Engine.MipLimit("Fx"), Engine.Aniso));
        Assert.Equal((Graphics.bloom > 0, Graphics.bloom > 0), (OmbraPostFx.IsOn, _camera.Hdr));
        // A setting name unknown to the engine is logged with QRP, so this catches a name that no
        // longer fits.
        Assert.DoesNotContain(Log, line => line.Contains("QRP"));
    }

    /// <summary>
    /// The percentage has a floor of 50, so 10 gives 0.5, and the product with the multiplier has
    /// one of 0.3, so 0.5 * 0.5 becomes 0.3. On the touch screen 0.75 brings 1440 rows down to
    /// 1080.
    /// </summary>
    [Theory]
    [InlineData(50, 0.5f, false, 0.3f)]
    [InlineData(10, 1, false, 0.5f)]
    [InlineData(100, 1, false, 1)]
    [InlineData(100, 1, true, 0.75f)]
    public void The_render_scale_has_a_floor_and_a_cap_on_large_touch_screens(int percent, float multiplier, bool touch, float scale)
    {
        Loop.Init(new LoopOptions { Headless = true, Width = 2400, Height = 1440 });
        (Graphics.renderScale, MobileBoot.TouchPlatform) = (percent, touch);
        VelquorDynamicResolution.SetIdleCap(multiplier);
        VelquorGraphics.ApplyRenderScale();
        Assert.Equal(scale, Engine.Get("renderScale"));
    }

    /// <summary>
    /// Brightness 5 is neutral and -4 is raised to 1. Smoothing by 4 is done by the camera's
    /// multisampling, so with all else neutral no post effect has to run.
    /// </summary>
    [Theory]
    [InlineData(true, 10, 3, 2, "0 1 0 2 10 3", true)]
    [InlineData(false, -4, 1, 1, "0 0 0 1 1 1", true)]
    [InlineData(false, 5, 2, 0, "0 0 0 0 5 2", true)]
    [InlineData(false, 5, 0, 4, "0 0 0 4 5 0", false)]
    public void Colours_read_back_and_nothing_runs_that_is_not_needed(bool tone, int brightness, int filter, int antiAlias, string state, bool post)
    {
        // The first Apply leaves the state of the defaults behind, which the second has to
        // replace.
        VelquorGraphics.Apply(true);
        Graphics.bloom = 0;
        Graphics.vignette = false;
        Graphics.toneColor = tone;
        Graphics.brightness = brightness;
        Graphics.colorFilter = filter;
        Graphics.antiAlias = antiAlias;

        VelquorGraphics.Apply(true);

        Assert.Equal(state, PostState());
        Assert.Equal((post, post, antiAlias == 4), (_camera.PostFx, OmbraPostFx.EnsureVolume().Running, _camera.Msaa));
    }

    /// <summary>
    /// The level alone does not remove the dark spot: level 2 without shadow quality keeps it and
    /// suppresses nothing. With quality, suppression is set up, and 10 casters leave the spot
    /// switched on for the characters without a real shadow; with 0 casters it is off.
    /// </summary>
    [Theory]
    [InlineData(0, 2, 10, 0, false)]
    [InlineData(1, 2, 0, 1, false)]
    [InlineData(2, 2, 10, 1, true)]
    [InlineData(3, 2, 0, 0, true)]
    [InlineData(2, 0, 0, 1, false)]
    public void A_character_keeps_its_dark_spot_unless_it_casts_a_real_shadow(int charShadow, int quality, int casters, int spots, bool suppresses)
    {
        // ApplyGame writes into this static object, so each case gets a new one.
        CQ7Base.s_Options = new __Options();
        Graphics.charShadow = charShadow;
        Graphics.shadowQuality = quality;
        Graphics.shadowCasters = casters;
        VelquorGraphics.ApplyGame();
        Assert.Equal((spots, suppresses), (CQ7Base.s_Options.iUseShadow, CQ7FXView.HostShadowSuppress25 != null));
    }

    [Fact]
    public void The_switch_of_the_effects_keeps_anti_aliasing_and_a_high_bloom()
    {
        (Graphics.bloom, Graphics.antiAlias) = (2, 0);
        VelquorGraphics.Apply(true);
        OmbraPostFx.Apply(true);
        // Switching on raises smoothing from 0 to 1 and keeps bloom at 2. Switching off clears
        // bloom, tone and vignette but leaves smoothing at 1.
        Assert.Equal("2 1 1 1 5 0", PostState());
        OmbraPostFx.Apply(false);
        Assert.Equal("0 0 0 1 5 0", PostState());
        Assert.Equal("", OmbraPostFx.State("g_other"));
    }

    [Fact]
    public void A_setting_that_the_engine_lacks_is_reported_once()
    {
        VelquorGraphics.SetField("rayTracing", true);
        // The second call with the same name must stay silent, or a setting applied again and
        // again would fill the log.
        VelquorGraphics.SetField("rayTracing", true);
        Assert.Single(Log, "[Velquor] QRP alanı yok: rayTracing");
    }

    private static string PostState() => string.Join(' ', s_PostKeys.Select(OmbraPostFx.State));
}
