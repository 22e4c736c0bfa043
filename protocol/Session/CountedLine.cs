using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using LiteNetLib;
using LiteNetLib.Layers;

namespace Velquor.Protocol;

/// <summary>
/// The line between ends that one thread polls by turns. A poll takes all that the others have sent before, though a busy machine hands
/// datagrams over late: so it doesn't depend on the machine in which turn something is heard.
/// </summary>
internal sealed class CountedLine() : PacketLayerBase(0)
{
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(1);

    // By the port that they went to.
    private static readonly ConcurrentDictionary<int, int> s_sent = new();

    private int _port, _received;

    /// <summary>The end has got its port, where another one may have been before.</summary>
    public void Open(int port)
    {
        (_port, _received) = (port, 0);
        s_sent[port] = 0;
    }

    public void Poll(NetManager net)
    {
        net.PollEvents();
        var start = Stopwatch.GetTimestamp();
        while (net.IsRunning && _received < s_sent.GetValueOrDefault(_port)) // a handler may end it
        {
            if (Stopwatch.GetElapsedTime(start) > s_patience)
                _received = s_sent.GetValueOrDefault(_port); // lost on the way
            Thread.Yield();
            net.PollEvents();
        }
    }

    public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length) => _received++;

    public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length) =>
        s_sent.AddOrUpdate(endPoint.Port, 1, static (_, count) => count + 1);
}
