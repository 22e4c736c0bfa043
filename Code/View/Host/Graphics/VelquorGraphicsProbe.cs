/*
 * Answers three questions about a setting key as text: what engine and game hold now, what the
 * player's record asks for, and which Option.ini entry mirrors it. Runtime and Expected are
 * compared as strings, so a limit, a rounding or a text form changed for a key in one of them
 * usually has to change in the other. Nothing is stored here, since each call reads the current
 * record and the live state again. The small helpers at the end give both sides one way of writing
 * switches, shares and numbers.
 */
using System.Globalization;

namespace Velquor.View;

/// <summary>
/// Compares the graphics settings with what engine and game really do, for whoever tests them. Keys are "g_" and the name of the
/// setting; after <see cref="VelquorGraphics.Apply"/> both answers for a key are the same text, which is empty for an unknown one.
/// </summary>
public static class VelquorGraphicsProbe
{
    /// <summary>
    /// "on" stands for any level above zero where the live side knows only a switch: weaponFx 1 and
    /// 2 both give "on". Off is the same text as a zero or a false from Text, so an arm may return
    /// Off where the other side formats a number.
    /// </summary>
    private const string On = "on", Off = "0";
    /// <summary>
    /// The lower bounds and the share that Expected reckons with. A render share of 0.25 is raised
    /// to 0.3 and gives "30". Small objects at view distance 400 and objectDist 100 give 400 * 0.35
    /// = 140, while objectDist 25 gives 35, which is raised to 60.
    /// </summary>
    private const float LeastRenderScale = 0.3f, NearestSmall = 60, SmallShare = 0.35f;

    /// <summary>What a setting has brought about.</summary>
    public static string Runtime(string key) => key switch
    {
        "g_weather" => Percent(WeatherSystem.RateScale),
        "g_telemetry" => Text(G.telemetry),
        "g_cloth" => !CloakCloth.Enabled ? Off : CloakCloth.MaxCount switch { <= 10 => "1", <= 20 => "2", _ => "3" },
        "g_fxPreload" => Text(CQ7FXMgr.s_bSkillFxPreload25),
        "g_weaponFx" => CQ7CPlug.s_bRenderFX25 ? On : Off,
        "g_brightness" or "g_bloom" or "g_vignette" or "g_toneColor" or "g_colorFilter" or "g_antiAlias" => OmbraPostFx.State(key),
        "g_renderScale" => Percent(Setting("renderScale")),
        "g_previewScale" => Text(OmbraUIChrCameras.Supersample),
        "g_addLights" => Text(Setting("addLights")),
        "g_viewDist" => CQ7Base.s_Options is { } options ? Text(options.iViewDist) : "",
        "g_fxResolution" => Text(FxHalfRes.Enabled),
        "g_perfHud" => Text(VelquorPerfHost.OverlayMode),
        "g_shadowQuality" => ShadowQuality(),
        "g_aniso" => Graphics.Aniso > 0 ? On : Off,
        "g_nameDistance" => Text(CPlayerBase.s_fNameDistance25),
        "g_upscaler" => Text(Setting("upscaler")),
        "g_bgFrameLimit" => Text(VelquorFrameRate.BackgroundLimit),
        "g_targetFx" => Text(CGameProcMain.s_bOfflineTargetFx),
        "g_autoResolution" => Text(G.autoResolution),
        "g_charShadow" => CQ7Base.s_Options is { } options ? Text(options.iUseShadow) : "",
        "g_cinematic" => Text(Ssao()),
        "g_shadowDistance" => Text(Math.Max(0, Setting("shadowDistance"))),
        "g_objectDist" => ObjectDistance(),
        "g_earthquake" => Text(CGameProcMain.s_bOfflineEarthquake),
        "g_playerMotion" => Text(G.playerMotion),
        _ => "",
    };

    /// <summary>What the player's settings ask for.</summary>
    public static string Expected(string key)
    {
        // The cinematic mode is asked for once because it replaces the shadow distance, raises the
        // shadow quality and counts as sun shadows for the dark spots, whatever the record says
        // about shadows.
        var (g, cinematic) = (G, VelquorGraphics.CinematicOn(G));
        // An arm with "when cinematic" has to stand before the plain arm of the same key, which
        // takes all that is left. Without the mode, a touch device gets at most shadow quality 2,
        // so a stored 3 is expected as "2"; with it, that cut is not made.
        return key switch
        {
            "g_weather" => Text(Math.Clamp(g.weather, 0, 100)),
            "g_telemetry" => Text(g.telemetry),
            "g_cloth" => Text(g.cloth),
            "g_fxPreload" => Text(g.fxPreload),
            "g_weaponFx" => g.weaponFx > 0 ? On : Off,
            "g_brightness" => Text(Math.Clamp(g.brightness, 1, 10)),
            "g_bloom" => Text(g.bloom),
            "g_vignette" => Text(g.vignette),
            "g_toneColor" => Text(g.toneColor),
            "g_colorFilter" => Text(g.colorFilter),
            "g_antiAlias" => Text(OmbraPostFx.EffectiveAntiAlias(g)),
            "g_renderScale" => Percent(Math.Max(LeastRenderScale,
                Math.Clamp(g.renderScale, 50, 100) / 100f * VelquorDynamicResolution.Multiplier * VelquorGraphics.MobilYuzey86())),
            "g_previewScale" => g.previewScale < 2 ? "1" : "2",
            "g_addLights" => Text(g.addLights),
            "g_viewDist" => Text(ViewDistance(g)),
            "g_fxResolution" => Text(g.fxResolution == 1),
            "g_perfHud" => Text(g.perfHud),
            "g_shadowQuality" when cinematic => Text(Math.Max(g.shadowQuality, VelquorGraphics.CinematicShadowQuality)),
            "g_shadowQuality" => Text(Mobile ? Math.Min(g.shadowQuality, 2) : g.shadowQuality),
            "g_aniso" => g.aniso < 1 ? Off : On,
            "g_nameDistance" => Text(Math.Clamp(g.nameDistance, 16, 64)),
            "g_upscaler" => Text(g.upscaler == 1),
            "g_bgFrameLimit" => Text(g.bgFrameLimit),
            "g_targetFx" => Text(g.targetFx),
            "g_autoResolution" => Text(g.autoResolution),
            "g_charShadow" => Text(HasDarkSpots(g, g.shadowQuality > 0 || cinematic)),
            "g_cinematic" => Text(cinematic),
            "g_shadowDistance" when cinematic => Text(VelquorGraphics.CinematicShadowDistance),
            "g_shadowDistance" => g.shadowQuality == 0 ? Off : Text(Math.Clamp(g.shadowDistance, 20, 100)),
            "g_objectDist" => Text(Math.Max(NearestSmall, ViewDistance(g) * SmallShare * Math.Clamp(g.objectDist, 25, 100) / 100)),
            "g_earthquake" => Text(g.earthquake),
            "g_playerMotion" => Text(g.playerMotion),
            _ => "",
        };
    }

