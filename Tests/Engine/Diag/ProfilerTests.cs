/*
 * Checks the counters and markers of Profiler against the frames that Ombra.Loop.Step ends. Read
 * gives the last finished frame and ReadSoFar the running one, so a test starts a counter, does
 * its work, steps and then reads. The profiler's state is static, so each test stops its counters
 * or turns On off again.
 */
namespace Velquor.Tests.Engine.Diag;

public class ProfilerTests : EngineTest
{
    [Fact]
    public void A_counter_reads_the_last_finished_frame_and_minus_one_without_one()
    {
        Ombra.Loop.Step(); // ends what was counted before
        var node = new Entity("node");
        Assert.Equal(-1, Profiler.Read("nothing"));
        Profiler.Start("nothing");
        Profiler.Start("setterWrites");
        Assert.Equal((-1, -1), (Profiler.Read("nothing"), Profiler.Read("setterWrites")));
        Ombra.Loop.Step();
        // Writing the same value again must not count, which leaves 2 of the 4 writes. NaN is
        // unequal to itself under ==, so a setter comparing that way would give 3.
        node.LocalPosition = Vector3.One;
        node.LocalPosition = Vector3.One;
        node.LocalScale = new(float.NaN);
        node.LocalScale = new(float.NaN);
        Assert.Equal((0, 2), (Profiler.Read("setterWrites"), Profiler.ReadSoFar("setterWrites")));
        Ombra.Loop.Step();
        Assert.Equal(2, Profiler.Read("setterWrites"));
        Profiler.Stop("setterWrites");
        Assert.Equal(-1, Profiler.Read("setterWrites"));
    }

    [Fact]
    public void A_marker_has_the_time_of_its_samples_even_when_an_inner_one_was_never_ended()
    {
        int outer = Profiler.Marker("outer"), inner = Profiler.Marker("inner");
        Assert.Equal(outer, Profiler.Marker("outer"));
        Profiler.On = true;
        Profiler.Begin(outer);
        Profiler.Begin(inner);
        Profiler.Begin(0);
        Thread.Sleep(2);
        // Ends outer while inner is still open; the late End of inner must then do no harm.
        Profiler.End(outer);
        Profiler.End(inner);
        Ombra.Loop.Step();
        var spent = Profiler.Read("inner");
        // The sleep of 2 ms is 2,000,000 ns, the least that inner may show, and outer encloses it.
        Assert.InRange(spent, 2_000_000, Profiler.Read("outer"));
        Profiler.On = false;
        Assert.Equal(-1, Profiler.Read("outer"));
    }

    [Fact]
    public void Two_thousand_quads_in_one_batch_are_one_draw_call()
    {
        var screen = new Entity("screen", rect: true);
        screen.Add<GuiCanvas>();
        for (var i = 0; i < 2000; i++)
            new Entity("quad", screen, rect: true).Add<GuiImage>();
        Profiler.Start("standard");
        Profiler.Start("guiQuads");
        Ombra.Loop.Step(2);
        Assert.Equal((1, 2000), (Profiler.Read("standard"), Profiler.Read("guiQuads")));
        Profiler.Stop("standard");
        Profiler.Stop("guiQuads");
    }
}
