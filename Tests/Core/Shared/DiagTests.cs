/*
 * Checks the measuring and logging helpers: profiler markers, phase times, allocation counts and
 * the log lines of game code. All of them keep static state and reach the host through replaceable
 * delegates, so the tests put in fakes and reset or reopen the counters before they count.
 */
namespace Velquor.Tests.Core;

public sealed class DiagTests
{
    [Fact]
    public void Markers_are_made_by_the_profiler_and_end_also_when_the_step_throws()
    {
        // Without a host every marker is 0, the number that stands for no marker.
        Assert.Equal(0, VelquorMarkers.UiTick);
        Assert.Equal(0, VelquorMarkers.Op(0x0A));
        var names = new List<string>();
        var calls = new List<int>();
        // The id is the number of names after adding, so marker n has its name at names[n - 1] and
        // no real marker gets 0.
        VelquorMarkers.HostCreate = name =>
        {
            names.Add(name);
            return names.Count;
        };
        VelquorMarkers.HostBegin = calls.Add;
        VelquorMarkers.HostEnd = marker => calls.Add(-marker);
        Assert.Distinct(names);
        Assert.Equal("Velquor.Frame.GokHava", names[VelquorMarkers.Frame[10] - 1]);
        Assert.Equal("Velquor.Ui.Tick", names[VelquorMarkers.UiTick - 1]);

        var op = VelquorMarkers.Op(0x0A);
        // Asking twice for the same opcode gives the same marker instead of creating another.
        Assert.Equal((op, "Velquor.Net.Op.0x0A"), (VelquorMarkers.Op(0x0A), names[^1]));
        Assert.Throws<DivideByZeroException>(() =>
        {
            using var step = VelquorMarkers.Sample(op);
            // The begin call has already put one entry in the list, so this divides by 1 - 1 and
            // throws. The using still ends the marker, which adds -op.
            calls.Add(0 / (calls.Count - 1));
        });
        Assert.Equal([op, -op], calls);
        // Marker 0 must reach neither host delegate, so the list stays at two entries.
        VelquorMarkers.Sample(0).Dispose();
        Assert.Equal(2, calls.Count);
    }

    [Fact]
    public void Phases_are_summed_until_the_next_reset()
    {
        ClientProf.Reset();
        Assert.Equal(0, ClientProf.Avg(3));
        // Moving the start back by a hundredth of the frequency makes the phase at least 10 ms
        // long without any waiting.
        var start = ClientProf.Begin(0) - System.Diagnostics.Stopwatch.Frequency / 100;
        ClientProf.Lap(0, start, -1);
        Assert.InRange(ClientProf.Avg(0), 10, 9999);
        Assert.Matches(@"^oyuncu: ort \d+\.\d\d ms \(en cok \d+\.\d\); $", ClientProf.Report());
        ClientProf.Reset();
        Assert.Equal(("", 0), (ClientProf.Report(), ClientProf.Peak(0)));
        // Reset clears sums and peaks but leaves the last measured values readable.
        Assert.InRange(ClientProf.Last[0], 10, 9999);
    }

    [Fact]
    public void Allocated_bytes_are_booked_to_the_step_that_ends()
    {
        var allocated = 100L;
        AllocProbe.HostAllocated = () => allocated;
        // Before Ac the probe is closed, so this step must not show up in the report.
        AllocProbe.Isaret("closed");
        AllocProbe.Ac();
        AllocProbe.Kare();
        allocated = 150;
        AllocProbe.Isaret("dunya");
        // The counter falls from 150 to 30, which is taken as a new start from zero: 30 bytes go
        // to (kare disi). The dunya steps take 50 and 60. Over two frames that makes averages of
        // 15 and 55.
        allocated = 30; // the next frame
        AllocProbe.Kare();
        allocated = 90;
        AllocProbe.Isaret("dunya");
        Assert.Equal("kare 2 | dunya 55 B; (kare disi) 15 B; ", AllocProbe.Rapor());
        AllocProbe.Ac();
        Assert.Equal("kare 0 | ", AllocProbe.Rapor());
    }

    [Fact]
    public void Game_code_writes_warnings_with_the_time()
    {
        using var lines = new LogLines(LogLevel.warn);
        CLogWriter.Write("");
        // Without arguments the braces are plain text and must not be read as a placeholder.
        CLogWriter.Write("socket {broken}");
        CLogWriter.Write("socket send error! : {}", "no host link");
        Assert.Equal(2, lines.Count);
        Assert.Matches(@"^warn     \[\d\d:\d\d:\d\d\] socket \{broken\}$", lines[0]);
        Assert.EndsWith("] socket send error! : no host link", lines[1]);

        // Leaves no line while the lowest level is warn, since a failed assertion is written at
        // debug level.
        DebugUtils.__ASSERT(false, "size is 0");
        Log.MinLevel = LogLevel.debug;
        DebugUtils.__ASSERT(false, "size is 0");
        DebugUtils.__ASSERT(true, "fine");
        Assert.Equal("debug __ASSERT failed: size is 0", lines[^1]);
        Assert.Equal(3, lines.Count);
    }
}
