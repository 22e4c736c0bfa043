using System.Diagnostics;

namespace Velquor.Tests.Practice;

/// <summary>The client's core on the content of the practice realm, with a real connection.</summary>
public sealed class PracticeClientTests : IDisposable
{
    private readonly TempFolder _folder = new();
    private readonly ZuNetHost _host = new("1.0", manual: false);
    private readonly SessionServer _server = new("Practice");

    public PracticeClientTests()
    {
        new TableBuilder(ContentSources.Tables).WritePackages(_folder.Path, 1);
        new LayoutBuilder(ContentSources.Folder).WriteFiles(_folder["data"]);
        FileIO.FileSource = new FolderContentSource(_folder["data"]).Read;
        TablePackageFetch.BuiltInContent = _folder.Path;
        CQ7Base.HostUserDir = () => _folder.Path;
        _host.Install();
    }

    public void Dispose()
    {
        CHaldrethMain.Shutdown();
        _host.Dispose();
        _server.Dispose();
        CGameProcedure.HostRegQueryValue = null;
        CGameProcedure.HostRegSetValue = null;
        CQ7Base.HostUserDir = null;
        FileIO.FileSource = null;
        TablePackage.SetCurrent(null);
        Q7Lang.SetLanguage(0);
        _folder.Dispose();
    }

    [Fact]
    public void The_client_asks_the_server_for_its_version_and_then_logs_in()
    {
        _server.PacketReceived += (client, packet) => client.Send(packet[0] == Packets.WIZ_VERSION_CHECK
            ? PacketWriter.Of(Packets.WIZ_VERSION_CHECK).U8(0).U16(2523).Skip(18).ToArray()
            : PacketWriter.Of(packet[0]).U8(2).ToArray());
        Assert.True(_server.Start(0));
        Assert.True(CHaldrethMain.Init("", null, null, null, 1));
        var stage = new LogIn();
        CGameProcedure.ProcActiveSet(stage);
        CGameProcedure.s_szAccount = "ada";
        Assert.Equal(0, CGameProcedure.s_pSocket!.Connect(null, $"127.0.0.1:{_server.Port}", 15001));
        CGameProcedure.MsgSend_VersionCheck();

        var start = Stopwatch.GetTimestamp();
        while (stage.Nation == null)
        {
            Assert.True(Stopwatch.GetElapsedTime(start).TotalSeconds < 10, "no answer within ten seconds");
            _server.Poll();
            _host.Poll();
            Assert.True(CHaldrethMain.Tick());
            Thread.Sleep(1);
        }
        Assert.Equal(2, stage.Nation);
    }

    [Fact]
    public void Messages_and_every_cursor_have_their_pictures()
    {
        Assert.True(CHaldrethMain.Init("", null, null, null, 1));
        CGameProcedure.MessageBoxPost("Hello", "", Q7UIDef.MB_YESNO);
        var box = CGameProcedure.s_pMsgBoxMgr!.m_pMsgBoxLatestRef!;
        Assert.Equal(["Btn_No", "Btn_Yes"], box.m_Children.Where(child => child is CQ7UIButton { m_bVisible: true }).Select(child => child.m_szID));
        Assert.NotNull(CQ7UIBase.s_pTooltipCtrl);

        var cursors = CGameProcedure.s_pGameCursor!.m_Children.OfType<CQ7UIImage>().ToArray();
        Assert.Equal(8, cursors.Length);
        Assert.All(cursors, cursor => Assert.True(cursor.m_pTexRef != null, $"no picture for {cursor.m_szID}"));
    }

    private sealed class LogIn : CGameProcedure
    {
        public int? Nation { get; private set; }

        public override int MsgRecv_VersionCheck(Packet packet)
        {
            var version = base.MsgRecv_VersionCheck(packet);
            MsgSend_GameServerLogIn();
            return version;
        }

        public override int MsgRecv_GameServerLogIn(Packet packet) => (int)(Nation = base.MsgRecv_GameServerLogIn(packet));
    }
}
