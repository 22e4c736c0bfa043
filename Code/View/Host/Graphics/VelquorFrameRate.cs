namespace Velquor.View;

/// <summary>
/// How many frames a second the client runs and shows: by the player's settings, the focus, the heat of the device and whether
/// anybody plays.
/// </summary>
public static class VelquorFrameRate
{
    /// <summary>Seconds without input until the client idles.</summary>
    public const double IdleSeconds = 5;

    public const int IdleFps = 20;

    /// <summary>The limit of a device with a touch screen for which none was chosen.</summary>
    public const int TouchFps = 60;

    /// <summary>How much smaller the picture is drawn while the client idles.</summary>
    public const float IdleScale = 0.5f;

    /// <summary>The limit of a device that gets hot.</summary>
    public const int ThermalFps = 30;

    private const int NoLimit = -1;
    private const int LowestBackgroundLimit = 5;

    // What the screen does while nobody touches it
    private const int NeverSleep = -1, SystemSleep = -2;

    private static bool s_focused = true;
    private static float s_brightness = -1;

    /// <summary>The limit of a desktop's window that has no focus; below 1 there is none.</summary>
    public static int BackgroundLimit { get; set; } = 15;

    /// <summary>The limit in use, -1 for none.</summary>
    public static int Effective { get; private set; } = NoLimit;

    /// <summary>Whether the procedure that shows stands still, as all do but the game itself.</summary>
    public static bool StaticScreen { get; private set; }

    /// <summary>Whether the client saves power because nobody touches it.</summary>
    public static bool Idle { get; private set; }

    /// <summary>Puts the frame rate into effect that counts now.</summary>
    public static void Apply()
    {
        if (VelquorBench.Busy)
        {
            Loop.VSync = 0;
            Loop.TargetRate = Effective = NoLimit;
            Loop.RenderEvery = 1;
            return;
        }
        var settings = VelquorSettings.Current;
        var limit = settings.frameLimit;
        var vsync = settings.vsync;
        if (s_focused || VelquorGraphics.Mobile)
        {
            if (limit < 1)
                limit = VelquorGraphics.Mobile ? TouchFps : NoLimit;
            if (settings.graphics is { autoResolution: true } && VelquorThermal.Level > 0)
                Cap(ThermalFps);
            if (Idle)
                Cap(IdleFps);
        }
        else
        {
            vsync = false;
            limit = BackgroundLimit < 1 ? NoLimit : Math.Max(LowestBackgroundLimit, BackgroundLimit);
        }
        Loop.VSync = vsync && !VelquorGraphics.Mobile ? 1 : 0;
        Loop.TargetRate = Effective = limit;
        Loop.RenderEvery = settings.powerSave && StaticScreen ? 2 : 1;

        void Cap(int most)
        {
            if (limit != NoLimit && limit <= most)
                return;
            limit = most;
            vsync = false;
        }
    }

    /// <summary>Finds out whether anybody plays; called once a frame while the game runs.</summary>
    public static void TickIdle() => TickIdle(Clock.Real);

    internal static void TickIdle(double now)
    {
        var maySave = (VelquorGraphics.Mobile || TouchInput.Simulated) && VelquorSettings.Current.powerSave
            && !StaticScreen && s_focused && !VelquorBench.Busy;
        SetIdle(maySave && now - LastInputTime(out var held) >= IdleSeconds && !held);
    }

    /// <summary>The window got or lost the focus.</summary>
    public static void SetFocus(bool focused)
    {
        if (s_focused == focused)
            return;
        s_focused = focused;
        if (!focused)
            SetIdle(false);
        Apply();
    }

    /// <summary>Another procedure of the game shows.</summary>
    public static void SetStaticScreen(bool isStatic)
    {
        if (StaticScreen == isStatic)
            return;
        StaticScreen = isStatic;
        if (VelquorGraphics.Mobile)
            AppWindow.SleepTimeout = isStatic ? SystemSleep : NeverSleep;
        if (isStatic)
            SetIdle(false);
        Apply();
    }

    /// <summary>When the player last did something, in the time of <see cref="Clock.Real"/>, and whether he holds anything now.</summary>
    internal static double LastInputTime(out bool held)
    {
        held = TouchInput.JoystickActive;
        var time = 0.0;
        if (TouchScreen.Current is { } screen)
        {
            time = Math.Max(time, screen.LastUpdate);
            held |= screen["press"] is { Value: > 0 };
        }
        if (Mouse.Current is { } mouse)
        {
            time = Math.Max(time, mouse.LastUpdate);
            held |= mouse.Left.Down || mouse.Right.Down;
        }
        if (Keyboard.Current is { } keyboard)
        {
            time = Math.Max(time, keyboard.LastUpdate);
            held |= keyboard.Any.Down;
        }
        return Math.Max(time, Gamepad.Current?.LastUpdate ?? 0);
    }

    internal static void SetIdle(bool idle)
    {
        if (Idle == idle)
            return;
        Idle = idle;
        VelquorDynamicResolution.SetIdleCap(idle ? IdleScale : 1);
        Dim(idle);
        Apply();
    }

    // Halves the brightness of the screen, where it is known, and gives it back.
    private static void Dim(bool dim)
    {
        if (dim && AppWindow.Brightness is > 0 and <= 1 and var brightness)
        {
            s_brightness = brightness;
            AppWindow.Brightness = brightness / 2;
        }
        else if (!dim && s_brightness > 0)
        {
            AppWindow.Brightness = s_brightness;
            s_brightness = -1;
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        s_focused = true;
        s_brightness = -1;
        BackgroundLimit = 15;
        Effective = NoLimit;
        StaticScreen = Idle = false;
    }
}
