using System.Globalization;

namespace Velquor.View;

/// <summary>
/// Plays effects one by one before the player, and finds out whether each is really drawn: it takes a picture of nothing and one of the
/// effect alone. Pictures of an earlier run, when there are any, tell what has changed since.
/// </summary>
/// <remarks>The tour goes before the game in a frame, so that its counts have the whole frame. The words of its log are Turkish.</remarks>
[Order(update: -110)]
public sealed partial class FxTour : Component
{
    private const int OmbraLayer = Layers.EffectTour, Retries = 3;
    private const float RetryStep = 0.4f, SoonestSample = 0.05f;

    private static readonly CultureInfo Inv = CultureInfo.InvariantCulture;

    private List<Job> _jobs = [];
    private int _cur = -1;
    private Step _step;
    private double _t0;
    private float _sampleAt = 0.5f;
    private int _particleHandle = -1;
    private int _attempt;
    private bool _savedPostFx;
    private string _mode = "";
    private DateTime _started;
    private FxTourCapture _cap = null!;
    private bool _capRequested, _capDone;

    // The effects' counters when a sample was asked for, and when the tour began
    private long _routed0, _fallback0, _undrawn0, _tourFallback0, _tourUndrawn0;

    /// <summary>What the present effect waits for.</summary>
    public enum Step
    {
        Spawn,
        Wait,
        Sample,
        Compare,
    }

    public static new bool Running { get; private set; }

    /// <summary>Whether the last tour has ended.</summary>
    public static bool Done { get; private set; }

    /// <summary>Visible effects that are as they were before, or have nothing to be compared with.</summary>
    public static int Pass { get; private set; }

    /// <summary>Visible effects that look different from before.</summary>
    public static int Fail { get; private set; }

    /// <summary>Effects that showed nothing.</summary>
    public static int Empty { get; private set; }

    /// <summary>Effects that were not drawn although they should have been.</summary>
    public static int Errors { get; private set; }

    public static int Total { get; private set; }

    public static int GoldenCompared { get; private set; }

    public static int GoldenPass { get; private set; }

    /// <summary>Effects with primitives that nobody drew.</summary>
    public static int UndrawnJobs { get; private set; }

    /// <summary>The result of the last tour.</summary>
    public static string Summary { get; private set; } = "";

    /// <summary>Primitives that the renderer refused during the tour.</summary>
    public static long TourFallback { get; private set; }

    /// <summary>All that nobody drew during the tour.</summary>
    public static long TourUndrawn { get; private set; }

    /// <summary>Whether the last tour saw effects and found no fault.</summary>
    internal static bool Passed => Done && Fail + Errors + TourFallback + TourUndrawn == 0 && Pass > 0;

    /// <summary>Starts a tour, and tells whether it did.</summary>
    /// <param name="count">How many effects of the skills are visited; below 1 all of them.</param>
    /// <param name="all">Visits the whole table of effects instead.</param>
    /// <param name="sampleAt">Seconds from the start of an effect to its picture.</param>
    public static string Begin(int count, bool all, float sampleAt)
    {
        if (TessunGame.Instance is not { Running: true })
            return "Play kipi gerekli"; // the game has to run
        if (Running)
            return "zaten sürüyor"; // one goes on already
        if (!IsInGame || CGameProcedure.s_pFX == null)
            return "oyunda değil (CGameProcMain gerekli)"; // nobody plays
        if (FxPlayer.Instance is not { WorldCamera.Alive: true })
            return "FxPlayer / dünya kamerası kurulu değil"; // there is no renderer, or no camera
        (Done, Summary) = (false, "");
        Pass = Fail = Empty = Errors = Total = GoldenCompared = GoldenPass = UndrawnJobs = 0;
        TourFallback = TourUndrawn = 0;
        var tour = new Entity("VelquorFxTour") { KeepAcrossScenes = true }.Add<FxTour>();
        tour._cap = tour.Entity.Add<FxTourCapture>();
        (tour._cap.Owner, tour._sampleAt) = (tour, Math.Max(sampleAt, SoonestSample));
        tour._mode = all ? "tümü" : string.Create(Inv, $"beceri {count}"); // all, skills
        tour.Collect(count, all);
        return string.Create(Inv, $"başladı ({tour._jobs.Count} efekt) → {LogPath}"); // it has begun
    }

    private static bool IsInGame => CGameProcedure.s_pProcActive is CGameProcMain && CGameBase.s_pPlayer != null;

    private static CQ7FXMgr Effects => CGameProcedure.s_pFX!;

    protected override void OnStart()
    {
        Running = true;
        _started = Utilities.LocalTime();
        _savedPostFx = OmbraPostFx.IsOn;
        (_tourFallback0, _tourUndrawn0) = (CQ7FXView.s_nFallback, CQ7FXView.Undrawn);
        if (_savedPostFx)
            FxTrials.ShowPostFx(false);
        StartLog();
        NextJob();
    }

