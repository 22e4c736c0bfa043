/*
 * Sends one packet at a time to a server that echoes it, and waits for the echo before it sends
 * the next. One exchange of 600 packets goes unmeasured first; of the five after it, the one with
 * the least allocation counts.
 */
namespace Velquor.Bench.Net;

/// <summary>A client and a server that answer each other over the network.</summary>
internal sealed class SteadyExchange() : Measurement("steady exchange: bytes allocated for each packet beside its body", limit: 1)
{
    private const int Size = 64;
    /// <summary>
    /// What a 64-bit runtime puts before the elements of an array.
    /// </summary>
    private const int ArrayHead = 24;
    private const int Packets = 600;

    public override double Run()
    {
        using var server = new SessionServer("Bench");
        using var client = new ZuNetClient("1.0", manual: false, updateTimeMs: 1, triggerOnSend: true) { Caps = VelquorCaps.All };
        SessionPeer? peer = null;
        var got = 0;
        server.Connected += opened => peer = opened;
        server.PacketReceived += (from, packet) => from.Send(packet);
        client.PacketReceived += _ => got++;
        server.Start(0);
        client.Connect("127.0.0.1", server.Port);
        while (!client.IsOpen)
            Poll();

        var body = new byte[Size];
        Exchange();
        var least = long.MaxValue; // the transport keeps what it allocates when a thread is late
        for (var i = 0; i < 5; i++)
        {
            // Counts the whole process, as the transport's threads allocate too.
            var before = GC.GetTotalAllocatedBytes(precise: true);
            Exchange();
            least = Math.Min(least, GC.GetTotalAllocatedBytes(precise: true) - before);
        }
        // Each round trip is two packets, and each may cost one array for its body: 105,600 bytes
        // / 1,200 packets - 88 gives 0.
        return least / (2.0 * Packets) - (Size + ArrayHead);

        void Exchange()
        {
            for (var i = 1; i <= Packets; i++)
            {
                var wanted = got + 1;
                client.Send(body);
                while (got < wanted)
                    Poll();
            }
        }

        void Poll()
        {
            client.Poll();
            server.Poll();
        }
    }
}
