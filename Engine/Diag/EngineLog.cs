namespace Ombra;

/// <summary>The engine's log. Any thread may write. Whoever keeps a log listens to <see cref="Written"/>; without a listener lines go to the console.</summary>
public static class EngineLog
{
    /// <summary>What is less urgent is not written.</summary>
    public static EngineLogLevel Level { get; set; }

    /// <summary>Called on the thread that writes.</summary>
    public static event Action<EngineLogLevel, string>? Written;

    public static void Info(string text) => Write(EngineLogLevel.Info, text);

    public static void Warn(string text) => Write(EngineLogLevel.Warn, text);

    public static void Error(string text) => Write(EngineLogLevel.Error, text);

    /// <summary>Writes an exception with where it came from.</summary>
    public static void Exception(Exception e) => Write(EngineLogLevel.Error, e.ToString());

    private static void Write(EngineLogLevel level, string text)
    {
        if (level < Level)
            return;
        if (Written is { } written)
            written(level, text);
        else
            Console.Error.WriteLine($"{level}: {text}");
    }
}
