/*
 * Runs the client under faked machine conditions and checks how it adapts. Tests set GPU time,
 * heat or system events in static state that the client reads, let its clock run with Wait or
 * Step, and then look at the frame rate, the drawing scale, warnings and reports. Start fixes the
 * preset and the frame cap that the expected numbers rest on, and Tell delivers a system event and
 * runs the frame that handles it.
 */
namespace Velquor.Tests.Practice;

/// <summary>The whole client on a machine that is slow, hot, short of memory or put to sleep.</summary>
public sealed class MachineTests
{
    /// <summary>
    /// At 60 frames a second a frame has about 16.7 ms, so 30 is too slow and 5 leaves ample room.
    /// </summary>
    private const double SlowMs = 30, FastMs = 5;

    private static float RenderScale => (float)Graphics.Get("renderScale")!;

    [Fact]
    public void The_world_is_drawn_smaller_under_load_and_larger_again_afterwards()
    {
        using var client = Start();
        var graphics = VelquorGraphics.G!;
        Profiler.GpuMs = SlowMs;
        client.Wait(2.1f);
        // One step of 0.05 has been taken by now. Eight of them lead from 1 to 0.6, the floor at
        // which a longer wait stays.
        Assert.Equal((0.95f, "gpu"), (RenderScale, VelquorDynamicResolution.Metric));
        client.Wait(20);
        Assert.Equal(0.6f, RenderScale, 0.001f);

        Profiler.GpuMs = FastMs;
        // The way up is slower: about four seconds bring one step, where about two did on the way
        // down.
        client.Wait(4.1f);
        Assert.Equal(0.65f, RenderScale, 0.001f);
        client.Wait(40);
        Assert.Equal(1, RenderScale);

        Profiler.GpuMs = SlowMs;
        client.Wait(6.3f);
        Assert.True(RenderScale < 0.9f);
        // Turning the setting off restores the full size in the next frame, with no steps in
        // between.
        graphics.autoResolution = false;
        client.Step();
        Assert.Equal(1, RenderScale);
    }

    /// <summary>
    /// A level above 3 is held at 3, as 7 shows, and an option that is not a number counts as 0.
    /// </summary>
    [Theory]
    [InlineData("0", 0, 60, 1)]
    [InlineData("1", 1, 30, 0.85f)]
    [InlineData("2", 2, 30, 0.7f)]
    [InlineData("7", 3, 30, 0.6f)]
    [InlineData("warm", 0, 60, 1)]
    public void A_hot_device_runs_slower_and_draws_smaller(string option, int level, int rate, float scale)
    {
        using var client = Start("-thermal", option);
        // A fast GPU gives no reason to shrink the picture, so the scale comes from the heat
        // alone.
        Profiler.GpuMs = FastMs;
        client.Wait(2.1f);
        Assert.Equal((level, rate, scale), (VelquorThermal.Level, Loop.TargetRate, RenderScale));
    }

    [Fact]
    public void A_device_that_gets_hot_is_noticed_within_seconds()
    {
        using var client = Start();
        Profiler.GpuMs = FastMs;
        Platform.Thermal = 2;
        client.Wait(5.1f);
        Assert.Equal((30, 0.7f), (Loop.TargetRate, RenderScale));
        Platform.Thermal = -1;
        client.Wait(5.1f);
        Assert.Equal(60, Loop.TargetRate);
        // The rate is back already, but the scale climbs from 0.7 in steps, which takes longer.
        client.Wait(30);
        Assert.Equal(1, RenderScale);
    }

