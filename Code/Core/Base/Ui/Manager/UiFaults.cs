using System.Runtime.InteropServices;

namespace Velquor.Core;

/// <summary>Tells the log of windows that fail in a step of a frame: once in full, then now and then with their number.</summary>
internal static class UiFaults
{
    private const int SummaryEvery = 500;

    private static readonly Dictionary<(Type Window, string Step, Type Fault), int> s_counts = [];

    public static void Report(CQ7UIBase window, string step, Exception fault)
    {
        ref var count = ref CollectionsMarshal.GetValueRefOrAddDefault(s_counts, (window.GetType(), step, fault.GetType()), out _);
        count++;
        if (count == 1)
            Log.error("{} \"{}\" failed in its {}: {}", window.GetType().Name, window.m_szID, step, fault);
        else if (count % SummaryEvery == 0)
            Log.warn("{} has failed in its {} {} times", window.GetType().Name, step, count);
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics() => s_counts.Clear();
}
