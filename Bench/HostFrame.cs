using Velquor.Client;
using Velquor.Practice.Builder;

namespace Velquor.Bench;

/// <summary>A frame in which nothing happens, of the client on its first screen, beside a loop that only asks for events and shows the window.</summary>
internal sealed class HostFrame() : Measurement("an idle frame of the client: processor time beside a loop that only polls and swaps", limit: 12)
{
    private const int Frames = 200;
    private const int Runs = 5;

    private readonly (string Data, string Content) _before = (Files.Data, Assets.Folder);

    public override double Run()
    {
        var folder = Directory.CreateTempSubdirectory("velquor-bench-").FullName;
        try
        {
            (Files.Data, Assets.Folder) = (Path.Combine(folder, "data"), Path.Combine(folder, "content"));
            new RealmContent(ContentSources.Folder).Write(Assets.Folder);
            Loop.Init(new LoopOptions { Title = "Bench", Width = 1280, Height = 800, FixedStep = 1 / 60f });
            GameStart.BeforeScene();
            GameStart.Scene();
            GameStart.AfterScene();
            Loop.Step(Frames);
            if (TessunGame.Instance is not { Running: true })
                throw new InvalidOperationException("The client did not start.");
            Loop.VSync = 0;
            return Measure();
        }
        finally
        {
            Loop.Quit();
            Loop.Step();
            (Files.Data, Assets.Folder) = _before;
            Directory.Delete(folder, recursive: true);
        }
    }

    private double Measure()
    {
        var bytes = AllocatedBy(static () => Loop.Step(), 1000);
        double ours = Processor(static () => Loop.Step()), bare = Processor(static () =>
        {
            AppWindow.Pump();
            AppWindow.Swap();
        });
        Remark = $"{bytes:0.#} bytes and {ours * 1000:0.00} ms a frame";
        return bytes > 0 ? double.PositiveInfinity : ours / bare;
    }

    // Seconds of all threads for each call, the least of several runs.
    private static double Processor(Action frame)
    {
        var least = double.MaxValue;
        for (var run = 0; run < Runs; run++)
        {
            var start = Environment.CpuUsage.TotalTime;
            for (var i = 0; i < Frames; i++)
                frame();
            least = Math.Min(least, (Environment.CpuUsage.TotalTime - start).TotalSeconds / Frames);
        }
        return least;
    }
}
