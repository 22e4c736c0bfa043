/*
 * Runs the client and a practice server in one process and times the way from choosing a game
 * server to the nation dialog. Each of seven runs logs in, times the client's own way, and then
 * times a version check and a game server log-in sent by hand over the client's socket; the least
 * of each gives the ratio. Until drives the server, the network and whole frames of the client,
 * while Exchange only polls, so its time holds no frames.
 */
using Velquor.Practice.Builder;
using Velquor.Practice.Server;

namespace Velquor.Bench.Net;

/// <summary>From the click on a game server to the drawn choice of the nation, beside the connection and the two answers that it needs.</summary>
internal sealed class ToTheNation() : Measurement("from the click on a server to the nations: times the round trips alone", limit: 2)
{
    private const int Runs = 7;
    private const string Account = "Bench", Password = "reed-42";

    private readonly string _folder = Directory.CreateTempSubdirectory("velquor-bench-").FullName;
    private readonly ZuNetHost _net = new("1.0", manual: false);
    private PracticeServer _server = null!;

    private static CGameProcLogIn LogIn => CGameProcedure.s_pProcLogIn!;

    public override double Run()
    {
        var files = new LayoutBuilder(ContentSources.Folder).Files.ToDictionary(file => file.Name, file => file.Content, StringComparer.OrdinalIgnoreCase);
        new TableBuilder(ContentSources.Tables).WritePackages(_folder, 1);
        // Names are found in either case, and one that the builder did not make gives null.
        FileIO.FileSource = files.GetValueOrDefault;
        ContentFolders.BuiltIn = _folder;
        CQ7Base.HostUserDir = () => _folder;
        CGameProcLogIn_1298.s_bOfflineIntroShown = true;
        _server = new PracticeServer(new ServerSettings { Port = 0, GamePort = 0, Data = _folder });
        // With port 0 the server takes a free port, so the client has to be told which one it got.
        _net.LoginPortOverride = _server.Port;
        _net.Install();
        try
        {
            if (!CHaldrethMain.Init("", null, null, null, 1))
                throw new InvalidOperationException("The client did not start.");
            double ours = double.MaxValue, least = double.MaxValue;
            for (var i = 0; i < Runs; i++)
            {
                GetToServers();
                LogIn.m_pUILogIn!.ServerInfoGetCur(out var server);
                ours = Math.Min(ours, SecondsOf(ToNation));
                least = Math.Min(least, SecondsOf(() => Exchange(server.szIP)));
                // Closes the connection and goes back to the log-in, where the next run begins.
                CGameProcedure.s_pSocket!.Release();
                CGameProcedure.ProcActiveSet(LogIn);
            }
            Remark = $"{ours * 1000:0} ms, the round trips alone {least * 1000:0}";
            return ours / least;
        }
        finally
        {
            // This runs after a failure too. The folder goes last, once the server that keeps its
            // data there is disposed.
            CHaldrethMain.Shutdown();
            _net.Dispose();
            _server.Dispose();
            CoreStart.RemoveTables();
            FileIO.FileSource = null;
            CQ7Base.HostUserDir = null;
            Directory.Delete(_folder, recursive: true);
        }
    }

    private void GetToServers()
    {
        Until(() => LogIn.m_pUILogIn?.ServerInfoCount() > 0);
        (CGameProcedure.s_szAccount, CGameProcedure.s_szPassWord) = (Account, Password);
        Until(() =>
        {
            // Once more while the server has not noticed that the run before has ended.
            if (!LogIn.m_bLogIn)
                LogIn.MsgSend_AccountLogIn(2); // the account above, not what is typed
            return LogIn.m_pUILogIn!.m_bIsNewsVisible;
        });
        LogIn.m_pUILogIn!.OpenServerList();
    }

    private void ToNation()
    {
        LogIn.ConnectToGameServer();
        Until(() => CGameProcedure.s_pProcNationSelect!.m_pUINationSelectDlg != null);
    }

    private void Exchange(string address)
    {
        var socket = CGameProcedure.s_pSocket!;
        socket.Connect(null, address, 15001);
        CGameProcedure.MsgSend_VersionCheck();
        Answer();
        // Answer only drops the reply to the version check, so no handler acts on it and the flag
        // is set by hand.
        socket.m_bEnableSend = true;
        CGameProcedure.MsgSend_GameServerLogIn();
        Answer();

        void Answer()
        {
            // Takes the packet from the queue itself, as no Tick runs here that could handle it.
            while (!socket.m_qRecvPkt.TryDequeue(out _))
                Poll();
        }
    }

    private void Until(Func<bool> done)
    {
        // The condition is asked between frames, so the frame that meets it is still finished and
        // counts in the time of ToNation.
        while (!done())
        {
            Poll();
            CHaldrethMain.Tick();
            UiDraw.EndFrame();
        }
    }

    private void Poll()
    {
        _server.Poll();
        _net.Poll();
    }
}
