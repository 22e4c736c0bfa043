using System.Runtime.InteropServices;
using SDL;

namespace Ombra;

/// <summary>
/// X11 tells in two ways that a screen has another size: as news of the output when that was off for a moment, else only as news of what feeds it.
/// The window library listens to the first alone, so here it gets the second as the first. Otherwise a screen that grows would stay small to it.
/// </summary>
internal static unsafe partial class ScreenNews
{
    // What X11 tells, word by word. News of a feed have the feed where those of an output have the output.
    private const int Kind = 0, Display = 3, Window = 4, Subject = 5, Source = 6, FeedOfOutput = 7, ModeOfOutput = 8, Connection = 9;
    private const int AboutFeed = 0, AboutOutput = 1;

    // A feed, word by word, but for the number of its outputs
    private const int ModeOfFeed = 3, Outputs = 5, OutputCountInHalfWords = 9;

    private const string RandR = "libXrandr.so.2";

    private static int news;

    /// <summary>Asks X11 for both.</summary>
    internal static void Ask(SDL_Window* window)
    {
        var display = SDL3.SDL_GetPointerProperty(SDL3.SDL_GetWindowProperties(window), SDL3.SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (display == 0 || !NativeLibrary.TryLoad(RandR, out _) || XQueryExtension(display, "RANDR", out _, out var first, out _) == 0)
            return;
        news = first + 1;
        var root = XDefaultRootWindow(display);
        XRRSelectInput(display, root, 0); // what was asked for once stays until it is taken back
        XRRSelectInput(display, root, 1 << AboutFeed + 1 | 1 << AboutOutput + 1);
    }

    /// <summary>Makes news of a feed such of its output; whatever else X11 tells stays as it is.</summary>
    internal static void Translate(nint* told)
    {
        if ((int)told[Kind] != news || (int)told[Subject] != AboutFeed)
            return;
        var screens = XRRGetScreenResourcesCurrent(told[Display], told[Window]);
        var feed = screens == 0 ? null : XRRGetCrtcInfo(told[Display], screens, told[Source]);
        if (feed != null && ((int*)feed)[OutputCountInHalfWords] > 0)
        {
            told[Subject] = AboutOutput;
            told[FeedOfOutput] = told[Source];
            told[Source] = *(nint*)feed[Outputs];
            told[ModeOfOutput] = feed[ModeOfFeed];
            told[Connection] = 0; // there is one
        }
        if (feed != null)
            XRRFreeCrtcInfo(feed);
        if (screens != 0)
            XRRFreeScreenResources(screens);
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, out int request, out int firstNews, out int firstFault);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport(RandR)]
    private static partial void XRRSelectInput(nint display, nint window, int which);

    [LibraryImport(RandR)]
    private static partial nint XRRGetScreenResourcesCurrent(nint display, nint window);

    [LibraryImport(RandR)]
    private static partial void XRRFreeScreenResources(nint screens);

    [LibraryImport(RandR)]
    private static partial nint* XRRGetCrtcInfo(nint display, nint screens, nint feed);

    [LibraryImport(RandR)]
    private static partial void XRRFreeCrtcInfo(nint* feed);
}
