/*
 * Checks what the windows before the game show and where they stand, using the client's own
 * layouts. ShowServers puts made-up servers into the log-in window and opens the list without a
 * log-in; the tests then read rows, bars and selection from the children of its groups. The others
 * look at the notices, at sizes on small or changing screens, and at the logo, which is ticked by
 * hand with a fixed length of frame.
 */
namespace Velquor.Tests.Practice;

/// <summary>The windows before the game, with their real layouts.</summary>
public sealed class LogInWindowTests : IDisposable
{
    private WholeClient _client = new();

    public void Dispose() => _client.Dispose();

    private CUILogIn_1298 Window => _client.LogInWindow;

    private CQ7UIBase Below(string group, string id) => Window.GetChildByID(group)!.GetChildByID(id)!;

    private void ShowServers(params int[] players)
    {
        _client.Start();
        // The server's own list has to arrive first, or it could mix with the rows that are put in
        // here.
        _client.Until(() => Window.ServerInfoCount() > 0);
        Window.m_ListServerInfos.Clear();
        foreach (var count in players)
            Window.ServerInfoAdd(new LogInWindow.__GameServerInfo($"with {count}", "", count));
        Window.ServerInfoUpdate();
        // The steps that a log-in would bring about are done by hand: it counts as requested, its
        // fields are hidden, and only then the list opens.
        Window.SetRequestedLogIn(true);
        Window.SetVisibleLogInUIs(false);
        Window.OpenServerList();
    }

    /// <summary>
    /// Counts the lit parts of the bar, of which a row has twelve.
    /// </summary>
    private int Load(int row) =>
        Enumerable.Range(1, 12).Count(segment => Below("Group_ServerList_01", $"server_{row}").GetChildByID($"{segment}")!.m_bVisible);

    [Fact]
    public void Each_server_has_a_row_and_a_bar_that_follows_its_players()
    {
        ShowServers(249, 499, 500, 3000, 5000);
        // The counts fit one part for each 250 players, with at least 1 and at most 12: 499 gives
        // 1, 500 gives 2, and 5000 is held at 12.
        Assert.Equal([1, 1, 2, 12, 12], Enumerable.Range(1, 5).Select(Load));
        Assert.Equal([true, false], new[] { 5, 6 }.Select(row => Below("Group_ServerList_01", $"server_{row}").m_bVisible));
        // The servers at 3 and 4 are shown in rows 4 and 5. An empty server still has one part,
        // and 1000 players give four.
        Window.m_ListServerInfos[3].iConcurrentUserCount = 0;
        Window.m_ListServerInfos[4].iConcurrentUserCount = 1000;
        Window.ServerInfoUpdate();
        Assert.Equal((1, 4), (Load(4), Load(5)));
    }

    [Fact]
    public void The_arrow_keys_go_round_the_servers()
    {
        ShowServers(1, 2, 3);
        // Up from the first server goes to the last, index 2 of three, and down from there to the
        // first.
        _client.Strike(Key.UpArrow);
        Assert.Equal(2, Window.m_iSelectedServerIndex);
        _client.Strike(Key.DownArrow);
        Assert.Equal(0, Window.m_iSelectedServerIndex);
        Assert.Equal([true, false, false], Enumerable.Range(1, 3).Select(row => ((CQ7UIButton)Below("Group_ServerList_01", $"Btn_list_{row}")).CheckOn25));
    }

    [Theory]
    [InlineData(0.2f, true)]
    [InlineData(0.6f, false)]
    public void Two_clicks_on_a_server_connect_when_they_follow_each_other(float pause, bool connects)
    {
        ShowServers(1, 2);
        var row = (CQ7UIButton)Below("Group_ServerList_01", "Btn_list_2");
        Window.ReceiveMessage(row, Q7UIDef.UIMSG_BUTTON_CLICK);
        // The pause lies below or above the time for a double click. The row is selected in both
        // cases, but only the quick pair connects.
        _client.Wait(pause);
        Window.ReceiveMessage(row, Q7UIDef.UIMSG_BUTTON_CLICK);
        Assert.Equal(1, Window.m_iSelectedServerIndex);
        // There is no address to connect to, and the player reads so.
        Assert.Equal(connects, _client.Message != null);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(4)]
    public void The_first_three_notices_show_together(int count)
    {
        _client.Start();
        Window.AddNews(string.Concat(Enumerable.Range(1, count).Select(i => $"T{i}{CUILogIn_1298.NEWS_MESSAGE_START}text {i}{CUILogIn_1298.NEWS_MESSAGE_END}")));
        // There is a group for one, two and three notices. Four use the third group, whose last
        // place holds notice 3 and not 4.
        var shown = Math.Min(count, 3);
        var group = Window.GetChildByID($"Group_Notice_{shown}")!;
        Assert.True(group.m_bVisible);
        Assert.Equal(($"T{shown}", $"text {shown}"),
            (group.GetChildByID<CQ7UIString>($"text_notice_name_0{shown}")!.m_szString, group.GetChildByID<CQ7UIString>($"text_notice_0{shown}")!.m_szString));
    }

