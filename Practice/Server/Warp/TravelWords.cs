/*
 * Registers +goto and +zone with the world's TryingWords; each handler returns false and moves
 * nobody when its numbers do not fit, and otherwise leaves the move to Travel.Send.
 */
namespace Velquor.Practice.Server;

/// <summary>The words that take a player to a place or into another zone.</summary>
[JoinsWorld]
internal sealed class TravelWords
{
    private readonly GameWorld _world;

    public TravelWords(GameWorld world)
    {
        _world = world;
        world.TryingWords.Add(
            new("+goto", "X Z (within this zone) / X Z (bu bölgede)", GoTo),
            new("+zone", string.Join(" | ", world.Zones.Select(zone => zone.Number)), ChangeZone));
    }

    private bool GoTo(Visitor visitor, int[] numbers)
    {
        if (numbers is not [var x, var z] || !visitor.Zone.Plan.Contains(new Spot(x, z)))
            return false;
        // The zone stays the same, so Send only makes a jump and the client loads nothing.
        _world.Travel.Send(visitor, visitor.Zone, new Spot(x, z));
        return true;
    }

    private bool ChangeZone(Visitor visitor, int[] numbers)
    {
        if (numbers is not [var number] || _world.ZoneOf(number) is not { } zone)
            return false;
        // ZoneOf gives the first room of a number, so a player already there merely jumps to its
        // nation's home.
        _world.Travel.Send(visitor, zone, zone.Plan.HomeOf(visitor.Nation));
        return true;
    }
}
