using System.Collections;
using System.Globalization;

namespace Velquor.View;

/// <summary>A tour that checks one thing after the other, writes each into its log, and keeps how the last one went.</summary>
/// <typeparam name="T">The tour itself, so that each has a result of its own.</typeparam>
/// <remarks>The words of the log are Turkish.</remarks>
internal abstract class CheckingTour<T> : Component
    where T : CheckingTour<T>, new()
{
    private static string s_log = "";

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

    /// <summary>What the log calls it.</summary>
    protected abstract string Title { get; }

    protected override void OnStart() => Run(Tour());

    /// <summary>Starts a tour, and tells so.</summary>
    protected static string Begin(string log)
    {
        Forget();
        s_log = log;
        new Entity(typeof(T).Name) { KeepAcrossScenes = true }.Add<T>();
        return "başladı → " + log; // it has begun
    }

    protected static void Line(string text) => TourLog.Line(s_log, text);

    protected static void Check(string text, bool ok, string? detail = null)
    {
        Line($"  {(ok ? "OK" : "XX")}  {text}{(string.IsNullOrEmpty(detail) ? "" : $"  [{detail}]")}");
        if (ok)
        {
            Pass++;
            return;
        }
        Fail++;
        EngineLog.Warn($"{typeof(T).Name} KALDI: {text}"); // failed
    }

    protected static void Forget()
    {
        (Running, Done) = (false, false);
        (Pass, Fail) = (0, 0);
        Summary = "";
    }

    protected abstract IEnumerator Steps();

    /// <summary>However the tour ends.</summary>
    protected abstract void CleanUp();

    private IEnumerator Tour()
    {
        Running = true;
        TourLog.Start(s_log, string.Create(CultureInfo.InvariantCulture, $"# Velquor {Title} {Utilities.LocalTime():yyyy-MM-dd HH:mm:ss}\n"));
        var isThrough = false;
        try
        {
            yield return Steps();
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
        Summary = $"{Title}: {Pass} geçti, {Fail} kaldı"; // passed, failed
        Line($"SONUC {(Passed ? "GECTI" : "KALDI")} — {Summary}");
        EngineLog.Info($"Velquor {Summary} ({s_log})");
        Entity.Destroy();
    }
}
