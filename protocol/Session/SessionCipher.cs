using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Velquor.Protocol;

/// <summary>Seals or opens the frames of one direction. Nothing is allocated for a frame; one thread at a time.</summary>
/// <remarks>
/// A frame is XORed with the AES encryption of (frame counter, block index) and followed by the first bytes of an HMAC over
/// the counter and the ciphertext. The counter moves with every frame that was sealed or opened, and only then.
/// </remarks>
public sealed class SessionCipher : IDisposable
{
    public const int TagSize = 8;

    private const int Block = 16;

    private readonly Aes _aes;
    private readonly ICryptoTransform _ecb;
    private readonly IncrementalHash _mac;
    private ulong _counter;
    private byte[] _ctr = [];
    private byte[] _ks = [];

    public SessionCipher(byte[] encryptionKey, byte[] authenticationKey)
    {
        _aes = Aes.Create();
        _aes.Mode = CipherMode.ECB;
        _aes.Padding = PaddingMode.None;
        _aes.Key = encryptionKey;
        _ecb = _aes.CreateEncryptor();
        _mac = IncrementalHash.CreateHMAC(HashAlgorithmName.SHA256, authenticationKey);
        GrowScratch(256);
    }

    /// <summary>The two directions of the main channel.</summary>
    public static (SessionCipher Send, SessionCipher Recv) Derive(byte[] shared, byte[] transcript, bool isServer) =>
        DerivePair(shared, transcript, isServer, "");

    /// <summary>The two directions of the channel that <paramref name="marker"/> names.</summary>
    public static (SessionCipher Send, SessionCipher Recv) DerivePair(byte[] shared, byte[] transcript, bool isServer, string marker)
    {
        var words = ProtocolSettings.Current;
        var toServer = new SessionCipher(Key(words.ClientToServerEncryption), Key(words.ClientToServerAuthentication));
        var toClient = new SessionCipher(Key(words.ServerToClientEncryption), Key(words.ServerToClientAuthentication));
        return isServer ? (toClient, toServer) : (toServer, toClient);

        byte[] Key(string purpose) =>
            SHA256.HashData([.. shared, .. transcript, .. HelloPolicy.Ascii(words.LabelPrefix + marker + purpose)]);
    }

    /// <summary>Writes ciphertext and tag to <paramref name="output"/> and gives their length.</summary>
    public int Seal(ReadOnlySpan<byte> body, Span<byte> output)
    {
        var length = SealAt(_counter, body, output);
        _counter++;
        return length;
    }

    /// <summary>Seals at a counter of the caller's, which must never come twice; the running one is not touched.</summary>
    public int SealAt(ulong counter, ReadOnlySpan<byte> body, Span<byte> output)
    {
        var ciphertext = output[..body.Length];
        Crypt(body, ciphertext, counter);
        WriteTag(ciphertext, counter, output.Slice(body.Length, TagSize));
        return body.Length + TagSize;
    }

    /// <summary>Checks the next frame and decrypts it into a new array; false when the tag does not match.</summary>
    public bool Open(ReadOnlySpan<byte> input, out byte[] body)
    {
        body = [];
        if (!IsGenuine(_counter, input))
            return false;
        body = new byte[input.Length - TagSize];
        Crypt(input[..body.Length], body, _counter);
        _counter++;
        return true;
    }

    /// <summary>As the other, into <paramref name="output"/>, which needs room for the body.</summary>
    public bool Open(ReadOnlySpan<byte> input, Span<byte> output)
    {
        if (!OpenAt(_counter, input, output))
            return false;
        _counter++;
        return true;
    }

    /// <summary>Checks and decrypts a frame that was sealed at a given counter; the running one is not touched.</summary>
    public bool OpenAt(ulong counter, ReadOnlySpan<byte> input, Span<byte> output)
    {
        if (!IsGenuine(counter, input))
            return false;
        Crypt(input[..^TagSize], output, counter);
        return true;
    }

    public void Dispose()
    {
        _ecb.Dispose();
        _aes.Dispose();
        _mac.Dispose();
    }

    private bool IsGenuine(ulong counter, ReadOnlySpan<byte> input)
    {
        if (input.Length < TagSize)
            return false;
        Span<byte> tag = stackalloc byte[TagSize];
        WriteTag(input[..^TagSize], counter, tag);
        return CryptographicOperations.FixedTimeEquals(tag, input[^TagSize..]);
    }

    private void WriteTag(ReadOnlySpan<byte> ciphertext, ulong counter, Span<byte> tag)
    {
        Span<byte> head = stackalloc byte[8];
        Span<byte> mac = stackalloc byte[HMACSHA256.HashSizeInBytes];
        BinaryPrimitives.WriteUInt64LittleEndian(head, counter);
        _mac.AppendData(head);
        _mac.AppendData(ciphertext);
        _mac.GetHashAndReset(mac);
        mac[..TagSize].CopyTo(tag);
    }

    private void Crypt(ReadOnlySpan<byte> source, Span<byte> target, ulong counter)
    {
        if (source.IsEmpty)
            return;
        var length = (source.Length + Block - 1) / Block * Block;
        if (length > _ctr.Length)
            GrowScratch(length);

        // The index half of each counter block is written when the array is made; the frame counter is the other half.
        for (var at = 0; at < length; at += Block)
            BinaryPrimitives.WriteUInt64LittleEndian(_ctr.AsSpan(at), counter);
        _ecb.TransformBlock(_ctr, 0, length, _ks, 0);
        Xor(source, _ks, target);
    }

    private void GrowScratch(int length)
    {
        var size = (int)BitOperations.RoundUpToPowerOf2((uint)length);
        _ctr = new byte[size];
        _ks = new byte[size];
        for (var i = 0; i < size / Block; i++)
            BinaryPrimitives.WriteUInt64LittleEndian(_ctr.AsSpan(i * Block + 8), (ulong)i);
    }

    private static void Xor(ReadOnlySpan<byte> source, ReadOnlySpan<byte> key, Span<byte> target)
    {
        target = target[..source.Length];
        var whole = source.Length - source.Length % Vector<byte>.Count;
        var from = MemoryMarshal.Cast<byte, Vector<byte>>(source[..whole]);
        var with = MemoryMarshal.Cast<byte, Vector<byte>>(key[..whole]);
        var to = MemoryMarshal.Cast<byte, Vector<byte>>(target[..whole]);
        for (var i = 0; i < to.Length; i++)
            to[i] = from[i] ^ with[i];
        for (var i = whole; i < source.Length; i++)
            target[i] = (byte)(source[i] ^ key[i]);
    }
}
