/*
 * Starts, runs and ends the whole client through CHaldrethMain: Init, a Tick per frame, OnClose
 * and OnActivate as the window would call them, and Shutdown. StartWith writes an option file,
 * starts the client and returns the options it arrived at, while Play goes on until the player is
 * in the game. A Tick that returns false means the client is done, and an OnClose that returns
 * true means the window stays open. Options, language and focus are static, so some tests set them
 * back at their end.
 */
namespace Velquor.Tests.Core;

public sealed class HaldrethMainTests : IDisposable
{
    private readonly TestClient _client = new();
    private readonly LogLines _log = new();

    public void Dispose()
    {
        _log.Dispose();
        _client.Dispose();
    }

    private __Options StartWith(string ini)
    {
        // Start reads the file, so it has to be written first.
        File.WriteAllText(_client.OptionFile, ini);
        _client.Start();
        return CQ7Base.s_Options!;
    }

    /// <summary>
    /// The height asked for is 900 in each row: a width of 1366 turns it into 768 and 1280 into
    /// 1024, while 1440 keeps it.
    /// </summary>
    [Theory]
    [InlineData("Width=1366\nHeight=900", 1366, 768)]
    [InlineData("Width=1280\nHeight=900", 1280, 1024)]
    [InlineData("Width=1440\nHeight=900", 1440, 900)]
    public void The_height_follows_the_usual_widths(string viewPort, int width, int height)
    {
        var options = StartWith("[ViewPort]\n" + viewPort);
        Assert.Equal((width, height), (options.iViewWidth, options.iViewHeight));
    }

    /// <summary>
    /// A width of 0 makes the host's whole size void, its height of 900 too, and the empty option
    /// file then gives 1024 by 768.
    /// </summary>
    [Theory]
    [InlineData(0, 900, 1024, 768)]
    [InlineData(1920, 1200, 1920, 1200)]
    public void The_hosts_size_counts_if_there_is_one(int width, int height, int expectedWidth, int expectedHeight)
    {
        CHaldrethMain.HostGetViewSize = () => new _SIZE(width, height);
        var options = StartWith("");
        Assert.Equal((expectedWidth, expectedHeight), (options.iViewWidth, options.iViewHeight));
    }

    [Fact]
    public void Options_out_of_range_are_set_right()
    {
        var options = StartWith("""
            [Texture]
            LOD_Chr=7
            [ViewPort]
            ColorDepth=24
            Distance=900
            [Sound]
            Distance=10
            Bgm=0
            [Cursor]
            WindowCursor=1
            [Velquor]
            Language=en
            MouseSensitivity=1000
            """);
        // In this order, 7 becomes 1, 24 becomes 32, 900 is cut to 500 and 10 is raised to 20. The
        // two Distance keys are told apart by their sections.
        Assert.Equal((1, 32, 500, 20), (options.iTexLOD_Chr, options.iViewColorDepth, options.iViewDist, options.iEffectSndDist));
        // Sound is on without an entry of its own, and Bgm=0 turns off the music alone.
        Assert.Equal((true, false, false), (options.bSndEnable, options.bSndBgmEnable, options.bWindowCursor));
        Assert.Equal((0, 400), (Q7Lang.Current, CHaldrethMain.s_iMouseSensitivity));
    }

    [Fact]
    public void Options_outlive_a_restart()
    {
        _client.Start();
        COption25.Set("Language/LanguageSelect", 0);
        COption25.Set("Mouse/RoateSpeed", 150);
        COption25.Set("Sound/Bgm", 0);
        Assert.True(COption25.Save(_client.OptionFile));
        _client.Restart();
        Assert.Equal((0, 150, false), (Q7Lang.Current, CHaldrethMain.s_iMouseSensitivity, CQ7Base.s_Options!.bSndBgmEnable));
        COption25.Load(_client.OptionFile + ".none"); // all defaults again
    }

    [Fact]
    public void A_damaged_option_file_gives_the_defaults()
    {
        File.WriteAllBytes(_client.OptionFile, [0, 1, 2, 0xFF, 0xFE, 0, 77, 3]);
        _client.Start();
        // Language 1 is the default, and bytes that are no text do not keep the client from
        // running a frame.
        Assert.Equal((1024, 768, 1), (CQ7Base.s_Options!.iViewWidth, CQ7Base.s_Options.iViewHeight, Q7Lang.Current));
        Assert.True(CHaldrethMain.Tick());
    }

    [Fact]
    public void Open_windows_and_all_names_follow_the_language_there_and_back()
    {
        static __TABLE_ITEM_BASIC[] Item(string name) => [new() { dwID = 1000, szName = name }];
        // The first array holds the names for language 0, the second those for language 1.
        _client.Tables.Add("Item_Org", Item("Sword"), Item("Kılıç"));
        Q7Lang.Reset();
        // A line holds the key, the text for language 0 and the text for language 1, with tabs
        // between them.
        Q7Lang.HostLoadTable = _ => "K\tWalk\tYürü";
        _client.Start();
        // The button is made once and stays open, so SetLanguage has to change its text in place,
        // while Texts asks for the item name anew.
        var button = TestClient.Open(new CQ7UIString { m_szStringUif = "Walk" });
        button.SetString(Q7Lang.Ui("Walk"));

        Assert.Equal(("Yürü", "Kılıç"), Texts());
        Q7Lang.SetLanguage(0);
        Assert.Equal(("Walk", "Sword"), Texts());
        Q7Lang.SetLanguage(1);
        Assert.Equal(("Yürü", "Kılıç"), Texts());
        Q7Lang.HostLoadTable = null;
        Q7Lang.Reset();

        (string, string) Texts() => (Q7Lang.FromGame(button.m_szString), Q7Lang.FromGame(ContentText.ItemName(1000)));
    }

