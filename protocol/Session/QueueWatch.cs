using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using LiteNetLib;

namespace Velquor.Protocol;

/// <summary>Frees messages that the transport has forgotten in its queue, and tells when all have arrived.</summary>
/// <remarks>
/// What is sent in the very moment in which the transport's thread finds the queue empty stays there until the next message:
/// a client that waits for the answer would wait for ever. The protocol has no message that means nothing, so the channel is
/// woken from inside. Tests hold the private names against the library's version.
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

    /// <summary>Whether the other side has confirmed every message. The transport's own delivery event would allocate for each one.</summary>
    public static bool IsAllConfirmed(NetPeer peer)
    {
        var channel = ChannelOf(peer);
        lock (Field("_pendingPackets")) // held while messages move from the queue into the window of unconfirmed ones
            return ((ICollection)Field("OutgoingQueue")).Count == 0 && Field("_localWindowStart").Equals(Field("_localSeqence"));

        object Field(string name) => channel.GetType().GetField(name, BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(channel)!;
    }

    internal static object ChannelOf(NetPeer peer) => ChannelOf(peer, OrderedQueue);

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "CreateChannel")]
    [return: UnsafeAccessorType(ChannelType)]
    private static extern object ChannelOf(NetPeer peer, byte queue);

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "AddToPeerChannelSendQueue")]
    private static extern void Wake([UnsafeAccessorType(ChannelType)] object channel);
}
