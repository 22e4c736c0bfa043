/*
 * Runs a whole client whose start options contradict its saved files, changes something through
 * one of its windows and compares the two sides. Start writes settings.json and Option.ini and
 * starts the client with s_options, so each test calls it first. What holds for the run is read
 * from Settings, Loop and CQ7Base.s_Options, while Stored and StoredOptions read the files anew. A
 * start option must not get into the files by a save, unless the player sets that value himself.
 */
namespace Velquor.Tests.Practice;

/// <summary>What start options and a small screen change is for one run: whoever saves another setting keeps what he had chosen.</summary>
public sealed class OneRunTests : IDisposable
{
    /// <summary>
    /// These values differ from what the files of Start give, such as a render scale of 80 against
    /// 90 and a frame limit of 45 against 100, so one that slips from the run into a file, or back,
    /// shows.
    /// </summary>
    private static readonly string[] s_options =
        ["-graphics", "yuksek", "-renderscale", "80", "-charshadow", "0", "-fpscap", "45", "-vsync", "0", "-sound", "off"];

    private WholeClient _client = null!;

    private static VelquorSettings Settings => VelquorSettings.Current;

    public void Dispose() => _client.Dispose();

    [Theory]
    [InlineData("log-in")]
    [InlineData("panel")]
    [InlineData("help")]
    [InlineData("phone")]
    public void Another_setting_that_is_saved_leaves_them_for_the_run(string window)
    {
        Start(window == "phone" ? ClientSetup.Phone : new ClientSetup());
        switch (window)
        {
            case "log-in":
                _client.Click("btn_option");
                _client.Click("sel_l_uiscale");
                _client.Click("btn_apply");
                break;
            case "panel":
                var hands = new PanelHands(_client);
                hands.Open();
                PanelHands.Panel.Binder.SetValue("g_viewDist", 4);
                hands.Close();
                break;
            case "help":
                _client.EnterWorld();
                _client.Strike(Key.F10);
                _client.Click("btn_state_trade");
                _client.Click("btn_save");
                COptionDlg.HostEnumDisplaySettings = static () => [COptionDlg.MIN_RESOLUTION];
                CGameProcedure.s_pProcMain!.m_pUIQuenbyHelper25!.ShowOptionPage(Array.IndexOf(CUIQuenbyHelper25.OptionPageGroups, "group_option_grapic"));
                _client.Click("btn_left_resolution"); // there is none larger
                break;
            case "phone":
                _client.EnterWorld();
                CGameProcedure.s_pProcMain!.MobilPencere25("opt");
                _client.Wait(0.5f);
                // Nothing was changed before this save, and it must still not write the values of
                // the run.
                _client.Tap("btn_kaydet");
                break;
        }
        _client.Wait(1);
        Assert.Equal((80, 0, 45, false), (Settings.graphics!.renderScale, Settings.graphics.charShadow, Settings.frameLimit, Settings.vsync));
        Assert.Equal((0, false, false), (Loop.VSync, CQ7Base.s_Options!.bSndBgmEnable, CQ7Base.s_Options.bSndEffectEnable));
        // The numbers are those that Start wrote; its file has no vsync, for which true is
        // expected.
        Assert.Equal((true, 100, 90, 1), Stored());
        Assert.Equal("2400 x 900, V-Sync 1, music 1, sounds 1", StoredOptions());
    }

    [Fact]
    public void What_the_player_changes_himself_is_kept_also_when_he_chooses_the_same_again()
    {
        Start(new ClientSetup());
        _client.Click("btn_option");
        Assert.Equal(("off", "off", "off"), (CUIOption.TestValue("vsync"), CUIOption.TestValue("bgm"), CUIOption.TestValue("shadow")));
        // Both boxes start as off, so the first round turns them on and the second off again. That
        // second choice equals the start options, yet it must be stored as 0. The sound effects
        // are off for the run too, but nobody clicks them, so their stored value stays 1.
        foreach (var (isOn, stored) in new[] { (true, "V-Sync 1, music 1"), (false, "V-Sync 0, music 0") })
        {
            _client.Click("chk_vsync");
            _client.Click("chk_bgm");
            _client.Click("btn_apply");
            Assert.Equal((isOn, isOn), (Loop.VSync > 0, CQ7Base.s_Options!.bSndBgmEnable));
            Assert.Equal($"2400 x 900, {stored}, sounds 1", StoredOptions());
            Assert.Equal((isOn, 100, 90, 1), Stored());
        }
    }

    [Fact]
    public void A_preset_that_the_player_chooses_is_kept_whole()
    {
        Start(new ClientSetup());
        var hands = new PanelHands(_client);
        hands.Open();
        // Step 4 is "ultra". Afterwards the file must hold the same graphics as the run, with no
        // frame limit of 45 and no V-Sync off left over from the start options.
        PanelHands.Panel.Binder.SetValue("g_preset", 4);
        hands.Close();
        var stored = VelquorSettings.Parse(_client.Read("settings.json"));
        Assert.Equal(Settings.graphics, stored.graphics);
        Assert.Equal(("ultra", 0, true), (stored.graphics!.preset, stored.frameLimit, stored.vsync));
    }

    private void Start(ClientSetup setup)
    {
        _client = new WholeClient(setup with
        {
            Options = s_options,
            Files = new()
            {
                ["settings.json"] = """{"frameLimit":100,"volumesMerged":true,"graphics":{"preset":"ozel","renderScale":90,"charShadow":1}}""",
                ["Option.ini"] = "[Velquor]\nLanguage=EN\nLanguageChosen=1\n[Screen]\nWindowMode=1\n[ViewPort]\nWidth=2400\nHeight=900\n",
            },
        }).Start();
    }

    private (bool VSync, int FrameLimit, int RenderScale, int CharShadow) Stored()
    {
        var stored = VelquorSettings.Parse(_client.Read("settings.json"));
        return (stored.vsync, stored.frameLimit, stored.graphics!.renderScale, stored.graphics.charShadow);
    }

    // As the file has it, for the next run. What it lacks is on.
    private string StoredOptions()
    {
        var lines = _client.Read("Option.ini").ReplaceLineEndings("\n").Split('\n');
        return $"{Of("Width", "")} x {Of("Height", "")}, V-Sync {Of("VSyncEnabled")}, music {Of("Bgm")}, sounds {Of("Effect")}";

        // Takes the first line that begins with the key and "=", whatever its section: for "Bgm"
        // the line "Bgm=0" gives "0". A key with nothing after its "=" gives an empty text, not
        // the missing value.
        string Of(string key, string missing = "1") => Array.Find(lines, line => line.StartsWith(key + "=", StringComparison.Ordinal))?[(key.Length + 1)..] ?? missing;
    }
}
