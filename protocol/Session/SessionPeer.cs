using System.Net;
using System.Security.Cryptography;
using LiteNetLib;

namespace Velquor.Protocol;

/// <summary>One client of a <see cref="SessionServer"/>. What it did not agree to reaches it in single frames instead.</summary>
/// <remarks>What is sent leaves with the server's next <see cref="SessionServer.Poll"/>, or with the one that it is sent in.</remarks>
public sealed class SessionPeer
{
    private readonly SessionServer _server;
    private readonly NetPeer _transport;
    private readonly PacketWriter _batch = new();
    private readonly HeldFrames _held = new();
    private SessionCipher? _send;
    private SessionCipher? _recv;
    private SequencedCipher? _seqSend;

    internal SessionPeer(SessionServer server, NetPeer transport)
    {
        _server = server;
        _transport = transport;
    }

    /// <summary>Whether the client has shaken hands and is still there.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>What the client said of itself; set once it is open.</summary>
    public Hello Hello { get; private set; } = null!;

    /// <summary>What both sides agreed to use.</summary>
    public VelquorCaps Caps { get; private set; }

    public IPAddress Address => _transport.Address;

    /// <summary>The server's own record of this client.</summary>
    public object? Tag { get; set; }

    /// <summary>How long the server has listened for its hello.</summary>
    internal long WaitedMs { get; set; }

    internal bool IsClosed { get; private set; }
    internal string? LastError { get; private set; }

    /// <summary>Sends one packet; false when the client is gone or the packet is empty.</summary>
    public bool Send(ReadOnlySpan<byte> packet) => SendFrame(FrameKind.Single, packet);

    /// <summary>Sends several packets in one frame, in their order.</summary>
    public bool SendBatch(params ReadOnlySpan<byte[]> packets)
    {
        var fits = packets.Length > 1 && Caps.HasFlag(VelquorCaps.ZuMulti);
        _batch.Clear();
        foreach (var packet in packets)
        {
            fits &= packet.Length is > 0 and <= ushort.MaxValue;
            if (fits)
                _batch.U16((ushort)packet.Length).Bytes(packet);
        }
        if (fits)
            return SendFrame(FrameKind.Batch, _batch.Written);
        var sent = true;
        foreach (var packet in packets)
            sent &= Send(packet);
        return sent;
    }

    /// <summary>Sends one packet compressed, unless that would make it longer.</summary>
    public bool SendCompressed(ReadOnlySpan<byte> packet)
    {
        if (packet.Length is 0 or > VelquorDeflate.MaxSize || !Caps.HasFlag(VelquorCaps.Compress))
            return Send(packet);
        var payload = VelquorDeflate.Compress(packet);
        return payload.Length < packet.Length ? SendFrame(FrameKind.Compressed, payload) : Send(packet);
    }

    /// <summary>Sends a packet that the next of its kind outdates, such as a move: it may get lost, and never holds up others.</summary>
    public bool SendSequenced(ReadOnlySpan<byte> packet)
    {
        var length = 1 + packet.Length + SequencedCipher.Overhead;
        if (_seqSend is null || _seqSend.IsSpent || length > _transport.GetMaxSinglePacketSize(DeliveryMethod.Unreliable))
            return Send(packet);
        if (!IsOpen || packet.IsEmpty)
            return false;
        var frame = _held.Add(length, DeliveryMethod.Unreliable);
        frame[0] = FrameKind.Sequenced;
        _seqSend.Seal(packet, frame[1..]);
        return true;
    }

    /// <summary>Ends the connection and tells the client why.</summary>
    public void Disconnect(RejectReason reason, string text)
    {
        LastError ??= $"{reason}: {text}";
        _transport.Disconnect(Wire.EncodeReject(reason, text));
    }

    /// <summary>Lets what was sent leave, and sees to it that it does.</summary>
    internal void Release()
    {
        _held.Release(_transport);
        QueueWatch.Look(_transport);
    }

    /// <summary>Handles one message of the client, whatever it holds.</summary>
    internal void OnData(ReadOnlySpan<byte> message)
    {
        if (IsClosed || LastError != null)
            return;
        if (!IsOpen)
            OnHello(message);
        else if (message is [FrameKind.Single, .. var frame] && _recv!.Open(frame, out var packet))
            _server.OnPacket(this, packet);
        else
            Disconnect(RejectReason.BadPacket, "a damaged frame");
    }

    /// <summary>Gives up what the connection held; true when it had been open.</summary>
    internal bool Close()
    {
        var wasOpen = IsOpen;
        IsOpen = false;
        IsClosed = true;
        _send?.Dispose();
        _recv?.Dispose();
        _seqSend?.Dispose();
        return wasOpen;
    }

    private void OnHello(ReadOnlySpan<byte> message)
    {
        if (!Wire.TryDecodeHello(message, out var hello, out var refusal))
        {
            Disconnect(refusal, "this server does not understand this version of the game; please update it");
            return;
        }
        if (_server.Admit?.Invoke(hello!) is { } refused)
        {
            Disconnect(refused.Reason, refused.Text);
            return;
        }
        var key = X25519.NewPrivateKey();
        byte[] shared;
        try
        {
            shared = X25519.SharedSecret(key, hello!.PublicKey);
        }
        catch (CryptographicException)
        {
            Disconnect(RejectReason.BadHandshake, "an unusable key");
            return;
        }

        Hello = hello;
        Caps = hello.Caps.GetValueOrDefault() & _server.Caps;
        var welcome = Wire.EncodeWelcome(X25519.PublicKey(key), _server.Name, hello.Caps is null ? null : Caps);
        var transcript = Wire.Transcript(message, welcome);
        (_send, _recv) = SessionCipher.Derive(shared, transcript, isServer: true);
        if (Caps.HasFlag(VelquorCaps.SeqMove))
        {
            (_seqSend, var unused) = SequencedCipher.Derive(shared, transcript, isServer: true);
            unused.Dispose();
        }
        _transport.Send(welcome, Transport.Channel, DeliveryMethod.ReliableOrdered);
        IsOpen = true;
        _server.OnOpen(this);
    }

    private bool SendFrame(byte kind, ReadOnlySpan<byte> payload)
    {
        if (!IsOpen || payload.IsEmpty)
            return false;
        var frame = _held.Add(1 + payload.Length + SessionCipher.TagSize, DeliveryMethod.ReliableOrdered);
        frame[0] = kind;
        _send!.Seal(payload, frame[1..]);
        return true;
    }
}
