using System.Globalization;
using System.Numerics;

namespace Velquor.View;

/// <summary>Turns what fingers do into the pointer, the buttons and the keys that the game knows, and into turns and steps in the world.</summary>
/// <remarks>
/// Each finger is one thing from the moment it touches down: on a window it is the left button, on the joystick it steers, and in
/// the world it becomes a tap, a long press or a turn of the camera.
/// </remarks>
public static partial class TouchInput
{
    private const string Arg = "-touch";
    private const string EnvVar = "VELQUOR_TOUCH";
    private const string LogVar = "VELQUOR_TOUCHLOG";

    private const double LongPressSec = 0.6;
    private const int PulseFrames = 3;

    // How many ticks a click of a button still lasts; the last one lets go.
    private static int s_LbPulse, s_RbPulse;

    /// <summary>Whether fingers play.</summary>
    public static bool Enabled { get; private set; }

    /// <summary>Whether the mouse is the one finger, on a device without a touch screen.</summary>
    public static bool Simulated
    {
        get => Input.Settings.MouseIsFinger;
        private set => Input.Settings = Input.Settings with { MouseIsFinger = value };
    }

    // Read by the game as those of a mouse
    public static bool LButton { get; private set; }
    public static bool RButton { get; private set; }

    /// <summary>The pointer that fingers move, on the game's screen.</summary>
    public static _POINT Cursor
    {
        get;
        set => (field, UiNative25.Tapped) = (value, null);
    }

    /// <summary>The frame in which somebody put the pointer to a place where it has to stay.</summary>
    public static int CursorLockFrame = -1;

    /// <summary>The joystick and the menu button.</summary>
    public static ITouchOverlay? Overlay;

    /// <summary>Keeps the overlay away also in the game.</summary>
    public static bool OverlayHidden;

    /// <summary>Whether taps in the world are clicks; else the game's own layer for fingers gets them.</summary>
    public static bool WorldTapClick = true;

    /// <summary>Whether the camera also follows fingers up and down.</summary>
    public static bool DragPitch = true;

    /// <summary>Whether the player plays in the world.</summary>
    public static bool InGameplay { get; private set; }

    // How often what happened
    public static int Taps { get; private set; }
    public static int LongPresses { get; private set; }
    public static int CameraDrags { get; private set; }
    public static int Pinches { get; private set; }

    /// <summary>Whether each finger is logged.</summary>
    public static bool Verbose { get; private set; }

    /// <summary>Finds out whether fingers play: by the device, the command line or the environment.</summary>
    public static void Init() => Init(Platform.CommandLine, Platform.Env);

    /// <summary>Follows the fingers; called once a frame, before the game.</summary>
    public static void Tick()
    {
        if (!Enabled)
            return;
        InGameplay = CGameProcedure.s_pProcActive is CGameProcMain { m_bLoadComplete: true } && CGameBase.s_pPlayer != null && !CUILoading.Ciziliyor25;
        Overlay?.SetVisible(InGameplay && !OverlayHidden && !UiHost.SettingsOpen);
        LButton = s_LbPulse < 1 ? s_UiFinger >= 0 : s_LbPulse-- > 1;
        RButton = s_RbPulse > 0 && s_RbPulse-- > 1;
        TickKeys();
        if (Simulated)
            SimulatedTouches();
        else
            RealTouches();
        TickGestures();
        TickDebug();
        if (InGameplay && JoystickActive)
            SteerToJoystick();
    }

    internal static void Init(ReadOnlySpan<string> commandLine, Func<string, string?> environment)
    {
        var asked = environment(EnvVar) is not (null or "" or "0");
        for (var i = 1; i < commandLine.Length; i++) // the first is the program
            asked |= commandLine[i].Equals(Arg, StringComparison.OrdinalIgnoreCase);
        Enabled = asked || MobileBoot.TouchPlatform;
        Simulated = Enabled && !MobileBoot.TouchPlatform;
        Verbose = MobileBoot.Config?.channel == "dev" || !string.IsNullOrEmpty(environment(LogVar));
        if (Enabled)
        {
            EngineLog.Info(string.Create(CultureInfo.InvariantCulture,
                $"Velquor: dokunmatik girdi {(Simulated ? "simülasyon (fare = parmak)" : "açık")}, kayma eşiği {Feel.FingerPixels:0} px"));
        }
    }

    // The game's screen has whole pixels.
    private static _POINT Client(Vector2 pixel)
    {
        var point = VirtualScreen.ScreenToClient(pixel.X, pixel.Y);
        return new _POINT((int)point.X, (int)point.Y);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_LbPulse = s_RbPulse = Taps = LongPresses = CameraDrags = 0;
        Pinches = 0;
        Enabled = Simulated = LButton = RButton = OverlayHidden = false;
        InGameplay = Verbose = false;
        Cursor = default;
        CursorLockFrame = -1;
        Overlay = null;
        WorldTapClick = true;
        DragPitch = true;
    }
}
