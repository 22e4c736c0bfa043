namespace Velquor.Tests.Engine.Drawing;

/// <summary>Draws for real, in a window of 200 x 100 pixels, and reads the frame back. The driver's complaints fail the test.</summary>
public abstract class DrawingTest : EngineTest
{
    protected const int Width = 200, Height = 100;

    static DrawingTest() => ComponentTypes.Register(typeof(DrawingTest).Assembly);

    protected DrawingTest(int width = Width, int height = Height) : base(new LoopOptions { Width = width, Height = height, FixedStep = 1 / 60f }) { }

    public override void Dispose()
    {
        GuiFrame.Current.Canvases.Clear();
        Pipeline.FrameBegin.Clear();
        Ombra.Loop.Quit();
        Ombra.Loop.Step();
        base.Dispose();
        Assert.DoesNotContain(Log, static line => line.StartsWith("Error", StringComparison.Ordinal));
        GC.SuppressFinalize(this);
    }

    /// <summary>Runs a frame and returns its picture.</summary>
    protected static Picture Shot()
    {
        Ombra.Loop.Step();
        return new Picture(Capture.Pixels(), Graphics.Width, Graphics.Height);
    }
}

/// <summary>Pixels that were read back, counted from the bottom left.</summary>
public sealed record Picture(byte[] Pixels, int Width, int Height)
{
    public Color32 this[int x, int y]
    {
        get
        {
            var at = (y * Width + x) * 4;
            return new Color32(Pixels[at], Pixels[at + 1], Pixels[at + 2], Pixels[at + 3]);
        }
    }
}
