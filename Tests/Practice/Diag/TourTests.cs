/*
 * Starts a client with the name of a tour among its options and plays frames until it posts its
 * quit message, whose exit code is the verdict: 0 for a pass, 1 for faults. Start has to come
 * first, as it creates the client that Play drives and Dispose ends. A test breaks something
 * between the two, or during the tour through Play's later action. The tour of the effects is
 * begun by Visit instead, without an option, and judged by its static counters.
 */
namespace Velquor.Tests.Practice;

/// <summary>The tours that check a running client: they pass as it is, and fail once something is broken on purpose.</summary>
public sealed class TourTests : IDisposable
{
    private const float SampleAt = 0.2f;

    private WholeClient _client = null!;

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData("input")]
    [InlineData("settings")]
    [InlineData("effects")]
    [InlineData("brightness")]
    public void The_client_passes(string tour)
    {
        Start(tour);
        Assert.Equal(0, Play(tour));
    }

    [Fact]
    public void The_tour_of_the_settings_leaves_those_of_the_player()
    {
        Start("settings");
        var graphics = VelquorGraphics.G!;
        (graphics.bloom, graphics.viewDist) = (0, 340); // no preset has both
        VelquorGraphics.MarkCustom();
        InputBindings.SetBinding(InputHost.Adapter!, "Window/Inventory", "<Keyboard>/h");
        InputBindings.SaveToSettings(InputHost.Adapter!);
        VelquorSettings.Load(); // which completes a new record
        VelquorSettings.Save();
        CHudPos25.SetPos(CHudPos25.MAP, "R,60,T,70");
        CHudPos25.SetLock(CHudPos25.CHAT, locked: false);
        // Taken after a save, so that it holds the player's own choices; the same text after the
        // tour means that each of them was put back.
        var before = Kept();
        Play("settings");
        Assert.Equal(before, Kept());

        static string Kept()
        {
            // Writes out what the store still holds back, as the layout is compared by the file on
            // disk.
            WindowLayoutStore.Instance.Flush();
            return string.Join('\n', VelquorSettingsPanel.SettingsFileText(), VelquorGraphics.G!.preset, CHudPos25.GetPos(CHudPos25.MAP),
                CHudPos25.GetLock(CHudPos25.CHAT, usual: true), File.ReadAllText(WindowLayoutStore.PathFor("Tilda")));
        }
    }

    [Fact]
    public void A_key_that_lies_elsewhere_fails()
    {
        Start("input");
        // Changes the loaded asset after the client has started and before the tour plays, so the
        // tour meets a key other than the one it expects.
        ContentLoader.Load<ActionAsset>(InputAdapter.AssetKey)!.Find("Move/AutoRun")!.Bindings[0].Path = "<Keyboard>/f11";
        Assert.Equal(1, Play("input"));
        // Assert.All also passes on an empty list; that there was a fault at all is shown by the
        // exit code above.
        Assert.All(Faults(InputTour.LogPath), fault => Assert.StartsWith("Move/AutoRun", fault));
    }

    [Fact]
    public void Settings_that_are_not_kept_fail()
    {
        Start("settings");
        VelquorSettings.SafeMode = true;
        Assert.Equal(1, Play("settings"));
        Assert.All(Faults(SettingsPanelTour.LogPath), fault => Assert.Contains("settings.json", fault));
    }

    [Fact]
    public void A_flash_fails()
    {
        Start("brightness");
        // Play calls this before every frame once six seconds have passed, so the tour first sees
        // the usual brightness and then a jump that stays.
        Assert.Equal(1, Play("brightness", () => OmbraPostFx.EnsureVolume().Color!.Exposure = 5));
    }

    [Fact]
    public void Effects_that_look_different_or_are_not_drawn_fail()
    {
        Start();
        // No earlier pictures are kept yet, so this visit passes all seven effects and leaves the
        // shots from which the kept ones are made.
        Assert.Equal((7, 0), Visit(7));
        var shout = Directory.GetFiles(FxTour.ShotDir, "*_23011_u.png").Single(); // the same in every run
        Keep("0001_23011_b");
        Keep("0001_23011_d", shout);
        Keep(Effect(2) + "_b");
        Keep(Effect(4) + "_b");
        Keep(Effect(4) + "_d", shout);
        // Pictures are now kept for three of the seven effects, some of them deliberately of
        // another effect. Two count as compared and one of these matches, which makes one failure
        // and leaves six passes.
        Assert.Equal((6, 1), Visit(7));
        Assert.Equal((2, 1), (FxTour.GoldenCompared, FxTour.GoldenPass));
        Assert.True(File.Exists(Path.Combine(FxTour.ShotDir, Effect(4) + "_s0diff.png")));

        // Without a view nothing is drawn: the effect then counts neither as passed nor as failed,
        // but as an error.
        CQ7FXView.s_View = null;
        Assert.Equal((0, 0), Visit(1));
        Assert.Equal((1, true), (FxTour.Errors, FxTour.TourUndrawn > 0));
    }

    /// <summary>
    /// Needs a finished visit, since it reads the name from the shots: 0001_23011_b.png for number
    /// 1 gives 0001_23011. Single throws if there is no such picture or more than one.
    /// </summary>
    private static string Effect(int number) => Path.GetFileName(Directory.GetFiles(FxTour.ShotDir, $"{number:0000}_*_b.png").Single())[..^"_b.png".Length];

    // Makes a picture one of the earlier run, by default that of the same name.
    private static void Keep(string name, string? picture = null)
    {
        Directory.CreateDirectory(FxTour.GoldenDir);
        // Copying throws if the target exists, so a picture can be kept once under a name.
        File.Copy(picture ?? Path.Combine(FxTour.ShotDir, name + ".png"), Path.Combine(FxTour.GoldenDir, name + ".png"));
    }

    private (int Pass, int Fail) Visit(int effects)
    {
        Assert.StartsWith("başladı", FxTour.Begin(effects, false, SampleAt));
        while (!FxTour.Done)
            _client.Step();
        return (FxTour.Pass, FxTour.Fail);
    }

    private void Start(string? tour = null)
    {
        var setup = new ClientSetup { IsLively = true, FrameTime = 0.1f, Size = (640, 480), Options = tour == null ? [] : [TourRun.Switch, tour] };
        _client = new WholeClient(setup).AllowError(TourRun.Switch).Start();
        // The tour of the input starts where the client stands after its start; the others, and
        // the visits to effects, need a character in the world.
        if (tour != "input")
            _client.EnterWorld();
    }

    /// <summary>
    /// The mark of a fault is six characters long with its spaces, and is cut off so that a test
    /// can compare how the fault itself begins.
    /// </summary>
    private static string[] Faults(string log) => [.. File.ReadLines(log).Where(line => line.StartsWith("  XX  ")).Select(line => line[6..])];

    // Plays until the client quits, and gives its exit code.
    private int Play(string tour, Action? later = null)
    {
        // Stays null while the client runs, which tells an exit code of 0 from no exit at all.
        int? exitCode = null;
        Win32.HostPostQuitMessage += code => exitCode = code;
        for (var played = 0f; exitCode == null; played += _client.Setup.FrameTime)
        {
            // Counts played time and not real time: at 0.1 seconds a frame the limit is reached
            // after about 1200 frames.
            Assert.True(played < 120, "The tour does not end.");
            if (played > 6)
                later?.Invoke();
            // The tour of the brightness judges the picture, so its frames have to be drawn; the
            // others get by with steps.
            if (tour == "brightness")
                _client.Draw();
            else
                _client.Step();
        }
        return exitCode.Value;
    }
}
