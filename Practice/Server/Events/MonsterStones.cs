namespace Velquor.Practice.Server;

/// <summary>The dungeon that a monster stone opens, for its user and the party that he leads.</summary>
internal sealed class MonsterStones : ZoneEvent
{
    public const byte Use = 6;
    public const uint Stone = 300144036;

    private const byte Done = 0, NotHere = 1, TooWeak = 9, TimeLeft = 5;

    private readonly GameWorld _world;

    public MonsterStones(GameWorld world) : base(world, 81)
    {
        _world = world;
        world.Events.Offer("stone", "a monster stone for the bag; a right click uses it", visitor =>
        {
            if (!world.Bags.Give(visitor, Stone))
                Chat.Tell(visitor, "You cannot carry that. / Bunu taşıyamazsın.");
        });
    }

    public void TakeUse(Visitor visitor, Packet packet)
    {
        var stone = packet.read_uint();
        if (packet.IsCut())
            return;
        // There is one dungeon: a second stone would buy the rest of another's time.
        var answer = stone != Stone || !visitor.IsAlive || visitor.Zone != _world.Zones[0] || IsOn ? NotHere
            : 2 * visitor.Health < visitor.MaxHealth ? TooWeak
            : _world.Bags.Take(visitor, Stone) ? Done : NotHere;
        visitor.Send(Event(Use).U8(answer));
        if (answer == Done)
            Open(_world.Parties.Of(visitor) is { } party && party.Leader == visitor ? party.Members.FindAll(member => member.Zone == visitor.Zone) : [visitor]);
    }

    protected override string Farewell => "The way down has closed. / Aşağı inen yol kapandı.";

    protected override void Describe(Visitor visitor) => visitor.Send(PacketWriter.Of(Packets.WIZ_KELVARET).U8(TimeLeft).U16(SecondsLeft));
}
