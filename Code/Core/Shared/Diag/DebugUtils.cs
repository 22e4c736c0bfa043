namespace Velquor.Core;

/// <summary>Assertions, which tell the log and never stop the program.</summary>
public static class DebugUtils
{
    /// <summary>Whether failed assertions are logged, at debug level.</summary>
    public static bool Enabled = true;

    /// <summary>Logs the text when the condition is false.</summary>
    public static void __ASSERT(bool condition, string text)
    {
        if (!condition && Enabled)
            Log.debug("__ASSERT failed: {}", text);
    }

    /// <inheritdoc cref="__ASSERT"/>
    public static void ASSERT(bool condition, string text) => __ASSERT(condition, text);
}
