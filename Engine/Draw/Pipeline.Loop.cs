/*
 * Draws one frame on the screen: it begins the frame's values and timing, raises FrameBegin,
 * clears to black, draws the GUI and raises FrameEnd before the timing stops.
 */
namespace Ombra;

public static partial class Pipeline
{
    /// <summary>All cameras, then the GUI.</summary>
    internal static void DrawFrame()
    {
        FrameValues.Begin();
        Graphics.Gpu.Time(true);
        FrameBegin.Raise();
        var screen = Graphics.Screen;
        screen.Enter(new RectI(0, 0, screen.Width, screen.Height), writesAlpha: false);
        Graphics.Gpu.Clear(Color.Black, true);
        Globals.Bind();
        GuiDrawing.Draw(GuiFrame.Current, screen.Width, screen.Height);
        FrameEnd.Raise();
        GuiDrawing.Sweep();
        Graphics.Gpu.Time(false);
    }
}
