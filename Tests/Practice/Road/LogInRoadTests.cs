/*
 * Drives a client from the log-in to the nation and breaks the road at one point in each test: the
 * server stops or falls silent, a packet is put in by hand, or an address is changed. Answer then
 * deals with the message that must have come, and CanType or the active stage tells where the
 * player has landed. Each test has its own client, and those that need another set-up put a new
 * one into the same field, so that Dispose ends whichever is there last.
 */
namespace Velquor.Tests.Practice;

/// <summary>What can go wrong between the log-in and the nation: each has its message, and the player can go on.</summary>
public sealed class LogInRoadTests : IDisposable
{
    private const string Account = "Merel", Password = "reed-42";

    /// <summary>
    /// A test that replaces it disposes the old one first, since the stages of the game are static
    /// and belong to no single client.
    /// </summary>
    private WholeClient _client = new();

    public void Dispose() => _client.Dispose();

    private static CGameProcLogIn Stage => CGameProcedure.s_pProcLogIn!;

    /// <summary>
    /// The log-in fields can stay visible in more than one state, so the choice of servers has to
    /// be ruled out too.
    /// </summary>
    private bool CanType => _client.LogInWindow.m_pGroup_LogIn!.m_bVisible && !_client.LogInWindow.CanChooseServer;

    private void GetToServers() => _client.ReachServers(Account, Password);

    [Fact]
    public void The_account_is_remembered_and_a_wrong_password_is_not()
    {
        _client.Start();
        GetToServers();
        Assert.Contains("ID=" + Account, _client.Read("Option.ini"));
        // The name in the field after the restart can only come from what was saved.
        _client.Restart();
        Assert.Equal(Account, _client.LogInWindow.m_pEdit_id!.GetString());

        _client.LogIn(Account, "mud");
        _client.Answer("The password is wrong.");
        Assert.True(CanType);
        GetToServers();
    }

    [Fact]
    public void An_account_that_is_still_in_the_game_is_freed_for_the_next_log_in()
    {
        using var other = new Player(_client.Server);
        other.Enter(Account, "Tilda");
        _client.Start();
        _client.LogIn(Account, ServerHost.Password);
        _client.Answer("This account was still in the game.\nIn game as: Tilda\n");
        // Nobody else reads this player's link. Without the polling he would not notice that he
        // was put out, and End would stay null.
        _client.Until(() =>
        {
            other.Link.Poll();
            return other.End != null;
        });

        _client.LogIn(Account, ServerHost.Password);
        _client.Until(() => _client.LogInWindow.m_bIsNewsVisible);
        Assert.Null(_client.Message);
    }

    [Fact]
    public void A_server_that_does_not_run_is_told_once_and_found_as_soon_as_it_does()
    {
        _client.Server.Stop();
        _client.Start();
        _client.Answer("The connection to the login server was lost.\n");
        // The client keeps trying in the meantime, but must not bring the message again.
        _client.Wait(10);
        Assert.Null(_client.Message);

        _client.Server.Start();
        // Nothing is clicked here: the client finds the server by its own tries.
        _client.Until(() => _client.LogInWindow.ServerInfoCount() > 0);
        GetToServers();
    }

    [Fact]
    public void A_log_in_without_an_answer_ends_after_a_while()
    {
        _client.Start();
        _client.Until(() => _client.LogInWindow.ServerInfoCount() > 0);
        _client.IsServerSilent = true;
        _client.LogIn(Account, Password);
        Assert.False(CanType);
        // Long enough for the client to give up waiting. Until then the fields are closed, and
        // afterwards they must open again.
        _client.Wait(16);
        _client.IsServerSilent = false;
        _client.Answer("The login server did not answer.");
        Assert.True(CanType);
    }

    [Fact]
    public void A_server_that_ends_while_the_player_chooses_leads_back_to_the_log_in()
    {
        _client.Start();
        GetToServers();
        _client.Server.Stop();
        _client.Answer("The connection to the login server was lost.\nThe server is restarting or under maintenance.");
        Assert.True(CanType);
    }

