namespace Velquor.Practice.Server;

// What the residents do in it: they take the altar, hunt its bearer, guard their own, and fight whoever comes near.
internal sealed partial class BorderBattle
{
    private const float Sight = 9, HuntsWithin = 30, NearAltar = 4, LeftToPlayers = 20;
    private const double Patience = 12;

    // Since when the residents of each nation leave the altar to a player.
    private readonly double?[] _patientSince = new double?[2];

    protected override Orders Orders => new(FoeOf, WayOf);

    private Fighter? FoeOf(Visitor resident)
    {
        if (resident == _bearer || resident == _taker?.Who)
            return null;
        if (_bearer is { } bearer && Orders.Nearest(resident, [bearer], HuntsWithin) is { } thief)
            return thief;
        if (Orders.Nearest(resident, Zone.Players, Sight) is { } foe)
            return foe;
        if (_taker == null && Altar is { IsOpen: true } altar && resident.DistanceTo(altar) <= NearAltar && !IsForPlayer(resident, altar))
            Begin(resident);
        return null;
    }

    // They leave the glory to a player of their nation who has come along, but not for long: he may be too weak for it, or only look on.
    private bool IsForPlayer(Visitor resident, Creature altar)
    {
        ref var since = ref _patientSince[resident.Nation - 1];
        if (!Zone.Players.Exists(player =>
            player is { Peer: not null, IsAlive: true } && player.Nation == resident.Nation && player.DistanceTo(altar) <= LeftToPlayers))
        {
            since = null;
            return false;
        }
        since ??= _world.Now;
        return _world.Now - since < Patience;
    }

    private (Spot, float) WayOf(Visitor resident)
    {
        if (resident == _bearer)
            return (Zone.Plan.HomeOf(resident.Nation), Orders.Burdened);
        return resident == _taker?.Who ? (resident.Place, 0) : (Orders.Beside(resident, _bearer?.Place ?? Altar?.Place ?? resident.Place), Orders.Run);
    }
}
