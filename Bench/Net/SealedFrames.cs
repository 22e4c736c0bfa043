/*
 * Seals 500 bodies, opens each frame at once, and compares the time with that of the bare AES and
 * HMAC calls on buffers of the same size. The limit of 1 / 0.7, about 1.43, means that the bare
 * calls have to make up at least 70 % of the whole.
 */
using System.Security.Cryptography;

namespace Velquor.Bench.Net;

/// <summary>Seals and opens frames, beside the calls to AES and HMAC that this takes at least.</summary>
internal sealed class SealedFrames(int size)
    : Measurement($"sealing and opening frames of {size} bytes: times as long as the bare AES and HMAC calls", limit: 1 / 0.7)
{
    private const int Frames = 500;

    public override double Run()
    {
        var shared = new byte[32];
        using var send = SessionCipher.Derive(shared, [], isServer: false).Send;
        // Both sides derive from one secret, so the server's receiving half opens what the
        // client's sending half seals.
        using var receive = SessionCipher.Derive(shared, [], isServer: true).Recv;
        var body = new byte[size];
        var frame = new byte[size + SessionCipher.TagSize];
        var opened = new byte[size];
        using var aes = Aes.Create();
        aes.Mode = CipherMode.ECB;
        // Without padding only whole blocks of 16 bytes go through, so size has to be a multiple
        // of 16.
        aes.Padding = PaddingMode.None;
        aes.Key = shared;
        using var encryptor = aes.CreateEncryptor();
        using var mac = IncrementalHash.CreateHMAC(HashAlgorithmName.SHA256, shared);
        var hash = new byte[32];
        return TimesAsLongAtBest(100, () =>
        {
            for (var i = 0; i < Frames; i++)
            {
                send.Seal(body, frame);
                if (!receive.Open(frame, opened))
                    throw new InvalidOperationException("a frame did not open");
            }
        }, () =>
        {
            // Sealing and opening each count as one encryption and one HMAC: 1,000 rounds for 500
            // frames.
            for (var i = 0; i < 2 * Frames; i++)
            {
                encryptor.TransformBlock(body, 0, size, opened, 0);
                mac.AppendData(opened);
                mac.GetHashAndReset(hash);
            }
        });
    }
}
