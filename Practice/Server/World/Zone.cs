namespace Velquor.Practice.Server;

/// <summary>A zone, and who is in it. It is small enough for everybody to be told of everybody.</summary>
internal sealed class Zone(ZonePlan plan, Wall[] walls)
{
    /// <summary>The margin that whoever stands or walks keeps from walls.</summary>
    public const float KeptFromWalls = 0.4f;

    // Clients tell their places in tenths: whoever has run into a wall is a little within it, and yet to be seen and struck.
    private const float DeepestInWall = 0.15f;

    public ZonePlan Plan { get; } = plan;

    /// <summary>The zone's number; the client's is ten times that.</summary>
    public ushort Number => Plan.Number;

    public Weather Weather { get; set; } = plan.Weathers[0];

    /// <summary>Until when its weather has been paid for.</summary>
    public double WeatherHolds { get; set; }

    /// <summary>The event that takes place here from time to time.</summary>
    public ZoneEvent? Event { get; set; }

    /// <summary>Whether its clans fight each other.</summary>
    public bool IsBesieged { get; set; }

    /// <summary>Whether a death costs no experience, as in events and sieges.</summary>
    public bool IsForSport => Plan.IsForEvents || IsBesieged;

    /// <summary>Those whose clients have loaded it.</summary>
    public List<Visitor> Players { get; } = [];

    public List<Creature> Creatures { get; } = [];

    public Fighter? Find(uint id) => (Fighter?)Players.Find(player => player.Id == id) ?? Creatures.Find(creature => creature.Id == id);

    /// <summary>Whether a straight way keeps a margin from all walls and closed gates, or without one can be looked along.</summary>
    public bool IsClear(Spot from, Spot to, float margin = -DeepestInWall) =>
        !walls.Concat(Creatures.Select(creature => creature.Barrier).OfType<Wall>()).Any(wall => wall.Blocks(from, to, margin));

    /// <summary>Whether somebody stands within a wall, where no blow reaches him. Residents get there, who walk straight on.</summary>
    public bool IsInWall(Spot place) => Array.Exists(walls, wall => wall.Holds(place, DeepestInWall));

    /// <summary>Turns a place about a middle until no wall stands between them, and one can walk there.</summary>
    public Spot FreeAbout(Spot middle, Spot place) => Enumerable.Range(0, 8).Select(turn => place.TurnedAbout(middle, turn * 45))
        .FirstOrDefault(spot => IsClear(middle, spot, KeptFromWalls) && Plan.IsWalkable(spot), middle);

    /// <summary>Sends a packet to all players in the zone.</summary>
    public void Tell(PacketWriter packet, Visitor? except = null)
    {
        foreach (var player in Players)
        {
            if (player != except)
                player.Send(packet);
        }
    }
}