    [Fact]
    public void Without_window_layouts_the_client_ends_and_says_why()
    {
        // There is a row for id 1 alone and the start looks for 2, so Init fails. Tick and
        // Shutdown must still answer after that.
        _client.Tables.Add("UIs", new __TABLE_UI_RESRC { dwID = 1 }).Write();
        Assert.False(CHaldrethMain.Init("", null, null, null, 1));
        Assert.False(CHaldrethMain.Tick());
        Assert.Equal(-1, CHaldrethMain.Shutdown());
        // Error lines that mention tablo are left out, so the list holds those about the layouts
        // and the exit.
        Assert.Equal(
        [
            "error UI resources not found for 2", "error exit(-1)", "error Haldreth init failed: Tessun client exit(-1)",
        ], _log.Where(line => line.StartsWith("error") && !line.Contains("tablo")));
    }

    [Fact]
    public void A_wish_to_quit_ends_the_frames()
    {
        _client.Start();
        Assert.True(CHaldrethMain.Tick());
        // The code given here comes back from Shutdown.
        Win32.PostQuitMessage(3);
        Assert.False(CHaldrethMain.Tick());
        Assert.Equal(3, CHaldrethMain.Shutdown());
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(10)] // the frame in which the fight is over
    public void The_closed_window_ends_the_client_but_not_out_of_a_fight(float secondsWhenOver)
    {
        var main = Play();
        Assert.True(CHaldrethMain.OnClose());

        const int alt = 18;
        _client.Buttons.Add(alt);
        // At 2 the fight still counts: the close is held back, exit type 2 is noted, and frames go
        // on.
        main.m_fExitTimer = 2;
        Assert.True(CHaldrethMain.OnClose());
        Assert.Equal(2, main.m_eExitType);
        Assert.True(CHaldrethMain.Tick());

        // Both -1 and 10 let the client go, so the limit of 10 itself already counts as over.
        main.m_fExitTimer = secondsWhenOver;
        Assert.False(CHaldrethMain.OnClose());
        Assert.False(CHaldrethMain.Tick());
    }

    [Fact]
    public void The_closed_window_ends_a_client_that_has_lost_the_server()
    {
        Play();
        // A client in play holds a close back, as the test above shows; with the connection gone
        // it lets the close through.
        CAPISocket.HostConnectionClosed();
        Assert.False(CHaldrethMain.OnClose());
        Assert.False(CHaldrethMain.Tick());
    }

    [Fact]
    public void The_closed_window_ends_the_client_behind_the_loading_screen()
    {
        _client.Start();
        // No Tick follows, so the main procedure is set but its loading has not been carried
        // through.
        CGameProcedure.ProcActiveSet(CGameProcedure.s_pProcMain);
        Assert.False(CHaldrethMain.OnClose());
        Assert.False(CHaldrethMain.Tick());
    }

    [Fact]
    public void Losing_the_focus_ends_only_a_client_that_fills_the_screen()
    {
        _client.Start();
        Assert.False(CHaldrethMain.OnActivate(CHaldrethMain.WA_INACTIVE));
        Assert.True(CHaldrethMain.Tick());
        Assert.True(CHaldrethMain.OnActivate(CHaldrethMain.WA_CLICKACTIVE));
        // In a window the client lived through the loss of focus; filling the screen, it ends on
        // the same call.
        CGameProcedure.s_bWindowed = false;
        CHaldrethMain.OnActivate(CHaldrethMain.WA_INACTIVE);
        Assert.False(CHaldrethMain.Tick());
        // The flag is static and would otherwise tell later tests that the focus is gone.
        CGameProcedure.s_bIsWindowInFocus = true;
    }

    /// <summary>
    /// Brings the client into the game without a server. The order matters: the tick runs the newly
    /// set procedure, loading is then marked as done by hand, and only with that in place does the
    /// arrival of the player's own record make IsPlayed true.
    /// </summary>
    private CGameProcMain Play()
    {
        _client.Start();
        CGameProcedure.s_pSocket!.Connect(null, "server", 15001);
        CGameProcedure.s_bNeedReportConnectionClosed = true;
        CGameProcedure.ProcActiveSet(CGameProcedure.s_pProcMain);
        CHaldrethMain.Tick();
        var main = CGameProcedure.s_pProcMain!;
        (main.m_iInitStep25, main.m_bLoadComplete) = (-1, true);
        main.OwnRecordArrived();
        Assert.True(main.IsPlayed);
        return main;
    }
}
