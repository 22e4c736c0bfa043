using System.Globalization;

namespace Velquor.Core;

/// <summary>Warnings with the local time in front, as the game's own code writes them.</summary>
public static class CLogWriter
{
    /// <summary>Writes a text as it stands; nothing for an empty one.</summary>
    public static void Write(string? text)
    {
        if (!string.IsNullOrEmpty(text) && Log.IsOn(LogLevel.warn))
            Log.warn("{}{}", Time(), text);
    }

    /// <summary>Writes a text with "{}" for each argument.</summary>
    public static void Write(string? format, params ReadOnlySpan<object?> args)
    {
        if (!string.IsNullOrEmpty(format) && Log.IsOn(LogLevel.warn))
            Log.warn(Time() + format, args);
    }

    private static string Time() => DateTime.Now.ToString("'    ['HH':'mm':'ss'] '", CultureInfo.InvariantCulture);
}
