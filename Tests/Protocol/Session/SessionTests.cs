/*
 * Runs real clients against a real server over loopback, from the handshake to the end of a
 * session. SessionPair holds both sides and collects what arrives, and its Until polls them until
 * a condition holds. Tests that need a bad line or an altered hello put a UdpLink between the two
 * and connect to its port. A test that needs another client sets it before connecting, and calls
 * Watch if it reads ClientGot or Ends.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;

namespace Velquor.Tests.Protocol;

public class SessionTests
{
    [Fact]
    public void Every_kind_of_frame_arrives_over_the_network()
    {
        using var pair = new SessionPair().Open();
        Assert.Equal("Test", pair.Client.ServerName);
        Assert.Equal(VelquorCaps.All, pair.Client.AcceptedCaps);

        var large = new byte[3000];
        large[0] = 14;
        Assert.True(pair.Client.Send([1, 2, 3]));
        Assert.True(pair.Client.Send(large));
        Assert.True(pair.Peer!.Send([4]));
        Assert.True(pair.Peer.SendBatch([5], [6, 7]));
        Assert.True(pair.Peer.SendCompressed(large));
        // The four are [4], the two of the batch and the large one. The sequenced packet is sent
        // only after them, because it does not wait its turn behind reliable ones and could
        // otherwise arrive earlier.
        pair.Until(() => pair.ServerGot.Count == 2 && pair.ClientGot.Count == 4);
        Assert.True(pair.Peer.SendSequenced([8]));
        pair.Until(() => pair.ClientGot.Count == 5);

        Assert.Equal([[1, 2, 3], large], pair.ServerGot);
        Assert.Equal([[4], [5], [6, 7], large, [8]], pair.ClientGot);
        // The batch of two packets counts as one frame.
        Assert.Equal((1L, 1L, 1L), (pair.Client.MultiFramesIn, pair.Client.ZFramesIn, pair.Client.SeqFramesIn));
    }

    [Fact]
    public void A_client_that_offers_nothing_gets_the_same_packets_in_single_frames()
    {
        using var pair = new SessionPair();
        // Caps and Content travel in the hello, so they must be set before Open.
        pair.Client.Caps = null;
        pair.Client.Content = new HelloContent { CatalogVersion = "7", Zones = [new ZoneBakeHash(21, new byte[32])] };
        pair.Open();
        pair.Peer!.SendBatch([1], [2]);
        pair.Peer.SendCompressed(new byte[100]);
        pair.Peer.SendSequenced([3]);
        // Two packets of the batch, one large and one sequenced make four. Without the
        // capabilities the last one also goes in a single frame, so its place at the end is
        // certain.
        pair.Until(() => pair.ClientGot.Count == 4);

        Assert.Equal([[1], [2], new byte[100], [3]], pair.ClientGot);
        Assert.Equal(VelquorCaps.None, pair.Client.AcceptedCaps);
        Assert.Equal("katalog 7, tablo 0, bolge 1", pair.Peer.Hello.Content!.ToString());
    }

    [Fact]
    public void A_line_that_loses_delays_and_reorders_loses_no_packet()
    {
        using var pair = new SessionPair();
        using var link = new UdpLink(pair.Server.Port) { LossPercent = 25, MaxDelayMs = 20 };
        pair.Open(link.Port);
        var count = 0;
        // Runs for at least 400 numbers and until the link has really lost ten datagrams, so a
        // lucky run cannot pass without loss. Each round sends two numbers each way, and count
        // ends as the total sent.
        for (; count < 400 || link.Lost < 10; count += 2)
        {
            pair.Client.Send(BitConverter.GetBytes(count));
            pair.Client.Send(BitConverter.GetBytes(count + 1));
            pair.Peer!.SendBatch(BitConverter.GetBytes(count), BitConverter.GetBytes(count + 1));
            // Polls in every second round only: after the poll at count 0, the numbers 2 to 5 are
            // sent before the next one at count 4.
            if (count % 4 != 0)
                continue;
            pair.Client.Poll(); // what is sent between two updates shares a datagram
            pair.Server.Poll();
            Thread.Sleep(1);
        }
        pair.Until(() => pair.ServerGot.Count >= count && pair.ClientGot.Count >= count);

        // Equality with the plain range rules out loss, repeats and a changed order at once.
        Assert.Equal(Enumerable.Range(0, count), pair.ServerGot.Select(packet => BitConverter.ToInt32(packet)));
        Assert.Equal(Enumerable.Range(0, count), pair.ClientGot.Select(packet => BitConverter.ToInt32(packet)));
    }

    [Fact]
    public void Late_sequenced_packets_are_dropped_and_the_others_keep_their_order()
    {
        using var pair = new SessionPair();
        using var link = new UdpLink(pair.Server.Port);
        pair.Open(link.Port);
        (link.LossPercent, link.MaxDelayMs) = (10, 10);
        var sent = 0;
        // The handshake ran over a clean line; loss and delay begin just above. Each call sends 20
        // numbers, with a poll after each so that they leave separately and can overtake one
        // another, until 300 are out and one came too late.
        pair.Until(() =>
        {
            for (var i = 0; i < 20; i++)
            {
                pair.Peer!.SendSequenced(BitConverter.GetBytes(sent++));
                pair.Server.Poll();
            }
            return sent >= 300 && pair.Client.SeqStaleDropped > 0;
        });
        (link.LossPercent, link.MaxDelayMs) = (0, 0);
        // This is the first number not sent yet: after 0 to 299 it is 300. Its arrival, or that of
        // a later one, shows that the line works again.
        var last = sent;
        pair.Until(() => // a line that is still full of the others may lose one more
        {
            pair.Peer!.SendSequenced(BitConverter.GetBytes(sent++));
            return BitConverter.ToInt32(pair.ClientGot[^1]) >= last;
        });

        var got = pair.ClientGot.Select(packet => BitConverter.ToInt32(packet)).ToList();
        // Holds only for strictly rising numbers: 1, 3 passes because gaps are allowed, while 1,
        // 3, 2 and 1, 1 fail.
        Assert.Equal(got.Order().Distinct(), got);
    }

    [Theory]
    [InlineData("key", RejectReason.ProtocolMismatch)]
    [InlineData("wire version", RejectReason.WireVersionMismatch)]
    [InlineData("protocol hash", RejectReason.ProtocolMismatch)]
    [InlineData("client version", RejectReason.ClientVersionTooOld)]
    [InlineData("full", RejectReason.ServerFull)]
    public void A_client_that_does_not_fit_is_told_why(string fault, RejectReason expected)
    {
        // Each case spoils one thing and leaves the rest fitting. A wrong connection key is
        // reported as ProtocolMismatch, the same reason as a wrong hash.
        using var pair = new SessionPair(new SessionServer("Test")
        {
            ConnectionKey = fault == "key" ? "otherkey1" : ProtocolSettings.Current.ConnectionKey,
            MaxPeers = fault == "full" ? 0 : 10,
            Admit = hello => hello.ClientVersion == "1.0" && fault == "client version"
                ? new Refusal(RejectReason.ClientVersionTooOld, "2.0 or later")
                : null,
        });
        using var link = new UdpLink(pair.Server.Port)
        {
            FromClient = datagram =>
            {
                // The hello travels in the clear: kind, version, hash.
                var at = datagram.AsSpan().IndexOf(Wire.ProtocolHash);
                // IndexOf gives -1 for datagrams without the hash, so only those with a hello are
                // changed. The two bytes before the hash are the wire version.
                if (at > 0 && fault == "protocol hash")
                    datagram[at] ^= 1;
                if (at > 0 && fault == "wire version")
                    BinaryPrimitives.WriteUInt16LittleEndian(datagram.AsSpan(at - 2), 2);
            },
        };
        // Open would wait for a session that never comes, so the test connects by itself.
        pair.Client.Connect("127.0.0.1", link.Port);
        pair.Until(() => pair.Client.LastReject != null);

        Assert.Equal(expected, pair.Client.LastReject);
        Assert.StartsWith(expected + ": ", pair.Client.LastError);
        Assert.False(pair.Client.IsOpen);
        // Connected was not raised, so the server's user never sees a refused client.
        Assert.Null(pair.Peer);
    }

    [Fact]
    public void A_handler_may_dispose_the_client_in_the_middle_of_a_batch()
    {
        using var pair = new SessionPair().Open();
        // Watch subscribed first, so [1] is recorded before this handler disposes the client. The
        // rest of the batch and [4] must then not be delivered, and Until goes on polling the
        // disposed client.
        pair.Client.PacketReceived += _ => pair.Client.Dispose();
        pair.Peer!.SendBatch([1], [2], [3]);
        pair.Peer.Send([4]);
        pair.Until(() => !pair.Peer.IsOpen);
        Assert.Equal([[1]], pair.ClientGot);
        // Disposing the client oneself raises no Disconnected.
        Assert.Empty(pair.Ends);
    }

    [Fact]
    public void Both_sides_learn_why_a_session_ends()
    {
        using var pair = new SessionPair().Open();
        var left = new List<string>();
        pair.Server.Disconnected += (_, why) => left.Add(why);
        pair.Peer!.Disconnect(RejectReason.Kicked, "another login");
        pair.Until(() => pair.Ends.Count > 0 && left.Count > 0);
        // Both sides get the same text, made of the reason's name, a colon and the message.
        Assert.Equal(["Kicked: another login"], pair.Ends);
        Assert.Equal(["Kicked: another login"], left);
        Assert.Equal(RejectReason.Kicked, pair.Client.LastReject);
        Assert.False(pair.Client.Send([1]));
    }

    [Fact]
    public void A_client_that_signals_tells_of_messages_before_it_is_polled()
    {
        using var pair = new SessionPair();
        pair.Client = new ZuNetClient("1.0", manual: false, updateTimeMs: 1, signalOnReceive: true, triggerOnSend: true);
        pair.Watch(pair.Client);
        pair.Open();
        pair.Peer!.Send([1]);
        // Only the server is polled here, so Wait must learn of the message from the transport.
        // The packet itself is handed over by Poll, which is why ClientGot is still empty below.
        Patience.Until(() => pair.Client.Wait(100), () => pair.Server.Poll()); // the transport may forget it until the next poll
        Assert.Empty(pair.ClientGot);
        pair.Client.Poll();
        Assert.Equal([[1]], pair.ClientGot);
    }

    [Fact]
    public void An_address_that_does_not_answer_gives_way_to_the_next()
    {
        using var pair = new SessionPair();
        // Bound but never read, this socket takes the datagrams for the first address and gives no
        // answer.
        using var silent = new UdpClient(new IPEndPoint(IPAddress.Parse("127.0.0.2"), pair.Server.Port));
        pair.Client = new ZuNetClient("1.0", manual: false, updateTimeMs: 1)
        {
            Lookup = _ => Task.FromResult<IPAddress[]>([IPAddress.Parse("127.0.0.2"), IPAddress.Loopback]),
        };
        pair.Watch(pair.Client);
        Assert.True(pair.Client.Connect("realm.test", pair.Server.Port));
        pair.Until(() => pair.Client.IsOpen);
        // Giving up the first address is not reported as the end of a session.
        Assert.Empty(pair.Ends);
    }

    [Theory]
    [InlineData(false)] // refused
    [InlineData(true)] // lost later
    public void A_server_that_was_found_does_not_give_way_to_the_next_address(bool isOpen)
    {
        // Room for no peer makes the server refuse the client; room for one lets it in, to be
        // kicked below. Both set LastReject.
        using var pair = new SessionPair(new SessionServer("Test") { MaxPeers = isOpen ? 1 : 0 });
        var other = IPAddress.Parse("127.0.0.2");
        using var next = new UdpClient(new IPEndPoint(other, pair.Server.Port));
        pair.Client = new ZuNetClient("1.0", manual: false, updateTimeMs: 1) { Lookup = _ => Task.FromResult<IPAddress[]>([IPAddress.Loopback, other]) };
        var start = Stopwatch.GetTimestamp();
        Assert.True(pair.Client.Connect("realm.test", pair.Server.Port));
        if (isOpen)
        {
            pair.Until(() => pair.Client.IsOpen);
            pair.Peer!.Disconnect(RejectReason.Kicked, "");
        }
        pair.Until(() => pair.Client.LastReject != null);
        pair.Until(() => Stopwatch.GetElapsedTime(start).TotalSeconds > 1.7); // it has 1.5 to answer
        // The socket at the second address would hold any datagram sent to it, so nothing
        // available means that it was not tried.
        Assert.Equal(0, next.Available);
    }

    [Fact]
    public void A_client_without_a_transport_thread_is_run_by_its_polls()
    {
        using var pair = new SessionPair();
        pair.Client = new ZuNetClient("1.0", manual: true, updateTimeMs: 1);
        pair.Watch(pair.Client);
        pair.Open();
        pair.Client.Send([1]);
        // With manual set, nothing but the polls made by Until moves the packet.
        pair.Until(() => pair.ServerGot.Count == 1);
    }
}
