/*
 * Checks the login, version, character and server-change messages of CGameProcedure, both the
 * bytes that go out and the state or message box an answer leaves behind. The constructor fills
 * the text table, starts the client, shows a plain CGameProcedure as the active stage and connects
 * the socket. Answer then plays the server: it queues a packet and ticks once. Account, socket and
 * language are static, so they are set anew before each test.
 */
namespace Velquor.Tests.Core;

public sealed class CommonPacketsTests : IDisposable
{
    private readonly TestClient _client = new();
    private readonly LogLines _log = new();

    public CommonPacketsTests()
    {
        _client.Tables.Add("Texts",
            new __TABLE_TEXTS { dwID = TextResources.IDS_CONNECTION_CLOSED, szText = "Lost." },
            new __TABLE_TEXTS { dwID = TextResources.IDS_FMT_CONNECT_ERROR, szText = "%s: %d" },
            new __TABLE_TEXTS { dwID = TextResources.IDS_VERSION_CONFIRM, szText = "%.3f, not %.3f" });
        _client.Start();
        Q7Lang.SetLanguage(0);
        _client.Show(new CGameProcedure());
        CGameProcedure.s_szAccount = "ada";
        // The first letter lies outside ASCII, so the login test covers the encoding of text too.
        CGameProcedure.s_szPassWord = "şifre";
        CGameProcedure.s_pSocket!.Connect(null, "game", 15001);
        CGameProcedure.s_bNeedReportConnectionClosed = true;
    }

    public void Dispose()
    {
        _log.Dispose();
        _client.Dispose();
    }

    private static CAPISocket Socket => CGameProcedure.s_pSocket!;

    /// <summary>
    /// Receive only puts the packet in the queue; it takes the tick to hand it to the active stage.
    /// </summary>
    private static void Answer(PacketWriter packet)
    {
        TestClient.Receive(packet);
        CHaldrethMain.Tick();
    }

    [Fact]
    public void Nothing_is_sent_between_the_question_for_the_version_and_its_answer()
    {
        CGameProcedure.MsgSend_VersionCheck();
        // The question for the version is still open, so this call sends nothing and Sent keeps
        // its one entry.
        CGameProcedure.MsgSend_GameServerLogIn();
        Assert.Equal([Packets.WIZ_VERSION_CHECK], Assert.Single(_client.Sent));

        // 2523 is the client's own version, as the message in the next test shows, so the login
        // may now go out.
        Answer(PacketWriter.Of(Packets.WIZ_VERSION_CHECK).U8(0).U16(2523).Skip(18));
        CGameProcedure.MsgSend_GameServerLogIn();
        Assert.Equal(PacketWriter.Of(Packets.WIZ_LOGIN).Text16("ada").Text16("şifre").ToArray(), _client.Sent[1]);
    }

    [Fact]
    public void With_another_version_the_player_can_only_leave()
    {
        Answer(PacketWriter.Of(Packets.WIZ_VERSION_CHECK).U8(0).U16(2524).Skip(18));
        // Versions are counted in thousandths: the client's 2523 is shown as 2.523, ahead of the
        // server's 2.524.
        Assert.Equal("2.523, not 2.524", TestClient.Message);
        // Return confirms the box, after which the tick returns false, the sign for the main loop
        // to end.
        CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef!.OnKeyPress(DInput.DIK_RETURN);
        Assert.False(CHaldrethMain.Tick());
    }

    [Fact]
    public void A_lost_connection_is_told_with_its_reason()
    {
        // The reason has to be there before the connection closes, as the message is built during
        // that call. "Kicked" is turned into the sentence about the server; the first line comes
        // from the text table.
        CAPISocket.LastConnectError = "Kicked";
        CAPISocket.HostConnectionClosed();
        Assert.Equal("Lost.\nYou were disconnected by the server (another login or a GM action).\nThe game closes now. Start it again to go on.", TestClient.Message);
        Assert.False(Socket.IsConnected());
        Assert.Contains(_log, line => line.Contains("Socket Closed... Zone(0) Pos(0.0, 0.0, 0.0) Exp(0)"));
    }

    [Fact]
    public void A_character_enters_where_the_server_says()
    {
        var player = CGameBase.s_pPlayer!;
        player.m_InfoBase.szID = "Ada";
        player.m_InfoExt.iZoneInit = 21;
        CGameProcedure.s_pProcActive!.MsgSend_CharacterSelect();
        Assert.Equal(PacketWriter.Of(Packets.WIZ_SEL_CHAR).Text16("ada").Text16("Ada").U8(21).ToArray(), _client.Sent[0]);

        // The answer's zone 21 is kept as 210, ten times the number on the wire, while the request
        // above carries iZoneInit as it is.
        Answer(PacketWriter.Of(Packets.WIZ_SEL_CHAR).U8(1).U16(21).U16(8175).U16(4375).I16(-25).U8(0));
        Assert.Equal(210, player.m_InfoExt.iZoneCur);
    }

    [Fact]
    public void A_refused_character_may_come_with_a_name()
    {
        Answer(PacketWriter.Of(Packets.WIZ_SEL_CHAR).U8(4).Text8("Old"));
        Assert.Equal((4, "Old"), (CGameProcedure.s_iCharSelectError25, CGameProcedure.s_szCharSelectErrorName25));
        // The same refusal without a name has to clear the earlier one, or the player would be
        // told of "Old" again.
        Answer(PacketWriter.Of(Packets.WIZ_SEL_CHAR).U8(4));
        Assert.Equal("", CGameProcedure.s_szCharSelectErrorName25);
    }

    [Fact]
    public void The_server_may_send_the_client_on_to_another_one()
    {
        // A port above 32767 would turn negative if it were read as a signed number.
        Answer(PacketWriter.Of(Packets.WIZ_SERVER_CHANGE).Text16("next").U16(40000).U8(1).U8(22).U8(0));
        Assert.Equal("next:40000", _client.Connected[^1]);
        Assert.Equal([Packets.WIZ_VERSION_CHECK], _client.Sent[^1]);

        // With no connection to be had, the client shows a message instead of asking for the
        // version. The second try repeats this in Turkish, where the text must be in the game's
        // own encoding.
        _client.CanConnect = false;
        Answer(PacketWriter.Of(Packets.WIZ_SERVER_CHANGE).Text16("gone").U16(1).U8(1).U8(22).U8(0));
        Assert.Equal("Current Zone: -1", TestClient.Message);
        Q7Lang.SetLanguage(1);
        Answer(PacketWriter.Of(Packets.WIZ_SERVER_CHANGE).Text16("gone").U16(1).U8(1).U8(22).U8(0));
        Assert.Equal(Q7Lang.ToGame("Bölge: -1"), TestClient.Message);
    }

    [Fact]
    public void Back_to_character_selection_the_client_connects_anew_after_a_while()
    {
        CGameProcedure.BeginReconnectToCharacterSelect25(1.5f);
        CAPISocket.HostConnectionClosed(); // its own doing, which nobody reports
        CHaldrethMain.Tick();
        Assert.False(Socket.IsConnected());

        // Two seconds exceed the wait of 1.5, so the next tick connects again. The tick before
        // this, with the clock unmoved, left the socket closed.
        _client.Time += 2;
        CHaldrethMain.Tick();
        // The first entry is the constructor's connection, the second the new one to the same host
        // and port.
        Assert.Equal(["game:15001", "game:15001"], _client.Connected);
        Assert.Null(TestClient.Message);
        CHaldrethMain.Tick();
        Assert.Equal(CGameProcedure.s_pProcCharacterSelect, CGameProcedure.s_pProcPrev);
    }
}
