/*
 * Tests how the loop walks through its named phases, and what posting, quitting, skipped drawing
 * and failing steps do to a frame. The tests hang their own LoopStep into a phase or a handler on
 * Pipeline.FrameBegin, step the loop and look at the marks left. They take these out again,
 * because later steps would run them too.
 */
using Velquor.Tests.Engine.Objects;

namespace Velquor.Tests.Engine.Loop;

public class LoopTests : EngineTest
{
    [Fact]
    public void A_frame_takes_its_road_in_order()
    {
        Assert.Equal("Window Clock Input Assets Pointers Update Routines Late Layout Draw End",
            string.Join(' ', Ombra.Loop.Phases.Select(p => p.Name)));
        Diary.Lines.Clear();
        new Entity("a").Add<Diary>();
        Ombra.Loop.Post(() => Diary.Lines.Add("posted"));
        var step = new LoopStep("mark", () => Diary.Lines.Add("layout"));
        var layout = Ombra.Loop.Phases.Single(p => p.Name == "Layout");
        layout.Steps.Add(step);
        Ombra.Loop.Step(2);
        layout.Steps.Remove(step);
        // The posted action and the start belong to the first of the two frames only, and the
        // action runs before the start. The second frame has just update, late and layout.
        Assert.Equal("a.create a.enable posted a.start a.update a.late layout a.update a.late layout", Diary.Take());
        Assert.Equal((2, 2 / 60f), (Clock.Frame, (float)Clock.Now));
    }

    [Fact]
    public void Some_frames_can_go_undrawn()
    {
        var marks = new List<string>();
        foreach (var phase in Ombra.Loop.Phases)
            phase.Steps.Add(new LoopStep("mark", () => marks.Add(phase.Name)));
        try
        {
            Ombra.Loop.RenderEvery = 3;
            Ombra.Loop.Step(6);
            // Of six frames all are laid out, but only 6 / 3 = 2 are drawn.
            Assert.Equal((6, 2), (marks.Count(m => m == "Layout"), marks.Count(m => m == "Draw")));
        }
        finally
        {
            // Each mark was added at the end of its phase, so removing the last step takes out the
            // mark and nothing else.
            foreach (var phase in Ombra.Loop.Phases)
                phase.Steps.RemoveAt(phase.Steps.Count - 1);
        }
    }

    [Fact]
    public void A_frame_in_which_somebody_quits_leaves_the_last_picture_on_the_screen()
    {
        var drawn = new List<int>();
        void Mark() => drawn.Add(Clock.Frame);
        Pipeline.FrameBegin.Add(Mark);
        Ombra.Loop.Step();
        // The action runs inside the second step, so the quit falls in the middle of a frame, and
        // that frame must not begin to draw.
        Ombra.Loop.Post(() => Ombra.Loop.Quit());
        Ombra.Loop.Step();
        Pipeline.FrameBegin.Remove(Mark);
        Assert.Equal([1], drawn);
    }

    [Fact]
    public void While_the_window_is_held_whole_frames_run_within_the_pump()
    {
        var (held, frames) = (3, new List<int>());
        var window = Ombra.Loop.Phases[0].Steps;
        window.Insert(0, new LoopStep("pump", () =>
        {
            // Stands for a pump that does not return while the window is held. Its three calls
            // finish frames 1 to 3, and the step that was interrupted then ends as frame 4.
            while (held-- > 0)
            {
                Ombra.Loop.FrameWithinPump();
                frames.Add(Clock.Frame);
            }
        }));
        Ombra.Loop.Step();
        window.RemoveAt(0);
        Assert.Equal([1, 2, 3], frames);
        Assert.Equal(4, Clock.Frame);
        Ombra.Loop.FrameWithinPump(); // between frames nothing is held
        Assert.Equal(4, Clock.Frame);
    }

    [Fact]
    public void A_failing_step_is_logged_and_the_frame_goes_on()
    {
        var clock = Ombra.Loop.Phases[1].Steps;
        // Put ahead of the phase's other steps: if the exception ended the phase, the frame number
        // would not reach 1.
        clock.Insert(0, new LoopStep("bad", static () => throw new InvalidOperationException("broken")));
        Ombra.Loop.Step();
        clock.RemoveAt(0);
        Assert.Equal(1, Clock.Frame);
        Assert.Contains(Log, l => l.Contains("\"bad\" of \"Clock\""));
    }
}
