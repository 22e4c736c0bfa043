using System.Net;
using LiteNetLib;

namespace Velquor.Protocol;

/// <summary>The server's side of the sessions: it takes clients in or refuses them, and passes their packets on.</summary>
/// <remarks>
/// The transport has a thread of its own; everything else, the events included, happens inside <see cref="Poll"/>.
/// What clients may do is not decided here, but by <see cref="Admit"/> and whoever handles the events.
/// </remarks>
public sealed class SessionServer : IDisposable
{
    private const int UpdateTimeMs = 10;
    private const int HelloTimeoutMs = 5000;

    // What a server that stood still for longer has not heard yet lies in the next poll.
    private const int LongestWaitMs = 500;

    private readonly NetManager _net;
    private readonly CountedLine? _line; // when the transport has no thread
    private readonly List<SessionPeer> _waiting = [];
    private long _lastPollMs = Utilities.RealTimeMs();

    /// <param name="name">Told to every client in the welcome.</param>
    /// <param name="manual">The transport gets no thread; <see cref="Poll"/> runs it.</param>
    public SessionServer(string name, bool manual = false)
    {
        _line = manual ? new CountedLine() : null;
        Name = name;
        var listener = new EventBasedNetListener();
        listener.ConnectionRequestEvent += OnRequest;
        listener.PeerConnectedEvent += peer => _waiting.Add((SessionPeer)(peer.Tag = new SessionPeer(this, peer)));
        listener.NetworkReceiveEvent += (peer, reader, _, _) => (peer.Tag as SessionPeer)?.OnData(reader.GetRemainingBytesSpan());
        listener.PeerDisconnectedEvent += (peer, info) => OnDisconnected(peer, info.Reason);
        _net = Transport.New(listener, UpdateTimeMs, _line);
    }

    /// <summary>A client has shaken hands; packets can be sent to it.</summary>
    public event Action<SessionPeer>? Connected;

    /// <summary>One packet of a client, opcode first. The array belongs to the handler.</summary>
    public event Action<SessionPeer, byte[]>? PacketReceived;

    /// <summary>A client that had shaken hands is gone, and why.</summary>
    public event Action<SessionPeer, string>? Disconnected;

    public string Name { get; }

    /// <summary>The port it listens on, once started.</summary>
    public int Port => _net.LocalPort;

    /// <summary>What clients may use beyond single packets.</summary>
    public VelquorCaps Caps { get; set; } = VelquorCaps.All;

    /// <summary>How many clients may be connected; more are told that the server is full.</summary>
    public int MaxPeers { get; set; } = 1000;

    /// <summary>The server's own rules for a client: null lets it in.</summary>
    public Func<Hello, Refusal?>? Admit { get; set; }

    /// <summary>The word that a client must know to be listened to.</summary>
    public string ConnectionKey { get; init; } = ProtocolSettings.Current.ConnectionKey;

    /// <summary>Listens on a port of this machine's loopback, or of every address; 0 takes a free one. False when it cannot listen there.</summary>
    public bool Start(int port, bool loopbackOnly = true)
    {
        var isStarted = loopbackOnly
            ? _net.Start(IPAddress.Loopback, IPAddress.IPv6Loopback, port, _line != null)
            : _net.Start(IPAddress.Any, IPAddress.IPv6Any, port, _line != null);
        _line?.Open(Port);
        return isStarted;
    }

    /// <summary>Delivers what has arrived and sends what was said since the last time. Call it regularly, from one thread.</summary>
    /// <param name="beforeSending">What is to be done before any of it leaves, however long it takes.</param>
    public void Poll(Action? beforeSending = null)
    {
        if (_line != null)
            _line.Poll(_net);
        else
            _net.PollEvents();
        beforeSending?.Invoke();
        var now = Utilities.RealTimeMs();
        var passed = now - _lastPollMs;
        _lastPollMs = now;
        for (var i = _waiting.Count - 1; i >= 0; i--)
        {
            if (_waiting[i].IsOpen || _waiting[i].IsClosed)
                _waiting.RemoveAt(i);
            else if ((_waiting[i].WaitedMs += Math.Clamp(passed, 0, LongestWaitMs)) > HelloTimeoutMs)
                _waiting[i].Disconnect(RejectReason.BadHandshake, "no hello");
        }
        foreach (var transport in _net)
            (transport.Tag as SessionPeer)?.Release();
        if (_line != null)
            _net.ManualUpdate(Math.Max(1, passed));
        else
            _net.TriggerUpdate();
    }

    /// <summary>Tells every client that the server is there, though it is not polled for long. Only for a transport without a thread.</summary>
    public void StayAlive() => _net.ManualUpdate(_net.PingInterval);

    /// <summary>Tells every client that the server closes, and stops.</summary>
    public void Dispose()
    {
        _net.DisconnectAll(Wire.EncodeReject(RejectReason.Shutdown, "the server closes"));
        _net.Stop();
    }

    internal void OnOpen(SessionPeer peer) => Connected?.Invoke(peer);

    internal void OnPacket(SessionPeer peer, byte[] packet) => PacketReceived?.Invoke(peer, packet);

    private void OnRequest(ConnectionRequest request)
    {
        // Refused by a single datagram: the client asks again when it gets lost, and nothing of it stays here.
        if (!request.Data.GetRemainingBytesSpan().SequenceEqual(HelloPolicy.Ascii(ConnectionKey)))
            request.RejectForce(Wire.EncodeReject(RejectReason.ProtocolMismatch, "this client belongs to another server"));
        else if (_net.ConnectedPeersCount >= MaxPeers)
            request.RejectForce(Wire.EncodeReject(RejectReason.ServerFull, "no place left"));
        else
            request.Accept();
    }

    private void OnDisconnected(NetPeer transport, DisconnectReason reason)
    {
        if (transport.Tag is not SessionPeer peer)
            return;
        transport.Tag = null;
        if (peer.Close())
            Disconnected?.Invoke(peer, peer.LastError ?? reason.ToString());
    }
}
