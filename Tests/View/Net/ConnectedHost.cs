using System.Runtime.CompilerServices;

namespace Velquor.Tests.View;

/// <summary>A connection host with the game's socket, and a server that serves both connections.</summary>
internal sealed class ConnectedHost : IDisposable
{
    public ConnectedHost(SessionServer? server = null)
    {
        Loop.Init(new LoopOptions { Headless = true, FixedStep = 0 }); // no frames run here, and after a test with frames of a fixed time the clock would stand still
        Server = server ?? new SessionServer("Test");
        Server.Connected += Peers.Add;
        Server.PacketReceived += (_, packet) => ServerGot.Add(packet);
        Assert.True(Server.Start(0));
        Host = new ZuNetHost("1.0", manual: false) { LoginPortOverride = Server.Port, Log = Lines.Add };
        Host.Install();
        CGameProcedure.s_pSocket = Socket = new CAPISocket();
        CAPISocket.ServerConnectionClosed = _ => Closed.Add("oyun " + ZuNetHost.LastConnectError);
        CAPISocket.LoginConnectionClosed = why => Closed.Add("giris " + why);
    }

    public SessionServer Server { get; }
    public ZuNetHost Host { get; }
    public CAPISocket Socket { get; }
    public List<SessionPeer> Peers { get; } = [];
    public List<byte[]> ServerGot { get; } = [];
    public List<string> Lines { get; } = [];

    /// <summary>What the game was told of connections that ended.</summary>
    public List<string> Closed { get; } = [];

    public string GameAddress => $"127.0.0.1:{Server.Port}";

    /// <summary>Runs frames until the condition holds.</summary>
    public void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => Patience.Until(condition, () =>
    {
        Host.Poll();
        Server.Poll();
    }, what: what);

    public void Dispose()
    {
        Socket.Dispose();
        Host.Dispose();
        Server.Dispose();
        CGameProcedure.s_pSocket = null;
    }
}
