namespace Velquor.Practice.Server;

/// <summary>Where the nations fight, a player's death costs him national points and brings some to who killed him, and to that one's party.</summary>
[JoinsWorld]
internal sealed class WarPoints
{
    private const uint Won = 50, Lost = 25;

    public WarPoints(GameWorld world)
    {
        var points = new ClanPoints(world);
        world.Fights.Died += (fallen, killer) =>
        {
            if (fallen is not Visitor loser || killer.Player is not { } winner || loser.Nation == winner.Nation || !loser.Zone.Plan.NationsFight)
                return;
            var sharers = world.Parties.Sharers(winner);
            sharers.ForEach(sharer => points.Award(sharer, Won / (uint)sharers.Count * (uint)world.Premiums.PercentOf(Premiums.ForWar, sharer) / 100));
            points.Take(loser, Lost);
        };
    }
}
