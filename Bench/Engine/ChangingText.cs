/*
 * Counts the canvases packed per step while one of 900 texts changes, in 45 windows that each have
 * a canvas of their own.
 */
namespace Velquor.Bench.Engine;

/// <summary>A clock among open windows.</summary>
internal sealed class ChangingText() : Measurement("a text that changes each frame: canvases packed in each", limit: 1)
{
    private const int Frames = 100;

    public override double Run()
    {
        Loop.Init(new LoopOptions { Headless = true });
        var root = new Entity("canvas", null, rect: true).Add<GuiCanvas>().Entity;
        GuiText clock = null!;
        for (var i = 0; i < 45; i++)
        {
            var window = new Entity("window", root, rect: true).Add<GuiCanvas>().Entity;
            window.Add<GuiImage>();
            // After both loops, clock is the last text of the last window.
            for (var k = 0; k < 20; k++)
                clock = new Entity("text", window, rect: true).Add<GuiText>();
        }
        // Lets the first packing of the new canvases pass before the count is read.
        Loop.Step(2);
        var before = GuiCanvas.Rebuilds;
        for (var frame = 0; frame < Frames; frame++)
        {
            clock.Text = $"{frame} s";
            Loop.Step();
        }
        return (GuiCanvas.Rebuilds - before) / (double)Frames;
    }
}
