namespace Velquor.Practice.Server;

/// <summary>The chaos dungeon, where everybody fights everybody and counts his own kills.</summary>
internal sealed class ChaosDungeon(GameWorld world) : ZoneEvent(world, 85, 180)
{
    private const byte TimeLeft = 2;
    private const float Sight = 60;

    private readonly GameWorld _world = world;

    protected override Orders Orders => new(
        resident => Orders.Nearest(resident, Zone.Players, Sight, most: 1),
        resident => (Orders.Beside(resident, Zone.Plan.HomeOf(resident.Nation)), Orders.Run));

    protected override string Task => "Everybody is your enemy here. Who fells most wins. / Burada herkes düşmanın. En çok deviren kazanır.";

    protected override void Describe(Visitor visitor) => visitor.Send(PacketWriter.Of(Packets.WIZ_KELVARET).U8(TimeLeft).U32(SecondsLeft));

    // The best has won, and with him whoever has as many.
    protected override void Pay(Visitor visitor)
    {
        var kills = _world.BattleNews.KillsOf(visitor);
        EventPay.Give(_world, visitor, kills > 0 && kills == Zone.Players.Max(_world.BattleNews.KillsOf));
        Chat.Tell(visitor, $"You have felled {kills}. / {kills} rakip devirdin.");
    }
}
