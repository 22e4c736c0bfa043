/*
 * Checks that a silent main thread is reported to a file once per silence. Mark notes a sign of
 * life and Check compares the last one with a given timestamp, so the tests pass future times
 * instead of waiting.
 */
using System.Diagnostics;

namespace Velquor.Tests.Core;

public class HangWatchdogTests
{
    [Fact]
    public void Silence_of_six_seconds_is_reported_once_until_the_next_mark()
    {
        using var folder = new TempFolder();
        var file = folder["tessun_hang.txt"];
        HangWatchdog.Start(file);
        var marked = Stopwatch.GetTimestamp();
        for (var i = 0; i < 50; i++)
            HangWatchdog.Mark("step " + i);
        Assert.Equal("step 49", HangWatchdog.LastMark);

        HangWatchdog.Check(marked + 5 * Stopwatch.Frequency);
        Assert.False(File.Exists(file));
        HangWatchdog.Suspended = true;
        // Suspension holds back a report that would otherwise be due after seven seconds.
        After(7);
        Assert.False(File.Exists(file));
        HangWatchdog.Suspended = false;

        After(7.04);
        After(8);
        var report = File.ReadAllLines(file);
        // Only the last 40 of the 50 marks are kept, step 10 to step 49. With the heading and the
        // stack line that makes 42. The check at eight seconds added nothing.
        Assert.Equal(42, report.Length);
        Assert.Matches(@"^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d main thread silent for \d+\.\d s; last marks \(oldest first, seconds ago\):$", report[0]);
        Assert.Matches(@"^  \d+\.\d{3}  step 10$", report[1]);
        Assert.Equal("main thread native stack: (yalniz editorde)", report[^1]);

        HangWatchdog.Mark("again");
        After(7);
        // The new mark allows another report, which is appended: 42 + 42.
        Assert.Equal(84, File.ReadAllLines(file).Length);
        HangWatchdog.Mark("end");
    }

    private static void After(double seconds) =>
        HangWatchdog.Check(Stopwatch.GetTimestamp() + (long)(seconds * Stopwatch.Frequency));
}
