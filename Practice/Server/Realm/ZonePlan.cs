namespace Velquor.Practice.Server;

/// <summary>A zone as "zones.json" describes it.</summary>
/// <param name="Rules">Who fights whom, as the client numbers it.</param>
/// <param name="Dorvask">Where the dead of Dorvask rise.</param>
/// <param name="IsForEvents">No road leads there, and nobody begins a game there.</param>
/// <param name="Also">Zones that are like it but for their number.</param>
/// <param name="Summons">What an event brings into it, and takes away at its end.</param>
/// <param name="Land">The source of its land, without ".txt"; a zone without one has no walls.</param>
internal sealed record ZonePlan(
    ushort Number, byte Rules, Weather[] Weathers, Spot Dorvask, Spot Vantiel, ZonePlan.Ferry[] Ferries, CreaturePlace[] Creatures,
    string? Land = null, int Side = 1024, bool IsForEvents = false, ushort[]? Also = null, CreaturePlace[]? Summons = null)
{
    private const byte Peace = 0, Chaos = 2, Siege = 6;

    // So far from a zone's edge clients let nobody take a step.
    private const float Border = 30;

    public bool NationsFight => Rules is not (Peace or Siege);

    public bool EverybodyFights => Rules == Chaos;

    public bool Contains(Spot place) => place.X < Side && place.Z < Side;

    /// <summary>Whether a player can walk at a place, as far as the zone's edge matters.</summary>
    public bool IsWalkable(Spot place) => Math.Min(place.X, place.Z) >= Border && Math.Max(place.X, place.Z) <= Side - Border;

    public Spot HomeOf(int nation) => nation == 1 ? Dorvask : Vantiel;

    /// <summary>A crossing from this zone.</summary>
    /// <param name="From">The prototypes of the ferrymen who offer it.</param>
    internal sealed record Ferry(short[] From, string Name, string About, uint Fee, ushort Zone, Spot To);
}
