namespace Velquor.Protocol;

/// <summary>The log of client, core and server: lines with "{}" for each argument, in order.</summary>
/// <remarks>Any thread may write. A line that cannot be formatted is written as it stands; logging never throws.</remarks>
public static class Log
{
    /// <summary>Lines below this level are dropped before they are formatted.</summary>
    public static LogLevel MinLevel = LogLevel.info;

    private static readonly HashSet<(Type Fault, string? Stack)> s_faults = [];

    /// <summary>Takes the finished lines, from whichever thread wrote them; without it they are dropped.</summary>
    public static Action<LogLevel, string>? Sink;

    /// <summary>Hears what the sink takes, whoever has set that.</summary>
    public static event Action<LogLevel, string>? Written;

    /// <summary>Whether a line of this level would reach the sink.</summary>
    public static bool IsOn(LogLevel level) => level >= MinLevel && Sink != null;

    /// <summary>Writes a line about each step of the program.</summary>
    public static void trace(string format, params ReadOnlySpan<object?> args) => Write(LogLevel.trace, format, args);

    /// <summary>Writes a line that only a developer needs.</summary>
    public static void debug(string format, params ReadOnlySpan<object?> args) => Write(LogLevel.debug, format, args);

    /// <summary>Writes a line about the normal course.</summary>
    public static void info(string format, params ReadOnlySpan<object?> args) => Write(LogLevel.info, format, args);

    /// <summary>Writes a line about something that went wrong and was got over.</summary>
    public static void warn(string format, params ReadOnlySpan<object?> args) => Write(LogLevel.warn, format, args);

    /// <summary>Writes a line about something that failed.</summary>
    public static void error(string format, params ReadOnlySpan<object?> args) => Write(LogLevel.error, format, args);

    /// <summary>Writes a line about a failure that ends the program.</summary>
    public static void critical(string format, params ReadOnlySpan<object?> args) => Write(LogLevel.critical, format, args);

    /// <summary>
    /// Writes where a fault of our own code happened: its type and stack, once for each place. The line of the caller tells
    /// what failed. For a file that is missing or damaged that line is enough, so nothing is added to it.
    /// </summary>
    public static void Fault(Exception fault)
    {
        if (fault is IOException or UnauthorizedAccessException or InvalidDataException or DataFault)
            return;
        lock (s_faults)
        {
            if (!s_faults.Add((fault.GetType(), fault.StackTrace)))
                return;
        }
        error("{}", fault);
    }

    /// <summary>Writes a line of any level.</summary>
    public static void Write(LogLevel level, string format, params ReadOnlySpan<object?> args)
    {
        if (level < MinLevel || Sink is not { } sink)
            return;
        try
        {
            var line = Format(format, args);
            Written?.Invoke(level, line);
            sink(level, line);
        }
        catch (Exception)
        {
            // A log that cannot be written must not stop what it tells about.
        }
    }

    private static string Format(string format, ReadOnlySpan<object?> args)
    {
        try
        {
            return fmt.format(format, args);
        }
        catch (fmt.format_error)
        {
            return args.IsEmpty ? format : format + " | " + string.Join(", ", args.ToArray().Select(fmt.Invariant));
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        MinLevel = LogLevel.info;
        Sink = null;
        lock (s_faults)
            s_faults.Clear();
    }
}
