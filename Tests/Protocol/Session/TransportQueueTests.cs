using System.Reflection;
using LiteNetLib;

namespace Velquor.Tests.Protocol;

/// <summary>Messages leave and are confirmed without any message that the protocol lacks: the server would end the session for one.</summary>
public class TransportQueueTests
{
    [Fact]
    public void A_message_that_the_transport_forgot_leaves_with_the_next_poll()
    {
        using var pair = new SessionPair { Client = new ZuNetClient("1.0", manual: true, updateTimeMs: 1) }.Open();
        pair.Client.Send([1]);
        pair.Until(() => pair.Client.IsDelivered);
        for (var i = 0; i < 3; i++)
            pair.Client.Poll(); // until the channel sleeps

        // The race, step by step: the sender finds the channel awake, and then the transport's thread puts it to sleep.
        var channel = QueueWatch.ChannelOf(pair.Client.Peer!);
        var isAwake = channel.GetType().BaseType!.GetField("_isAddedToPeerChannelSendQueue", BindingFlags.NonPublic | BindingFlags.Instance)!;
        Assert.Equal(0, isAwake.GetValue(channel));
        isAwake.SetValue(channel, 1);
        pair.Client.Send([2]);
        isAwake.SetValue(channel, 0);

        pair.Until(() => pair.ServerGot.Count == 2);
        Assert.True(pair.Peer!.IsOpen);
    }

    [Fact]
    public void The_client_knows_when_the_server_has_all_its_packets()
    {
        using var pair = new SessionPair { Client = new ZuNetClient("1.0", manual: true, updateTimeMs: 1) }.Open();
        pair.Client.Send([1]);
        pair.Client.Send(new byte[20_000]); // in many datagrams
        Assert.False(pair.Client.IsDelivered);
        pair.Until(() => pair.Client.IsDelivered);
        pair.Client.Dispose();
        pair.Until(() => !pair.Peer!.IsOpen);
        Assert.Equal([1, 20_000], pair.ServerGot.Select(packet => packet.Length));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(FrameKind.Hello)]
    [InlineData(FrameKind.Batch)]
    [InlineData(8)]
    public void After_the_hello_the_server_takes_single_frames_only(byte kind)
    {
        using var pair = new SessionPair().Open();
        pair.Client.Peer!.Send([kind], DeliveryMethod.ReliableOrdered);
        pair.Until(() => pair.Ends.Count > 0);
        Assert.Equal(RejectReason.BadPacket, pair.Client.LastReject);
    }
}
