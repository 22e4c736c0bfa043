/*
 * Turns the graphics settings into camera switches and the values of one shared effects volume,
 * and reads them back from there. Apply works out the anti-aliasing level, sets IsOn, then the
 * camera, and fills the volume only if some effect needs it. State goes the other way and rebuilds
 * a setting's number from the live objects, so the values that SetEffects writes and the limits
 * that State tests must change together. The volume is made on first need, outlives scenes and is
 * destroyed by Reset.
 */
using System.Globalization;

namespace Velquor.View;

/// <summary>Puts the graphics settings for bloom, colours and anti-aliasing on the main camera and on one volume of effects.</summary>
public static class OmbraPostFx
{
    public const float BloomThreshold = 1, BloomClamp = 2;

    // The levels of anti-aliasing; 0 is none.
    private const int Fast = 1, SmoothMedium = 2, SmoothHigh = 3, Multisampled = 4, SmoothMultisampled = 5;

    private const int Warm = 1, Cool = 2, Sepia = 3;
    private const int NeutralBrightness = 5, Brightest = 10, Quarter = 4, Half = 2;
    private const float ExposureStep = 0.15f, ToneExposure = 0.15f, ToneContrast = 8, ToneSaturation = 10, SepiaSaturation = -60;

    private static PostVolume? s_Volume;

    /// <summary>Whether bloom is on, and with it a picture that can be brighter than white.</summary>
    public static bool IsOn
    {
        get => CQ7FXView.HostPostFxOn;
        private set => CQ7FXView.HostPostFxOn = value;
    }

    /// <summary>
    /// The scene's main camera steps in when there is no host, or its camera is unset or no longer
    /// alive.
    /// </summary>
    private static Camera? WorldCamera => TessunGame.Instance?.MainCamera is { Alive: true } camera ? camera : Camera.Main;

    /// <summary>
    /// A volume that is not running counts as none, so State then reports bloom, tone and vignette
    /// as 0 and brightness as neutral.
    /// </summary>
    private static PostVolume? ActiveVolume => s_Volume is { Running: true } ? s_Volume : null;

    /// <summary>The level of anti-aliasing that holds: the cinematic mode asks for a high one.</summary>
    public static int EffectiveAntiAlias(VelquorGraphicsSettings graphics) =>
        VelquorGraphics.CinematicOn(graphics) ? Math.Max(graphics.antiAlias, SmoothHigh) : graphics.antiAlias;

    /// <summary>Switches the effects on or off in the current settings. Switching off leaves the anti-aliasing.</summary>
    public static void Apply(bool on)
    {
        if (VelquorGraphics.G is not { } graphics)
            return;
        // Switching on keeps a stronger bloom: 2 stays 2, 0 becomes 1. Switching off forgets the
        // level.
        graphics.bloom = on ? Math.Max(graphics.bloom, 1) : 0;
        graphics.toneColor = graphics.vignette = on;
        if (on && graphics.antiAlias == 0)
            graphics.antiAlias = Fast;
        Apply(graphics);
    }

    public static void Apply(VelquorGraphicsSettings graphics)
    {
        // Cinematic mode lifts levels 0 to 2 to 3, while 4 and 5 stay.
        var level = EffectiveAntiAlias(graphics);
        // Level 4 is multisampling alone, so its mode is Off and does not by itself call for post
        // effects; level 5 adds Smaa to it.
        var mode = level switch { Fast => AntiAlias.Fxaa, SmoothMedium or SmoothHigh or SmoothMultisampled => AntiAlias.Smaa, _ => AntiAlias.Off };
        IsOn = graphics.bloom > 0;
        var post = IsOn || Grades(graphics) || graphics.vignette || mode != AntiAlias.Off;
        if (WorldCamera is { } camera)
        {
            camera.Hdr = IsOn;
            camera.StopNaN = IsOn;
            camera.Msaa = level >= Multisampled;
            camera.PostFx = post;
            (camera.AntiAlias, camera.AntiAliasQuality) = (mode, level == SmoothMedium ? AntiAliasQuality.Medium : AntiAliasQuality.High);
        }
        if (IsOn)
            VelquorGraphics.SetField("hdr", true);
        // With no effect wanted no volume is made; one from before keeps its values and is only
        // deactivated below.
        if (post)
            SetEffects(EnsureVolume(), graphics);
        s_Volume?.Entity.Active = post;
    }

    /// <summary>Makes the volume when there is none yet.</summary>
    public static PostVolume EnsureVolume()
    {
        if (s_Volume)
            return s_Volume;
        // It must survive a change of scene, or the effects would go with the scene in which they
        // were first applied.
        s_Volume = new Entity("Velquor PostFx Volume") { KeepAcrossScenes = true }.Add<PostVolume>();
        s_Volume.Priority = 100;
        // Threshold, Scatter and Clamp keep these values, as do the vignette's two numbers;
        // SetEffects overwrites the rest on each Apply that needs the volume.
        s_Volume.Bloom = new PostBloom { Active = true, Threshold = BloomThreshold, Intensity = 0.45f, Scatter = 0.65f, Clamp = BloomClamp };
        s_Volume.Tone = new PostTone { Active = true };
        s_Volume.Color = new PostColor { Active = true, Exposure = ToneExposure, Contrast = ToneContrast, Saturation = ToneSaturation };
        s_Volume.Vignette = new PostVignette { Active = true, Intensity = 0.2f, Smoothness = 0.45f };
        return s_Volume;
    }

