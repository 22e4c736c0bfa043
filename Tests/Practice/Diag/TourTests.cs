namespace Velquor.Tests.Practice;

/// <summary>The tours that check a running client, as the start option runs them: what is in order passes, what is broken does not.</summary>
public sealed class TourTests : IDisposable
{
    private WholeClient _client = null!;

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_key_reaches_the_game(bool isBroken)
    {
        Start("input");
        if (isBroken)
            ContentLoader.Load<ActionAsset>(InputAdapter.AssetKey)!.Find("Move/AutoRun")!.Bindings[0].Path = "<Keyboard>/f11";
        Judge(isBroken, Play(), InputTour.LogPath);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_setting_counts_and_is_kept(bool isBroken)
    {
        Start("settings");
        _client.EnterWorld();
        VelquorSettings.SafeMode = isBroken;
        Judge(isBroken, Play(), SettingsPanelTour.LogPath);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_effect_is_drawn(bool isBroken)
    {
        Start("effects");
        _client.EnterWorld();
        if (isBroken)
            CQ7FXView.s_View = null;
        Judge(isBroken, Play(), FxTour.LogPath);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_frame_is_far_too_bright(bool isBroken)
    {
        Start("brightness");
        _client.EnterWorld();
        Judge(isBroken, Play(isBroken, true), Path.Combine(BrightnessProbe.LogDir, "olcum.txt"));
    }

    private static void Judge(bool isBroken, int code, string path)
    {
        File.Copy(path, $"/tmp/tour_{isBroken}_" + Path.GetFileName(path), true);
        if (Directory.Exists(FxTour.ShotDir)) System.Diagnostics.Process.Start("cp", ["-r", Files.Logs, $"/tmp/tour_{isBroken}_logs"]).WaitForExit();
        Assert.Equal(isBroken, code != 0);
    }

    private void Start(string tour)
    {
        _client = new WholeClient(new ClientSetup { IsLively = true, FrameTime = 0.1f, Options = [TourRun.Switch, tour] });
        _client.AllowError(TourRun.Switch).Start();
    }

    private int Play(bool flash = false, bool draws = false)
    {
        int? exitCode = null;
        Win32.HostPostQuitMessage += code => exitCode = code;
        for (var played = 0f; exitCode == null; played += _client.Setup.FrameTime)
        {
            Assert.True(played < 240, "The tour does not end.");
            if (draws)
                _client.Draw();
            else
                _client.Step();
        }
        return exitCode.Value;
    }
}
