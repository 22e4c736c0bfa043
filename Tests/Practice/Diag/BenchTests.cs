/*
 * Runs the bench inside a client that is in the world, and checks its report, its exit code and
 * that it leaves the settings as they were. EnterWorld hands over the options and brings the hero
 * in; after that a run is started by Begin or Start and goes on as the client steps, until Busy is
 * false. The tests for broken runs take away the game, the server or the program in the middle.
 */
using System.Text.Json;

namespace Velquor.Tests.Practice;

/// <summary>The bench beside the practice server.</summary>
public sealed class BenchTests : IDisposable
{
    private readonly WholeClient _client = new(new ClientSetup { IsLively = true, FrameTime = 0.1f });

    public void Dispose() => _client.Dispose();

    [Fact]
    public void All_scenarios_end_in_a_report_whose_presets_differ()
    {
        EnterWorld();
        // A copy, because the run changes the settings, and the comparison afterwards needs the
        // values from before.
        var graphics = VelquorGraphics.G! with { };
        Assert.Equal("kiyas basladi sn9", VelquorBench.Begin("sn9", "", 2)); // there is none of that name
        PlayBench(static () => { });
        Assert.Contains("\"runs\":[],\"zones\":[],\"census\":null,\"windows\":[]", VelquorBench.LastJson);
        // The scenario is found in capitals too, and the unknown preset in the middle is left out:
        // two scenarios with two presets make the four runs below.
        Assert.Equal("kiyas basladi all", VelquorBench.Begin("ALL", "dusuk;none;yuksek", 2));
        // A second start during a run is turned away and must not disturb the first.
        Assert.Equal("mesgul", VelquorBench.Begin("all", "", 2));
        var casters = new HashSet<int>();
        // The value is gathered after every step; more than one shows that the presets reached the
        // engine and not just the report.
        PlayBench(() => casters.Add((int)Graphics.Get("shadowMap")!));
        Assert.Equal(graphics, VelquorGraphics.G);
        Assert.True(casters.Count > 1);

        var report = JsonDocument.Parse(VelquorBench.LastJson).RootElement;
        Assert.Equal(File.ReadAllText(VelquorBench.LastPath), VelquorBench.LastJson);
        Assert.Equal(["sn1 dusuk", "sn2 dusuk", "sn1 yuksek", "sn2 yuksek"],
            report.GetProperty("runs").EnumerateArray().Select(run => $"{run.GetProperty("scenario")} {run.GetProperty("preset")}"));
        Assert.Equal(["21 71 True", "71 21 True"],
            report.GetProperty("zones").EnumerateArray().Select(zone => $"{zone.GetProperty("from")} {zone.GetProperty("to")} {zone.GetProperty("ok")}"));
        Assert.Equal(5, report.GetProperty("windows").GetArrayLength());
        Assert.Equal("pellisar_sonra", report.GetProperty("census").GetProperty("after").GetProperty("label").GetString());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_run_that_loses_the_game_or_its_server_restores_the_settings_and_ends_with_an_error(bool losesServer)
    {
        _client.AllowError("VelquorBench: the run broke off");
        EnterWorld("-bench", "sn1", "-benchPresets", "ultra");
        var graphics = VelquorGraphics.G! with { };
        var level = Graphics.Quality;
        var rate = Loop.TargetRate;
        int? exitCode = null;
        Win32.HostPostQuitMessage += code => exitCode = code;
        VelquorBench.Start();
        _client.Wait(5);
        // Makes sure that the run has changed the settings by now, or their return at the end
        // would prove nothing.
        Assert.Equal(("ultra", -1), (VelquorGraphics.G!.preset, Loop.TargetRate));

        if (losesServer)
            _client.Server.Stop();
        else
            CGameProcedure.ProcActiveSet(CGameProcedure.s_pProcLogIn!);
        _client.Until(() => !VelquorBench.Busy);
        // Both ways of breaking off must restore all three settings and end with the code 1, and
        // no report is left behind.
        Assert.Equal((graphics, level, rate, 1), (VelquorGraphics.G, Graphics.Quality, Loop.TargetRate, exitCode));
        Assert.Equal("", VelquorBench.LastJson);
    }

    [Fact]
    public void A_program_that_ends_during_a_run_ends_with_an_error()
    {
        _client.AllowError("VelquorBench: the run broke off");
        EnterWorld("-bench", "sn1");
        VelquorBench.Start();
        _client.Wait(1);
        _client.Stop();
        Assert.Equal(1, Loop.Run()); // gives the code of the run that has ended
    }

    /// <summary>
    /// The options are added after Start and before InitFromCommandLine, which reads them; the wait
    /// lets the world settle before a run.
    /// </summary>
    private void EnterWorld(params string[] options)
    {
        _client.Start();
        Platform.CommandLine = [.. Platform.CommandLine, .. options];
        VelquorBench.InitFromCommandLine();
        _client.EnterWorld();
        _client.Wait(3);
    }

    /// <summary>
    /// Steps the client until the run is over and calls the action after each step. The limit is in
    /// game time: 600 at 0.1 a frame is about 6000 steps.
    /// </summary>
    private void PlayBench(Action each)
    {
        for (var played = 0f; VelquorBench.Busy; played += _client.Setup.FrameTime)
        {
            Assert.True(played < 600, "The bench does not end.");
            _client.Step();
            each();
        }
    }
}
