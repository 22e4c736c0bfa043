using System.Runtime.InteropServices;

namespace Velquor.Core;

/// <summary>Tells the log of windows and features that fail in a step of a frame: once in full, then now and then with their number.</summary>
internal static class FrameFaults
{
    private const int SummaryEvery = 500;

    private static readonly Dictionary<(string Part, string Step, Type Fault), int> s_counts = [];

    public static void Report(CQ7UIBase window, string step, Exception fault) => Report($"{window.GetType().Name} \"{window.m_szID}\"", step, fault);

    /// <param name="part">The window or feature.</param>
    /// <param name="step">What it was doing.</param>
    /// <param name="fault">How it failed.</param>
    public static void Report(string part, string step, Exception fault)
    {
        ref var count = ref CollectionsMarshal.GetValueRefOrAddDefault(s_counts, (part, step, fault.GetType()), out _);
        count++;
        if (count == 1)
            Log.error("{} failed in its {}: {}", part, step, fault);
        else if (count % SummaryEvery == 0)
            Log.warn("{} has failed in its {} {} times", part, step, count);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_counts.Clear();
}
