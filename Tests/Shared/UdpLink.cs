using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Velquor.Tests;

/// <summary>A bad line between one client and a server: it loses, delays, reorders, repeats and alters datagrams, the same way for a seed.</summary>
internal sealed class UdpLink : IDisposable
{
    private readonly Socket _clientSide = Open();
    private readonly Socket _serverSide = Open();
    private readonly EndPoint _server;
    private readonly Random _random;
    private readonly Thread _thread;
    private EndPoint _client = new IPEndPoint(IPAddress.Loopback, 0);
    private volatile bool _stop;

    public UdpLink(int serverPort, int seed = 1)
    {
        _server = new IPEndPoint(IPAddress.Loopback, serverPort);
        _random = new Random(seed);
        _thread = new Thread(Run) { IsBackground = true, Name = "bad line" };
        _thread.Start();
    }

    /// <summary>Where the client connects to.</summary>
    public int Port => ((IPEndPoint)_clientSide.LocalEndPoint!).Port;

    /// <summary>Of a hundred datagrams, how many get lost.</summary>
    public int LossPercent { get; set; }

    /// <summary>Each datagram is held up by 0 to this many milliseconds, so that they overtake each other.</summary>
    public int MaxDelayMs { get; set; }

    /// <summary>Sees and may alter every datagram of the client.</summary>
    public Action<byte[]>? FromClient { get; set; }

    public int Lost { get; private set; }

    public void Dispose()
    {
        _stop = true;
        _thread.Join();
        _clientSide.Dispose();
        _serverSide.Dispose();
    }

    private static Socket Open()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { Blocking = false };
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return socket;
    }

    private void Run()
    {
        var clock = Stopwatch.StartNew();
        var held = new PriorityQueue<(Socket From, EndPoint To, byte[] Data), long>();
        var buffer = new byte[65536];
        while (!_stop)
        {
            while (_clientSide.Available > 0)
            {
                var length = _clientSide.ReceiveFrom(buffer, ref _client);
                var data = buffer[..length];
                FromClient?.Invoke(data);
                Hold(_serverSide, _server, data);
            }
            while (_serverSide.Available > 0)
            {
                EndPoint from = new IPEndPoint(IPAddress.Loopback, 0);
                var length = _serverSide.ReceiveFrom(buffer, ref from);
                Hold(_clientSide, _client, buffer[..length]);
            }
            while (held.TryPeek(out var next, out var due) && due <= clock.ElapsedMilliseconds)
            {
                held.Dequeue();
                next.From.SendTo(next.Data, next.To);
            }
            Thread.Sleep(1);
        }

        void Hold(Socket from, EndPoint to, byte[] data)
        {
            if (_random.Next(100) < LossPercent)
                Lost++;
            else
                held.Enqueue((from, to, data), clock.ElapsedMilliseconds + _random.Next(MaxDelayMs + 1));
        }
    }
}
