namespace Velquor.Core;

// Pictures of the screen, by key or by command.
public partial class CGameProcMain
{
    private const float SecondsBetweenCaptures = 0.5f;

    /// <summary>When a key last took one.</summary>
    public float m_fOfflineLastCapture;

    /// <summary>Saves this frame in the player's capture folder, and says where.</summary>
    public void OfflineScreenshot()
    {
        var path = NewCapturePath();
        CHaldrethMain.HostCapture?.Invoke(path, fault => TellOfCapture(path, fault));
    }

    private void TellOfCapture(string path, string? fault)
    {
        const uint LightGreen = 0xFF80FF80;
        if (fault == null)
        {
            MsgOutput($"{Q7Lang.Ui("Screenshot saved")}: {Q7Lang.ToGame(path)}", LightGreen);
            return;
        }
        CLogWriter.Write("Screenshot: {}", fault);
        MsgOutput(Q7Lang.L("The screenshot could not be saved. Is there room on the disk?", "Ekran görüntüsü kaydedilemedi. Diskte yer var mı?"), LineColor.Loss);
    }

    // Named by the time, and numbered when a second has several.
    private static string NewCapturePath()
    {
        var folder = UserFiles.CaptureFolder().Replace('\\', Path.DirectorySeparatorChar);
        var stem = Path.Combine(folder, FormattableString.Invariant($"ZU_{DateTime.Now:yyyyMMdd_HHmmss}"));
        var path = stem + ".png";
        for (var number = 2; File.Exists(path); number++)
            path = $"{stem}_{number}.png";
        return path;
    }

    [EachFrame(265)]
    private void TickScreenshotKeys()
    {
        if (s_pLocalInput is not { } input || !(input.IsKeyPress(DInput.DIK_SYSRQ) || input.IsKeyPress(DInput.DIK_F12))
            || TimeGet() - m_fOfflineLastCapture <= SecondsBetweenCaptures)
            return;
        m_fOfflineLastCapture = TimeGet();
        OfflineScreenshot();
    }
}
