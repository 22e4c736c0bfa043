using SkiaSharp;

namespace Ombra;

/// <summary>The native library that reads pictures and draws letters. On Linux it needs one of the system's, which the smallest ones lack.</summary>
internal static class PictureLibrary
{
    /// <exception cref="InvalidOperationException">It cannot be loaded. Without it not even a message could be shown in the window.</exception>
    internal static void Check()
    {
        try
        {
            _ = SKFontManager.Default;
        }
        catch (TypeInitializationException fault) when (fault.GetBaseException() is DllNotFoundException missing)
        {
            EngineLog.Warn(missing.Message);
            throw new InvalidOperationException("No letters can be drawn. On Linux that needs the library fontconfig: install it, on Debian as libfontconfig1.", fault);
        }
    }
}
