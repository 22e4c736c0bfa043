using System.Collections;
using System.Globalization;
using System.Numerics;

namespace Velquor.View;

/// <summary>Hosts the game on the engine: starts it once its content is there, and runs it frame by frame until it ends.</summary>
/// <remarks>
/// The boot scene has the one host. The steps of its start stand in <c>TessunGame.Boot.cs</c>, those of a frame in
/// <c>TessunGame.Frame.cs</c>.
/// </remarks>
[Order(update: -100, late: -100)]
public sealed partial class TessunGame : Component
{
    /// <summary>The camera of the world; the scene's main camera unless the scene names another.</summary>
    public Camera? MainCamera;

    private bool _booted;

    /// <summary>The living host.</summary>
    public static TessunGame? Instance { get; private set; }

    /// <summary>A position of the pointer, in pixels of the client area, that counts instead of the real one.</summary>
    public static Vector2? DebugMouseClient;

    /// <summary>Mouse buttons that count as held.</summary>
    public static bool DebugLButton, DebugRButton;

    /// <summary>Keys that count as held, by scan code.</summary>
    public static readonly HashSet<int> DebugKeys = [];

    /// <summary>The connections; made by the start.</summary>
    public ZuNetHost? Net { get; private set; }

    /// <summary>The log-in server.</summary>
    public string GateHost { get; private set; } = LocalHost;

    /// <summary>The port of the log-in server; 0 for the usual one.</summary>
    public int GatePort { get; private set; }

    /// <summary>Whether the game started and has not ended; not whether this component is enabled.</summary>
    public new bool Running { get; internal set; }

    /// <summary>Why the game did not start; else empty.</summary>
    public string Error { get; private set; } = "";

    protected override void OnCreate()
    {
        Instance = this;
        VelquorPerfStats.ColdMark("awake");
        if (!Platform.Development && !AutoFlow25.Enabled && !Platform.CommandLine.Any(word => word is "-bench" or TourRun.Switch or "-verboselog"))
            EngineLog.Level = EngineLogLevel.Warn;
        Entity.Add<VelquorPerfHost>();
        Entity.Add<VelquorAppLifecycle>();
        VelquorPerfStats.HostInGame = IsInGame;
        VelquorPerfStats.HostColdStartDone = VelquorHardwareDetect.BeginValidation;
        CGameProcedure.s_bHostQuitting = false;
        OmbraChrVisual.s_UseVornuAssets = false;
        MainCamera ??= Camera.Main;
        CQ7Base.HostUserDir = static () => Files.Data;
        COffline2622Emoticon.HostCellHasPicture = EmoticonCellHasPicture;
        AppWindow.CloseAsked = () => Running && CHaldrethMain.OnClose();
    }

    protected override void OnStart()
    {
        EquivalenceRecorder.InitFromEnvironment();
        if (ContentUpdateScreen.ContentUsable)
            StartGame();
        else
            Run(StartOnceUsable());
    }

    private IEnumerator StartOnceUsable()
    {
        yield return ContentUpdateScreen.WaitContent();
        StartGame();
    }

    private void StartGame()
    {
        VelquorPerfStats.ColdMark("icerik hazir");
        string? reason = null;
        try
        {
            Running = Boot();
        }
        catch (Exception e)
        {
            Error = e.ToString();
            reason = e.Message;
        }
        VelquorPerfStats.ColdMark("boot");
        if (Running)
        {
            if (!AppWindow.Focused)
                OnFocus(false); // the game hears of changes only
            Run(TellFirstFrame());
            return;
        }
        EngineLog.Error($"Velquor boot failed: {Error}\nThe step was \"{_step}\".");
        if (!ContentUpdateScreen.IsFatal)
            HostErrorScreen.Show(reason);
    }

    private static bool IsInGame() => CGameProcedure.s_pProcActive is CGameProcMain && CGameBase.s_pPlayer is { m_InfoBase.iLevel: > 0 };

    private static IEnumerator TellFirstFrame()
    {
        yield return Wait.EndOfFrame;
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture, $"Velquor: first frame after {Clock.Real:0.00} s"));
        while (CGameProcLogIn_1298.OfflineIntroRunning) // which may ask for the language first
            yield return null;
        if (LostSettings.TakeNotice() is { } notice)
            CGameProcedure.MessageBoxPost(notice, Q7Lang.L("Settings", "Ayarlar"), Q7UIDef.MB_OK);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        DebugMouseClient = null;
        DebugLButton = DebugRButton = false;
        DebugKeys.Clear();
    }
}
