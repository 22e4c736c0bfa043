/*
 * Builds a field for the hunter, lets a second player join it through the same server and, unless
 * isParty is false, asserts that the two form a party, so that a test can take all four parts by
 * deconstruction.
 */
using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>A hunter on the meadow and a friend beside him, whose party he leads.</summary>
internal sealed class HuntingPair : IDisposable
{
    private readonly Field _field;
    private readonly Player _player;

    public HuntingPair(ushort job, ushort friendsJob, bool isParty = true, params (int Slot, uint Item, ushort Count)[] items)
    {
        _field = new Field(job, new ClientSetup { FrameTime = 0.1f }, items);
        _player = new Player(_field.Client.Server);
        Friend = _field.Join(_player, friendsJob);
        if (isParty)
            Assert.True(_field.World.Parties.TryJoin(_field.Hero, Friend));
    }

    private Visitor Friend { get; }

    public void Deconstruct(out Field field, out WholeClient client, out Visitor hero, out Visitor friend) =>
        (field, client, hero, friend) = (_field, _field.Client, _field.Hero, Friend);

    /// <summary>Sends as the friend's client.</summary>
    public void Send(PacketWriter packet) => _player.Send(packet);

    public void Dispose()
    {
        // The friend's player goes first, since it was made on the server that the field's client
        // holds.
        _player.Dispose();
        _field.Dispose();
    }
}
