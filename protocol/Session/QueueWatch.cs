using System.Runtime.CompilerServices;
using LiteNetLib;

namespace Velquor.Protocol;

/// <summary>Frees messages that the transport has forgotten in its queue.</summary>
/// <remarks>
/// What is sent in the very moment in which the transport's thread finds the queue empty stays there until the next message:
/// a client that waits for the answer would wait for ever. The protocol has no message that means nothing, so the channel is
/// woken from inside. A test holds the two private names against the library's version.
/// </remarks>
internal static class QueueWatch
{
    private const string ChannelType = "LiteNetLib.BaseChannel, LiteNetLib";

    // The transport has four queues for each channel, one for each method of delivery.
    private const byte OrderedQueue = Transport.Channel * 4 + (byte)DeliveryMethod.ReliableOrdered;

    /// <summary>Called with every poll. Waking a channel that is awake does nothing.</summary>
    public static void Look(NetPeer peer)
    {
        if (peer.GetPacketsCountInReliableQueue(Transport.Channel, ordered: true) > 0)
            Wake(ChannelOf(peer));
    }

    internal static object ChannelOf(NetPeer peer) => ChannelOf(peer, OrderedQueue);

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "CreateChannel")]
    [return: UnsafeAccessorType(ChannelType)]
    private static extern object ChannelOf(NetPeer peer, byte queue);

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "AddToPeerChannelSendQueue")]
    private static extern void Wake([UnsafeAccessorType(ChannelType)] object channel);
}