    /// <summary>A setting as the camera and the volume really have it; empty for a key that is none of theirs.</summary>
    public static string State(string key)
    {
        var volume = ActiveVolume;
        var color = volume?.Color is { Active: true } active ? active : null;
        // The order of the colour filter's tests matters: Sepia also has a blue below 0.9 and
        // would pass for Warm, so its saturation of -60 is tested first. Bloom is told by its
        // downscale, so any level above 2 reads back as 2.
        int? value = key switch
        {
            "g_bloom" => volume?.Bloom is not { Active: true } bloom ? 0 : bloom.Downscale == Quarter ? 1 : 2,
            "g_toneColor" => volume is { Tone.Active: true } ? 1 : 0,
            "g_vignette" => volume is { Vignette.Active: true } ? 1 : 0,
            "g_antiAlias" => WorldCamera is { } camera ? AntiAliasOf(camera) : null,
            "g_brightness" => color == null ? NeutralBrightness : BrightnessOf(color, volume!.Tone.Active),
            "g_colorFilter" => color switch { { Saturation: <= -50 } => Sepia, { Filter.B: < 0.9f } => Warm, { Filter.R: < 0.9f } => Cool, _ => 0 },
            _ => null,
        };
        return value?.ToString(CultureInfo.InvariantCulture) ?? "";
    }

    /// <summary>
    /// Brightness or a filter needs the colour effect even with toning off; SetEffects then leaves
    /// contrast at 0.
    /// </summary>
    private static bool Grades(VelquorGraphicsSettings graphics) =>
        graphics.toneColor || graphics.brightness != NeutralBrightness || graphics.colorFilter != 0;

    private static void SetEffects(PostVolume volume, VelquorGraphicsSettings graphics)
    {
        var bloom = volume.Bloom;
        var color = volume.Color;
        var toned = graphics.toneColor;
        // Reads the IsOn that Apply has just set, so Apply must set it before coming here.
        bloom.Active = IsOn;
        volume.Tone.Active = toned;
        color.Active = Grades(graphics);
        volume.Vignette.Active = graphics.vignette;
        (bloom.Intensity, bloom.Downscale, bloom.MaxIterations) = graphics.bloom < 2 ? (0.3f, Quarter, 4) : (0.45f, Half, 6);
        // Each step from 5 is worth 0.15: brightness 7 with toning gives 0.15 + 2 * 0.15 = 0.45,
        // and 0 is clamped to 1, which gives -0.6 without toning.
        color.Exposure = (toned ? ToneExposure : 0) + (Math.Clamp(graphics.brightness, 1, Brightest) - NeutralBrightness) * ExposureStep;
        color.Contrast = toned ? ToneContrast : 0;
        color.Saturation = graphics.colorFilter == Sepia ? SepiaSaturation : toned ? ToneSaturation : 0;
        color.Filter = graphics.colorFilter switch
        {
            Warm => new Color(1, 0.93f, 0.82f),
            Cool => new Color(0.85f, 0.93f, 1),
            Sepia => new Color(1, 0.9f, 0.75f),
            _ => Color.White,
        };
    }

    /// <summary>
    /// Undoes the sum in SetEffects, so toned must match what was applied: 0.45 with toning is 0.3
    /// / 0.15 = 2 steps, hence 7. Rounding absorbs the float error that a plain cast would cut to a
    /// step less.
    /// </summary>
    private static int BrightnessOf(PostColor color, bool toned) =>
        (int)MathF.Round((color.Exposure - (toned ? ToneExposure : 0)) / ExposureStep) + NeutralBrightness;

    /// <summary>
    /// The sample count is tested first, because level 4 leaves the camera's mode Off and would
    /// otherwise read as 0. Fxaa and Smaa count only while the camera's post effects are on.
    /// </summary>
    private static int AntiAliasOf(Camera camera) => (Graphics.Get("msaa"), camera) switch
    {
        ( > 3, _) => SmoothMultisampled,
        (2, _) => Multisampled,
        (_, { PostFx: false } or { AntiAlias: AntiAlias.Off }) => 0,
        (_, { AntiAlias: AntiAlias.Fxaa }) => Fast,
        _ => camera.AntiAliasQuality == AntiAliasQuality.Medium ? SmoothMedium : SmoothHigh,
    };

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        // IsOn is stored in CQ7FXView, so dropping the volume would not clear it.
        s_Volume?.Entity.Destroy();
        (s_Volume, IsOn) = (null, false);
    }
}
