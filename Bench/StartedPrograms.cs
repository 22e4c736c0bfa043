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

    /// <summary>What several runs of a program took at least.</summary>
    /// <param name="said">What it says, in this order.</param>
    /// <param name="program">Its file.</param>
    /// <param name="arguments">Its command line.</param>
    /// <returns>The seconds from the start of its process until it has said each, and the megabytes that it holds at the end.</returns>
    public (double[] Seconds, double Megabytes) Least(string[] said, string program, params string[] arguments)
    {
        // The first run also fills the system's caches.
        var runs = Enumerable.Range(0, Runs).Select(_ => Run(said, program, arguments)).ToArray();
        return ([.. said.Select((_, i) => runs.Min(run => run.Seconds[i]))], runs.Min(run => run.Megabytes));
    }

    /// <summary>
    /// The least that a program holds within some time after it has said something. It draws without a graphics card, where the driver lets one choose,
    /// and has a cache of its own for what the driver makes of the shaders: their compiler stays in memory until the program ends.
    /// </summary>
    /// <param name="said">What it says.</param>
    /// <param name="seconds">How long it goes on then.</param>
    /// <param name="program">Its file.</param>
    /// <param name="arguments">Its command line.</param>
    public double Megabytes(string said, double seconds, string program, params string[] arguments) => Run([said], program, arguments, seconds, ("LIBGL_ALWAYS_SOFTWARE", "1"),
        ("MESA_SHADER_CACHE_DISABLE", "false"), ("MESA_SHADER_CACHE_DIR", Player)).Megabytes;

    public void Dispose()
    {
        Directory.Delete(Player, recursive: true);
        Directory.Delete(_content, recursive: true);
    }

    private static (double[] Seconds, double Megabytes) Run(string[] said, string program, string[] arguments, double rest = 0, params (string Name, string Value)[] variables)
    {
        var begin = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, program), arguments) { RedirectStandardError = true };
        foreach (var (name, value) in variables)
            begin.Environment[name] = value;
        var start = Stopwatch.GetTimestamp();
        using var process = Process.Start(begin)!;
        var seconds = new List<double>();
        while (process.StandardError.ReadLine() is { } line)
        {
            if (!line.Contains(said[seconds.Count], StringComparison.Ordinal))
                continue;
            seconds.Add(Stopwatch.GetElapsedTime(start).TotalSeconds);
            if (seconds.Count < said.Length)
                continue;
            var others = process.StandardError.ReadToEndAsync(); // it would wait for somebody who reads them
            var memory = double.PositiveInfinity;
            do
            {
                others.Wait(TimeSpan.FromSeconds(Math.Min(1, rest)));
                process.Refresh();
                memory = Math.Min(memory, process.WorkingSet64 / Megabyte);
            }
            while (Stopwatch.GetElapsedTime(start).TotalSeconds < seconds[^1] + rest);
            process.Kill();
            process.WaitForExit();
            return ([.. seconds], memory);
        }
        throw new InvalidOperationException($"{program} did not say \"{said[seconds.Count]}\".");
    }
}
