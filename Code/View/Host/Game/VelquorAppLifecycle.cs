using System.Globalization;

namespace Velquor.View;

/// <summary>
/// Adapts the client to its machine in each frame, and does what is due when the system pauses it, wakes it up, ends it or runs
/// out of memory.
/// </summary>
public sealed class VelquorAppLifecycle : Component
{
    /// <summary>Seconds after a notice of low memory in which others are only counted.</summary>
    public const double LowMemoryMinInterval = 10;

    /// <summary>The largest textures that a report names.</summary>
    public const int ReportedTextures = 30;

    private const double Never = -1000;

    private double _pausedAt = -1;
    private double _lastLowMemory = Never;

    /// <summary>How often the system paused the client.</summary>
    public static int Pauses { get; private set; }

    public static double LastPauseSeconds { get; private set; }

    /// <summary>All notices of low memory.</summary>
    public static int LowMemoryEvents { get; private set; }

    protected override void OnCreate() => AppWindow.LowMemory.Add(OnLowMemory);

    protected override void OnStart()
    {
        ZonePrefetch.Install(this);
        VelquorThermal.Poll(force: true);
    }

    protected override void OnUpdate()
    {
        if (VelquorThermal.Poll(force: false))
        {
            VelquorDynamicResolution.OnThermalChanged();
            VelquorFrameRate.Apply();
        }
        if (TessunGame.Instance is { Running: true })
            VelquorFrameRate.TickIdle();
        VelquorTextureBudget.Tick();
    }

    protected override void OnLateUpdate() => VelquorDynamicResolution.Tick();

    protected override void OnPause(bool paused)
    {
        if (paused)
            Suspend();
        else
            Resume();
    }

    protected override void OnQuit() => OmbraHostHooks.WriteRawFallbackList(VelquorSettings.UserDataDir);

    protected override void OnDestroy() => AppWindow.LowMemory.Remove(OnLowMemory);

    // The system may end a program in the background without a word, so what must outlive that is written now.
    private void Suspend()
    {
        _pausedAt = Clock.Live;
        Pauses++;
        HangWatchdog.Suspended = true;
        Sound.Paused = true;
        OmbraHostHooks.WriteRawFallbackList(VelquorSettings.UserDataDir);
        if (TessunGame.Instance is { Running: true } game)
        {
            VelquorSettings.Save();
            CGameProcedure.SavePlayerSettings25();
            CGameProcedure.s_pProcMain?.m_pUIHotKeyDlg.HurrySave();
            game.FlushLog();
        }
        EngineLog.Info("[Velquor] uygulama askıya alındı (C-52)");
    }

    private void Resume()
    {
        LastPauseSeconds = _pausedAt < 0 ? 0 : Clock.Live - _pausedAt;
        _pausedAt = -1;
        Sound.Paused = false;
        HangWatchdog.Mark("resume");
        HangWatchdog.Suspended = false;
        VelquorPerfStats.ResetFrameClock();
        if (LaunchTicketClient.NeedsRefresh && !LaunchTicketClient.Running)
            Run(LaunchTicketClient.Fetch());
        VelquorThermal.Poll(force: true);
        var connection = TessunGame.Instance?.Net?.Game is { IsOpen: true } ? "açık" : "kapalı";
        EngineLog.Info(string.Create(CultureInfo.InvariantCulture,
            $"[Velquor] uygulama geri döndü ({LastPauseSeconds:0.0} sn arka planda; oyun bağlantısı {connection})"));
    }

    private void OnLowMemory()
    {
        LowMemoryEvents++;
        if (Clock.Live - _lastLowMemory < LowMemoryMinInterval)
            return;
        _lastLowMemory = Clock.Live;
        var before = GC.GetTotalMemory(false);
        var packs = ContentSource.Current as PackContentSource;
        var cached = packs?.CachedBytes ?? 0;
        packs?.ReleaseAll();
        CQ7MngBekletme86.Bosalt();
        Assets.UnloadUnused();
        GC.Collect();
        VelquorTextureBudget.WriteReport(VelquorSettings.UserDataDir, ReportedTextures);
        EngineLog.Warn(string.Create(CultureInfo.InvariantCulture,
            $"[Velquor] düşük bellek (C-70, {LowMemoryEvents}. bildirim): içerik paketi önbelleği {cached >> 20} MB bırakıldı, yönetilen yığın {before >> 20} → {GC.GetTotalMemory(false) >> 20} MB; kullanılmayan varlıklar boşaltılıyor"));
    }

    [Reset(Lifetime.Host)]
    private static void Reset()
    {
        Pauses = 0;
        LastPauseSeconds = 0;
        LowMemoryEvents = 0;
    }
}
