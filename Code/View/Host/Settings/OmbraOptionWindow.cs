namespace Velquor.View;

/// <summary>The host's side of the game's options: their file, and the window and sound that the start takes from it.</summary>
public static partial class OmbraOptionWindow
{
    private static bool s_bHooks;

    // As the file has them, and as the player changed them since
    public static int IniWidth { get; private set; } = 1024;
    public static int IniHeight { get; private set; } = 768;
    public static bool IniWindowMode { get; private set; }
    public static bool IniVSync { get; set; } = true;

    /// <summary>How large the game's windows show, in per cent.</summary>
    public static int UIScalePercent { get; internal set; } = 100;

    public static string IniPath => Path.Combine(VelquorSettings.UserDataDir, "Option.ini");

    /// <summary>Opens the options window of the game.</summary>
    public static void Open() => CUIOption.Open();

    /// <summary>Reads the option file, which is made when it is missing.</summary>
    public static CIni LoadOptionIni()
    {
        InstallHooks();
        if (!File.Exists(IniPath) && !COptionDlg.SaveOptionIni(new __GameOption(), IniPath))
            EngineLog.Warn("Velquor: cannot create " + IniPath);
        var ini = new CIni();
        if (!ini.LoadFile(IniPath) && File.Exists(IniPath))
            LostSettings.Add(IniPath);

        IniWidth = ini.GetInt("ViewPort", "Width", 1024);
        IniHeight = ini.GetInt("ViewPort", "Height", 768);
        IniWindowMode = ini.GetBool("Screen", "WindowMode", false);
        // That of the settings is what holds: a start option has changed it, or a run in safe mode has kept only the other.
        IniVSync = VelquorSettings.Current.vsync;
        if (ini.GetBool("Screen", "VSyncEnabled", true) != IniVSync)
            ini.SetForRun("Screen", "VSyncEnabled", IniVSync ? 1 : 0);
        UIScalePercent = Math.Clamp(COptionDlgOffline.ReadUIScale(ini), 60, 100);
        CHudPos25.s_bFrameEnabled25 = ini.GetInt("Velquor", "HudSafeFrame", 0) == 1;
        OverrideSound(ini);
        return ini;
    }

    /// <summary>Lets the game's options windows reach the host.</summary>
    public static void InstallHooks()
    {
        if (s_bHooks)
            return;
        s_bHooks = true;
        COptionDlg.HostEnumDisplaySettings = EnumDisplayModes;
        COptionDlg.HostWindowSize = WindowSize;
        CUIOption.HostIniPath = static () => IniPath;
        CUIOption.HostApplyScreen = TakeScreen;
        CUIOption.HostSetUIScale = static percent => UIScalePercent = percent;
        COption25.HostSetFrameRate = static framesPerSecond =>
        {
            VelquorGraphics.TakeFrameOption(framesPerSecond);
            VelquorFrameRate.Apply();
        };
    }

    /// <summary>Puts into effect what the options say of the start, once the game has started.</summary>
    public static void ApplyBootSettings()
    {
        ApplyScreen(IniWindowMode, IniWidth, IniHeight, IniVSync);
        COption25.Load(IniPath);
        COption25.ApplyBoot();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_bHooks = IniWindowMode = false;
        IniWidth = 1024;
        IniHeight = 768;
        IniVSync = true;
        UIScalePercent = 100;
    }
}
