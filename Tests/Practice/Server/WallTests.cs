/*
 * Compares the server's simple map of walls with the world of a whole client, and watches what its
 * monsters make of walls and gates. Each test steps or queries a WholeClient that has its server
 * with it, so both sides can be asked about the same spot. Zone.IsClear is the server's answer to
 * whether a straight way is free. The gate tests first find the hero safe behind a closed gate and
 * then open it, to show that the gate alone made the difference.
 */
using Velquor.Practice.Server;
using static Velquor.Core.CGameBase;

namespace Velquor.Tests.Practice;

/// <summary>The walls that the server keeps its monsters from.</summary>
public sealed class WallTests : IDisposable
{
    private const short OldPike = 108, Gate = 14001;

    /// <summary>
    /// xunit makes a new instance of the class for each test, so each has a client and a server of
    /// its own.
    /// </summary>
    private readonly WholeClient _client = new WholeClient().Start();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void They_stand_where_the_client_runs_into_them()
    {
        _client.EnterWorld();
        var (zone, random) = (_client.OnServer.Zone, new Random(3));
        var (walls, differences) = (0, 0);

        // Among the houses of the village, where no trees are sown
        for (var i = 0; i < 3000; i++)
        {
            var start = new Spot(783 + 34 * random.NextSingle(), 572 + 60 * random.NextSingle());
            // The end lies 3 away from the start, in a random direction of whole degrees.
            var to = (start with { Z = start.Z + 3 }).TurnedAbout(start, random.Next(360));
            var knee = new __Vector3(start.X, ACT_WORLD!.GetHeightWithTerrain(start.X, start.Z) + .5f, start.Z);
            // A third of a way of length 3 is a direction of length 1; the length is handed over
            // separately below.
            var way = new __Vector3(to.X - start.X, 0, to.Z - start.Z) * (1 / 3f);
            var isMet = ACT_WORLD.CheckCollisionWithShape(knee, way, 3);
            walls += isMet ? 1 : 0;
            // One side says blocked and the other says free, so equal values are a disagreement.
            differences += isMet == zone.IsClear(start, to, 0) ? 1 : 0;
        }

        // The server knows no heights, and the client has decks too.
        Assert.True(walls > 100 && differences < walls / 10, $"{differences} of {walls}");
    }

    [Fact]
    public void The_dead_rise_out_of_the_monsters_sight()
    {
        _client.EnterWorld();
        foreach (var zone in _client.Server.World.Zones.Where(static zone => !zone.Plan.IsForEvents))
        {
            foreach (var nation in new[] { 1, 2 })
                Assert.DoesNotContain(zone.Creatures, creature => creature.Breed.IsMonster && creature.Place.DistanceTo(zone.Plan.HomeOf(nation)) < 13);
        }
    }

    [Fact]
    public void Nothing_that_an_event_summons_starts_at_a_wall()
    {
        foreach (var zone in _client.Server.World.Zones)
        {
            var starts = (zone.Plan.Summons ?? []).Select(static place => new Spot(place.X, place.Z));
            // Looks in eight directions, 45 degrees apart, as far as monsters are kept from walls.
            Assert.All(starts, start => Assert.All(Enumerable.Range(0, 8), turn =>
                Assert.True(zone.IsClear(start, (start with { Z = start.Z + Zone.KeptFromWalls }).TurnedAbout(start, 45 * turn)), $"{zone.Number}: {start}")));
        }
    }

    [Fact]
    public void The_pike_waits_behind_the_closed_gate_and_comes_out_through_the_open_one()
    {
        _client.EnterWorld();
        var (world, hero) = (_client.Server.World, _client.OnServer);
        var wood = world.ZoneOf(71)!;
        var (pike, gate) = (First(OldPike), First(Gate));
        world.Travel.Send(hero, wood, new Spot(128, 140.8f));
        // The hero has to have arrived before the pike is set on him.
        _client.Until(() => hero.Stage == Stage.Playing);

        world.Monsters.Provoke(pike, hero);
        for (var frames = 0; frames < 600; frames++)
        {
            _client.Step();
            // LastFight is negative as long as the hero has not fought, so the pike has neither
            // passed the gate nor struck through it.
            Assert.True(pike.Place.Z > gate.Place.Z && hero.LastFight < 0);
        }

        world.Travel.Send(hero, wood, new Spot(128, 136));
        gate.IsOpen = true;
        for (var frames = 0; hero.LastFight < 0; frames++)
        {
            // Ends the loop with the pike's place in the message, should it get stuck.
            Assert.True(frames < 1800, $"It stays at {pike.Place}.");
            var before = pike.Place;
            _client.Step();
            // Checked for each step, as a look at the end alone would not show that it had cut
            // through a wall.
            Assert.True(wood.IsClear(before, pike.Place));
        }

        Creature First(short prototype) => wood.Creatures.First(creature => creature.Origin.Prototype == prototype);
    }

    [Fact]
    public void A_monster_casts_only_at_those_whom_no_closed_gate_hides()
    {
        _client.EnterWorld();
        var (world, hero, casts) = (_client.Server.World, _client.OnServer, 0);
        var wood = world.ZoneOf(71)!;
        // No other monster may cast, so that what the hero hears comes from the one spawned below.
        wood.Creatures.RemoveAll(static creature => creature.Breed.IsMonster);
        world.Travel.Send(hero, wood, new Spot(128, 138));
        _client.Until(() => hero.Stage == Stage.Playing);
        hero.Hears = packet => casts += packet is [Packets.WIZ_MAGIC_PROCESS, Packets.MAGIC_CASTING, ..] ? 1 : 0;

        world.Monsters.Provoke(world.Monsters.Spawn(wood, new CreaturePlace(Field.Wisp, 128, 146)), hero);
        // As long as the time allowed below with the gate open, so the silence is not just a slow
        // start.
        _client.Wait(4);
        Assert.Equal(0, casts);
        wood.Creatures.Single(static creature => creature.Origin.Prototype == Gate).IsOpen = true;
        _client.Within(4, () => casts > 0);
    }
}
