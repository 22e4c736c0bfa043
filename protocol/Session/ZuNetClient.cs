using System.Buffers;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using LiteNetLib;

namespace Velquor.Protocol;

/// <summary>One secure connection to one server. It is never opened twice and never reconnects by itself.</summary>
/// <remarks>
/// The transport has a thread of its own, which keeps the link alive while the caller is busy; everything else, the events
/// included, happens inside <see cref="Poll"/>. A handler may dispose the client.
/// </remarks>
public sealed partial class ZuNetClient : IDisposable
{
    // Of the time that a connection may take, so that a second address and a third still have their turn.
    private const int AddressPatienceMs = 1500;

    private readonly NetManager _net;
    private readonly CountedLine? _line; // when the transport has no thread
    private readonly bool _signalled;
    private readonly string _clientVersion;
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private readonly ConcurrentQueue<(byte[] Message, int Length)> _inbox = new();
    private readonly SemaphoreSlim _arrived = new(0);
    private NetPeer? _peer, _called;
    private Task<IPAddress[]>? _lookup;
    private readonly Queue<IPAddress> _otherAddresses = [];
    private IPAddress _address = IPAddress.None;
    private long _calledMs;
    private int _port;
    private long _lastPollMs;
    private SlowLine.Way? _out, _in;
    private bool _sentSinceFlush;
    private bool _disposed;
    private string? _failure;

    /// <param name="clientVersion">Shown to the server in the hello.</param>
    /// <param name="manual">The transport gets no thread; <see cref="Poll"/> and <see cref="Flush"/> run it.</param>
    /// <param name="updateTimeMs">How often the transport's thread sends what is queued.</param>
    /// <param name="signalOnReceive">Messages are taken over at once, so that <see cref="Wait"/> can tell of them.</param>
    /// <param name="triggerOnSend">Sets <see cref="ImmediateFlush"/>.</param>
    public ZuNetClient(string clientVersion, bool manual, int updateTimeMs, bool signalOnReceive = false, bool triggerOnSend = false)
    {
        _clientVersion = clientVersion;
        _line = manual ? new CountedLine() : null;
        _signalled = signalOnReceive && !manual;
        ImmediateFlush = triggerOnSend;

        var listener = new EventBasedNetListener();
        listener.ConnectionRequestEvent += request => request.RejectForce(); // nobody connects to a client
        listener.PeerConnectedEvent += OnConnected;
        listener.NetworkReceiveEvent += (_, reader, _, _) => OnReceived(reader.GetRemainingBytesSpan());
        listener.PeerDisconnectedEvent += OnDisconnected;
        _net = Transport.New(listener, Math.Max(1, updateTimeMs), _line, _signalled);
    }

    /// <summary>The server has accepted the client; packets can be sent.</summary>
    public event Action? Connected;

    /// <summary>One game packet, opcode first. The array belongs to the handler.</summary>
    public event Action<byte[]>? PacketReceived;

    /// <summary>The connection has ended, and why. Not raised when the server was never reached: see <see cref="LastError"/>.</summary>
    public event Action<string>? Disconnected;

    public bool IsOpen { get; private set; }
    public string ServerName { get; private set; } = "";
    public RejectReason? LastReject { get; private set; }
    public string LastError { get; private set; } = "";

    /// <summary>The content report for the hello, if any. Set before <see cref="Connect"/>.</summary>
    public HelloContent? Content { get; set; }

    /// <summary>The capabilities to offer, if any. Set before <see cref="Connect"/>.</summary>
    public VelquorCaps? Caps { get; set; }

    /// <summary>Has messages take their time, for tests. Set before <see cref="Connect"/>.</summary>
    public SlowLine? SlowLine
    {
        init => (_out, _in) = value == null ? (null, null) : (new SlowLine.Way(value), new SlowLine.Way(value));
    }

    /// <summary>What the server accepted of <see cref="Caps"/>.</summary>
    public VelquorCaps AcceptedCaps { get; private set; }

    public long PacketsIn { get; private set; }
    public long PacketsOut { get; private set; }
    public long BytesIn { get; private set; }
    public long BytesOut { get; private set; }
    public long SeqFramesIn { get; private set; }
    public long SeqStaleDropped { get; private set; }
    public long MultiFramesIn { get; private set; }
    public long ZFramesIn { get; private set; }

