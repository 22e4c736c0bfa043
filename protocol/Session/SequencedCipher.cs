using System.Buffers.Binary;

namespace Velquor.Protocol;

/// <summary>Seals or opens frames that carry their own number, so that some may get lost and late ones are dropped.</summary>
public sealed class SequencedCipher(SessionCipher cipher) : IDisposable
{
    public const int HeaderSize = 4;
    public const int Overhead = HeaderSize + SessionCipher.TagSize;

    private uint _lastSealed;
    private uint _lastAccepted;

    /// <summary>How an attempt to open a frame ended.</summary>
    public enum OpenResult : byte
    {
        Ok = 0,
        Stale = 1,
        BadTag = 2,
        Short = 3,
    }

    /// <summary>The frames that came behind a newer one.</summary>
    public long StaleDropped { get; private set; }

    /// <summary>Whether no number is left; a number must never seal twice.</summary>
    public bool IsSpent => _lastSealed == uint.MaxValue;

    /// <summary>The two directions of the sequenced channel.</summary>
    public static (SequencedCipher Send, SequencedCipher Recv) Derive(byte[] shared, byte[] transcript, bool isServer)
    {
        var (send, recv) = SessionCipher.DerivePair(shared, transcript, isServer, ProtocolSettings.Current.SequencedMarker);
        return (new SequencedCipher(send), new SequencedCipher(recv));
    }

    /// <summary>Writes number, ciphertext and tag to <paramref name="output"/> and gives their length.</summary>
    public int Seal(ReadOnlySpan<byte> body, Span<byte> output)
    {
        if (IsSpent)
            throw new InvalidOperationException("Every number of this channel has been used.");
        BinaryPrimitives.WriteUInt32LittleEndian(output, ++_lastSealed);
        return HeaderSize + cipher.SealAt(_lastSealed, body, output[HeaderSize..]);
    }

    /// <summary>Opens a frame that is newer than all before it.</summary>
    public OpenResult Open(ReadOnlySpan<byte> input, out byte[] body)
    {
        body = [];
        if (input.Length < Overhead)
            return OpenResult.Short;
        var sequence = BinaryPrimitives.ReadUInt32LittleEndian(input);
        if (sequence <= _lastAccepted)
        {
            StaleDropped++;
            return OpenResult.Stale;
        }
        var opened = new byte[input.Length - Overhead];
        if (!cipher.OpenAt(sequence, input[HeaderSize..], opened))
            return OpenResult.BadTag;
        (_lastAccepted, body) = (sequence, opened);
        return OpenResult.Ok;
    }

    public void Dispose() => cipher.Dispose();
}
