/*
 * Turns the player's settings into CQ7Base.s_Options and a few static settings of other classes.
 * Init calls ReadOptions with the settings it was given, or with those that LoadOptions reads from
 * Option.ini. This must come before CreateMainWindow, which takes the window's style and size from
 * the result.
 */
namespace Velquor.Core;

// The player's options that must be known before anything is loaded.
public static partial class CHaldrethMain
{
    public const int MOUSE_SENSITIVITY_MIN = 25;
    public const int MOUSE_SENSITIVITY_MAX = 400;
    public const int MOUSE_SENSITIVITY_DEFAULT = 100;

    /// <summary>How large the host shows the game; null leaves it to the options.</summary>
    public static Func<_SIZE>? HostGetViewSize;

    /// <summary>How far the camera turns with the mouse, in per cent.</summary>
    public static int s_iMouseSensitivity = MOUSE_SENSITIVITY_DEFAULT;

    private static CIni LoadOptions() => CIni.Read(CQ7Base.UserDirGet() + "Option.ini");

    private static void ReadOptions(CIni ini)
    {
        // A missing key gets the default in its call, and that is clamped like any other value:
        // without a Distance, 512 becomes 500. A ColorDepth other than 16 counts as 32.
        var options = CQ7Base.s_Options = new __Options
        {
            iTexLOD_Chr = Between(0, 1, ini.GetInt("Texture", "LOD_Chr", 0)),
            iTexLOD_Shape = Between(0, 1, ini.GetInt("Texture", "LOD_Shape", 0)),
            iTexLOD_Terrain = Between(0, 1, ini.GetInt("Texture", "LOD_Terrain", 0)),
            iUseShadow = ini.GetInt("Shadow", "Use", 1),
            iViewWidth = ini.GetInt("ViewPort", "Width", 1024),
            iViewHeight = ini.GetInt("ViewPort", "Height", 768),
            iViewColorDepth = ini.GetInt("ViewPort", "ColorDepth", 32) == 16 ? 16 : 32,
            iViewDist = Between(100, 500, ini.GetInt("ViewPort", "Distance", 512)),
            iEffectSndDist = Between(20, 48, ini.GetInt("Sound", "Distance", 48)),
            bSndBgmEnable = ini.GetBool("Sound", "Bgm", true),
            bSndEffectEnable = ini.GetBool("Sound", "Effect", true),
            bWindowMode = ini.GetBool("Screen", "WindowMode", false),
            bVSyncEnabled = ini.GetBool("Screen", "VSyncEnabled", true),
        };
        options.bSndEnable = options.bSndBgmEnable || options.bSndEffectEnable;
        // These widths fix the height, whatever the settings say: 1280 by 720 becomes 1280 by
        // 1024. Other widths, such as 1440, keep the height that was read.
        options.iViewHeight = options.iViewWidth switch
        {
            1024 or 1366 => 768,
            1280 => 1024,
            1600 => 1200,
            1920 => 1080,
            _ => options.iViewHeight,
        };
        // Comes last, so that the host's size overrides both the settings and the fixed heights.
        // Without a hook, or with a side of zero or less, nothing changes.
        if (HostGetViewSize?.Invoke() is { cx: > 0, cy: > 0 } size)
            (options.iViewWidth, options.iViewHeight) = (size.cx, size.cy);

        CGameProcMain.s_bOfflineTargetFx = ini.GetBool("Effect", "TargetFx", true);
        CGameProcMain.s_bOfflineEarthquake = ini.GetBool("Effect", "EarthQuake", true);
        SealCodeTexts.ReadSetting(ini);
        Q7Lang.SetLanguage(Q7Lang.ParseCode(ini.GetString("Velquor", "Language", "TR")));
        s_iMouseSensitivity = Between(MOUSE_SENSITIVITY_MIN, MOUSE_SENSITIVITY_MAX,
            ini.GetInt("Velquor", "MouseSensitivity", MOUSE_SENSITIVITY_DEFAULT));
    }

    private static int Between(int least, int most, int value) => Math.Clamp(value, least, most);

    [Reset(Lifetime.Client)]
    private static void ResetOptionsStatics() => s_iMouseSensitivity = MOUSE_SENSITIVITY_DEFAULT;

    /// <summary>
    /// Has a longer lifetime than the sensitivity: Shutdown ends the client's lifetime, while the
    /// hook belongs to the host.
    /// </summary>
    [Reset(Lifetime.Host)]
    private static void ResetOptionsHooks() => HostGetViewSize = null;
}
