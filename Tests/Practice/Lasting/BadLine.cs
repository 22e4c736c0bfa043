using System.Diagnostics;

namespace Velquor.Tests.Practice;

/// <summary>Leads every connection of a client over a line that loses a tenth of the datagrams and needs 200 ms there and back, and more or less.</summary>
/// <remarks>The game goes on several times as fast as a player's clock, and the line with it.</remarks>
internal sealed class BadLine : IDisposable
{
    private const int LossPercent = 10, MostDelayMs = 200, LinksKept = 4;

    private readonly Queue<UdpLink> _links = [];
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private readonly int _speed;
    private TimeSpan _nextFrame;
    private int _lost;

    public BadLine(WholeClient client, int speed)
    {
        _speed = speed;
        client.Stepping += () => KeepPace(client.Setup.FrameTime);
        var (net, connect) = (TessunGame.Instance!.Net!, CAPISocket.HostConnect!);
        CAPISocket.HostConnect = (address, port) =>
        {
            if (port != net.LoginPort)
                return connect($"127.0.0.1:{Open(client.Server.GamePort)}", port);
            net.LoginPortOverride = Open(client.Server.Port);
            return connect(address, port);
        };
    }

    /// <summary>How many datagrams were lost.</summary>
    public int Lost => _lost + _links.Sum(link => link.Lost);

    public void Dispose()
    {
        while (_links.Count > 0)
            Close();
    }

    // One for each connection, since a server knows its clients by their addresses. The last ones still say farewell.
    private int Open(int port)
    {
        if (_links.Count == LinksKept)
            Close();
        _links.Enqueue(new UdpLink(port, seed: port) { LossPercent = LossPercent, MaxDelayMs = MostDelayMs / _speed });
        return _links.Last().Port;
    }

    private void Close()
    {
        var link = _links.Dequeue();
        link.Dispose();
        _lost += link.Lost;
    }

    private void KeepPace(float seconds)
    {
        var early = _nextFrame - _clock.Elapsed; // asked twice, it may be over in between
        if (early > TimeSpan.Zero)
            Thread.Sleep(early);
        _nextFrame = _clock.Elapsed + TimeSpan.FromSeconds(seconds / _speed);
    }
}
