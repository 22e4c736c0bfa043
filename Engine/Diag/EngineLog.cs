using System.Diagnostics;

namespace Ombra;

/// <summary>The engine's log. Any thread may write; whoever keeps a log listens to <see cref="Written"/>.</summary>
public static class EngineLog
{
    /// <summary>What is less urgent is not written.</summary>
    public static LogLevel Level { get; set; }

    public static event Action<LogLevel, string>? Written;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warn(string text) => Write(LogLevel.Warn, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>Writes an exception with where it came from.</summary>
    public static void Exception(Exception e) => Write(LogLevel.Error, e.ToString());

    private static void Write(LogLevel level, string text)
    {
        if (level < Level) return;
        if (Written is { } written) written(level, text);
        else Debug.WriteLine(text);
    }
}
