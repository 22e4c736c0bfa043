using System.Diagnostics;

namespace Ombra;

/// <summary>The one thread on which entities, assets and drawing may be touched.</summary>
internal static class MainThread
{
    private static int id;

    /// <summary>The thread that starts the engine is the main one.</summary>
    internal static void Take() => id = Environment.CurrentManagedThreadId;

    internal static bool Here => id == 0 || id == Environment.CurrentManagedThreadId;

    [Conditional("DEBUG")]
    internal static void Check()
    {
        if (!Here)
            throw new InvalidOperationException("Only the main thread may do this; hand it over with Loop.Post.");
    }
}
