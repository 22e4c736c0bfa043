using System.Collections;
using System.Globalization;

namespace Velquor.View;

/// <summary>Watches the finished picture for frames that are far too bright, also while effects play before the player.</summary>
/// <remarks>The first seconds tell what is usual at this place. The words of the log are Turkish.</remarks>
public sealed partial class BrightnessProbe : Component
{
    private const int SampleEvery = 2, MaxShots = 6;
    private const float BaselineSeconds = 1.5f, FxInterval = 1, ShortestRun = 2;

    private static readonly CultureInfo Inv = CultureInfo.InvariantCulture;

    private readonly List<Sample> _samples = [];
    private List<int> _fx = [];
    private float _seconds;
    private int _fxCount, _shots;
    private string _tag = "";
    private bool _savedPostFx;

    public static new bool Running { get; private set; }

    /// <summary>Whether the last run has ended.</summary>
    public static bool Done { get; private set; }

    /// <summary>The samples that were too bright.</summary>
    public static int Fail { get; private set; }

    /// <summary>The result of the last run.</summary>
    public static string Summary { get; private set; } = "";

    /// <summary>Whether the last run saw something, and nothing that was too bright.</summary>
    internal static bool Passed { get; private set; }

    public static string LogDir => Path.Combine(Files.Logs, "brightness");

    private string LogPath => Path.Combine(LogDir, _tag + ".txt");

    /// <summary>Starts a run, and tells whether it did.</summary>
    /// <param name="seconds">How long it watches, at least two seconds.</param>
    /// <param name="fxCount">How many effects of the skills play meanwhile, one a second.</param>
    /// <param name="tag">Names the run and its files.</param>
    public static string Begin(float seconds, int fxCount, string tag)
    {
        if (TessunGame.Instance is not { Running: true })
            return "Play kipi gerekli"; // the game has to run
        if (Running)
            return "zaten sürüyor"; // one goes on already
        if (!IsInGame)
            return "oyunda değil (CGameProcMain gerekli)"; // nobody plays
        Running = true;
        Done = false;
        Passed = false;
        Fail = 0;
        Summary = "";
        var probe = new Entity("VelquorBrightnessProbe") { KeepAcrossScenes = true }.Add<BrightnessProbe>();
        probe._fxCount = Math.Max(0, fxCount);
        probe._seconds = Math.Max(ShortestRun, seconds);
        probe._tag = string.IsNullOrEmpty(tag) ? "olcum" : tag;
        probe._fx = CollectFx(probe._fxCount);
        return string.Create(Inv, $"başladı ({probe._tag}, {probe._seconds:0} sn, efekt {probe._fx.Count}) → {LogDir}"); // it has begun
    }

    private static bool IsInGame => CGameProcedure.s_pProcActive is CGameProcMain && CGameBase.s_pPlayer != null;

    protected override void OnStart() => Run(Watch());

    private static List<int> CollectFx(int count) =>
        count == 0 ? [] : FxTrials.Spread(FxTrials.WithFile(FxTrials.OfSkills()), count).ConvertAll(static effect => effect.Id);

    private IEnumerator Watch()
    {
        _savedPostFx = OmbraPostFx.IsOn;
        TourLog.Start(LogPath, string.Create(Inv, $"parlaklık ölçümü {_tag} {Utilities.LocalTime():yyyy-MM-dd HH:mm:ss} ekran {Graphics.Width}x{Graphics.Height}"
            + $" son işleme {(_savedPostFx ? "açık" : "kapalı")} efekt {_fx.Count}\n"));
        try
        {
            if (!_savedPostFx && _fx.Count > 0)
                FxTrials.ShowPostFx(true);
            var start = Clock.Unscaled;
            var played = 0;
            var current = 0;
            var next = start + BaselineSeconds;
            for (var frame = 1; Clock.Unscaled - start < _seconds && IsInGame; frame++)
            {
                if (played < _fx.Count && Clock.Unscaled >= next)
                {
                    current = _fx[played++];
                    FxTrials.Play(current, FxTrials.Ahead(CGameBase.s_pPlayer!, default));
                    next = Clock.Unscaled + FxInterval;
                }
                yield return Wait.EndOfFrame;
                if (frame % SampleEvery == 0)
                    Take((float)(Clock.Unscaled - start), current);
            }
        }
        finally
        {
            End();
        }
    }

    private void Take(float time, int effect)
    {
        var sample = Sample.Of(Capture.Pixels(), Graphics.Width, time, time < BaselineSeconds ? 0 : effect);
        _samples.Add(sample);
        var over = Over(sample);
        if (over && _shots < MaxShots)
            Capture.Save(Path.Combine(LogDir, $"{_tag}_{_shots++}_fx{sample.Fx}.png")); // of this frame, which is just ending
        TourLog.Line(LogPath, string.Create(Inv, $"{sample.T:0.00} fx={sample.Fx} ort={sample.Mean:0.0} enb={sample.Max} beyaz={sample.NearWhite * 100:0.00}%{(over ? " AŞIM" : "")}"));
    }

    private void End()
    {
        foreach (var effect in _fx)
            CGameProcedure.s_pFX?.StopAllOfFX(effect, true);
        if (!_savedPostFx && _fx.Count > 0)
            FxTrials.PutPostFxBack();
        Passed = Fail == 0 && _samples.Count > 0;
        Summary = Summarise();
        TourLog.Line(LogPath, Summary);
        EngineLog.Info("Velquor parlaklık: " + Summary);
        (Running, Done) = (false, true);
        Entity.Destroy();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Running = false;
        Done = false;
        Passed = false;
        Fail = 0;
        Summary = "";
    }
}
