namespace Velquor.Bench.Engine;

/// <summary>Code that looks for the size at which a label fits sets a size, measures, and sets the next one.</summary>
internal sealed class FittingText() : Measurement("8 fitting steps of one label: layouts and pictures of letters", limit: 0)
{
    private static readonly string[] Counters = ["textLayouts", "textMeasures", "glyphs"];

    public override double Run()
    {
        Loop.Init(new LoopOptions { Headless = true });
        var canvas = new Entity("canvas", null, rect: true).Add<GuiCanvas>();
        var label = new Entity("label", canvas.Entity, rect: true).Add<GuiText>();
        label.Text = "Büyük kılıç ustası";
        foreach (var counter in Counters)
            Profiler.Start(counter);
        Loop.Step(2);
        for (var step = 0; step < 8; step++)
        {
            label.Size = 30 - step;
            label.Preferred(label.Text, 100, 100);
        }
        var made = Counters.Sum(Profiler.ReadSoFar);
        foreach (var counter in Counters)
            Profiler.Stop(counter);
        return made;
    }
}