    [Theory]
    [InlineData("Maintenance", "x")]
    [InlineData("Login Notice", "")]
    [InlineData("Login Notice", "no notice in it")]
    [InlineData(null, null)]
    public void News_that_are_none_or_never_come_lead_on_to_the_servers(string? title, string? text)
    {
        _client.Start();
        _client.Until(() => _client.LogInWindow.ServerInfoCount() > 0);
        _client.LogIn(Account, Password);
        _client.Until(() => _client.LogInWindow.m_bIsNewsVisible);
        // The server is silenced so that its own news cannot get in before the packet made here.
        _client.IsServerSilent = true;
        if (title != null)
            CAPISocket.HostReceive(PacketWriter.Of(Packets.LS_NEWS).Text16(title).Text16(text).ToArray());
        // News that have come are dealt with at once; where none come at all, the client has to
        // stop waiting within six seconds.
        _client.Wait(title != null ? 0.1f : 6);
        Assert.True(_client.LogInWindow.CanChooseServer);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Escape_and_a_phones_back_key_lead_back_step_by_step(bool isPhone)
    {
        // The phone needs another set-up, so the client from the field is given up before it was
        // started.
        _client.Dispose();
        _client = new WholeClient(isPhone ? ClientSetup.Phone : new ClientSetup()).Start();
        _client.Until(() => _client.LogInWindow.ServerInfoCount() > 0);
        _client.LogIn();
        _client.Until(() => _client.LogInWindow.GetChildByID("Group_Notice_1")!.m_bVisible);
        _client.Strike(Key.Escape); // the news
        Assert.True(_client.LogInWindow.CanChooseServer);
        _client.Strike(Key.Escape);
        Assert.True(CanType);
        _client.ReachNationSelect();
        // From the nation the way back skips the servers and ends at the log-in.
        _client.Strike(Key.Escape);
        _client.Until<CGameProcLogIn>();

        _client.ReachCharacterSelect("Tilda", "Ada");
        _client.OpenCreation();
        _client.Click("edit_name");
        _client.Step(2);
        _client.Type("Osr");
        // The first Escape only leaves the text field, so the stage stays the same; the second
        // leaves the stage.
        _client.Strike(Key.Escape); // the text
        Assert.IsType<CGameProcCharacterCreate>(CGameProcedure.s_pProcActive);
        _client.Strike(Key.Escape);
        _client.Until<CGameProcCharacterSelect>();
    }

    [Fact]
    public void An_empty_list_of_servers_says_so_and_fills_by_itself()
    {
        _client.Start();
        GetToServers();
        // The list is emptied by hand, as if no game server were open. The client has to ask again
        // by itself, and the message must go without a click.
        _client.LogInWindow.m_ListServerInfos.Clear();
        _client.Wait(0.1f);
        Assert.StartsWith("No game server is open right now.", _client.Message);
        _client.Wait(6);
        _client.Until(() => _client.LogInWindow.ServerInfoCount() > 0);
        _client.Wait(0.1f);
        Assert.Null(_client.Message);
    }

    [Fact]
    public void A_list_that_was_asked_for_twice_has_each_server_once()
    {
        _client.Start();
        GetToServers();
        var count = _client.LogInWindow.ServerInfoCount();
        // Both answers hold the full list. Were the rows added instead of replaced, the count
        // would grow.
        Stage.MsgSend_ServerListRequest25();
        Stage.MsgSend_ServerListRequest25();
        _client.Wait(3);
        Assert.Equal(count, _client.LogInWindow.ServerInfoCount());
    }

    [Fact]
    public void A_game_server_that_cannot_be_reached_can_be_tried_again()
    {
        _client.Start();
        GetToServers();
        // The true address is kept aside while the server gets one that should not answer, and it
        // is put back for the second try.
        var server = _client.LogInWindow.m_ListServerInfos[0];
        (var address, server.szIP) = (server.szIP, "127.0.0.1:9");
        _client.Click("Btn_Connect");
        _client.Answer("The connection to the server was lost.");
        Assert.False(CHaldrethMain.s_bQuit);

        server.szIP = address;
        _client.Click("Btn_Connect");
        _client.Until(() => CGameProcedure.s_pProcActive == CGameProcedure.s_pProcNationSelect);
    }

    [Fact]
    public void A_game_server_of_another_version_is_left_with_a_message()
    {
        _client.Start();
        GetToServers();
        // A door that does nothing keeps the server's own answer away, so the client hears only
        // the version made up below: 2524, which is shown as 2.524.
        _client.Server.Door = static (_, _) => { };
        _client.Click("Btn_Connect");
        CAPISocket.HostReceive(PacketWriter.Of(Packets.WIZ_VERSION_CHECK).U8(0).U16(2524).Skip(22).ToArray());
        // Past this time a request without an answer would be reported, and that message must not
        // cover the one about the version.
        _client.Wait(AnswerWait.Seconds + 1); // nothing lies over the message
        _client.Answer("This client is made for version 2.523, the server has 2.524. Please update the client.");
        // Unlike a lost connection, a wrong version cannot be mended by another try, so the game
        // ends after the message.
        Assert.True(CHaldrethMain.s_bQuit);
    }

    [Fact]
    public void A_client_that_is_too_old_reads_that_it_has_to_be_updated()
    {
        _client.Dispose();
        _client = new WholeClient(new ClientSetup { Version = "0.0.9" }).Start();
        _client.Answer("The connection to the login server was lost.\nYour game version is outdated.");
    }

    [Fact]
    public void A_lost_connection_at_the_choice_of_the_nation_leads_back_to_the_log_in()
    {
        _client.Start();
        GetToServers();
        _client.Click("Btn_Connect");
        // The stage can be active before its window is there, and the click needs the window.
        _client.Until(() => CGameProcedure.s_pProcNationSelect!.m_pUINationSelectDlg != null);
        // The choice stays unanswered, so the mouse is locked when the connection breaks; the
        // message must be answerable all the same.
        _client.IsServerSilent = true;
        _client.Click("btn_dorvask_selection"); // no mouse until the answer
        _client.Server.Stop();
        _client.Answer("The connection to the server was lost.");
        Assert.Equal(Stage, CGameProcedure.s_pProcActive);
        Assert.True(CanType);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_nation_is_asked_for_once_and_not_for_ever(bool touch)
    {
        _client.Dispose();
        _client = new WholeClient(touch ? new ClientSetup { Touch = true, Set = UiSet.Mobil, Size = (1600, 720) } : new ClientSetup()).Start();
        _client.ReachNationSelect();
        _client.IsServerSilent = true;
        _client.Click("btn_vant_selection");
        if (touch)
            _client.Answer("You chose", "btn_yes");
        // The first choice is still under way, so a second one sends nothing and brings no
        // message.
        Assert.Equal("", _client.SentBy(() => _client.Click("btn_dorvask_selection")));
        Assert.Null(_client.Message);

        // After the wait the client gives up by itself. The lock set by the choice has to go as
        // well, or the player could not use the log-in he is led back to.
        _client.Wait(AnswerWait.Seconds + 1);
        _client.Until<CGameProcLogIn>();
        Assert.StartsWith("The server does not answer.", _client.Message);
        Assert.True(CGameProcedure.s_pUIMgr!.m_bEnableOperation);
    }
}
