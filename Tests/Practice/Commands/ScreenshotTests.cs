/*
 * Takes screenshots by key, by chat command and by direct call, and compares the lines told to the
 * player with the files in the capture folder. The first half saves three pictures. The second
 * half makes saving impossible and expects a refusal each time, with no further success line.
 */
using SkiaSharp;

namespace Velquor.Tests.Practice;

public sealed class ScreenshotTests
{
    [Fact]
    public void A_screenshot_is_told_of_only_when_it_is_saved()
    {
        using var client = new WholeClient().Start();
        client.EnterWorld();
        client.Wait(1);
        var folder = UserFiles.CaptureFolder().Replace('\\', Path.DirectorySeparatorChar);
        client.Strike(Key.F12);
        client.Strike(Key.PrintScreen);
        client.Draw();
        // Both keys were struck before one draw, and together they give a single file.
        var file = Assert.Single(Directory.GetFiles(folder, "ZU_*.png"));
        Assert.Equal([$"Screenshot saved: {file}"], Told());
        using (var picture = SKBitmap.Decode(file))
            Assert.Equal(client.Setup.Size, (picture.Width, picture.Height));
        client.Wait(1);
        client.Strike(Key.PrintScreen);
        client.Draw();
        client.Say("/capture");
        client.Picture("commands/screenshot");
        Assert.Equal((3, 3), (Told().Length, Directory.GetFiles(folder).Length));

        CGameProcedure.s_pProcMain!.OfflineScreenshot();
        Directory.Delete(folder, recursive: true);
        // A file with the folder's name keeps the folder from being made again, so writing must
        // fail.
        File.WriteAllText(folder, "in the way");
        client.AllowError("could not be written");
        client.Draw(); // the file is only written now
        AssertRefused(1);
        client.Say("/capture");
        AssertRefused(2);

        void AssertRefused(int times)
        {
            // Refusals begin with "The screenshot", so the prefix filter leaves them out and the
            // count stays at three.
            Assert.Equal(3, Told().Length);
            Assert.Equal(times, client.InfoLines.Count(line => line == "The screenshot could not be saved. Is there room on the disk?"));
        }

        string[] Told() => [.. client.InfoLines.Where(line => line.StartsWith("Screenshot", StringComparison.Ordinal))];
    }
}