    /// <summary>Where Option.ini has the setting too, and with which value; null for one that is not there.</summary>
    public static (string Section, string Key, string Value)? IniMirror(string key) => key switch
    {
        "g_weaponFx" => ("WeaponEffect", "EffectVisible", Text(G.weaponFx > 0)),
        "g_brightness" => ("Graphic2", "Bright", Text(Math.Clamp(G.brightness, 1, 10))),
        "g_viewDist" => ("ViewPort", "Distance", Text(G.viewDist)),
        "g_aniso" => ("Graphic2", "Filter", Text(G.aniso > 0)),
        "g_colorFilter" => ("Graphic2", "ColorFilter", Text(G.colorFilter)),
        "g_targetFx" => ("TargetFx", "Use", Text(G.targetFx)),
        "g_charShadow" => ("Shadow", "Use", Text(G.charShadow > 0)),
        "g_earthquake" => ("EarthQuake", "Use", Text(G.earthquake)),
        _ => null,
    };

    /// <summary>Whether corners are shaded, as only the cinematic mode does.</summary>
    public static bool Ssao() => Graphics.Get("ssao") is true;

    /// <summary>
    /// The mark only quiets the compiler: before the settings are loaded this is null, and reading
    /// a field of it throws. Ask for keys only after loading.
    /// </summary>
    private static VelquorGraphicsSettings G => VelquorGraphics.G!;

    private static bool Mobile => VelquorGraphics.Mobile;

    /// <summary>
    /// Objects are reckoned from this limited distance too, not from the stored one. IniMirror
    /// gives the stored number instead, as that is what MirrorToIni writes.
    /// </summary>
    private static int ViewDistance(VelquorGraphicsSettings g) => Math.Clamp(g.viewDist, VelquorGraphics.ViewMin86, VelquorGraphics.ViewMax86);

    // Nobody has a dark spot when everybody casts a real shadow.
    private static bool HasDarkSpots(VelquorGraphicsSettings g, bool sunShadows) =>
        g.charShadow > 0 && (g.charShadow == 1 || !sunShadows || g.shadowCasters > 0);

    /// <summary>
    /// Works the level back from two live values. Without a shadow distance there are no shadows,
    /// whatever the map size. Sizes are tested from the largest down, as a big one passes the lower
    /// bounds too: 4096 gives "4", 2048 "3", 1024 "2", and anything smaller above zero "1".
    /// </summary>
    private static string ShadowQuality() =>
        Setting("shadowDistance") <= 0 ? Off : Setting("shadowMap") switch { <= 0 => Off, > 4095 => "4", > 2047 => "3", > 1023 => "2", _ => "1" };

    /// <summary>
    /// Empty while there is no game, no living camera or no such layer; Expected gives a number
    /// even then, so the two agree only once the camera exists. The layer's number is the index
    /// into the cull distances, hence the test for a negative one.
    /// </summary>
    private static string ObjectDistance() =>
        TessunGame.Instance?.MainCamera is { Alive: true } camera && Layers.Find(VelquorWorldRules.LayerSmall) is >= 0 and var layer
            ? Text(camera.CullDistances[layer]) : "";

    /// <summary>
    /// The engine hands out values of several types. Convert turns a bool into 1 or 0 and null into
    /// 0, so a switch can be compared with Text(bool); text that is no number throws.
    /// </summary>
    private static float Setting(string name) => Convert.ToSingle(Graphics.Get(name), CultureInfo.InvariantCulture);

    /// <summary>
    /// The rounding in Text removes what float arithmetic leaves over, so a share of 0.9 reads
    /// "90".
    /// </summary>
    private static string Percent(float share) => Text(share * 100);

    /// <summary>
    /// The same texts as for the numbers 1 and 0, so a switch on one side matches a number on the
    /// other, as with g_charShadow.
    /// </summary>
    private static string Text(bool on) => on ? "1" : "0";

    /// <summary>
    /// Whole numbers come here too, turned into float. Halves go to the even neighbour, so 62.5
    /// gives "62"; the invariant culture keeps the text independent of the machine's language.
    /// </summary>
    private static string Text(float number) => MathF.Round(number).ToString(CultureInfo.InvariantCulture);
}
