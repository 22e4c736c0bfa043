/*
 * Runs the client's networking code against a server in a process of its own, from the login
 * through the version check to the list of characters. The constructor installs the host and fills
 * the static fields of CGameProcedure, which the tests and the client code share. Nothing arrives
 * by itself: Next and Until poll the host until a packet is queued or a condition holds.
 */
using System.Runtime.CompilerServices;

namespace Velquor.Tests.Practice;

/// <summary>The client's own socket, connections and requests, against the server as a program of its own.</summary>
public sealed class ClientSessionTests : IDisposable
{
    private readonly ServerHost _server = new(asProgram: true);
    private readonly ZuNetHost _host;
    private readonly CGameProcedure _stage = new();

    public ClientSessionTests()
    {
        _host = new ZuNetHost("1.0", manual: false) { LoginPortOverride = _server.Port, ConnectTimeoutMs = int.MaxValue }; // a program may start slowly
        _host.Install();
        CGameProcedure.s_pSocket = new CAPISocket();
        CGameProcedure.s_szAccount = "Ada";
        CGameProcedure.s_szPassWord = "şifre";
    }

    private static CAPISocket Socket => CGameProcedure.s_pSocket!;

    [Fact]
    public void The_client_logs_in_and_reaches_its_characters()
    {
        Assert.Equal(0, Socket.Connect(null, "127.0.0.1", 15100));
        Ask(PacketWriter.Of(Packets.LS_SERVERLIST).U16(0));
        var servers = Next();
        // Skips the first 1 + 2 + 1 + 2 = 6 bytes, so that the next read finds the length of the
        // address and then its text.
        servers.rpos = 1 + 2 + 1 + 2;
        var address = servers.readString(servers.read_short());

        Ask(PacketWriter.Of(Packets.LS_LOGIN_REQ).Text16(CGameProcedure.s_szAccount).Text16(CGameProcedure.s_szPassWord));
        Assert.Equal([Packets.LS_LOGIN_REQ, 0, 0, Packets.AUTH_OK], Next().contents.ToArray());

        // The same socket moves on to the address that the server list has named.
        Assert.Equal(0, Socket.Connect(null, address, 15001));
        CGameProcedure.MsgSend_VersionCheck();
        // The client's own handler takes the version answer, after which the socket must be free
        // to send.
        Assert.True(_stage.ProcessPacket(Next()));
        Assert.True(Socket.m_bEnableSend);
        CGameProcedure.MsgSend_GameServerLogIn();
        Assert.Equal([Packets.WIZ_LOGIN, 0], Next().contents.ToArray());
        Ask(PacketWriter.Of(Packets.WIZ_ALLCHAR_INFO_REQ).U8(1));
        // Only the first three bytes are compared; what follows them is left open.
        Assert.Equal([Packets.WIZ_ALLCHAR_INFO_REQ, 0, 1], Next().contents[..3].ToArray());
    }

    [Fact]
    public void A_client_that_is_too_old_is_told_to_update()
    {
        using var old = new ZuNetClient("0.0.9", manual: false, updateTimeMs: 1);
        old.Connect("127.0.0.1", _server.Port);
        // This client is not the host's, so the condition has to poll it itself.
        Until(() =>
        {
            old.Poll();
            return old.LastReject != null;
        });
        Assert.Equal("ClientVersionTooOld: this server needs version 0.1 or later", old.LastError);
    }

    [Fact]
    public void The_player_learns_that_the_server_has_closed()
    {
        var closed = new List<string>();
        CAPISocket.ServerConnectionClosed = _ => closed.Add(CGameProcedure.RejectText25(ZuNetHost.LastConnectError));
        Socket.Connect(null, $"127.0.0.1:{_server.GamePort}", 15001);
        // Stopping sooner could hit a connection that is not yet made.
        Until(() => _host.GameCaps != 0);
        Assert.Equal(0, _server.Stop());
        Until(() => closed.Count > 0);
        Assert.Equal(["The server is restarting or under maintenance. Please try again in a few minutes."], closed);
    }

    public void Dispose()
    {
        Socket.Dispose();
        _host.Dispose();
        _server.Dispose();
        // Comes last, because Socket reads this field.
        CGameProcedure.s_pSocket = null;
    }

    private static void Ask(PacketWriter request) => Socket.Send(request.ToArray(), request.Length);

    private Packet Next()
    {
        Until(() => Socket.m_qRecvPkt.Count > 0);
        return Socket.m_qRecvPkt.Dequeue();
    }

    /// <summary>
    /// The compiler fills what with the source text of the condition, so a wait that fails can say
    /// what it waited for.
    /// </summary>
    private void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        Patience.Until(condition, _host.Poll, () => ZuNetHost.LastConnectError, what);
}
