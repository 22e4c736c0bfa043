/*
 * Subscribes to the engine's log on construction and writes each entry as one line to a file in
 * the repository's artifacts folder, until Dispose unsubscribes. Entries of level Warn and above
 * are also counted, and PrintSummary reports that count on the console only when it is above zero.
 */
using Velquor.Practice.Builder;

namespace Velquor.Bench;

/// <summary>Takes what the engine logs into a file, so that the table of figures stays a table.</summary>
internal sealed class BenchLog : IDisposable
{
    private readonly string _file = Path.Combine(Directory.CreateDirectory(Path.Combine(ContentSources.Repository, "artifacts")).FullName, "bench.log");
    private readonly TextWriter _writer;
    private int _complaints;

    public BenchLog()
    {
        // Synchronized lets several threads log at once without mixing lines; AutoFlush puts each
        // line in the file even if the process dies.
        _writer = TextWriter.Synchronized(new StreamWriter(_file) { AutoFlush = true });
        EngineLog.Written += Write;
    }

    public void Begin(string measurement) => _writer.WriteLine("== " + measurement);

    public void PrintSummary()
    {
        if (_complaints > 0)
            Console.WriteLine($"\nWarnings and errors: {_complaints}, in {_file}");
    }

    public void Dispose()
    {
        // Unsubscribes first, so that no later entry is sent to a closed writer.
        EngineLog.Written -= Write;
        _writer.Dispose();
    }

    private void Write(EngineLogLevel level, string text)
    {
        _writer.WriteLine($"{level}: {text}");
        if (level >= EngineLogLevel.Warn)
            Interlocked.Increment(ref _complaints);
    }
}
