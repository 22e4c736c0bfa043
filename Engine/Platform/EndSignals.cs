using System.Runtime.InteropServices;

namespace Ombra;

/// <summary>Turns the system's wish that the program ends into <see cref="Loop.Quit"/>, so that everything is saved. A second wish ends it at once.</summary>
internal static class EndSignals
{
    private static PosixSignalRegistration[] registered = [];
    private static int asked;

    internal static void Open()
    {
        asked = 0;
        registered = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }.Select(static s => PosixSignalRegistration.Create(s, End))];
    }

    internal static void Close()
    {
        foreach (var one in registered)
            one.Dispose();
        registered = [];
    }

    private static void End(PosixSignalContext signal)
    {
        if (Interlocked.Increment(ref asked) > 1)
            return;
        signal.Cancel = true;
        Loop.Quit();
    }
}
