namespace Velquor.View;

/// <summary>
/// While the client loads, speed goes before smooth frames: loads get more of each frame. Afterwards everything is as before,
/// what only the loading needed is given back, and the log gets a summary.
/// </summary>
public sealed partial class VelquorLoadPhase : Component
{
    /// <summary>Milliseconds of a frame that loads may at least take, and what they may at least send to the graphics card.</summary>
    public const int LoadUploadSliceMs = 16;
    public const int LoadUploadBufferMBPc = 64;
    public const int LoadUploadBufferMBMobile = 32;

    /// <summary>A shorter phase leaves nothing worth collecting, unless it led into the game or another zone: that leaves much, however fast it was.</summary>
    public const float GcMinSeconds = 1;

    /// <summary>So many frames without loading end a phase.</summary>
    public const int ExitQuietFrames = 2;

    /// <summary>MiB of packs that are kept at least, since files of many of them are read in turns.</summary>
    public const int LoadPackCacheMBPc = 256;
    public const int LoadPackCacheMBMobile = 128;

    private const int HighPriority = 1;
    private const string EntryReason = "giris", ZoneReason = "bolge"; // "entry", "zone"

    private static VelquorLoadPhase? s_Inst;

    private bool _active;
    private int _quiet;
    private double _t0;
    private long _gc0, _gc1;
    private string _why = "";
    private int _prevPrio;
    private (float Slice, int Buf) _prev, _set;

    /// <summary>Whether the client loads.</summary>
    public static bool Active => s_Inst is { _active: true };

    private static PackContentSource? Packs => ContentSource.Current as PackContentSource;

    /// <summary>Reads the start options and begins to watch, for the rest of the run.</summary>
    public static void Install()
    {
        ReadOptions();
        if (!s_Inst)
            s_Inst = new Entity("Velquor Load Phase") { KeepAcrossScenes = true, Hidden = true }.Add<VelquorLoadPhase>();
    }

    /// <summary>Whether the client loads right now, and what.</summary>
    internal static bool Loading(out string reason)
    {
        var (active, previous) = (CGameProcedure.s_pProcActive, CGameProcedure.s_pProcPrev);
        if (TessunGame.Instance is { Running: false, Error: "" })
            reason = "acilis";
        else if (active != null && active != previous)
            reason = active == CGameProcedure.s_pProcMain ? EntryReason : "prosedur";
        else
            reason = VelquorPerfStats.ZoneLoading ? ZoneReason : "";
        return reason.Length > 0;
    }

    protected override void OnUpdate()
    {
        if (Loading(out var reason))
        {
            _quiet = 0;
            if (!_active)
                Enter(reason);
            else if (!Saw(reason))
                _why += "+" + reason;
        }
        else if (_active)
        {
            if (++_quiet == 1)
                Collect();
            if (_quiet >= ExitQuietFrames)
                Exit();
        }
        else
        {
            GiveBack();
        }
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(s_Inst, this))
            s_Inst = null;
    }

    private bool Saw(string reason) => _why.Contains(reason, StringComparison.Ordinal);

    private void Enter(string reason)
    {
        _active = true;
        _why = reason;
        _t0 = Clock.Live;
        _gc0 = GC.GetTotalMemory(false);
        _prevPrio = Assets.Priority;
        _prev = (Assets.UploadMs, Assets.UploadMb);
        _set = (Math.Max(_prev.Slice, LoadUploadSliceMs),
            Math.Max(_prev.Buf, MobileBoot.TouchPlatform ? LoadUploadBufferMBMobile : LoadUploadBufferMBPc));
        Assets.Priority = HighPriority;
        (Assets.UploadMs, Assets.UploadMb) = _set;
        Packs?.SetBudgetMB(Math.Max(PackContentSource.CacheMBFromCommandLine(), MobileBoot.TouchPlatform ? LoadPackCacheMBMobile : LoadPackCacheMBPc));
    }

    private void Exit()
    {
        (_active, _quiet) = (false, 0);
        // What somebody else has changed meanwhile stays.
        if (Assets.Priority == HighPriority)
            Assets.Priority = _prevPrio;
        if (Assets.UploadMs == _set.Slice)
            Assets.UploadMs = _prev.Slice;
        if (Assets.UploadMb == _set.Buf)
            Assets.UploadMb = _prev.Buf;
        Packs?.ReleasePrefetch();
        Packs?.SetBudgetMB(PackContentSource.CacheMBFromCommandLine());

        LastReport = Summary(_why, Clock.Live - _t0, _gc0, _gc1);
        EngineLog.Info("VelquorLoad: " + LastReport);
    }
}
