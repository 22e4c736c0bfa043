/*
 * Turns the server's raw messages into game packets and seals the packets that go out.
 * BeginHandshake makes the key and hello; until the connection is open, OnData passes every
 * message to OnWelcome, which derives the ciphers from both sides' keys and opens it. After that
 * the first byte of a message picks the path, and each path that succeeds ends in Deliver. A frame
 * that does not open or parse goes to Fail, which closes the connection.
 */
using System.Buffers;
using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Velquor.Protocol;

/// <summary>The handshake, and the frames on both ways.</summary>
public sealed partial class ZuNetClient
{
    private byte[] _priv = [];
    private byte[] _hello = [];
    /// <summary>
    /// Reused for each outgoing frame, so a span from SealSingle holds only until the next call.
    /// </summary>
    private byte[] _frame = new byte[256];
    private SessionCipher? _send;
    private SessionCipher? _recv;
    private SequencedCipher? _seqRecv;

    /// <summary>The hello of a new session, with a fresh key.</summary>
    internal byte[] BeginHandshake()
    {
        _priv = X25519.NewPrivateKey();
        // The hello is kept byte for byte, because OnWelcome needs it for the transcript. A
        // repeated connect replaces it together with the key.
        return _hello = Wire.EncodeHello(_clientVersion, X25519.PublicKey(_priv), Content, Caps);
    }

    private ReadOnlySpan<byte> SealSingle(ReadOnlySpan<byte> body)
    {
        var length = body.Length + 1 + SessionCipher.TagSize;
        // Grows at least twofold: when 300 bytes are needed and 256 are there, the new array has
        // 512.
        if (_frame.Length < length)
            _frame = new byte[Math.Max(length, 2 * _frame.Length)];
        _frame[0] = FrameKind.Single;
        _send!.Seal(body, _frame.AsSpan(1));
        return _frame.AsSpan(0, length);
    }

    /// <summary>Handles one message of the server, whatever it holds.</summary>
    internal void OnData(ReadOnlySpan<byte> message)
    {
        if (message.IsEmpty || _disposed)
            return;
        BytesIn += message.Length;
        if (!IsOpen)
        {
            OnWelcome(message);
            return;
        }
        var frame = message[1..];
        // A kind that is unknown, or whose capability was not agreed, matches no case and is
        // dropped without ending the connection.
        switch (message[0])
        {
            case FrameKind.Single:
                OnSingle(frame);
                break;
            case FrameKind.Batch when AcceptedCaps.HasFlag(VelquorCaps.ZuMulti):
            case FrameKind.Compressed when AcceptedCaps.HasFlag(VelquorCaps.Compress):
                OnPacked(message[0], frame);
                break;
            case FrameKind.Sequenced when _seqRecv != null:
                OnSequenced(frame, _seqRecv);
                break;
        }
    }

    private void OnWelcome(ReadOnlySpan<byte> message)
    {
        // Closing also clears IsOpen, so late messages land here again; a set _recv or _failure
        // keeps them from starting a second handshake.
        if (_hello.Length == 0 || _recv != null || _failure != null || !Wire.TryDecodeWelcome(message, out var serverKey, out var name, out var accepted))
            return;
        byte[] shared;
        try
        {
            shared = X25519.SharedSecret(_priv, serverKey);
        }
        catch (CryptographicException e)
        {
            Fail(e.Message);
            return;
        }
        var transcript = Wire.Transcript(_hello, message);
        (_send, _recv) = SessionCipher.Derive(shared, transcript, isServer: false);
        // Only what this side offered counts, whatever the server claims; with no offer the result
        // is empty.
        AcceptedCaps = accepted.GetValueOrDefault() & Caps.GetValueOrDefault();
        if (AcceptedCaps.HasFlag(VelquorCaps.SeqMove))
        {
            (var unused, _seqRecv) = SequencedCipher.Derive(shared, transcript, isServer: false);
            unused.Dispose();
        }
        ServerName = name;
        // Set before the event, so that a handler of Connected can already send.
        IsOpen = true;
        Connected?.Invoke();
    }

    private void OnSingle(ReadOnlySpan<byte> frame)
    {
        if (_recv!.Open(frame, out var packet))
            Deliver(packet);
        else
            Fail("sunucu paketi etiket tutmadi");
    }

    /// <summary>Opens a frame whose payload is not handed on as it is, into a borrowed array.</summary>
    private void OnPacked(byte kind, ReadOnlySpan<byte> frame)
    {
        var length = Math.Max(0, frame.Length - SessionCipher.TagSize);
        // The rented array may be longer than asked for, so the length travels with it.
        var payload = ArrayPool<byte>.Shared.Rent(length);
        try
        {
            if (!_recv!.Open(frame, payload.AsSpan(0, length)))
                Fail("sunucu paketi etiket tutmadi");
            else if (kind == FrameKind.Batch)
                OnBatch(payload, length);
            else
                OnCompressed(payload, length);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(payload);
        }
    }

    private void OnBatch(byte[] payload, int length)
    {
        // The whole payload is checked first, so a malformed batch delivers none of its entries.
        if (!IsBatch(payload.AsSpan(0, length)))
        {
            Fail("bozuk coklu cerceve");
            return;
        }
        MultiFramesIn++;
        // A handler may close or dispose the client between two entries; the rest is then not
        // delivered.
        for (var at = 0; at < length && IsOpen;)
        {
            int size = BinaryPrimitives.ReadUInt16LittleEndian(payload.AsSpan(at));
            // Copied, since the handler keeps the packet while the rented array goes back to the
            // pool.
            Deliver(payload.AsSpan(at + 2, size).ToArray());
            at += 2 + size;
        }
    }

    /// <summary>Whether two or more entries, none empty, fill the payload exactly.</summary>
    private static bool IsBatch(ReadOnlySpan<byte> payload)
    {
        var entries = 0;
        // Three bytes are the smallest entry: a two-byte size and one byte of content. Sizes 1 and
        // 2 in a payload of 7 leave 4, then 0, which passes; a leftover byte fails.
        while (payload.Length >= 3)
        {
            int size = BinaryPrimitives.ReadUInt16LittleEndian(payload);
            if (size == 0 || size > payload.Length - 2)
                return false;
            payload = payload[(2 + size)..];
            entries++;
        }
        return payload.IsEmpty && entries >= 2;
    }

    private void OnCompressed(byte[] payload, int length)
    {
        if (VelquorDeflate.Decompress(payload, 0, length) is not { } packet)
        {
            Fail("bozuk sikistirilmis paket");
            return;
        }
        ZFramesIn++;
        Deliver(packet);
    }

    private void OnSequenced(ReadOnlySpan<byte> frame, SequencedCipher cipher)
    {
        switch (cipher.Open(frame, out var packet))
        {
            case SequencedCipher.OpenResult.Ok:
                SeqFramesIn++;
                Deliver(packet);
                break;
            // A stale frame is only counted and does not end the connection, unlike one that fails
            // to open.
            case SequencedCipher.OpenResult.Stale:
                SeqStaleDropped++;
                break;
            default:
                Fail("sirali kanal etiketi tutmadi");
                break;
        }
    }

    private void Deliver(byte[] packet)
    {
        PacketsIn++;
        PacketReceived?.Invoke(packet);
    }

    private void DisposeCiphers()
    {
        // Each may still be null, when the client ends before the welcome or without sequenced
        // frames.
        _send?.Dispose();
        _recv?.Dispose();
        _seqRecv?.Dispose();
    }
}
