using System.Collections;

namespace Velquor.Tests.Engine.Objects;

public class RoutineTests : EngineTest
{
    private readonly List<string> lines = [];
    private readonly Host host;

    private sealed class Host : Component;

    public RoutineTests() => host = new Entity("host").Add<Host>();

    private IEnumerator Steps(params object?[] waits)
    {
        try
        {
            lines.Add("begin");
            foreach (var wait in waits)
            {
                yield return wait;
                lines.Add($"{Clock.Frame}");
            }
        }
        finally
        {
            lines.Add("end");
        }
    }

    private string Take()
    {
        var all = string.Join(' ', lines);
        lines.Clear();
        return all;
    }

    [Fact]
    public void A_routine_begins_inside_the_call_and_goes_on_when_its_wait_is_over()
    {
        Ombra.Loop.Step();
        var routine = host.Run(Steps(null, Wait.Frames(3), Steps([null]), Wait.Seconds(0.1f), Wait.EndOfFrame, null));
        Assert.Equal("begin", Take());
        Ombra.Loop.Step(20);
        // The inner one begins and ends on the way; a tenth of a second is six frames, and the end of a frame belongs to it.
        Assert.Equal("2 5 begin 6 end 6 12 12 13 end", Take());
        Assert.False(routine.Running);
    }

    [Theory]
    [InlineData("stop")]
    [InlineData("off")]
    [InlineData("destroy")]
    [InlineData("remove")]
    public void However_a_routine_is_ended_its_finally_runs_once(string how)
    {
        var routine = host.Run(Steps(Steps(null, null)));
        Ombra.Loop.Step();
        host.Enabled = false; // does not end it
        Assert.Equal("begin begin 1", Take());
        switch (how)
        {
            case "stop": routine.Stop(); break;
            case "off": host.Entity.Active = false; break;
            case "destroy": host.Entity.Destroy(); break;
            case "remove": host.Destroy(); break;
        }
        Ombra.Loop.Step(3);
        routine.Stop();
        Assert.Equal("end end", Take());
    }

    [Fact]
    public void A_step_that_fails_or_destroys_its_own_entity_ends_the_routine_and_no_other()
    {
        host.Run(Fails());
        host.Run(Steps(null, null));
        Ombra.Loop.Step(2);
        Assert.Equal("begin failed 1 2 end", Take());
        Assert.Contains(Log, l => l.Contains("broken"));

        host.Run(Destroys());
        Ombra.Loop.Step(2);
        Assert.Equal("destroyed gone", Take());

        IEnumerator Fails()
        {
            try
            {
                yield return null;
                throw new InvalidOperationException("broken");
            }
            finally
            {
                lines.Add("failed");
            }
        }

        IEnumerator Destroys()
        {
            try
            {
                yield return null;
                host.Entity.Destroy();
                lines.Add("destroyed");
                yield return null;
                lines.Add("never");
            }
            finally
            {
                lines.Add("gone");
            }
        }
    }

    [Fact]
    public void Without_frames_a_routine_runs_to_its_end_while_posted_work_goes_on()
    {
        var arrived = false;
        Ombra.Loop.Post(() => arrived = true);
        Routine.RunNow(Polls());
        Assert.Equal("begin 0 end", Take());

        IEnumerator Polls()
        {
            while (!arrived)
                yield return null;
            yield return Steps(Wait.Seconds(100));
        }
    }
}
