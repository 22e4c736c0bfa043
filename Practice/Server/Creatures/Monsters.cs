namespace Velquor.Practice.Server;

/// <summary>Puts the creatures into their zones, and has the monsters among them wander, fight and return after their death.</summary>
internal sealed class Monsters
{
    private const ushort FirstId = 10001, LastId = 32767;

    // The client takes about this long for whatever step it is told of.
    private const float StepSeconds = 1.5f;
    private const float WalkSpeed = 1.2f, RunSpeed = 3.6f;
    private const float WanderWithin = 3;

    // From its home. A bow reaches nearly 30, and whoever shot from beyond this would see each wound close at once.
    private const float ChaseWithin = 35;

    // It bites from farther than some blades reach.
    private const float LeastReach = 2.4f, ReachBeyondPlace = 0.4f;

    // It leaves its place only when its enemy has gone on, or come nearer, by more than this.
    private const float Patience = 0.2f, PatienceWithGuests = 0.15f;

    private const double SecondsBetweenBlows = 1.8, ShortestRest = 4, LongestRest = 12;

    // In degrees, the straight way first
    private static readonly float[] s_detours = [0, 25, -25, 50, -50, 75, -75, 100, -100];

    private readonly GameWorld _world;
    private ushort _lastId = LastId;

    public Monsters(GameWorld world)
    {
        _world = world;
        world.Travel.CarriedOff += Forget;
    }

    /// <param name="breed">When it is not as its prototype says.</param>
    public Creature Spawn(Zone zone, CreaturePlace place, Breed? breed = null)
    {
        var creature = new Creature(place, breed ?? _world.Realm.Breeds[place.Prototype]) { Id = FreeId(), Zone = zone, NextStep = _world.Now + Rest() };
        zone.Creatures.Add(creature);
        zone.Tell(Surroundings.Entering(creature));
        return creature;
    }

    /// <summary>Takes all away that belong to some places, the dead among them.</summary>
    public void Dismiss(Zone zone, IReadOnlyCollection<CreaturePlace> places)
    {
        foreach (var creature in zone.Creatures.Where(creature => places.Contains(creature.Origin)).ToList())
            Dismiss(creature);
    }

    public void Dismiss(Creature creature)
    {
        if (creature.Zone.Creatures.Remove(creature))
            creature.Zone.Tell(Surroundings.Leaving(creature));
    }

    public void Bury(Creature monster)
    {
        monster.Enemy = null;
        monster.NextStep = _world.Now + monster.Breed.SecondsToReturn;
    }

    public void Tick(Zone zone, float seconds)
    {
        // Backwards, because one that returns goes to the end of the list.
        for (var i = zone.Creatures.Count - 1; i >= 0; i--)
        {
            var creature = zone.Creatures[i];
            if (!creature.Breed.IsMonster)
                continue;
            if (creature.IsAlive)
                Live(creature, seconds);
            else if (_world.Now >= creature.NextStep)
                Replace(creature);
        }
    }

    private void Live(Creature monster, float seconds)
    {
        Walk(monster, seconds);
        if (monster.Skills.IsStunned)
            return;
        var hasLost = monster.Enemy is { } fled && !(monster.Attackers.Contains(fled) && IsWithinChase(monster, fled));
        if (hasLost)
            monster.Enemy = NextAttacker(monster);
        if (monster.Enemy == null && monster.Breed.Sight > 0 && Spied(monster) is { } prey)
            Provoke(monster, prey);
        if (hasLost && monster.Enemy == null)
        {
            monster.Attackers.Clear();
            _world.Fights.Heal(monster, monster.MaxHealth);
        }

        if (monster.Enemy is { } enemy)
            Fight(monster, _world.Pets.DefenderAgainst(monster, enemy));
        else if (_world.Now >= monster.NextStep)
            Wander(monster);
    }

    /// <summary>Turns a monster against a player. One that has an enemy does so when it has lost that one.</summary>
    public void Provoke(Creature monster, Visitor player)
    {
        if (!monster.Attackers.Contains(player))
            monster.Attackers.Add(player);
        if (monster.Enemy != null)
            return;
        monster.Enemy = player;
        monster.NextStep = _world.Now;
    }

    /// <summary>Takes a creature further on its step.</summary>
    public static void Walk(Creature creature, float seconds) =>
        creature.Place = creature.Place.Towards(creature.Step.Goal, creature.Step.Speed * seconds);

    /// <summary>Whether nothing would stand between a monster at some place and another, who is no farther than that.</summary>
    public static bool Sees(Creature monster, Spot from, Fighter other, float within) =>
        from.DistanceTo(other.Place) <= within && monster.Zone.IsClear(from, other.Place);

    // Whoever is carried off is safe from those he fought, though he may arrive near enough for a chase.
    private static void Forget(Visitor player)
    {
        foreach (var creature in player.Zone.Creatures)
        {
            creature.Attackers.Remove(player);
            creature.Skills.Doses.RemoveAll(lasting => lasting.Caster.Player == player); // his poison, or his pet's, would remind them
        }
    }

    // A party goes on when one of it has fallen.
    private static Visitor? NextAttacker(Creature monster) => monster.Attackers.Find(player => IsWithinChase(monster, player));

    // A puppet only keeps its master's stall.
    private static Visitor? Spied(Creature monster) =>
        monster.Zone.Players.Find(player => player.Master == null && Sees(monster, monster.Place, player, monster.Breed.Sight) && IsWithinChase(monster, player));

    private static bool IsWithinChase(Creature monster, Visitor player) =>
        player.IsAlive && monster.Zone.Players.Contains(player) && monster.Home.DistanceTo(player.Place) < ChaseWithin;

