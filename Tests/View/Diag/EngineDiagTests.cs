namespace Velquor.Tests.View;

public sealed class EngineDiagTests : IDisposable
{
    public EngineDiagTests() => Loop.Init(new LoopOptions { Headless = true });

    public void Dispose() => Profiler.On = false;

    [Fact]
    public void Two_counts_tell_what_a_journey_left_behind()
    {
        GC.Collect(); // or it may take away what earlier tests forgot just between the counts
        var before = VelquorZoneCensus.Capture("before");
        var entity = new Entity("tree");
        entity.Add<MeshRenderer>();
        new Entity("stump", entity) { Active = false }.Add<MeshRenderer>();
        var material = new Material(null);
        var after = VelquorZoneCensus.Capture("after");
        GC.KeepAlive(material);

        Assert.Equal((2, 2, 1),
            (after.SceneObjects - before.SceneObjects, after.Renderers - before.Renderers, after.ActiveRenderers - before.ActiveRenderers));
        var changes = VelquorZoneCensus.DiffJson(before, after, 30);
        Assert.Contains("""{"type":"MeshRenderer","delta":2,"bytesDelta":0}""", changes);
        Assert.Contains("""{"type":"Material","delta":1,""", changes);
        Assert.Equal(1, VelquorZoneCensus.DiffJson(before, after, 1).Split("type").Length - 1);
        Assert.Equal("[]", VelquorZoneCensus.DiffJson(after, after, 30));
        Assert.Matches(
            @"^\{""label"":""after"",""gameObjects"":\d+,""renderers"":\d+,""activeRenderers"":\d+,""texture2D"":\d+,""texture2DMB"":\d+,""mesh"":\d+,""meshMB"":\d+,""material"":\d+,""materialMB"":\d+\}$",
            after.SummaryJson());
    }

    [Fact]
    public void A_sampling_without_frames_says_so_and_one_with_frames_gives_its_figures()
    {
        Assert.Equal("olcum basladi 0.01 sn", FrameSampler.Begin(0.01f));
        Assert.True(FrameSampler.Busy);
        Loop.Step();
        Assert.Equal((false, "kare yok"), (FrameSampler.Busy, FrameSampler.Report));

        Assert.Equal(
            "4 kare, fps 80.0, kare ort 12.50 ms, p95 10.00, p99 10.00, en uzun 20.0 ms | Gui kurulum ort 1.500 ms, p95 1.000 | arayuz yolu Gui (model)",
            FrameSampler.Summary([20, 10, 10, 10], [2, 1]));
    }

    [Fact]
    public void The_engine_times_the_steps_of_the_core_and_counts_their_memory()
    {
        DiagHost.Install();
        Profiler.On = true;
        AllocProbe.Ac();
        AllocProbe.Kare();
        using (VelquorMarkers.Sample(VelquorMarkers.UiTick))
            GC.KeepAlive(new byte[100_000]);
        AllocProbe.Isaret("arayuz");
        Loop.Step();
        Assert.True(Profiler.Read("Velquor.Ui.Tick") > 0);
        Assert.InRange(AllocProbe.Bayt["arayuz"], 100_000, 200_000);
        Assert.StartsWith("kare 1 | arayuz 1", AllocProbe.Rapor());
    }
}
