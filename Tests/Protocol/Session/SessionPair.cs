using System.Runtime.CompilerServices;

namespace Velquor.Tests.Protocol;

/// <summary>A server on a free loopback port and clients of it, polled in turn by the test.</summary>
internal sealed class SessionPair : IDisposable
{
    public SessionPair(SessionServer? server = null)
    {
        Server = server ?? new SessionServer("Test");
        Server.Connected += peer => Peer = peer;
        Server.PacketReceived += (_, packet) => ServerGot.Add(packet);
        Assert.True(Server.Start(0));
        Client = new ZuNetClient("1.0", manual: false, updateTimeMs: 1) { Caps = VelquorCaps.All };
        Watch(Client);
    }

    public SessionServer Server { get; }
    public ZuNetClient Client { get; set; }
    public SessionPeer? Peer { get; private set; }
    public List<byte[]> ServerGot { get; } = [];
    public List<byte[]> ClientGot { get; } = [];
    public List<string> Ends { get; } = [];

    public void Watch(ZuNetClient client)
    {
        client.PacketReceived += ClientGot.Add;
        client.Disconnected += Ends.Add;
    }

    /// <summary>Connects and waits until both sides are open.</summary>
    public SessionPair Open(int? port = null)
    {
        Assert.True(Client.Connect("127.0.0.1", port ?? Server.Port));
        Until(() => Client.IsOpen && Peer is { IsOpen: true });
        return this;
    }

    /// <summary>Polls both sides until the condition holds.</summary>
    public void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => Patience.Until(condition, () =>
    {
        Client.Poll();
        Server.Poll();
    }, what: what);

    public void Dispose()
    {
        Client.Dispose();
        Server.Dispose();
    }
}
