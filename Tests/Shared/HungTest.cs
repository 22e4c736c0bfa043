using System.Diagnostics;
using Xunit.v3;

[assembly: AssemblyFixture<Velquor.Tests.HungTest>]

namespace Velquor.Tests;

/// <summary>Ends the program, and names the test, when a single one goes on for too long. All together may take the time that they need.</summary>
public sealed class HungTest : INotifyTestLifecycle, IDisposable
{
    private static readonly TimeSpan s_longest = TimeSpan.FromMinutes(20);

    private readonly Timer _timer;
    private string _test = "";

    public HungTest() => _timer = new Timer(_ => End());

    public void OnTestStarting(IXunitTest test)
    {
        _test = test.TestDisplayName;
        _timer.Change(s_longest, Timeout.InfiniteTimeSpan);
    }

    public void OnTestFinished(IXunitTest test) => _timer.Change(Timeout.Infinite, Timeout.Infinite);

    public void Dispose() => _timer.Dispose();

    private void End()
    {
        if (!Debugger.IsAttached)
            Environment.FailFast($"{_test} has gone on for {s_longest.TotalMinutes} minutes.");
    }
}
