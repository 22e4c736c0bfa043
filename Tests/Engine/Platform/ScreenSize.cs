using System.Runtime.InteropServices;

namespace Velquor.Tests.Engine.Platforms;

/// <summary>Gives an X11 screen another size while programs run on it, as when somebody pulls at the window of a virtual machine.</summary>
internal static unsafe class ScreenSize
{
    [StructLayout(LayoutKind.Sequential)]
    private struct Mode
    {
        public nint Id;
        public int Width, Height;
        public nuint Clock;
        public int SyncStart, SyncEnd, Total, Skew, VerticalSyncStart, VerticalSyncEnd, VerticalTotal;
        public nint Name;
        public int NameLength;
        public nuint Flags;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Resources
    {
        public nuint Time, ConfigurationTime;
        public int FeedCount;
        public nint* Feeds;
        public int OutputCount;
        public nint* Outputs;
    }

    internal static void Change(string screen, int width, int height)
    {
        var display = XOpenDisplay(screen);
        var root = XDefaultRootWindow(display);
        var all = XRRGetScreenResources(display, root);
        var (feed, output) = (all->Feeds[0], all->Outputs[0]);
        var name = Marshal.StringToHGlobalAnsi(Guid.NewGuid().ToString());
        var mode = new Mode { Width = width, Height = height, Clock = 60_000_000, Total = width, VerticalTotal = height, Name = name, NameLength = 36 };
        var id = XRRCreateMode(display, root, &mode);
        XRRAddOutputMode(display, output, id);
        // The whole has to be as large as what it shows, before and after.
        XRRSetScreenSize(display, root, TestScreen.Width, TestScreen.Height, 400, 250);
        XRRSetCrtcConfig(display, all, feed, 0, 0, 0, id, 1, &output, 1);
        XRRSetScreenSize(display, root, width, height, width / 4, height / 4);
        XRRFreeScreenResources(all);
        XCloseDisplay(display);
        Marshal.FreeHGlobal(name);
    }

    [DllImport("libX11.so.6")]
    private static extern nint XOpenDisplay(string name);

    [DllImport("libX11.so.6")]
    private static extern int XCloseDisplay(nint display);

    [DllImport("libX11.so.6")]
    private static extern nint XDefaultRootWindow(nint display);

    [DllImport("libXrandr.so.2")]
    private static extern Resources* XRRGetScreenResources(nint display, nint root);

    [DllImport("libXrandr.so.2")]
    private static extern void XRRFreeScreenResources(Resources* all);

    [DllImport("libXrandr.so.2")]
    private static extern nint XRRCreateMode(nint display, nint root, Mode* mode);

    [DllImport("libXrandr.so.2")]
    private static extern void XRRAddOutputMode(nint display, nint output, nint mode);

    [DllImport("libXrandr.so.2")]
    private static extern void XRRSetScreenSize(nint display, nint root, int width, int height, int millimetersWide, int millimetersHigh);

    [DllImport("libXrandr.so.2")]
    private static extern int XRRSetCrtcConfig(nint display, Resources* all, nint feed, nuint time, int x, int y, nint mode, ushort rotation, nint* outputs, int outputCount);
}