    private void Fight(Creature monster, Fighter enemy)
    {
        var kept = KeptFrom(monster, enemy);
        var isInReach = Sees(monster, monster.Place, enemy, Math.Max(LeastReach, kept + ReachBeyondPlace));
        if (_world.Now >= monster.NextStep && !IsWellPlaced(monster, enemy, kept))
            Step(monster, PlaceBeside(monster, enemy, kept), RunSpeed);
        if (!isInReach || _world.Now < monster.NextBlow)
            return;
        monster.NextBlow = _world.Now + SecondsBetweenBlows;
        _world.Fights.Strike(monster, enemy);
    }

    /// <summary>How far a monster stays from its enemy: so that its blow just meets him, and he can answer it with the shortest blade, or with his fists.</summary>
    private static float KeptFrom(Creature monster, Fighter enemy)
    {
        const float HalfBody = 0.3f, ShortestBlade = 0.6f, Between = 0.5f, Share = 0.4f;
        var lunge = LungeOf(monster);
        var ofFists = Between + Share * lunge; // he measures from the edges of both bodies
        var isArmed = enemy is not Visitor { Character.Items: var worn } || worn.ContainsKey(WornSlot.RightHand) || worn.ContainsKey(WornSlot.LeftHand);
        return Math.Min(lunge + HalfBody, isArmed ? ofFists + ShortestBlade : ofFists);
    }

    private static float LungeOf(Creature monster) => monster.Breed.Lunge * monster.Breed.Size / 100;

    private static bool IsWellPlaced(Creature monster, Fighter enemy, float kept) =>
        Sees(monster, monster.Step.Goal, enemy, kept + Patience)
        && monster.Step.Goal.DistanceTo(enemy.Place) >= kept - PatienceWithGuests && HasElbowroom(monster, monster.Step.Goal);

    // Where it comes from, or as little aside of that as the others leave it room. One that stands on its enemy's very spot goes back to its home's side.
    private static Spot PlaceBeside(Creature monster, Fighter enemy, float kept)
    {
        var from = monster.DistanceTo(enemy) > 0.1f ? monster.Place : monster.Home.DistanceTo(enemy.Place) > 0.1f ? monster.Home : enemy.Place with { Z = enemy.Place.Z - 1 };
        var share = kept / from.DistanceTo(enemy.Place);
        var straight = new Spot(float.Lerp(enemy.Place.X, from.X, share), float.Lerp(enemy.Place.Z, from.Z, share));
        foreach (var degrees in s_detours)
        {
            var beside = straight.TurnedAbout(enemy.Place, degrees);
            if (HasElbowroom(monster, beside) && monster.Zone.IsClear(beside, enemy.Place))
                return beside;
        }
        return straight;
    }

    // Whether no other fights there, or is on its way there.
    private static bool HasElbowroom(Creature monster, Spot place)
    {
        const float Share = 0.8f;
        foreach (var other in monster.Zone.Creatures)
        {
            if (other != monster && other.Enemy != null && other.IsAlive
                && other.Step.Goal.DistanceTo(place) < Share * Math.Max(LungeOf(monster), LungeOf(other)))
                return false;
        }
        return true;
    }

    private void Wander(Creature monster)
    {
        if (monster.Place.DistanceTo(monster.Home) > 2 * WanderWithin)
        {
            Step(monster, monster.Home, RunSpeed);
            return;
        }
        var (sin, cos) = MathF.SinCos(_world.Dice.NextSingle() * MathF.Tau);
        Step(monster, new Spot(monster.Home.X + sin * WanderWithin, monster.Home.Z + cos * WanderWithin), WalkSpeed);
        monster.NextStep += Rest();
    }

    /// <summary>Has a creature take a step, and tells its zone.</summary>
    public void Step(Creature monster, Spot towards, float speed)
    {
        speed *= monster.Skills.Speed;
        var goal = AroundWalls(monster, monster.Place.Towards(towards, speed * StepSeconds));
        monster.Step = (goal, monster.Place.DistanceTo(goal) / StepSeconds);
        monster.NextStep = _world.Now + StepSeconds;
        monster.Zone.Tell(
            PacketWriter.Of(Packets.WIZ_NPC_MOVE).U8(0).U32(monster.Id).U16(goal.TenthsX).U16(goal.TenthsZ).U16(0).U16((ushort)(speed * 10)));
    }

    // It looks for no path: it turns aside until a step is free, and stays where none is.
    private static Spot AroundWalls(Creature monster, Spot goal) => s_detours
        .Select(degrees => goal.TurnedAbout(monster.Place, degrees))
        .FirstOrDefault(aside => monster.Zone.IsClear(monster.Place, aside, Zone.KeptFromWalls), monster.Place);

    // The body stays beside its successor while its box holds something: the client takes both away together.
    private void Replace(Creature dead)
    {
        if (!dead.IsReplaced && !dead.Breed.IsUnique)
            Spawn(dead.Zone, dead.Origin, dead.Breed);
        dead.IsReplaced = true;
        if (_world.Loot.LiesAt(dead))
            return;
        dead.Zone.Creatures.Remove(dead);
        dead.Zone.Tell(Surroundings.Leaving(dead));
    }

    private double Rest() => double.Lerp(ShortestRest, LongestRest, _world.Dice.NextDouble());

    /// <summary>A number for a new creature.</summary>
    public ushort FreeId()
    {
        do
            _lastId = _lastId == LastId ? FirstId : (ushort)(_lastId + 1);
        while (_world.Zones.Any(zone => zone.Find(_lastId) != null));
        return _lastId;
    }
}
