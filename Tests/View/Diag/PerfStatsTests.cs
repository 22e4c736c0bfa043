using System.Text;

namespace Velquor.Tests.View;

public sealed class PerfStatsTests : IDisposable
{
    private readonly List<string> _log = [];

    public PerfStatsTests()
    {
        VelquorPerfStats.Reset();
        EngineLog.Written += Note;
    }

    public void Dispose() => EngineLog.Written -= Note;

    private void Note(EngineLogLevel level, string text) => _log.Add(text);

    [Theory]
    [InlineData(7f, 1, "7.0")]
    [InlineData(0.05f, 2, "0.05")]
    [InlineData(-3.0625f, 5, "-3.062")]
    [InlineData(2.5f, 0, "2")]
    [InlineData(1.5f, 0, "2")]
    [InlineData(float.NegativeInfinity, 1, "-")]
    public void A_number_is_appended_with_its_decimals(float value, int decimals, string text) =>
        Assert.Equal(text, new StringBuilder().AppendF(value, decimals).ToString());

    [Fact]
    public void Large_counts_are_shortened()
    {
        var text = new StringBuilder();
        foreach (var count in new long[] { -1, 99_999, 250_000, 12_345_678 })
            text.AppendN(count).Append(' ');
        Assert.Equal("- 99999 250k 12.3M ", text.ToString());
    }

    [Fact]
    public void The_overlay_holds_the_counters_once_and_only_in_its_last_mode()
    {
        (VelquorPerfHost.OverlayMode, VelquorPerfHost.OverlayMode) = (2, 5);
        Assert.Equal((2, true), (VelquorPerfHost.OverlayMode, VelquorPerfStats.RecordersOn));
        VelquorPerfHost.OverlayMode = 1;
        Assert.False(VelquorPerfStats.RecordersOn);
        VelquorPerfHost.OverlayMode = -1;
        Assert.Equal(0, VelquorPerfHost.OverlayMode);
    }

    [Fact]
    public void The_newest_2048_frames_are_kept()
    {
        VelquorPerfStats.EndFrame(0);
        Assert.Equal(0, VelquorPerfStats.Percentiles(240, out _, out _, out _, out _, out _));
        var now = 0.0;
        for (var i = 0; i < 3000; i++)
            VelquorPerfStats.EndFrame(now += (i == 2999 ? 100 : 10) / 1000.0);
        Assert.Equal(2048, VelquorPerfStats.Percentiles(4096, out var avg, out var p50, out var p95, out var p99, out var max));
        Assert.Equal([10.04f, 10, 10, 10, 100], [MathF.Round(avg, 2), MathF.Round(p50, 2), MathF.Round(p95, 2), MathF.Round(p99, 2), MathF.Round(max, 2)]);
        Assert.Equal(1, VelquorPerfStats.Percentiles(1, out avg, out p50, out _, out _, out _));
        Assert.Equal(avg, p50);

        VelquorPerfStats.ResetFrameClock();
        VelquorPerfStats.EndFrame(now + 60);
        Assert.Equal(100, VelquorPerfStats.LastFrameMs, 0.1f);
    }

    [Fact]
    public void The_core_counts_and_the_end_of_the_frame_takes_over()
    {
        FrameCounters.PacketsThisFrame += 3;
        VelquorPerfStats.EntityInThisFrame++;
        VelquorPerfStats.EndFrame();
        Assert.Equal((3, 1, 0), (VelquorPerfStats.LastPackets, VelquorPerfStats.LastEntityIn, FrameCounters.PacketsThisFrame));
    }

    [Fact]
    public void Counters_run_until_the_last_holder_lets_go()
    {
        VelquorPerfStats.Release();
        VelquorPerfStats.Acquire();
        VelquorPerfStats.Acquire();
        VelquorPerfStats.Release();
        Assert.True(VelquorPerfStats.RecordersOn);
        VelquorPerfStats.EndFrame();
        Assert.True(VelquorPerfStats.GcUsedBytes > 0);
        VelquorPerfStats.Release();
        Assert.False(VelquorPerfStats.RecordersOn);
        Assert.Equal(-1, VelquorPerfStats.Val("standard"));
    }

    [Fact]
    public void A_zone_change_is_timed_until_its_first_frame()
    {
        VelquorPerfStats.ZoneMark("sahne yuklendi", 0);
        VelquorPerfStats.EndFrame();
        Assert.Equal("", VelquorPerfStats.LastZoneTimeline);

        VelquorPerfStats.ZoneMark("istek", 21);
        VelquorPerfStats.ZoneMark("sahne istendi", 0);
        VelquorPerfStats.EndFrame();
        Assert.True(VelquorPerfStats.ZoneLoading);
        VelquorPerfStats.ZoneMark("sahne yuklendi", 0);
        VelquorPerfStats.EndFrame();
        Assert.False(VelquorPerfStats.ZoneLoading);
        Assert.Matches(@"^istek 21 \+0 \| sahne istendi \+\d+ \| sahne yuklendi \+\d+ \| ilk kare \+\d+$", VelquorPerfStats.LastZoneTimeline);
        Assert.Equal($"VelquorZone: {VelquorPerfStats.LastZoneTimeline} ms", Assert.Single(_log));
    }

    [Fact]
    public void The_cold_start_ends_when_the_player_plays()
    {
        var done = 0;
        VelquorPerfStats.HostInGame = () => !VelquorPerfStats.ZoneLoading;
        VelquorPerfStats.HostColdStartDone = () => done++;
        VelquorPerfStats.ColdMark("awake");
        VelquorPerfStats.ColdMark("awake");
        VelquorPerfStats.ZoneMark("istek", 1);
        VelquorPerfStats.EndFrame();
        Assert.Equal(0, done);
        VelquorPerfStats.ZoneMark("ayni sahne", 0);
        VelquorPerfStats.EndFrame();
        VelquorPerfStats.EndFrame();
        VelquorPerfStats.ColdMark("late");
        Assert.Equal(1, done);
        Assert.Matches(@"^VelquorColdStart: awake \d+\.\d s \| oyunda \d+\.\d s$", _log[^1]);
        var json = new StringBuilder();
        VelquorPerfStats.ColdStartJson(json);
        Assert.Matches(@"^\{""awake"":\d+\.\d\d,""oyunda"":\d+\.\d\d\}$", json.ToString());
    }
}
