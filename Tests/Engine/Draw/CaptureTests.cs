/*
 * Checks that Capture.Save returns null for a path it accepts and writes the file only when the
 * next Loop.Step finishes the frame.
 */
namespace Velquor.Tests.Engine.Drawing;

public class CaptureTests : DrawingTest
{
    [Fact]
    public void The_frame_is_written_when_it_is_finished_and_what_cannot_be_written_is_told_at_once()
    {
        using var folder = new TempFolder();
        new FlatCanvas().Quad(new RectF(0, 0, 200, 50), null, new Color32(255, 0, 0)).Show();
        Assert.Null(Capture.Save(folder["made/shot.png"]));
        Assert.Null(Capture.Save(folder["shot.jpg"], 90));
        Assert.NotNull(Capture.Save(folder["made"]));
        Assert.False(File.Exists(folder["made/shot.png"]));

        Ombra.Loop.Step();

        var shot = Texture.FromImage(File.ReadAllBytes(folder["made/shot.png"]))!;
        var picture = new Picture(shot.Pixels()!, shot.Width, shot.Height);
        Assert.Equal((200, 100), (shot.Width, shot.Height));
        // The quad fills the lower 50 of 100 rows and rows count from the bottom, so y = 5 is red
        // and y = 95 black.
        Assert.Equal([new(255, 0, 0), new(0, 0, 0)], [picture[5, 5], picture[5, 95]]);
        // A JPEG starts with these two bytes.
        Assert.Equal([0xFF, 0xD8], File.ReadAllBytes(folder["shot.jpg"])[..2]);
    }
}
