namespace Velquor.Practice.Server;

/// <summary>One connection, and whom it belongs to.</summary>
internal sealed class Visitor(SessionPeer peer)
{
    public SessionPeer Peer { get; } = peer;

    public Stage Stage { get; set; } = Stage.Stranger;

    /// <summary>Known from <see cref="Stage.Choosing"/> on.</summary>
    public Account Account { get; set; } = null!;

    /// <summary>Known from <see cref="Stage.Loading"/> on.</summary>
    public Character Character { get; set; } = null!;

    /// <summary>The character's number in the world.</summary>
    public ushort Id { get; set; }

    public void Send(PacketWriter packet) => Peer.Send(packet.Written);
}
