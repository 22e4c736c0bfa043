/*
 * Takes over the static level and sink of Log; the field initialisers save the earlier ones before
 * the constructor body replaces them, and Dispose puts them back.
 */
namespace Velquor.Tests;

/// <summary>Collects what is logged while it lives.</summary>
internal sealed class LogLines : List<string>, IDisposable
{
    private readonly LogLevel _level = Log.MinLevel;
    private readonly Action<LogLevel, string>? _sink = Log.Sink;

    public LogLines(LogLevel from = LogLevel.trace)
    {
        Log.MinLevel = from;
        Log.Sink = (level, text) => Add($"{level} {text}");
    }

    public void Dispose() => (Log.MinLevel, Log.Sink) = (_level, _sink);
}
