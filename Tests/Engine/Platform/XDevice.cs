using System.Runtime.InteropServices;

namespace Velquor.Tests.Engine.Platforms;

/// <summary>The device by which tests move the pointer of an X11 screen, where it does more than the test screen's commands can say.</summary>
internal static unsafe class XDevice
{
    private const string XInput = "libXi.so.6";

    // Every X11 server has it under this number.
    private const int Mouse = 4;

    /// <summary>Has the system make each of its steps so much longer, as it does with a mouse that is set to be quick.</summary>
    internal static void Lengthen(nint display, float times)
    {
        const int replace = 0, bits = 32;
        var matrix = stackalloc float[] { times, 0, 0, 0, times, 0, 0, 0, 1 };
        XIChangeProperty(display, Mouse, XInternAtom(display, "Coordinate Transformation Matrix", 0), XInternAtom(display, "FLOAT", 0), bits, replace, matrix, 9);
        XSync(display, 0);
    }

    /// <summary>Sends a place on the screen, as programs do that pass on somebody's hand from elsewhere.</summary>
    internal static void MoveTo(nint display, int x, int y)
    {
        XTestFakeMotionEvent(display, -1, x, y, 0);
        XSync(display, 0);
    }

    [DllImport("libX11.so.6")]
    private static extern nint XInternAtom(nint display, string name, int onlyIfExists);

    [DllImport("libX11.so.6")]
    private static extern int XSync(nint display, int discard);

    [DllImport(XInput)]
    private static extern void XIChangeProperty(nint display, int device, nint property, nint type, int format, int mode, float* data, int count);

    [DllImport("libXtst.so.6")]
    private static extern int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);
}