    protected override void OnUpdate()
    {
        if (!Running || _jobs.ElementAtOrDefault(_cur) is not { } job)
            return;
        if (!IsInGame)
        {
            (job.Verdict, job.Note) = (Error, "oyundan çıkıldı"); // the player has left the game
            Errors++;
            Finish();
            return;
        }
        switch (_step)
        {
            case Step.Spawn:
                Spawn(job);
                break;
            case Step.Wait when Clock.Unscaled - _t0 >= _sampleAt + RetryStep * _attempt:
                AskForSample(job);
                break;
            case Step.Sample when _capDone:
                ShowApart(false);
                _step = Step.Compare;
                break;
            case Step.Compare:
                Judge(job);
                break;
        }
    }

    protected override void OnDestroy()
    {
        if (!Running)
            return;
        PutBack();
        Running = false;
    }

    private void Collect(int count, bool all)
    {
        var ids = all ? CGameBase.s_pTbl_FXSource.Select(static row => (int)row.Key) : FxTrials.OfSkills();
        var found = FxTrials.WithFile(ids.Where(static id => FxCatalog.Particle(FxCatalog.FileOf(id)?.ToLowerInvariant()) == null));
        if (!all && count > 0)
            found = FxTrials.Spread(found, count);
        _jobs =
        [
            .. found.Select(static effect => new Job { FxId = effect.Id, File = effect.File }),
            .. from entry in FxCatalog.Asset?.entries ?? []
               where !string.IsNullOrEmpty(entry?.name)
               select new Job { FxId = entry.fxId, File = entry.BundleKey, Particle = entry },
        ];
        foreach (var (i, job) in _jobs.Index())
            job.Index = i;
        Total = _jobs.Count;
    }

    private void NextJob()
    {
        _step = Step.Spawn;
        if (++_cur >= _jobs.Count)
            Finish();
    }

    private void Spawn(Job job)
    {
        _attempt = 0;
        if (job.Particle != null)
            ShowApart(true);
        var player = CGameBase.s_pPlayer!;
        var place = FxTrials.Ahead(player, player.Direction());
        if (job.Particle == null || job.FxId > 0 && FxCatalog.FileOf(job.FxId) != null)
            FxTrials.Play(job.FxId, place);
        else
            _particleHandle = ParticleFxAdapter.Instance?.PlayDirect(job.Particle, place, (place - player.Position()) with { y = 0 }) ?? -1;
        (_t0, _step) = (Clock.Unscaled, Step.Wait); // effects age by the whole of a long frame, game time does not
    }

    private void AskForSample(Job job)
    {
        (job.Attempts, job.SampleT) = (_attempt + 1, (float)(Clock.Unscaled - _t0));
        ShowApart(true);
        _routed0 = CQ7FXView.s_nRouted;
        _fallback0 = CQ7FXView.s_nFallback;
        _undrawn0 = CQ7FXView.Undrawn;
        _capRequested = true;
        _capDone = false;
        _step = Step.Sample;
    }

    private void Judge(Job job)
    {
        Classify(job);
        var goesOn = job.Particle != null ? ParticleFxAdapter.ActiveCount > 0 : HasPart(job, static part => part.m_dwState != Q7FXDef.FX_PART_STATE_DEAD);
        if (job is { Verdict: Nothing, Mask: < MinMask } && _attempt < Retries && goesOn)
        {
            Line(string.Create(Inv, $"  {job.Index} {job.FxId} örnek {job.SampleT:0.00} sn boş, yeniden")); // the sample is empty: another one
            Empty--;
            job.Verdict = NotJudged;
            job.Note = "";
            job.Golden = NoGolden;
            _attempt++;
            if (job.Particle != null)
                ShowApart(true);
            _step = Step.Wait;
            return;
        }
        if (_particleHandle >= 0)
            ParticleFxAdapter.Instance?.Stop(_particleHandle, true);
        _particleHandle = -1;
        if (job.FxId > 0)
            Effects.StopAllOfFX(job.FxId, true);
        ShowApart(false);
        Report(job);
        NextJob();
    }

    // The bundle itself outlives its last part by a frame, which may be a long one.
    private static bool HasPart(Job job, Func<CQ7FXPartBase, bool> wanted) => Effects.m_ListBundle.Exists(bundle => bundle.m_iID == job.FxId
        && bundle.m_dwState != Q7FXDef.FX_BUNDLE_STATE_DEAD && Array.Exists(bundle.m_pPart, slot => slot != null && wanted(slot.pPart)));

    // Particles that live shorter than a frame are never seen, though their part runs.
    private static bool IsToBeSeen(CQ7FXPartBase part) => part is { IsRunning: true, m_bHidden: false } and not CQ7FXPartParticles { m_pVBList_Alive.Count: 0 };

    // Has the effects drawn on a layer that nothing else is on.
    private static void ShowApart(bool on) => FxPlayer.LayerOverride = on ? OmbraLayer : -1;

    private void PutBack()
    {
        ShowApart(false);
        if (_savedPostFx)
            FxTrials.PutPostFxBack();
    }

    private void Finish()
    {
        PutBack();
        (Running, Done) = (false, true);
        (TourFallback, TourUndrawn) = (CQ7FXView.s_nFallback - _tourFallback0, CQ7FXView.Undrawn - _tourUndrawn0);
        Summarise();
        Entity.Destroy();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Running = false;
        Done = false;
        Summary = "";
        Pass = Fail = Empty = Errors = Total = GoldenCompared = GoldenPass = UndrawnJobs = 0;
        TourFallback = TourUndrawn = 0;
    }
}
