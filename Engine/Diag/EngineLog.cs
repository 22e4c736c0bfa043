using System.Diagnostics;

namespace Ombra;

/// <summary>The engine's log. Any thread may write; whoever keeps a log listens to <see cref="Written"/>.</summary>
public static class EngineLog
{
    /// <summary>What is less urgent is not written.</summary>
    public static EngineLogLevel Level { get; set; }

    public static event Action<EngineLogLevel, string>? Written;

    public static void Info(string text) => Write(EngineLogLevel.Info, text);

    public static void Warn(string text) => Write(EngineLogLevel.Warn, text);

    public static void Error(string text) => Write(EngineLogLevel.Error, text);

    /// <summary>Writes an exception with where it came from.</summary>
    public static void Exception(Exception e) => Write(EngineLogLevel.Error, e.ToString());

    private static void Write(EngineLogLevel level, string text)
    {
        if (level < Level) return;
        if (Written is { } written) written(level, text);
        else Debug.WriteLine(text);
    }
}
