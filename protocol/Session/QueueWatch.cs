using LiteNetLib;

namespace Velquor.Protocol;

/// <summary>Frees messages that the transport has forgotten in its queue.</summary>
/// <remarks>
/// What is sent in the very moment in which the transport's thread finds the queue empty stays there until the next message:
/// a client that waits for the answer would wait for ever.
/// </remarks>
internal struct QueueWatch
{
    private const int PatienceMs = 50;

    private static readonly byte[] s_push = [FrameKind.Idle];

    private long _lastEmpty;

    /// <summary>Looks at the queue; called with every poll.</summary>
    public void Look(NetPeer peer)
    {
        var now = Environment.TickCount64;
        if (peer.GetPacketsCountInReliableQueue(Transport.Channel, ordered: true) == 0)
        {
            _lastEmpty = now;
        }
        else if (now - _lastEmpty > PatienceMs)
        {
            _lastEmpty = now;
            peer.Send(s_push, Transport.Channel, DeliveryMethod.ReliableOrdered);
        }
    }
}
