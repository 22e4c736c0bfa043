using SkiaSharp;

namespace Velquor.Tests.Practice;

// Drawing in software costs more than all the rest of a frame, so it happens only for a picture.
internal sealed partial class WholeClient
{
    /// <summary>Runs a frame, draws it and keeps it as artifacts/pictures/NAME.png; the name may have folders. Gives that file.</summary>
    public string Picture(string name)
    {
        var file = Path.Combine(ContentSources.Repository, "artifacts", "pictures", name + ".png");
        Assert.Null(Capture.Save(file));
        Draw();
        return file;
    }

    /// <summary>Takes a picture and reads it back.</summary>
    public SKBitmap Look(string name) => SKBitmap.Decode(Picture(name));

    /// <summary>Runs a frame and draws it. <see cref="Capture.Pixels"/> and the profiler's counters then tell what it showed.</summary>
    public void Draw()
    {
        (Loop.HoldsDrawing, Loop.RenderEvery) = (false, 1);
        Step();
        Loop.HoldsDrawing = true;
    }
}
