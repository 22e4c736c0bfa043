using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Velquor.Core;

/// <summary>Times the phases of the main game's tick and drawing, in milliseconds.</summary>
public static class ClientProf
{
    /// <summary>The phases: 0 to 2 of the tick, 3 to 10 of the drawing, where 5 holds 7 to 10.</summary>
    public static readonly string[] Names =
    [
        "oyuncu", "dunya", "digerleri tick", "arazi+nesne", "digerleri cizim", "efekt/gok", "arayuz", "fx tick",
        "fx cizim+kus", "alfa", "gok/hava",
    ];

    /// <summary>The sum of all samples since the last reset.</summary>
    public static readonly double[] Sum = new double[Names.Length];

    /// <summary>The longest sample since the last reset.</summary>
    public static readonly double[] Max = new double[Names.Length];

    /// <summary>The number of samples since the last reset.</summary>
    public static readonly long[] N = new long[Names.Length];

    /// <summary>The newest sample.</summary>
    public static readonly double[] Last = new double[Names.Length];

    /// <summary>The clock of all phases.</summary>
    public static readonly Stopwatch Clock = Stopwatch.StartNew();

    /// <summary>The time at which a phase begins, for <see cref="Lap"/>.</summary>
    public static long Begin(int slot) => Clock.ElapsedTicks;

    /// <summary>Ends a phase and gives the time at which the next one begins; <paramref name="next"/> only names it.</summary>
    public static long Lap(int slot, long start, int next)
    {
        var now = Clock.ElapsedTicks;
        var ms = (now - start) * 1000.0 / Stopwatch.Frequency;
        Sum[slot] += ms;
        N[slot]++;
        Last[slot] = ms;
        Max[slot] = Math.Max(Max[slot], ms);
        return now;
    }

    /// <summary>Starts sums, counts and peaks anew.</summary>
    public static void Reset()
    {
        Array.Clear(Sum);
        Array.Clear(Max);
        Array.Clear(N);
    }

    /// <summary>The average since the last reset, 0 without a sample.</summary>
    public static double Avg(int slot) => N[slot] < 1 ? 0 : Sum[slot] / N[slot];

    /// <summary>The longest sample since the last reset.</summary>
    public static double Peak(int slot) => Max[slot];

    /// <summary>All phases that were sampled, as one line.</summary>
    public static string Report()
    {
        var text = new StringBuilder();
        for (var slot = 0; slot < Names.Length; slot++)
        {
            if (N[slot] > 0)
                text.Append(CultureInfo.InvariantCulture, $"{Names[slot]}: ort {Avg(slot):0.00} ms (en cok {Max[slot]:0.0}); ");
        }
        return text.ToString();
    }
}
