/*
 * Checks the two frame ciphers and the X25519 key agreement beneath them. SessionCipher counts
 * frames on both sides without sending the number, so frames must open in exact order.
 * SequencedCipher accepts gaps but no number at or below the last one opened. Sender and receiver
 * must derive from the same inputs with opposite isServer values.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Velquor.Tests.Protocol;

public class CipherTests
{
    /// <summary>
    /// Hashing a letter gives a fixed key of 32 bytes, so each run seals alike.
    /// </summary>
    private static readonly byte[] s_encryption = SHA256.HashData("e"u8);
    private static readonly byte[] s_authentication = SHA256.HashData("a"u8);

    [Theory]
    [InlineData(0)]
    [InlineData(17)]
    [InlineData(5000)]
    public void A_sealed_frame_is_what_the_plain_primitives_give(int length)
    {
        using var cipher = new SessionCipher(s_encryption, s_authentication);
        var body = new byte[length];
        new Random(length).NextBytes(body);
        // This frame is thrown away to move the counter to 1; at 0 the place of the counter in the
        // block would not show.
        cipher.Seal(body, new byte[length + 8]);
        var output = new byte[length + 8];
        Assert.Equal(length + 8, cipher.Seal(body, output)); // the second frame: counter 1

        using var aes = Aes.Create();
        aes.Key = s_encryption;
        var expected = new byte[length];
        // Rebuilds the keystream by hand: the block holds the frame counter and then the block
        // number, both little-endian, and is encrypted with AES. Byte 17 of the body is thus XORed
        // with byte 1 of block 1.
        for (var i = 0; i < length; i++)
        {
            var block = new byte[16];
            BinaryPrimitives.WriteUInt64LittleEndian(block, 1);
            BinaryPrimitives.WriteUInt64LittleEndian(block.AsSpan(8), (ulong)(i / 16));
            expected[i] = (byte)(body[i] ^ aes.EncryptEcb(block, PaddingMode.None)[i % 16]);
        }
        // The tag covers the counter and the encrypted bytes, and only its first eight bytes are
        // sent. The counter itself is not in the frame.
        byte[] signed = [1, 0, 0, 0, 0, 0, 0, 0, .. expected];
        var tag = HMACSHA256.HashData(s_authentication, signed)[..8];
        Assert.Equal([.. expected, .. tag], output);
    }

    [Fact]
    public void A_frame_opens_once_and_a_damaged_one_does_not_move_the_counter()
    {
        var (client, server) = Pair();
        var first = new byte[11];
        var second = new byte[11];
        client.Seal([1, 2, 3], first);
        client.Seal([1, 2, 3], second);
        Assert.NotEqual(first, second);

        byte[] damaged = [.. first];
        damaged[1] ^= 4;
        // None of the three failures may advance the counter, or the untouched first frame would
        // no longer open below. The second frame fails here only because its turn has not come.
        Assert.False(server.Open(damaged, out _));
        Assert.False(server.Open(second, out _));
        Assert.False(server.Open(first.AsSpan(0, 7), out _));
        Assert.True(server.Open(first, out var body));
        Assert.Equal([1, 2, 3], body);
        Assert.False(server.Open(first, out _));
        Assert.True(server.Open(second, out _));
    }

    [Fact]
    public void Sequenced_frames_must_rise_but_may_skip()
    {
        var shared = new byte[32];
        var (send, _) = SequencedCipher.Derive(shared, [1], isServer: true);
        var (_, recv) = SequencedCipher.Derive(shared, [1], isServer: false);
        // Numbers start at 1, so index 0 stays empty and frames[i] carries number i. Each frame is
        // its body plus twelve bytes.
        var frames = new byte[10][];
        for (var i = 1; i < frames.Length; i++)
            send.Seal([(byte)i], frames[i] = new byte[13]);

        Assert.Equal(SequencedCipher.OpenResult.Short, recv.Open(new byte[11], out _));
        Assert.Equal(SequencedCipher.OpenResult.Stale, recv.Open(new byte[12], out _)); // number 0
        Assert.Equal(SequencedCipher.OpenResult.Ok, recv.Open(frames[5], out var body));
        Assert.Equal([5], body);
        Assert.Equal(SequencedCipher.OpenResult.Stale, recv.Open(frames[3], out _));
        frames[8][5] ^= 1;
        // A bad tag must not raise the last number to 8, or frame 7 would be stale next.
        Assert.Equal(SequencedCipher.OpenResult.BadTag, recv.Open(frames[8], out _));
        Assert.Equal(SequencedCipher.OpenResult.Ok, recv.Open(frames[7], out _));
        // Number 0 and frame 3 are counted; the short frame and the bad tag are not.
        Assert.Equal(2, recv.StaleDropped);
    }

    /// <summary>
    /// The second u ends in 0x93, whose top bit X25519 must ignore, and the scalars need the usual
    /// clamping of their bits.
    /// </summary>
    [Theory]
    [InlineData("a546e36bf0527c9d3b16154b82465edd62144c0ac1fc5a18506a2244ba449ac4",
        "e6db6867583030db3594c1a424b15f7c726624ec26b3353b10a903a6d0ab1c4c", "c3da55379de9c6908e94ea4df28d084f32eccf03491c71f754b4075577a28552")]
    [InlineData("4b66e9d4d1b4673c5ad22691957d6af5c11b6421e0ea01d42ca4169e7918ba0d",
        "e5210f12786811d3f4b7959d0538ae2c31dbe7106fc03c3efc4cd549c715a493", "95cbde9476e8907d7aade45cb4b873f88b595a68799fa152e6f8f7647aac7957")]
    public void The_key_agreement_gives_the_published_values(string scalar, string u, string expected) =>
        Assert.Equal(expected, Convert.ToHexStringLower(X25519.ScalarMult(Convert.FromHexString(scalar), Convert.FromHexString(u))));

    [Fact]
    public void A_peer_key_that_gives_no_secret_is_an_error()
    {
        var key = X25519.NewPrivateKey();
        // The public key is the scalar times the base point 9, written as 32 little-endian bytes.
        Assert.Equal(X25519.PublicKey(key), X25519.ScalarMult(key, [9, .. new byte[31]]));
        Assert.Throws<CryptographicException>(() => X25519.SharedSecret(key, new byte[32]));
    }

    /// <summary>
    /// Gives one direction only: the client's sending half and the server's receiving half, both
    /// starting at counter 0.
    /// </summary>
    private static (SessionCipher Send, SessionCipher Recv) Pair()
    {
        var shared = new byte[32];
        return (SessionCipher.Derive(shared, [1], isServer: false).Send, SessionCipher.Derive(shared, [1], isServer: true).Recv);
    }
}
