/*
 * Runs a whole client with GlDraws installed before its start, so that the overlay's figures can
 * be held against draw calls counted apart from it. The first two tests set the overlay's mode,
 * let frames pass and look at its text, its statistics or the memory taken; the last one reads the
 * telemetry record that has reached the server. Mode, statistics and send counter are static,
 * while xUnit makes a new client for each test.
 */
namespace Velquor.Tests.Practice;

/// <summary>The performance overlay over the running game, and the record that the server gets.</summary>
public sealed class OverlayTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient(new ClientSetup { BeforeStart = GlDraws.Install }).Start();

    private static string[] Lines => VelquorPerfHost.Instance!.OverlayText.Split('\n');

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Each_mode_shows_its_figures_and_they_are_what_reaches_the_graphics_card()
    {
        _client.EnterWorld();
        VelquorGraphics.SetPreset("yuksek");
        VelquorGraphics.Apply(true);
        // Splitting an empty text gives one empty string, so a hidden overlay reads as [""] and
        // not as an empty array.
        Assert.Equal([""], Lines);

        var hands = new PanelHands(_client);
        hands.Open();
        hands.Click("g_perfHud_up");
        _client.Picture("overlay/setting");
        hands.Close();
        _client.Wait(2);
        _client.Picture("overlay/frames");
        Assert.Matches(@"^fps \d+\.\d  ort \d+\.\d  p95 \d+\.\d  p99 \d+\.\d  en uzun \d+ ms$", Assert.Single(Lines));

        // A mode beyond the highest is accepted but reads back as 2, and the recorders run in that
        // mode.
        VelquorPerfHost.OverlayMode = 5;
        Assert.Equal((2, true), (VelquorPerfHost.OverlayMode, VelquorPerfStats.RecordersOn));
        _client.Draw();
        // The text is renewed a few times a second, with the figures of the frame before.
        (long Calls, long Triangles) seen;
        // Text and counters are taken before each draw and the counters then zeroed. When a draw
        // changes the text, seen therefore still holds the counts of the frame before it, which
        // are the ones the new text reports.
        string text;
        do
        {
            (text, seen) = (VelquorPerfHost.Instance!.OverlayText, (GlDraws.Calls, GlDraws.Triangles));
            (GlDraws.Calls, GlDraws.Triangles) = (0, 0);
            _client.Draw();
        }
        while (text == VelquorPerfHost.Instance.OverlayText);
        Assert.InRange(seen.Calls, 50, 5000);
        Assert.Equal(seen, (VelquorPerfStats.DrawCalls, VelquorPerfStats.Triangles));
        Assert.True(VelquorPerfStats.ShadowCasters > 50 && VelquorPerfStats.VisibleSkinned > 10);
        Assert.Equal(7, Lines.Length);
        Assert.StartsWith($"cizim {seen.Calls}  ", Lines[2]);
        _client.Picture("overlay/details");
    }

    [Fact]
    public void The_overlay_allocates_nothing_once_it_has_been_shown_for_a_while()
    {
        _client.EnterWorld();
        _client.Wait(6);
        _client.IsServerSilent = true; // what arrives is allocated
        VelquorPerfHost.OverlayMode = 2;
        _client.Wait(60); // until each figure has had its letters
        // The least of five rounds of 30 frames counts: a stray allocation in one round does no
        // harm, whereas one that recurs in each round keeps the minimum above zero.
        var bytes = Enumerable.Range(0, 5).Min(_ =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var frame = 0; frame < 30; frame++)
                Loop.Step();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        });
        Assert.Equal(0, bytes);
    }

    [Fact]
    public void The_server_hears_once_a_minute_how_the_client_runs()
    {
        _client.EnterWorld();
        var visitor = _client.Server.World.Players.InWorld.Single(visitor => visitor.Peer != null);
        _client.Wait(50);
        // After 50 seconds nothing may have been sent; the 15 that follow carry the client past
        // the minute.
        Assert.Equal((0, null), (VelquorTelemetry.Sent, visitor.Performance));
        _client.Wait(15);
        _client.Until(() => visitor.Performance != null);
        var record = visitor.Performance!;
        Assert.Equal((21, 1229, 768, Graphics.DeviceName, VelquorTelemetry.Sent), (record.Zone, record.Width, record.Height, record.Gpu, 1));
        Assert.Matches(@"^sh=\d;aa=\d;bl=\d;vd=\d+;od=\d+;cl=\d;fl=\d+;vs=1;an=\d+;pm=\d$", record.Settings);
        Assert.True(record.FpsAvg > 1 && record.FrameMsP50 <= record.FrameMsP95 && record.FrameMsP95 <= record.FrameMsMax + 0.1f);

        var hands = new PanelHands(_client);
        hands.Open();
        hands.Click("g_telemetry");
        _client.Picture("overlay/no-record");
        hands.Close();
        // Longer than the minute between two records, so a client that still sent them would raise
        // the counter to 2.
        _client.Wait(65);
        Assert.Equal(1, VelquorTelemetry.Sent);
    }
}
