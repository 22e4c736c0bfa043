/*
 * Starts a whole client for each test and checks that it can log in to the practice server and
 * that its message box, tooltip and cursors are loaded. The login runs as a chain: the test sends
 * the version check, and WayIn sends each further request from the handler of the answer before
 * it.
 */
namespace Velquor.Tests.Practice;

/// <summary>The client's core on the content of the practice realm, and on its server.</summary>
public sealed class PracticeClientTests : IDisposable
{
    private readonly WholeClient _client = new WholeClient().Start();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void The_stage_gets_the_servers_answers_frame_by_frame_until_the_character_stands_in_its_zone()
    {
        // Puts the character Tilda on the server under Ada's account and leaves again, so that the
        // client has someone to select.
        using (var player = new Player(_client.Server))
            player.Enter("Ada", "Tilda");

        var stage = _client.Show(new WayIn());
        (CGameProcedure.s_szAccount, CGameProcedure.s_szPassWord) = ("Ada", ServerHost.Password);
        CGameBase.s_pPlayer!.m_InfoBase.szID = "Tilda";
        Assert.Equal(0, CGameProcedure.s_pSocket!.Connect(null, $"127.0.0.1:{_client.Server.GamePort}", 15001));
        CGameProcedure.MsgSend_VersionCheck();

        _client.Until(() => stage.IsIn);
        Assert.Equal("Heron Flats", Q7Lang.FromGame(ContentText.ZoneName((uint)CGameBase.s_pPlayer.m_InfoExt.iZoneCur)));
    }

    [Fact]
    public void Messages_and_every_cursor_have_their_pictures()
    {
        CGameProcedure.MessageBoxPost("Hello", "", Q7UIDef.MB_YESNO);
        var box = CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef!;
        // The names stand in the order of the box's children; buttons of other kinds of box must
        // be hidden.
        Assert.Equal(["Btn_No", "Btn_Yes"], box.m_Children.Where(child => child is CQ7UIButton { m_bVisible: true }).Select(child => child.m_szID));
        Assert.NotNull(CQ7UIBase.s_pTooltipCtrl);

        var cursors = CGameProcedure.s_pGameCursor!.m_Children.OfType<CQ7UIImage>().ToArray();
        Assert.Equal(8, cursors.Length);
        Assert.All(cursors, cursor => Assert.True(cursor.m_pTexRef != null, $"no picture for {cursor.m_szID}"));
    }

    // Sends each request when the one before is answered.
    private sealed class WayIn : CGameProcedure
    {
        public bool IsIn { get; private set; }

        public override int MsgRecv_VersionCheck(Packet packet)
        {
            var version = base.MsgRecv_VersionCheck(packet);
            MsgSend_GameServerLogIn();
            return version;
        }

        public override int MsgRecv_GameServerLogIn(Packet packet)
        {
            var nation = base.MsgRecv_GameServerLogIn(packet);
            Assert.Equal(GameDef.NATION_VANTIEL, nation);
            MsgSend_CharacterSelect();
            return nation;
        }

        /// <summary>
        /// IsIn takes the base's result, so a refused selection leaves it false and the test goes
        /// on waiting.
        /// </summary>
        public override bool MsgRecv_CharacterSelect(Packet packet) => IsIn = base.MsgRecv_CharacterSelect(packet);
    }
}
