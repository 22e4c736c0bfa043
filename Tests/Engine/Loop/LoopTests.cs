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
        Assert.Equal("a.create a.enable posted a.start a.update a.late layout a.update a.late layout", Diary.Take());
        Assert.Equal((2, 2 / 60f), (Clock.Frame, (float)Clock.Now));
    }
}
