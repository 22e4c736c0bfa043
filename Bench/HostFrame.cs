/*
 * Starts the real client against a realm of its own in a temporary folder, brings it to the log-in
 * screen and measures idle frames there. Run redirects the global folders and command line before
 * the start, and puts them back at the end whether or not the run succeeded. Measure takes the
 * figure first and then three processor times for the remark.
 */
using Velquor.Client;
using Velquor.Practice.Builder;

namespace Velquor.Bench;

/// <summary>
/// What a frame allocates in which nothing happens, of the client on its log-in screen. The remark has its processor time beside a
/// loop that only polls, clears and swaps; where no graphics card draws, nearly all of it is the drawing.
/// </summary>
internal sealed class HostFrame() : Measurement("an idle frame of the log-in screen: bytes allocated", limit: 0)
{
    private const int Frames = 200;
    private const int Runs = 5;

    /// <summary>
    /// Taken when the object is made, before Run changes these globals.
    /// </summary>
    private readonly (string Data, string Content, string[] Words) _before = (Files.Data, Assets.Folder, CommandLine.Words);

    public override double Run()
    {
        var folder = Directory.CreateTempSubdirectory("velquor-bench-").FullName;
        var realm = new ServedRealm(folder);
        try
        {
            (Files.Data, Assets.Folder) = (Path.Combine(folder, "data"), Path.Combine(folder, "content"));
            // The client reads its port from here, so this must precede the start.
            CommandLine.Words = ["bench", "-centralPort", $"{realm.Port}"];
            new RealmContent(ContentSources.Folder).Write(Assets.Folder);
            Directory.CreateDirectory(Files.Data);
            File.WriteAllText(Path.Combine(Files.Data, "Option.ini"), "[Velquor]\nLanguageChosen=1\n");
            CGameProcLogIn_1298.s_bOfflineIntroShown = true;

            Loop.Init(new LoopOptions { Title = "Bench", Width = 1280, Height = 800, FixedStep = 1 / 60f });
            GameStart.BeforeScene();
            GameStart.Scene();
            GameStart.AfterScene();
            Loop.Step(Frames);
            // A client that is stuck elsewhere would give a figure for the wrong screen. A missing
            // Instance fails this test too.
            if (TessunGame.Instance is not { Running: true, Net.Login.IsOpen: true })
                throw new InvalidOperationException("The client did not reach its log-in screen.");
            Loop.VSync = 0;
            return Measure();
        }
        finally
        {
            // The client ends first, with one more step to carry out the quitting, while its realm
            // and folders still exist; the folder goes last.
            Loop.Quit();
            Loop.Step();
            realm.Dispose();
            (Files.Data, Assets.Folder, CommandLine.Words) = _before;
            Directory.Delete(folder, recursive: true);
        }
    }

    private double Measure()
    {
        var bytes = AllocatedBy(static () => Loop.Step(), 1000);
        var frame = Milliseconds(static () => Loop.Step());
        // Stays in force afterwards, so the frames with drawing have to be measured before it.
        Loop.RenderEvery = int.MaxValue;
        var undrawn = Milliseconds(static () => Loop.Step());
        var empty = Milliseconds(static () =>
        {
            AppWindow.Pump();
            Graphics.Gpu.Clear(Color.Black, true);
            AppWindow.Swap();
        });
        Remark = $"{frame:0.00} ms of processor time, {undrawn:0.00} of it without the drawing; {empty:0.00} for an empty loop";
        return bytes;
    }

    // Of all threads for each call, the least of several runs.
    private static double Milliseconds(Action frame)
    {
        var least = double.MaxValue;
        for (var run = 0; run < Runs; run++)
        {
            // Processor time leaves out waiting but includes other threads. It is read around 200
            // calls and divided, because a single frame may be too short for the clock.
            var start = Environment.CpuUsage.TotalTime;
            for (var i = 0; i < Frames; i++)
                frame();
            least = Math.Min(least, (Environment.CpuUsage.TotalTime - start).TotalMilliseconds / Frames);
        }
        return least;
    }
}
