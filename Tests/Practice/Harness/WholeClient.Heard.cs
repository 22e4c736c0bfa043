namespace Velquor.Tests.Practice;

// What the servers say to the client.
internal sealed partial class WholeClient
{
    private ZuNetClient? _heardLogIn, _heardGame;

    /// <summary>Gets every message of a server, and those of <see cref="Hear"/>.</summary>
    public event Action<byte[]>? Heard;

    // Each connection is an object of its own. A new one has nothing to say before the next frame.
    private void ListenToServers()
    {
        if (TessunGame.Instance?.Net is not { } net)
            return;
        ListenTo(net.Login, ref _heardLogIn);
        ListenTo(net.Game, ref _heardGame);
    }

    private void ListenTo(ZuNetClient? link, ref ZuNetClient? heard)
    {
        if (link == heard)
            return;
        heard = link;
        if (link != null)
            link.PacketReceived += message => Heard?.Invoke(message);
    }
}
