/*
 * Starts the game by running a fixed list of named steps, one after another on the calling thread.
 * A step made from a plain action counts as successful once it returns; one that gives false ends
 * the start, and OpenContent and StartClient leave the reason in Error. The order carries
 * dependencies: content is bound before the icon is read from it, and servers are chosen before
 * the connection copies them. The core itself starts only after the hooks it calls back through
 * have been set, and what needs a started client follows it.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;

namespace Velquor.View;

// The start of the game: what the core needs of the engine is installed, then the core starts.
public sealed partial class TessunGame
{
    /// <summary>
    /// Used only when neither a start option nor a boot configuration is there to name a server.
    /// </summary>
    private const string LocalHost = "127.0.0.1";
    /// <summary>
    /// Serves the log line in OpenNet alone; GatePort itself stays 0 when no port was chosen, and
    /// is passed on so.
    /// </summary>
    private const int UsualLoginPort = 15100;

    /// <summary>
    /// The step begun last. It is not cleared at the end, so after a failure it still names the
    /// place where the start stopped.
    /// </summary>
    private string _step = "";

    /// <summary>The steps of the start, in the order in which they run.</summary>
    private BootStep[] Steps() =>
    [
        new("client log and hang watchdog", InitLog),
        new("textures, pictures, fonts and clock", OmbraHostHooks.Install),
        new("sound", AudioSystem.Install),
        new("looks of characters", static () => OmbraChrVisual.Install(null)),
        new("sky", static () => { SkyLighting.Install(); }),
        new("looks of static shapes", OmbraShapeVisual.Install),
        new("camera rig", () => CameraRig.Install(Entity)),
        new("content", OpenContent),
        new("icon of the window", ShowIcon),
        new("files of the player's older installation", MigrateUserFiles),
        new("log of what is read", static () => { ContentReadLog.Install(ContentReadLog.LabelFromEnvironment()); }),
        new("texts in the player's language", VelquorLocalization.Install),
        new("addresses of the servers", ChooseServers),
        new("web pages, screenshots and step-wise work", InstallServices),
        new("connections", OpenNet),
        new("remembered log-in", RememberLogIn),
        new("log-in by itself, for developers", LogInByItself),
        new("keyboard, mouse and touch", InstallInput),
        new("pointer and focus", InstallPointer),
        new("terrain", InstallTerrain),
        new("baked zones", ZoneBakeHost.Install),
        new("typed text", ListenToKeyboard),
        new("options", static () => CHaldrethMain.HostOpenOptions = OmbraOptionWindow.Open),
        new("friends list", static () => CUIFriends.s_szFriendsDir = UserFiles.DataFolder()),
        new("scenes of the zones", FollowScenes),
        new("size of the game's screen", static () => CHaldrethMain.HostGetViewSize = OmbraUIScale.BootViewSize),
        new("drawing of the windows", UiOverlayRenderer.InstallSink),
        new("windows of the engine", () => UiHost.Ensure(Entity, Layers.Gui).EnsureNativeSet()),
        new("the game itself", StartClient),
        new("settings of screen, frame rate and graphics", ApplySettings),
        new("joystick for fingers", AddJoystick),
        new("place of the game's screen in the window", OmbraUIScale.Tick),
        new("marks of the drawing", InstallRenderMarks),
        new("effects in the world", () => { FxPlayer.Install(Entity, MainCamera); }),
        new("labels in the world", () => { WorldOverlay.Install(Entity, MainCamera); }),
        new("world camera", PrepareCamera),
        new("lights of the world", () => { Entity.Add<OmbraDeviceLights>(); }),
        new("the hero in sight", () => Entity.Add<HeroSight>().Follow(MainCamera)),
        new("what the windows draw", () => Entity.Add<UiOverlayRenderer>().Install(MainCamera)),
    ];

    /// <summary>Starts the game; false, with <see cref="Error"/>, when it cannot start.</summary>
    private bool Boot()
    {
        foreach (var step in Steps())
        {
            // Name and mark are set before the step runs, so a hang or an exception inside it is
            // put down to this step and not to the one before.
            _step = step.Name;
            HangWatchdog.Mark("boot: " + _step);
            // An exception is not caught here: it leaves Boot with _booted unset, just as a false
            // result does.
            if (!step.Run())
                return false;
        }
        // Reached only when no step has refused, so _booted stands for a complete start.
        return _booted = true;
    }

    private bool OpenContent()
    {
        if (ContentSourceSelect.Create(out var error) is not { } source)
        {
            // The error goes both to Error, for the caller of Boot, and to a screen of the host,
            // because the game's own windows are not set up yet at this step.
            Error = error;
            ContentUpdateScreen.ShowError("İçerik açılamadı", error);
            return false;
        }
        // Steps further down, such as ShowIcon, load through the bound source, so this must come
        // before them.
        ContentSource.Bind(source);
        return true;
    }

    private static void MigrateUserFiles()
    {
        var folder = CQ7Base.UserDirGet();
        // The older folder may be null when there is no such installation. The pattern names the
        // count only when it is above zero, so a start that copies nothing logs nothing.
        if (UserFiles.Migrate(LegacyUserFilesDir(Path.Combine(Assets.Folder, "..")), folder) is > 0 and var copied)
            EngineLog.Info($"Velquor: {copied} kullanıcı dosyası eski veri kökünden {folder} altına kopyalandı");
    }

    /// <summary>The folder of the player's files in an older installation, null when there is none.</summary>
    internal static string? LegacyUserFilesDir(string program) =>
        new[] { Path.Combine(program, "ZUData", "2525"), Path.Combine(program, "..", "ZUData", "2525") }
            .Select(Path.GetFullPath).FirstOrDefault(Directory.Exists);

    /// <summary>
    /// Must run before OpenNet, which copies GateHost and GatePort into the connection when it
    /// creates it.
    /// </summary>
    private void ChooseServers()
    {
        (GateHost, GatePort, CGameBase.s_szSiteUrl) = Servers(CommandArg, MobileBoot.Config);
        if (CommandArg("alpha-coalesce") == "0")
            CQ7AlphaPrimitiveManager.s_bCoalesce25 = false;
    }

    /// <summary>The log-in server, its port (0 for the usual one) and the web site, by the start options and the boot configuration.</summary>
    internal static (string Host, int Port, string Site) Servers(Func<string, string?> option, MobileBootConfig? boot)
    {
        var (host, site) = (option("centralAddress"), option("siteUrl"));
        // The start option wins. Without it, a missing boot configuration means this machine,
        // while a configuration that lacks a host gives an empty name and not the local one.
        host = string.IsNullOrEmpty(host) ? boot == null ? LocalHost : boot.gateHost ?? "" : host.Trim();
        // A port that is unreadable or below 1 falls back to the configuration, and a negative one
        // there becomes 0: option "abc" with a configured -5 gives 0, with a configured 16000 it
        // gives 16000.
        if (!int.TryParse(option("centralPort"), CultureInfo.InvariantCulture, out var port) || port < 1)
            port = Math.Max(0, boot?.gatePort ?? 0);
        if (string.IsNullOrEmpty(site))
            site = boot?.siteUrl;
        // With no site from either place, one is built from the host alone, without the port. A
        // given site loses outer blanks and all slashes at its end.
        return (host, port, string.IsNullOrEmpty(site) ? "https://" + host : site.Trim().TrimEnd('/'));
    }

    private static void InstallServices()
    {
        CGameBase.HostOpenUrl = OpenAddress;
        CUILogIn_1298.HostShellExecute = static address => OpenAddress(address);
        CUISafeDevice25.HostDevice25 = static () => (Platform.DeviceModel, Platform.DeviceName);
        CGameProcedure.HostCaptureScreen = SaveScreenshot;
        // Backslashes are turned because only Windows takes them as separators; elsewhere they
        // would become part of the file's name.
        CHaldrethMain.HostCapture = static (path, done) => Capture.Save(path.Replace('\\', '/'), done: done);
        CIni.s_OnNotSaved = CUIOption.NoteNotSaved;
        CGameBase.HostCoroutine85 = static steps =>
        {
            // Matching on Component asks for the Running that Component declares. Without such a
            // running host nothing could carry the steps on from frame to frame, so they go to
            // RunNow.
            if (Instance is Component { Running: true } host)
                host.Run(steps);
            else
                Routine.RunNow(steps);
        };
    }

    private static bool OpenAddress(string address)
    {
        if (Platform.OpenAddress(address))
            return true;
        // The address is part of the message, so the player can still reach the page by hand; the
        // caller learns of the failure from the false below.
        CGameProcedure.MessageBoxPost(
            Q7Lang.L("No browser could be opened.\nPlease open this page yourself:\n", "Tarayıcı açılamadı.\nLütfen bu sayfayı kendin aç:\n") + address,
            Q7Lang.L("Web page", "Web sayfası"), Q7UIDef.MB_OK);
        return false;
    }

    // The game's names end in a form of its own; players want pictures that they can open.
    private static string? SaveScreenshot(string name, int quality) =>
        Capture.Save(Path.Combine(Files.Data, "Capture", Path.ChangeExtension(name, quality < 100 ? ".jpg" : ".png")), quality);

    private void OpenNet()
    {
        // RunFrame and EndFailedFrame use Net without a null check, so this step has to be done
        // before the game counts as running.
        Net = new ZuNetHost(Platform.Version, manual: ZuNetHost.NeedsNoThread)
        {
            LoginHostOverride = GateHost,
            LoginPortOverride = GatePort,
            Log = static line => EngineLog.Info("Velquor " + line),
            ReadyContent = static () => ContentUpdateStatus.Current is { IsReady: true } content ? (content.Version, content.CatalogHash) : null,
        };
        // A port below 1 is logged as 15100, the usual one, though the connection was given the
        // raw value.
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture,
            $"Velquor giris sunucusu {GateHost}:{(GatePort < 1 ? UsualLoginPort : GatePort)}"));
        Net.Install();
    }

    private static void RememberLogIn()
    {
        // Given as a function, so the path is asked for when it is needed and not fixed at this
        // moment; it is set before Install.
        LoginMemory.IniPath = static () => OmbraOptionWindow.IniPath;
        LoginMemory.Install();
    }

    private static void InstallInput()
    {
        InputHost.Install();
        TouchInput.Init();
    }

    private static void LogInByItself()
    {
        // Without s_AutoEnter both fields keep what they hold.
        if (s_AutoEnter)
            (LogInProcedure.s_szAutoLogInID, LogInProcedure.s_szAutoLogInPW) = ("local", CommandArg("autoEnterPassword"));
    }

    private bool StartClient()
    {
        // A false result ends the start here, so the settings, the overlays and the camera steps
        // after it can count on a started client.
        if (CHaldrethMain.Init("", OmbraOptionWindow.LoadOptionIni(), null, null, 1))
            return true;
        Error = "CHaldrethMain.Init failed";
        return false;
    }

    private static void ApplySettings()
    {
        VelquorSettings.EnsureLoaded();
        OmbraOptionWindow.ApplyBootSettings();
        VelquorGraphics.Apply(true);
        VelquorGraphics.ToOption25();
    }

    private void AddJoystick()
    {
        // TouchInput.Init has run in InstallInput, an earlier step, before Enabled is asked here.
        if (TouchInput.Enabled)
            TouchJoystick.Ensure(Entity);
    }

    private void PrepareCamera()
    {
        const uint previews = 1u << 31;
        // Without a main camera the step still counts as done, and the start goes on.
        if (!MainCamera)
            return;
        // Clears just the top bit and leaves the other layers: a mask of 0xFFFFFFFF becomes
        // 0x7FFFFFFF.
        MainCamera.Mask &= ~previews;
        MainCamera.SortByAxis = true;
    }
}