    [Fact]
    public void Low_memory_gives_back_what_can_be_loaded_again()
    {
        using var client = Start();
        client.EnterWorld();
        var packs = (PackContentSource)ContentSource.Current!;
        var cached = packs.CachedBytes;
        Tell(client, SystemEventKind.LowMemory);
        Assert.InRange(packs.CachedBytes, 0, cached / 2); // the frame has read some anew
        client.Wait(3);
        Tell(client, SystemEventKind.LowMemory);
        client.Wait(12);
        Tell(client, SystemEventKind.LowMemory);
        Assert.Equal(3, VelquorAppLifecycle.LowMemoryEvents);
        // The second event came 3 seconds after the first and is counted without a warning; the
        // third, 12 seconds later, warns again.
        Assert.Equal(["1", "3"], client.Warnings.Where(line => line.Contains("düşük bellek")).Select(line => line.Split("C-70, ")[1].Split('.')[0]));

        var report = client.Read(VelquorTextureBudget.ReportFile).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(1 + VelquorAppLifecycle.ReportedTextures, report.Length);
        // OrderByDescending keeps the order of equal sizes, so ties do not fail this.
        Assert.Equal(report[1..].OrderByDescending(Kilobytes), report[1..]);
        client.Draw(); // and the game goes on

        static int Kilobytes(string line) => int.Parse(line.Split(' ')[0]);
    }

    [Fact]
    public void A_pause_silences_the_game_and_saves_what_the_player_has_set()
    {
        using var client = Start();
        client.EnterWorld();
        VelquorSettings.Current.musicVolume = 0.25f;
        Tell(client, SystemEventKind.Suspended);
        Assert.Equal((true, true, 1), (Sound.Paused, HangWatchdog.Suspended, VelquorAppLifecycle.Pauses));
        Assert.Contains("\"musicVolume\": 0.25", client.Read("settings.json"));
        Assert.Contains("CameraMode", client.Read("Player.ini"));

        client.Wait(12.3f);
        Tell(client, SystemEventKind.Resumed);
        Assert.Equal((false, false), (Sound.Paused, HangWatchdog.Suspended));
        Assert.Equal(12.3, VelquorAppLifecycle.LastPauseSeconds, 0.1);
        Assert.Contains(client.Logged, line => line.Contains("uygulama geri döndü (12.") && line.EndsWith("oyun bağlantısı açık)"));
    }

    [Fact]
    public void Textures_above_their_budget_are_named_in_a_report()
    {
        using var client = Start("-texbudget", "1");
        client.EnterWorld();
        client.Draw();
        client.Wait(30);
        var (bytes, warnings) = (VelquorTextureBudget.LastBytes, client.Warnings.Where(line => line.Contains("C-72")).ToArray());
        Assert.True(bytes > VelquorTextureBudget.BudgetBytes && VelquorTextureBudget.OverEvents >= 3);
        // Being over the budget does not give a warning each time, so there must be fewer warnings
        // than events.
        Assert.InRange(warnings.Length, 1, VelquorTextureBudget.OverEvents - 1);
        Assert.Contains("doku raporu", client.Read(VelquorTextureBudget.ReportFile));

        var before = Graphics.TextureBytes;
        var more = new Texture(512, 512);
        more.Set(new byte[more.MemoryBytes]);
        Assert.Equal(before + more.MemoryBytes, Graphics.TextureBytes);
        more.Destroy();
        Assert.Equal(before, Graphics.TextureBytes);
    }

    [Fact]
    public void Watching_the_machine_allocates_nothing()
    {
        using var client = Start("-texbudget", "4000");
        Profiler.GpuMs = 12;
        // Lets what is allocated on first use happen before the count begins.
        client.Wait(11);
        long allocated = 0;
        for (var frame = 0; frame < 400; frame++)
        {
            // The step itself may allocate and stays outside the measure.
            client.Step();
            var before = GC.GetAllocatedBytesForCurrentThread();
            VelquorThermal.Poll(force: false);
            VelquorFrameRate.TickIdle();
            VelquorTextureBudget.Tick();
            VelquorDynamicResolution.Tick();
            VelquorShaderWarmup.Tick();
            allocated += GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Assert.Equal(0, allocated);
    }

    private static WholeClient Start(params string[] options)
    {
        var client = new WholeClient(new ClientSetup { Options = ["-graphics", "yuksek", "-fpscap", "60", .. options] }).Start();
        VelquorGraphics.G!.autoResolution = true;
        VelquorFrameRate.Apply();
        return client;
    }

    private static void Tell(WholeClient client, SystemEventKind what)
    {
        // The queue is worked off in a step, so without one the caller would check too early.
        SystemEvents.Queue.Add(new SystemEvent(what, Clock.Real));
        client.Step();
    }
}
