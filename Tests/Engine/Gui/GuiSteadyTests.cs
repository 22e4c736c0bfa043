/*
 * Measures the work and the memory of frames through profiler counters. Each test builds windows,
 * runs some frames to let first-time work pass, and then expects exact sums over a second run. The
 * counters run from the constructor to Dispose, and both runs must make the same kind of change
 * for the warm-up to count.
 */
namespace Velquor.Tests.Engine.Gui;

/// <summary>What frames cost in which little or nothing changes.</summary>
public class GuiSteadyTests : EngineTest
{
    /// <summary>
    /// The order matters: Cost puts each counter's sum at the same index and the allocated bytes
    /// behind them, at index 3.
    /// </summary>
    private static readonly string[] Counters = ["guiRebuilds", "guiVertices", "setterWrites"];

    private readonly Entity root;

    public GuiSteadyTests()
    {
        root = new Entity("canvas", null, rect: true).Add<GuiCanvas>().Entity;
        foreach (var counter in Counters)
            Profiler.Start(counter);
    }

    public override void Dispose()
    {
        foreach (var counter in Counters)
            Profiler.Stop(counter);
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    // Rows of a picture with a text.
    private Entity Window(int nodes)
    {
        // The loop goes in steps of two, since each row brings two nodes: 60 gives 30 rows.
        var window = new Entity("window", root, rect: true);
        window.Add<GuiCanvas>();
        window.Add<GuiImage>();
        for (var i = 1; i < nodes; i += 2)
        {
            var row = new Entity("row", window, rect: true);
            row.Rect!.Pos = new(0, i);
            row.Add<GuiImage>();
            new Entity("text", row, rect: true).Add<GuiText>().Text = "row";
        }
        return window;
    }

    // Rebuilt canvases, uploaded vertices and changed values of a number of frames, and the bytes that these allocated.
    private static long[] Cost(int frames, Action<int>? change = null)
    {
        var sum = new long[4];
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < frames; i++)
        {
            change?.Invoke(i);
            Ombra.Loop.Step();
            for (var k = 0; k < Counters.Length; k++)
                sum[k] += Profiler.Read(Counters[k]);
        }
        // Bytes are those of this thread, and include what the change itself allocates.
        sum[3] = GC.GetAllocatedBytesForCurrentThread() - before;
        return sum;
    }

    [Fact]
    public void Open_windows_cost_nothing_while_nothing_changes()
    {
        for (var i = 0; i < 45; i++)
            Window(60);
        Cost(10);
        Assert.Equal([0, 0, 0, 0], Cost(300));
    }

    [Fact]
    public void Moving_scaling_or_fading_a_window_uploads_no_vertices()
    {
        var window = Window(300);
        var group = window.Add<GuiGroup>();
        void Change(int i)
        {
            window.Rect!.Pos = new(i, 0);
            window.LocalScale = new(1 + i / 100f);
            group.Alpha = i / 200f;
        }
        Cost(10, Change);
        // Place, scale and alpha are three changed values in each of 100 frames. The delegate is
        // made before Cost takes its first reading, so it adds no bytes.
        Assert.Equal([0, 0, 300, 0], Cost(100, Change));
    }

    [Fact]
    public void A_text_that_changes_in_each_frame_concerns_its_own_canvas_only()
    {
        for (var i = 0; i < 5; i++)
            Window(60);
        var text = Window(60).ChildAt(7).ChildAt(0).Get<GuiText>()!;
        // Made ahead, and each differs from the one before it, so that every frame has a real
        // change.
        string[] numbers = [.. Enumerable.Range(0, 10).Select(static i => $"{i}{i}:{i}{i}")];
        void Change(int i) => text.Text = numbers[i % 10];
        Cost(30, Change);
        // Each text has five letters of four vertices, and one canvas is rebuilt per frame
        // although six windows are open. The bytes are left out of the comparison.
        Assert.Equal([20, 20 * 5 * 4, 20], Cost(20, Change)[..3]);
    }

    [Fact]
    public void A_change_uploads_its_own_vertices_only()
    {
        Window(60);
        var image = Window(60).ChildAt(7).Get<GuiImage>()!;
        void Change(int i)
        {
            image.Color = new(i, 0, 0);
            image.Entity.Rect!.Pos = new(0, i);
        }
        Cost(10, Change);
        // The picture and the three letters that stand on it.
        Assert.Equal([20, 20 * 4 * 4, 40, 0], Cost(20, Change));
    }
}
