/*
 * Runs the login stage CGameProcLogIn_1098 on a small layout with two edits and a server list. The
 * constructor registers the layout, starts the client, names the file in the UI table and only
 * then shows the stage, which needs it for its window. Type fills in the account and password,
 * Receive queues an answer and ticks once, and what the stage sends lands in _client.Sent by way
 * of HostSendLogin.
 */
namespace Velquor.Tests.Core;

public sealed class OlderLogInTests : IDisposable
{
    private readonly TestClient _client = new();
    private readonly CGameProcLogIn_1098 _stage;

    public OlderLogInTests()
    {
        _client.Layout("login.uif", new UifNode
        {
            Region = new _RECT(0, 0, 1024, 768),
            Children =
            [
                new UifNode
                {
                    Id = "Group_LogIn", Region = new _RECT(0, 600, 400, 700),
                    Children = [new UifNode { Type = UiNodeType.Edit, Id = "Edit_ID" }, new UifNode { Type = UiNodeType.Edit, Id = "Edit_PW" }],
                },
                new UifNode
                {
                    Id = "Group_ServerList", Region = new _RECT(0, 0, 200, 300),
                    Children = [new UifNode { Type = UiNodeType.List, Id = "List_Server", Region = new _RECT(0, 0, 200, 200) }],
                },
            ],
        });
        _client.Start();
        CGameBase.s_pTbl_UI.GetIndexedData(0)!.szLogIn = "login.uif";
        CAPISocket.HostSendLogin = _client.Sent.Add;
        _stage = _client.Show(CGameProcedure.s_pProcLogIn1098!);
        // Drops whatever went out while the stage was being shown, so the tests see only what
        // their own steps send.
        _client.Sent.Clear();
    }

    public void Dispose() => _client.Dispose();

    private void Type(string account, string password)
    {
        _stage.m_pUILogIn!.m_pEdit_id!.SetString(account);
        _stage.m_pUILogIn.m_pEdit_pw!.SetString(password);
    }

    private static void Receive(PacketWriter packet)
    {
        TestClient.Receive(packet);
        CHaldrethMain.Tick();
    }

    /// <summary>
    /// The limit for a new account's password lies between the two: 11 characters are sent, 12 are
    /// not, although the player agrees both times.
    /// </summary>
    [Theory]
    [InlineData("pass-word-1", true)]
    [InlineData("pass-word-12", false)]
    public void An_unknown_account_is_made_when_the_player_agrees(string password, bool isSent)
    {
        Type("Merel", password);
        Assert.True(_stage.MsgSend_AccountLogIn(0));
        Receive(PacketWriter.Of(Packets.LS_LOGIN_REQ).U8(Packets.AUTH_NOT_FOUND));
        Assert.StartsWith("\"Merel\" hesabı bulunamadı.", Q7Lang.Plain(TestClient.Message));
        // Calls the box's registered behavior directly, with true for the player's yes.
        CUIMessageBox.s_Behaviors25[GameDef.BEHAVIOR_VORNU_LOGIN](true, "");
        Assert.Equal(isSent, _client.Sent.Any(packet => packet[0] == Packets.LS_OFFLINE_ACCOUNT_CREATE));
    }

    [Fact]
    public void The_servers_slide_in_and_stop_at_the_top()
    {
        // Each server comes as address, name and number of players, so "b" is the address of Orla.
        Receive(PacketWriter.Of(Packets.LS_SERVERLIST).U8(2).Text16("a").Text16("Sedgemark").U16(3).Text16("b").Text16("Orla").U16(5));
        Type("Merel", "reed");
        _stage.MsgSend_AccountLogIn(0);
        Receive(PacketWriter.Of(Packets.LS_LOGIN_REQ).U8(Packets.AUTH_OK));
        var window = _stage.m_pUILogIn!;
        Assert.False(window.CanChooseServer);

        // A frame this short would move the window by less than a pixel if its speed went by time
        // alone.
        CQ7Base.s_fSecPerFrm = 0.001f;
        var before = window.m_pGroup_ServerList!.GetPos().y;
        for (var frames = 0; window.m_bOpenningNow; frames++)
        {
            window.Tick();
            var now = window.m_pGroup_ServerList.GetPos().y;
            // Each frame has to bring the window at least 2 pixels closer or to the top: from -5
            // to -3 or beyond, from -1 to 0. The 200 frames keep a stuck window from looping
            // forever.
            Assert.True(now >= Math.Min(0, before + 2) && frames < 200);
            before = now;
        }
        Assert.Equal((0, true), (before, window.CanChooseServer));
        // Index 1 is the second server of the packet; choosing works now that the window has
        // stopped.
        window.SelectServer(1);
        Assert.True(window.ServerInfoGetCur(out var server));
        Assert.Equal(("Orla", "b", 5), (server.szName, server.szIP, server.iConcurrentUserCount));
    }
}
