using System.Diagnostics;
using Velquor.Practice.Builder;

namespace Velquor.Bench;

/// <summary>The time from the start of the client's process to its first frame, beside that of a program which only opens a window.</summary>
internal sealed class ClientStart() : Measurement("start of the client up to its first frame: time beside a program with an empty window", limit: 5)
{
    /// <summary>Has this program be the one with the empty window.</summary>
    public const string EmptyWindow = "--empty-window";

    private const string Shown = "first frame";
    private const int Runs = 5;

    /// <summary>Opens a window, shows a frame and says so.</summary>
    public static int ShowEmptyWindow()
    {
        Loop.Init(new LoopOptions { Title = "Bench", Width = 1280, Height = 800 });
        Loop.Step();
        Console.Error.WriteLine(Shown);
        Loop.Quit();
        Loop.Step();
        return 0;
    }

    public override double Run()
    {
        var folder = Directory.CreateTempSubdirectory("velquor-bench-").FullName;
        var content = Path.Combine(AppContext.BaseDirectory, "content");
        try
        {
            new RealmContent(ContentSources.Folder).Write(content);
            var client = Shortest("Velquor", "-data", folder, "-verboselog");
            var empty = Shortest("Bench", EmptyWindow);
            Remark = $"{client:0.00} s and {empty:0.00} s";
            return client / empty;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
            Directory.Delete(content, recursive: true);
        }
    }

    // The first run also fills the system's caches.
    private static double Shortest(string program, params string[] arguments) =>
        Enumerable.Range(0, Runs).Min(_ => SecondsUntilShown(program, arguments));

    private static double SecondsUntilShown(string program, string[] arguments)
    {
        var start = Stopwatch.GetTimestamp();
        using var process = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, program), arguments) { RedirectStandardError = true })!;
        while (process.StandardError.ReadLine() is { } line)
        {
            if (!line.Contains(Shown))
                continue;
            var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
            process.Kill();
            process.WaitForExit();
            return seconds;
        }
        throw new InvalidOperationException($"{program} showed nothing.");
    }
}
