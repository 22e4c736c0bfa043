using System.Diagnostics;
using Velquor.Practice.Builder;

namespace Velquor.Bench;

/// <summary>Starts our programs as players do, with the practice realm's content beside them.</summary>
internal sealed class StartedPrograms : IDisposable
{
    private const int Runs = 5;
    private const double Megabyte = 1024 * 1024;

    private readonly string _content = Path.Combine(AppContext.BaseDirectory, "content");

    public StartedPrograms() => new RealmContent(ContentSources.Folder).Write(_content);

    /// <summary>The player's folder.</summary>
    public string Player { get; } = Directory.CreateTempSubdirectory("velquor-bench-").FullName;

    /// <summary>From the start of a process until it has said something: the shortest time of several runs in seconds, and the least memory then in megabytes.</summary>
    /// <param name="said">All that it has to say.</param>
    /// <param name="program">Its file.</param>
    /// <param name="arguments">Its command line.</param>
    public (double Seconds, double Megabytes) Least(string[] said, string program, params string[] arguments)
    {
        // The first run also fills the system's caches.
        var runs = Enumerable.Range(0, Runs).Select(_ => Run(said, program, arguments)).ToArray();
        return (runs.Min(run => run.Seconds), runs.Min(run => run.Megabytes));
    }

    public void Dispose()
    {
        Directory.Delete(Player, recursive: true);
        Directory.Delete(_content, recursive: true);
    }

    private static (double Seconds, double Megabytes) Run(string[] said, string program, string[] arguments)
    {
        var start = Stopwatch.GetTimestamp();
        using var process = Process.Start(new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, program), arguments) { RedirectStandardError = true })!;
        var missing = said.ToList();
        while (process.StandardError.ReadLine() is { } line)
        {
            missing.RemoveAll(line.Contains);
            if (missing.Count > 0)
                continue;
            var seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
            process.Refresh();
            var memory = process.WorkingSet64 / Megabyte;
            process.Kill();
            process.WaitForExit();
            return (seconds, memory);
        }
        throw new InvalidOperationException($"{program} did not say \"{missing[0]}\".");
    }
}
