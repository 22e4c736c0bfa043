using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Velquor.Tests;

/// <summary>Waits for what takes real time: other threads, programs, files and sockets. However busy the machine is, they get it.</summary>
internal static class Patience
{
    // Only a test that fails waits so long.
    private static readonly TimeSpan s_longest = TimeSpan.FromMinutes(5);

    /// <summary>Waits until something has happened, and does something about every millisecond meanwhile, such as a frame.</summary>
    /// <param name="situation">Tells more when it does not happen.</param>
    public static void Until(
        Func<bool> done, Action? meanwhile = null, Func<string?>? situation = null, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        for (var start = Stopwatch.GetTimestamp(); !done(); Thread.Sleep(1))
        {
            if (Stopwatch.GetElapsedTime(start) > s_longest)
                Assert.Fail($"It did not happen: {what}\n{situation?.Invoke()}");
            meanwhile?.Invoke();
        }
    }
}
