/*
 * Sends damaged traffic to a running server over loopback and checks that the session of the
 * pair's own client outlives it. One test floods both ports from foreign sockets with noise and
 * with altered datagrams that Record captured; the other alters datagrams on their way from real
 * clients through a UdpLink. Both finish by sending a packet from the pair's client and looking
 * for it at the server.
 */
using System.Net;
using System.Net.Sockets;

namespace Velquor.Tests.Protocol;

public class HostileNetworkTests
{
    /// <summary>Random datagrams and damaged copies of genuine ones, from many addresses, to the port of a running server and of its client.</summary>
    [Fact]
    public void Foreign_datagrams_neither_end_a_session_nor_grow_the_memory()
    {
        using var pair = new SessionPair();
        var genuine = Record(pair);
        var sockets = Enumerable.Range(0, 16).Select(_ => new UdpClient(0, AddressFamily.InterNetwork)).ToArray();
        var random = new Random(5);
        var before = 0L;
        const int Rounds = 60_000;
        for (var i = 0; i < Rounds; i++)
        {
            // The baseline is taken at round 20,000, so the check at the end covers the growth of
            // the last 40,000 rounds only.
            if (i == Rounds / 3) // what the transport keeps for reuse is there by now
                before = GC.GetTotalMemory(forceFullCollection: true);
            // Every eighth datagram goes to the client. As 8 divides the 16 sockets, sockets 0 and
            // 8 reach only the client and the others only the server.
            var target = i % 8 == 0 ? pair.Client.Port : pair.Server.Port;
            sockets[i % sockets.Length].Send(Damaged(genuine, random), new IPEndPoint(IPAddress.Loopback, target));
            if (i % 64 != 0)
                continue;
            pair.Client.Poll();
            pair.Server.Poll();
        }
        foreach (var socket in sockets)
            socket.Dispose();

        pair.Client.Send([1, 2, 3]);
        pair.Until(() => pair.ServerGot.Count > 0 && pair.ServerGot[^1] is [1, 2, 3]);
        Assert.Empty(pair.Ends);
        // Only growth is limited, to 4 MB; a heap that shrank passes.
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, 4_000_000);
    }

    /// <summary>Damage within connections that the server has accepted: to acknowledgements, fragments and frames.</summary>
    [Fact]
    public void Clients_that_send_damaged_datagrams_end_only_their_own_session()
    {
        using var pair = new SessionPair().Open();
        var random = new Random(7);
        for (var i = 0; i < 40; i++)
        {
            using var link = new UdpLink(pair.Server.Port, i)
            {
                FromClient = datagram =>
                {
                    // About one datagram in three gets one byte overwritten among its first 30,
                    // where the headers are. The way back from the server stays undamaged.
                    if (random.Next(3) == 0)
                        datagram[random.Next(Math.Min(datagram.Length, 30))] = (byte)random.Next(256);
                },
            };
            using var client = new ZuNetClient("1.0", manual: false, updateTimeMs: 1);
            client.Connect("127.0.0.1", link.Port);
            for (var n = 0; n < 25; n++)
            {
                // Every fifth packet has 4000 bytes and needs several datagrams. The result of
                // Send is ignored, because the session may not be open yet or may have ended from
                // the damage.
                client.Send(new byte[n % 5 == 0 ? 4000 : 20]);
                client.Poll();
                pair.Client.Poll();
                pair.Server.Poll();
                Thread.Sleep(1);
            }
        }
        pair.Client.Send([1, 2, 3]);
        pair.Until(() => pair.ServerGot.Count > 0 && pair.ServerGot[^1] is [1, 2, 3]);
        Assert.Empty(pair.Ends);
    }

    /// <summary>
    /// Needs a pair that is not open yet: it records another client's handshake and one 2000-byte
    /// packet, clears that packet from ServerGot and only then opens the pair. The link is disposed
    /// before the list is copied.
    /// </summary>
    private static byte[][] Record(SessionPair pair)
    {
        var datagrams = new List<byte[]>();
        using (var link = new UdpLink(pair.Server.Port) { FromClient = datagrams.Add })
        {
            using var other = new ZuNetClient("1.0", manual: false, updateTimeMs: 1);
            other.Connect("127.0.0.1", link.Port);
            // Send returns false until the other client is open, so the condition repeats it and
            // stops at the first packet accepted.
            pair.Until(() =>
            {
                other.Poll();
                return other.Send(new byte[2000]);
            });
            pair.Until(() => pair.ServerGot.Count == 1);
        }
        pair.ServerGot.Clear();
        pair.Open();
        return [.. datagrams];
    }

    private static byte[] Damaged(byte[][] genuine, Random random)
    {
        if (random.Next(3) == 0)
        {
            var noise = new byte[random.Next(1, 600)];
            random.NextBytes(noise);
            return noise;
        }
        // The copy keeps the recorded datagram intact for later rounds. With no byte overwritten
        // (1 in 4) and no cut (3 in 4), at least 3 in 16 copies go out unchanged, as plain
        // repeats.
        byte[] copy = [.. genuine[random.Next(genuine.Length)]];
        for (var n = random.Next(4); n > 0; n--)
            copy[random.Next(Math.Min(copy.Length, 40))] = (byte)random.Next(256);
        return random.Next(4) == 0 ? copy[..random.Next(1, copy.Length)] : copy;
    }
}
