using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Ombra;

/// <summary>
/// X11 ends a program whose request it cannot fulfil, although some fail by chance: a window manager may take the frame of a window away
/// while the place of that frame is asked for. Here such a request is told and forgotten.
/// </summary>
internal static unsafe partial class ScreenFaults
{
    // Where X11 tells what went wrong and which request it was.
    private const int Code = 32, Request = 33;

    internal static void Outlive()
    {
        if (SDL3.SDL_GetCurrentVideoDriver() == "x11")
            XSetErrorHandler(&Tell);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Tell(nint display, byte* fault)
    {
        EngineLog.Warn($"The screen refused request {fault[Request]} with error {fault[Code]}.");
        return 0;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, byte*, int> handler);
}