    /// <summary>Sends at once instead of with the next update.</summary>
    public bool ImmediateFlush { get; set; }

    /// <summary>In manual mode, whether <see cref="Flush"/> runs the transport.</summary>
    public bool ManualFlush { get; set; } = true;

    /// <summary>The word that the server asks of a client before it listens to it.</summary>
    internal string ConnectionKey { get; init; } = ProtocolSettings.Current.ConnectionKey;

    /// <summary>Whether the server has confirmed all packets that were sent.</summary>
    public bool IsDelivered => _peer != null && _out is not { IsEmpty: false } && QueueWatch.IsAllConfirmed(_peer);

    /// <summary>Finds the addresses of a name. Those that do not answer give way to the next.</summary>
    internal Func<string, Task<IPAddress[]>> Lookup { get; init; } = Dns.GetHostAddressesAsync;

    /// <summary>The transport's end of the connection, while there is one.</summary>
    internal NetPeer? Peer => _peer;

    /// <summary>The local port, once connecting.</summary>
    internal int Port => _net.LocalPort;

    /// <summary>Begins to connect; how it ends shows in the events, <see cref="IsOpen"/> and <see cref="LastError"/>.</summary>
    public bool Connect(string host, int port)
    {
        LastError = "";
        LastReject = null;
        if (!(_line != null ? _net.StartInManualMode(0) : _net.Start()))
        {
            LastError = "yerel soket acilamadi";
            return false;
        }
        _port = port;
        _line?.Open(Port);
        _lastPollMs = Utilities.RealTimeMs();
        if (IPAddress.TryParse(host, out var address))
            ConnectTo(address);
        else
            _lookup = Lookup(host); // a name server may take seconds, which no frame can wait for
        return true;
    }

    /// <summary>Seals one packet and sends it; false when the connection is not open or the packet is empty.</summary>
    public bool Send(ReadOnlySpan<byte> body)
    {
        if (!IsOpen || body.IsEmpty || _peer is null)
            return false;
        var frame = SealSingle(body);
        if (_out == null)
            _peer.Send(frame, Transport.Channel, DeliveryMethod.ReliableOrdered);
        else
            _out.Enter(frame, Transmit);
        PacketsOut++;
        BytesOut += frame.Length;
        if (_line == null && (ImmediateFlush || _net.UpdateTime <= 2))
            _net.TriggerUpdate();
        else
            _sentSinceFlush = true;
        return true;
    }

    /// <summary>Pushes out what was sent since the last time.</summary>
    public void Flush()
    {
        if (!_sentSinceFlush || _disposed)
            return;
        _sentSinceFlush = false;
        if (_line == null)
            _net.TriggerUpdate();
        else if (ManualFlush)
            UpdateManually(0);
    }

    /// <summary>Delivers what has arrived. Call it regularly, from one thread.</summary>
    public void Poll()
    {
        if (_disposed)
            return;
        if (_lookup is { IsCompleted: true })
            ConnectToFound();
        if (_peer == null && _otherAddresses.Count > 0 && _clock.ElapsedMilliseconds - _calledMs > AddressPatienceMs)
            ConnectToNext();
        if (_line != null)
            UpdateManually(1);
        if (_signalled)
            TakeInbox();
        if (_line != null && !_disposed)
            _line.Poll(_net);
        else if (!_disposed)
            _net.PollEvents();
        _in?.Poll();
        _out?.Poll();
        if (_peer != null)
            QueueWatch.Look(_peer);
        Flush();
    }

    /// <summary>Waits until a message has arrived that <see cref="Poll"/> will deliver. Only for a client that signals on receive.</summary>
    public bool Wait(int milliseconds)
    {
        var end = _clock.ElapsedMilliseconds + milliseconds;
        while (_arrived.Wait((int)Math.Max(0, end - _clock.ElapsedMilliseconds)))
        {
            if (!_inbox.IsEmpty) // the last poll may have taken a message whose signal came a moment later
                return true;
        }
        return false;
    }

    /// <summary>Ends the connection; <see cref="Disconnected"/> follows.</summary>
    public void Close()
    {
        IsOpen = false;
        _peer?.Disconnect();
    }