    [Fact]
    public void On_a_small_screen_everything_grows_and_stays_in_the_middle()
    {
        _client.Dispose();
        _client = new WholeClient(new ClientSetup { Set = UiSet.Mobil, Size = (2400, 1080) }).Start();
        Assert.Equal((2587, 1164), (VirtualScreen.VirtualW, VirtualScreen.VirtualH));
        // The ground keeps 4 to 3: 1164 high makes 1552 wide, from 517 to 2069, which is the
        // middle of 2587.
        Assert.Equal(new _RECT(517, 0, 2069, 1164), Window.GetChildByID("bg_ground3")!.m_rcRegion);
        var group = Window.m_pGroup_LogIn!;
        Assert.Equal((598, 731), (group.GetWidth(), group.GetHeight()));
        Assert.Equal(new _POINT((2587 - 598) / 2, (1164 - 731) / 2 + 1), group.GetPos());
        Assert.True(Window.m_pEdit_pw!.m_pBuffOutRef!.GetFontHeight() > 18);
    }

    [Fact]
    public void The_logo_fades_in_stays_and_fades_out_group_by_group()
    {
        _client.Start();
        // A fixed frame of a tenth of a second makes frames countable: 3 s and twice 4.5 s are 12
        // s, about 120 pictures.
        CQ7Base.s_fSecPerFrm = 0.1f;
        var logo = new COffline2622Logo();
        Assert.True(logo.Create());
        var alphas = new List<uint>();
        while (!logo.Done)
        {
            logo.Tick();
            var group = logo.m_Children.FirstOrDefault(child => child.m_bVisible);
            // The top byte of the colour is its opacity.
            if (group != null)
                alphas.Add(((CQ7UIImage)group.GetChildByID("img_ground")!).m_Color >> 24);
        }
        Assert.InRange(alphas.Count, 118, 125); // 3 s, and twice 4.5 s
        // The fade-in takes about ten frames, so from the tenth on the picture is full, and near
        // the fifth it is half, about 127 of 255.
        Assert.All(alphas[10..19], alpha => Assert.Equal(255u, alpha));
        Assert.InRange(alphas[4], 120u, 135u);
        logo.Dispose();
    }

    [Fact]
    public void The_log_in_stays_in_the_middle_while_an_edge_is_dragged()
    {
        _client.Start();
        var (width, height) = _client.Setup.Size;
        var ground = Window.GetChildByID("bg_ground0")!;
        var usual = Shape();
        for (var step = 1; step < 600; step++)
        {
            // The width grows by a pixel at a time up to 299, falls back to the start at step 300
            // and grows again, so slow growth and a sudden jump are both covered.
            AppWindow.Resize(width + step % 300, height);
            _client.Step();
        }
        _client.Picture("road/log-in-dragged");
        var box = _client.Find("Group_LogIn").m_rcRegion;
        // For a centred box both edges add up to the width of the screen. A sum that is 2 off
        // means one pixel beside the middle.
        Assert.InRange(box.left + box.right - WindowSetUp.Screen.Width, -2, 2);
        Assert.Equal(usual, Shape(), 0.01f);

        float Shape() => (float)ground.GetWidth() / ground.GetHeight();
    }

    [Fact]
    public void The_logo_covers_a_window_that_grows()
    {
        _client.Dispose();
        _client = new WholeClient(new ClientSetup { Intro = true }).Start();
        // The logo is already showing when the size changes, so it has to follow the window and
        // not keep its first measure.
        AppWindow.Resize(1920, 1080);
        _client.Wait(0.2f);
        var ground = _client.Find("img_ground").m_rcRegion;
        Assert.Equal((0, 0, WindowSetUp.Screen), (ground.left, ground.top, (ground.right, ground.bottom)));
    }
}
