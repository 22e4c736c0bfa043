/*
 * Runs a timed gauge for one player and names the nearest other player as his rival. Start enters
 * him in _raging and lays out all messages ahead as steps of Events, with the visitor as their
 * owner. End takes him out again, when the time is up, when he is carried off or leaves, or when
 * he starts anew.
 */
namespace Velquor.Practice.Server;

/// <summary>Rage, which grows by itself here, and the rival, who is the nearest player.</summary>
[JoinsWorld]
internal sealed class Rage
{
    private const byte RivalFound = 1, RivalLost = 2, Gauge = 5, Emptied = 6, Full = 5;
    private const ushort WoodZone = 71;
    private const int LeastLevel = 50, StepSeconds = 2, FullSeconds = 10;

    private readonly GameWorld _world;

    // Who rages, with the rival if there is one.
    private readonly Dictionary<Visitor, Visitor?> _raging = [];

    public Rage(GameWorld world)
    {
        _world = world;
        world.Events.Offer("rage", "your rage grows in the Sorvell Zone, from level 50 on / Koloni Bölgesi'nde öfken büyür, 50. seviyeden itibaren", Start);
        world.Travel.CarriedOff += End;
        world.Players.Left += End;
    }

    private static PacketWriter Message(byte what) => PacketWriter.Of(Packets.WIZ_PVP).U8(what);

    private void Start(Visitor visitor)
    {
        if (visitor.Zone.Number != WoodZone || visitor.Character.Level < LeastLevel)
        {
            Chat.Tell(visitor, $"Rage needs +level {LeastLevel} and +zone {WoodZone}. / Öfke için +level {LeastLevel} ve +zone {WoodZone} gerekir.");
            return;
        }
        // Drops what is left of an earlier rage, or its steps would mix with the new ones.
        End(visitor);
        Chat.Tell(visitor, "Once it is full, skills of rage can be used until it empties. No class of this realm has any yet. / "
            + "Dolunca, boşalana dek öfke becerileri kullanılabilir. Bu diyarda henüz hiçbir sınıfta yok.");
        // Null when he is alone in the zone; he rages all the same.
        var rival = _raging[visitor] = visitor.Zone.Players.Where(other => other != visitor).MinBy(visitor.DistanceTo);
        if (rival != null)
            visitor.Send(Message(RivalFound).U32(rival.Id).Skip(12).Text16(rival.Clan?.Name ?? "").Text16(rival.Character.Name));
        // Levels 0 to 5 go out after 0, 2, 4, 6, 8 and 10 seconds, and only the last says that it
        // is full.
        for (byte level = 0; level <= Full; level++)
        {
            // The steps run after the loop; without a copy each would send its final value, 6.
            var reached = level;
            _world.Events.After(level * StepSeconds, visitor, () => visitor.Send(Message(Gauge).U8(reached).U8(reached == Full ? (byte)1 : (byte)0)));
        }
        // 5 * 2 + 10: it ends after 20 seconds.
        _world.Events.After(Full * StepSeconds + FullSeconds, visitor, () => End(visitor));
    }

    private void End(Visitor visitor)
    {
        // Whoever does not rage is passed over, so any departure may call this.
        if (!_raging.Remove(visitor, out var rival))
            return;
        _world.Events.Cancel(visitor);
        visitor.Send(Message(Emptied));
        if (rival != null)
            visitor.Send(Message(RivalLost));
    }
}
