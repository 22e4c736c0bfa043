namespace Velquor.Protocol;

/// <summary>How grave a log line is; the names stand in the log as they are.</summary>
public enum LogLevel
{
    trace,
    debug,
    info,
    warn,
    error,
    critical,
}
