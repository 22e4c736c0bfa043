/*
 * Plays the server's half of the handshake in memory, so that a test can hand the client any
 * frame. The constructor takes the client's hello, answers with a welcome and derives the server's
 * sending ciphers from the same secret and transcript; Receive then seals with them.
 */
namespace Velquor.Tests.Protocol;

/// <summary>A client that has shaken hands with the test itself, without a network.</summary>
internal sealed class LocalSession : IDisposable
{
    private readonly SessionCipher _send;
    private readonly SequencedCipher _sequenced;

    public LocalSession(VelquorCaps caps)
    {
        // The client offers everything; the caps argument is what the welcome grants.
        Client = new ZuNetClient("1.0", manual: true, updateTimeMs: 1) { Caps = VelquorCaps.All };
        Client.PacketReceived += Got.Add;
        var hello = Client.BeginHandshake();
        var key = X25519.NewPrivateKey();
        var welcome = Wire.EncodeWelcome(X25519.PublicKey(key), "Test", caps);
        // The client's public key follows kind (1), version (2), hash (32), text length (1) and
        // "1.0" (3), which makes 39. A version of another length would move it.
        var shared = X25519.SharedSecret(key, hello[39..71]);
        _send = SessionCipher.Derive(shared, Wire.Transcript(hello, welcome), isServer: true).Send;
        _sequenced = SequencedCipher.Derive(shared, Wire.Transcript(hello, welcome), isServer: true).Send;
        Client.OnData(welcome);
        Assert.True(Client.IsOpen);
    }

    public ZuNetClient Client { get; }
    public List<byte[]> Got { get; } = [];

    /// <summary>Lets the client receive a frame with this payload, sealed or as it is.</summary>
    public void Receive(byte kind, byte[] payload, bool isSealed = true)
    {
        var frame = payload;
        // Kind 7 has a cipher of its own and grows by 12 bytes, the others by 8. The kind byte
        // stays in front, unsealed.
        if (isSealed && kind == 7)
            _sequenced.Seal(payload, frame = new byte[payload.Length + 12]);
        else if (isSealed)
            _send.Seal(payload, frame = new byte[payload.Length + 8]);
        Client.OnData([kind, .. frame]);
    }

    public void Dispose()
    {
        Client.Dispose();
        _send.Dispose();
        _sequenced.Dispose();
    }
}
