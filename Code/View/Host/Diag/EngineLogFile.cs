using System.Text;

namespace Velquor.View;

/// <summary>Keeps the engine's log in a file, besides showing it in the console. The file of the run before stays beside it.</summary>
public sealed class EngineLogFile : IDisposable
{
    /// <summary>The file of this run.</summary>
    public static string Location => Path.Combine(Files.Logs, "engine.log");

    private readonly Lock _lock = new();
    private readonly StreamWriter? _file;

    public EngineLogFile()
    {
        var path = Location;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            if (File.Exists(path))
                File.Move(path, Path.ChangeExtension(path, ".prev.log"), overwrite: true);
            _file = new StreamWriter(path, append: false, new UTF8Encoding(false)) { AutoFlush = true };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The log {path} cannot be written: {e.Message}");
        }
        EngineLog.Written += Write;
    }

    public void Dispose()
    {
        EngineLog.Written -= Write;
        try
        {
            _file?.Dispose();
        }
        catch (IOException)
        {
            // What a full disk did not take is lost, and the game ends as it should.
        }
    }

    private void Write(EngineLogLevel level, string text)
    {
        lock (_lock)
        {
            Console.Error.WriteLine($"{level}: {text}");
            try
            {
                _file?.WriteLine(FormattableString.Invariant($"{DateTime.Now:HH:mm:ss.fff} {level}: {text}"));
            }
            catch (IOException)
            {
                // A full disk must not stop the game.
            }
        }
    }
}
