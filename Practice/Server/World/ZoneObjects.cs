namespace Velquor.Practice.Server;

/// <summary>The things of a zone that players use. Gates open and close, lifts go up and come down again; for others a feature offers what happens.</summary>
internal sealed class ZoneObjects(GameWorld world)
{
    public const double SecondsUp = 12;

    private const float Reach = 16;
    private const byte Failed = 0, Done = 1;
    private const byte Lift = 12, Visibility = 13;

    private readonly Dictionary<short, Action<Visitor, Creature>> _uses = [];

    /// <param name="prototype">Of the objects.</param>
    /// <param name="use">What happens when a player who lives and is near uses one, also while it is not shown: phones have a button for it then too.</param>
    public void Offer(short prototype, Action<Visitor, Creature> use) => _uses[prototype] = use;

    /// <summary>Shows an object that neither opens nor rises, as an altar, or takes it away.</summary>
    public static void Show(Creature thing, bool isThere)
    {
        thing.IsOpen = isThere;
        thing.Zone.Tell(PacketWriter.Of(Packets.WIZ_OBJECT_EVENT).U8(Visibility).U8(Done).U32(thing.Id).U8(isThere ? (byte)1 : (byte)0));
    }

    [Answers(Packets.WIZ_OBJECT_EVENT, Stage.Playing)]
    public void Take(Visitor visitor, Packet packet)
    {
        var (shape, id) = (packet.read_ushort(), packet.read_ushort());
        if (packet.IsCut() || shape == 0 || visitor.Zone.Find(id) is not Creature thing || thing.Origin.Shape != shape)
            return;
        if (!visitor.IsAlive || visitor.DistanceTo(thing) > Reach)
            visitor.Send(PacketWriter.Of(Packets.WIZ_OBJECT_EVENT).U8(thing.Origin.EventType).U8(Failed));
        else if (thing.Origin.MovesWhenUsed)
            Switch(thing);
        else
            _uses.GetValueOrDefault(thing.Origin.Prototype)?.Invoke(visitor, thing);
    }

    private void Switch(Creature thing)
    {
        thing.IsOpen = !thing.IsOpen;
        thing.Zone.Tell(PacketWriter.Of(Packets.WIZ_OBJECT_EVENT).U8(thing.Origin.EventType).U8(Done).U32(thing.Id).U8(thing.IsOpen ? (byte)1 : (byte)0));

        // Nobody reaches a lift that is up, so it comes back by itself.
        world.Events.Cancel(thing);
        if (thing.Origin.EventType == Lift && thing.IsOpen)
            world.Events.After(SecondsUp, thing, () => Switch(thing));
    }
}
