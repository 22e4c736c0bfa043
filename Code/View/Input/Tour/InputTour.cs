using System.Collections;
using System.Globalization;

namespace Velquor.View;

/// <summary>Presses each key and button of the game's actions on devices of its own, and checks what the game would get of it.</summary>
/// <remarks>The game itself gets no input meanwhile. The words of the log are Turkish.</remarks>
public sealed partial class InputTour : Component
{
    private static readonly Func<bool> s_True = static () => true;
    private static readonly Func<_POINT> s_Pos = static () => new _POINT(1, 1);

    public static new bool Running { get; private set; }

    /// <summary>Whether the last tour has ended.</summary>
    public static bool Done { get; private set; }

    /// <summary>The checks that passed.</summary>
    public static int Pass { get; private set; }

    /// <summary>The checks that failed.</summary>
    public static int Fail { get; private set; }

    /// <summary>The result of the last tour.</summary>
    public static string Summary { get; private set; } = "";

    /// <summary>Whether the last tour checked something and found no fault.</summary>
    internal static bool Passed => Done && Fail == 0 && Pass > 0;

    public static string LogPath => Path.Combine(Files.Logs, "input_tour.txt");

    /// <summary>Starts a tour, and tells whether it did.</summary>
    public static string Begin()
    {
        if (TessunGame.Instance is not { Running: true })
            return "Play kipi gerekli"; // the game has to run
        if (Running)
            return "zaten sürüyor"; // one goes on already
        Done = false;
        Pass = 0;
        Fail = 0;
        Summary = "";
        new Entity("VelquorInputTour") { KeepAcrossScenes = true }.Add<InputTour>();
        return "başladı → " + LogPath; // it has begun
    }

    protected override void OnStart() => Run(Tour());

    private static void Line(string text) => TourLog.Line(LogPath, text);

    private static void Check(string text, bool ok)
    {
        Line($"  {(ok ? "OK" : "XX")}  {text}");
        if (ok)
        {
            Pass++;
            return;
        }
        Fail++;
        EngineLog.Warn("Velquor tuş turu KALDI: " + text);
    }

    private IEnumerator Tour()
    {
        Running = true;
        TourLog.Start(LogPath, string.Create(CultureInfo.InvariantCulture, $"Velquor tuş turu {Utilities.LocalTime():yyyy-MM-dd HH:mm:ss}\n"));
        var isThrough = false;
        try
        {
            if (SetUp())
            {
                yield return Wait.Frames(2);
                yield return PressAll();
                yield return TurnWheel();
                yield return ChangeKeys();
            }
            isThrough = true;
        }
        finally
        {
            CleanUp();
            End(isThrough);
        }
    }

    private void End(bool isThrough)
    {
        if (!isThrough)
            Check("tur yarım kaldı", false); // it broke off
        (Running, Done) = (false, true);
        Summary = $"tuş turu: {Pass} geçti, {Fail} kaldı"; // passed, failed
        Line($"SONUC {(Passed ? "GECTI" : "KALDI")} — {Summary}");
        EngineLog.Info($"Velquor {Summary} ({LogPath})");
        Entity.Destroy();
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        Running = false;
        Done = false;
        Pass = 0;
        Fail = 0;
        Summary = "";
    }
}
