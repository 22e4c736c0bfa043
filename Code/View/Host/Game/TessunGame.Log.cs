using System.Text;

namespace Velquor.View;

// The client log: what the game warns about. A message that comes again and again is written a few times only.
public sealed partial class TessunGame
{
    private const int Repeats = 3;
    private const int MostMessages = 4000;

    // What Windows says of a file that another program writes.
    private const int SharingViolation = unchecked((int)0x80070020);

    private readonly Dictionary<string, int> _logRepeats = new(StringComparer.Ordinal);
    private readonly Lock _logLock = new(); // any thread may log
    private StreamWriter? _log;
    private double _logFlush;

    /// <summary>The client log of this run.</summary>
    public static string LogFile => Path.Combine(Files.Data, "tessun.log");

    /// <summary>Writes what the log still holds back.</summary>
    public void FlushLog()
    {
        lock (_logLock)
        {
            try
            {
                _log?.Flush();
            }
            catch (IOException)
            {
                // A full disk must not stop the game.
            }
        }
    }

    private void InitLog()
    {
        try
        {
            Directory.CreateDirectory(Files.Data);
            if (File.Exists(LogFile))
                File.Copy(LogFile, Path.Combine(Files.Data, "tessun-prev.log"), overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The log of the run before is all that is lost.
        }
        try
        {
            _log = new StreamWriter(LogFile, append: false, new UTF8Encoding(false));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warn($"There is no client log: {e.Message}");
            LostSettings.KeepsNothing = e.HResult != SharingViolation; // of a second client the settings are kept
        }
        HangWatchdog.Suspended = false;
        HangWatchdog.Start(Path.Combine(Files.Data, "tessun_hang.txt"));
        Log.MinLevel = LogLevel.warn;
        Log.Sink = WriteLog;
    }

    private void WriteLog(LogLevel level, string message)
    {
        lock (_logLock)
        {
            var seen = _logRepeats.GetValueOrDefault(message);
            if (_logRepeats.Count > MostMessages)
                _logRepeats.Clear();
            _logRepeats[message] = seen + 1;
            if (seen > Repeats)
                return;
            _log?.WriteLine(seen == Repeats ? $"[{level}] (repeats suppressed) {message}" : $"[{level}] {message}");
            if (seen == Repeats || level <= LogLevel.warn)
                return;
        }
        EngineLog.Warn("Velquor: " + message);
    }

    private void FlushLogInTime()
    {
        if (_log == null || Clock.Unscaled <= _logFlush)
            return;
        _logFlush = Clock.Unscaled + 1;
        FlushLog();
    }

    private void CloseLog()
    {
        FlushLog();
        lock (_logLock)
        {
            try
            {
                _log?.Dispose();
            }
            catch (IOException)
            {
                // Nobody is left to tell.
            }
            _log = null;
        }
    }
}