    /// <summary>Ends the connection without a further event.</summary>
    public void Dispose()
    {
        if (_disposed)
            return;
        _out?.End();
        Flush();
        _disposed = true;
        Close();
        _net.Stop();
        DisposeCiphers();
        while (_inbox.TryDequeue(out var entry))
            ArrayPool<byte>.Shared.Return(entry.Message);
    }

    private void Transmit(byte[] frame)
    {
        _peer?.Send(frame, Transport.Channel, DeliveryMethod.ReliableOrdered);
        _sentSinceFlush = true;
    }

    private void ConnectToFound()
    {
        var lookup = _lookup!;
        _lookup = null;
        if (lookup.IsCompletedSuccessfully && lookup.Result.Length > 0)
        {
            Array.ForEach(lookup.Result, _otherAddresses.Enqueue);
            ConnectToNext();
        }
        else
            LastError = "sunucu adresi bulunamadi";
    }

    private void ConnectToNext()
    {
        if (_called is { } silent)
        {
            _called = null; // nobody is to hear of its end
            _net.DisconnectPeerForce(silent);
        }
        ConnectTo(_otherAddresses.Dequeue());
    }

    private void ConnectTo(IPAddress address)
    {
        (_address, _calledMs) = (address, _clock.ElapsedMilliseconds);
        _called = _net.Connect(new IPEndPoint(address, _port), HelloPolicy.Ascii(ConnectionKey));
    }

    private void UpdateManually(int atLeastMs)
    {
        var now = Utilities.RealTimeMs();
        _net.ManualUpdate(Math.Max(atLeastMs, now - _lastPollMs));
        _lastPollMs = now;
    }

    private void OnConnected(NetPeer peer)
    {
        if (_disposed || peer != _called)
            return;
        _peer = peer;
        try
        {
            peer.Send(BeginHandshake(), Transport.Channel, DeliveryMethod.ReliableOrdered);
            _sentSinceFlush = true;
        }
        catch (ArgumentException e)
        {
            Fail(e.Message);
        }
    }

    private void OnReceived(ReadOnlySpan<byte> message)
    {
        if (_in != null)
        {
            _in.Enter(message, late => OnData(late));
            return;
        }
        if (!_signalled)
        {
            OnData(message);
            return;
        }
        if (message.IsEmpty)
            return;
        var copy = ArrayPool<byte>.Shared.Rent(message.Length);
        message.CopyTo(copy);
        _inbox.Enqueue((copy, message.Length));
        _arrived.Release();
    }

    private void TakeInbox()
    {
        while (_arrived.Wait(0))
        {
        }
        while (!_disposed && _inbox.TryDequeue(out var entry))
        {
            try
            {
                OnData(entry.Message.AsSpan(0, entry.Length));
            }
            finally
            {
                ArrayPool<byte>.Shared.Return(entry.Message);
            }
        }
    }

    private void Fail(string why)
    {
        LastError = _failure = why;
        Close();
    }

    private void OnDisconnected(NetPeer peer, DisconnectInfo info)
    {
        if (_disposed || peer != _called)
            return;
        _in?.End();
        if (_disposed) // by a handler
            return;
        if (_peer == null && _otherAddresses.Count > 0 && info.Reason != DisconnectReason.ConnectionRejected)
        {
            ConnectToNext();
            return;
        }
        _otherAddresses.Clear(); // the server was found: it has accepted the client or refused it
        var wasKnown = IsOpen || _peer != null;
        _peer = null;
        if (info.Reason == DisconnectReason.PeerNotFound && !IsOpen && _failure == null)
        {
            // The server accepts a client a moment before it knows it, and then takes its first words for a stranger's.
            ConnectTo(_address);
            return;
        }
        IsOpen = false;

        // What went wrong here says more than the transport's word for a disconnect of our own.
        var text = _failure ?? info.Reason.ToString();
        if (info.AdditionalData is { } data && Wire.TryDecodeReject(data.GetRemainingBytesSpan(), out var reason, out var words))
        {
            LastReject = reason;
            text = $"{reason}: {words}";
        }
        LastError = text;
        if (wasKnown)
            Disconnected?.Invoke(text);
    }
}
