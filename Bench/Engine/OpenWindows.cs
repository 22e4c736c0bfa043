/*
 * Opens a number of equal windows under one root canvas and measures steady frames of them without
 * a screen. Run first times the frames for the remark, then starts the profiler's counters and
 * averages their sum over 300 further frames. Both passes go through the local Step, which lets
 * the optional change alter the last window before each frame.
 */
using System.Globalization;

namespace Velquor.Bench.Engine;

/// <summary>Frames with windows open, each on a canvas of its own. The figure adds up what some counters show for a frame.</summary>
internal sealed class OpenWindows(string name, double limit, int windows, int nodes, string[] counters, Action<Entity, int>? change = null)
    : Measurement(name, limit)
{
    private const int Frames = 300;

    public override double Run()
    {
        Loop.Init(new LoopOptions { Headless = true, Width = 1920, Height = 1080 });
        var root = new Entity("canvas", null, rect: true).Add<GuiCanvas>().Entity;
        Entity window = null!;
        for (var i = 0; i < windows; i++)
            window = Open(root);
        // Runs on through warm-up, timing and counting, so the change never gets the same number
        // twice in a run.
        var frame = 0;
        void Step()
        {
            change?.Invoke(window, frame++);
            Loop.Step();
        }
        // Timed before the counters start, so that their own cost is not in it.
        Remark = string.Create(CultureInfo.InvariantCulture, $"{ShortestOf(Frames, Step) * 1e6:0} µs a frame");

        foreach (var counter in counters)
            Profiler.Start(counter);
        // Runs with the counters on but stays out of the sum.
        Step();
        long sum = 0;
        for (var i = 0; i < Frames; i++)
        {
            Step();
            foreach (var counter in counters)
                sum += Profiler.Read(counter);
        }
        foreach (var counter in counters)
            Profiler.Stop(counter);
        return sum / (double)Frames;
    }

    // Rows of a picture with a text.
    private Entity Open(Entity parent)
    {
        var window = new Entity("window", parent, rect: true);
        window.Add<GuiCanvas>();
        window.Add<GuiImage>();
        // Each pass adds two nodes, a row and its text, and the window itself is the first: for
        // nodes = 5, i is 1 and 3, which makes 1 + 2 * 2 = 5.
        for (var i = 1; i < nodes; i += 2)
        {
            var row = new Entity("row", window, rect: true);
            row.Add<GuiImage>();
            (row.Rect!.Pos, row.Rect.Size) = (new(0, i * 10), new(200, 18));
            var text = new Entity("text", row, rect: true).Add<GuiText>();
            text.Text = "row";
            text.Size = 14;
            text.Entity.Rect!.Size = new(200, 18);
        }
        return window;
    }
}
