/*
 * Plays one character with iterators that send messages and yield the seconds to wait. Tick
 * resumes _script once the world's clock reaches _goesOnAt, and swaps in Rise or Duel when the
 * character has died or got an opponent. Both lead back into Life, which is Day without orders and
 * Serve with them. The scripts learn what came of their messages from Visitor, which they read
 * again before they act. A loop in a script has to yield, or Tick would not return.
 */
namespace Velquor.Practice.Server;

/// <summary>Plays one character, by sending what a client would. A script yields the seconds until it goes on.</summary>
internal sealed partial class Resident
{
    private const byte Loaded = 1, Entered = 2;
    private const byte Posture = 1, Standing = 1, Sitting = 2;
    private const byte InTown = 1;
    private const byte Moving = 1, MovingOn = 3;
    private const float WalkSpeed = 1.5f, StepSeconds = 0.1f, LongestStepSeconds = 0.5f;
    private const float HuntsWithin = 16, StrikesFrom = 1.8f, CastsFrom = 9;
    private const double NextTick = 0, SecondsDead = 8, SecondsOfAFlight = 0.6, ShortestRest = 3, LongestRest = 12;
    private const double LongestHunt = 60, LongestWait = 90, SecondsBetweenLooks = 1;

    private readonly GameWorld _world;
    private readonly MessageTable _messages;
    private readonly ResidentPlan _plan;
    private readonly Orders? _orders;
    private IEnumerator<double> _script;
    private double _goesOnAt;
    /// <summary>
    /// Both mark what Tick has already reacted to, so that a death or a duel swaps the script once
    /// and not at every tick.
    /// </summary>
    private bool _isDead, _duels;
    private bool _isTrading;

    public Resident(GameWorld world, MessageTable messages, Visitor visitor, ResidentPlan plan, Orders? orders = null)
    {
        _world = world;
        _messages = messages;
        Visitor = visitor;
        _plan = plan;
        _orders = orders;
        Send(PacketWriter.Of(Packets.WIZ_GAMESTART).U8(Loaded).Text8(plan.Name));
        if (orders?.Clan is { } clan)
            visitor.Clan = clan;
        Send(PacketWriter.Of(Packets.WIZ_GAMESTART).U8(Entered).Text8(plan.Name));
        _script = Life.GetEnumerator();
    }

    public Visitor Visitor { get; }

    /// <summary>
    /// While it trades or is not playing, the script stands still but _goesOnAt does not move, so a
    /// pause that ran out meanwhile ends at the first tick afterwards.
    /// </summary>
    public void Tick()
    {
        // A guest who is sent to another zone has no client that would load it.
        if (Visitor.Stage != Stage.Playing || WaitsForTrade())
            return;
        if (!Visitor.IsAlive && !_isDead)
        {
            _isDead = true;
            _script = Rise().Concat(Life).GetEnumerator();
            _goesOnAt = 0;
        }
        if (Visitor.Opponent != null && !_duels)
            (_script, _goesOnAt) = (Duel().Concat(Life).GetEnumerator(), 0);
        _duels = Visitor.Opponent != null;
        // One MoveNext runs the script to its next yield, and the pause counts from then: a yield
        // of 8 at time 100 goes on at 108, a yield of 0 at the next tick.
        if (_world.Now >= _goesOnAt && _script.MoveNext())
            _goesOnAt = _world.Now + _script.Current;
    }

    private IEnumerable<double> Life => _orders == null ? Day() : Serve(_orders);

    private bool WaitsForTrade()
    {
        var wasTrading = _isTrading;
        _isTrading = _world.Trades.SideOf(Visitor) != null;
        if (_isTrading && !wasTrading)
            Stop();
        return _isTrading;
    }

    /// <summary>
    /// With a way of A, B, C it walks to C, works, walks back to A and sits. Concat starts each
    /// part only when the one before has ended, so Hunt looks for prey on arrival.
    /// </summary>
    private IEnumerable<double> Day()
    {
        while (true)
        {
            foreach (var pause in Walk(_plan.Way).Concat(Work()).Concat(Walk(Enumerable.Reverse(_plan.Way))).Concat(Sit()))
                yield return pause;
        }
    }

    /// <summary>
    /// Clearing _isDead lets Tick notice the next death. If the character is still dead after the
    /// request, Tick starts another Rise, so the request is repeated after the same wait.
    /// </summary>
    private IEnumerable<double> Rise()
    {
        yield return _orders?.SecondsDead ?? SecondsDead;
        Send(PacketWriter.Of(Packets.WIZ_REGENE).U8(InTown));
        _isDead = false;
    }

    private IEnumerable<double> Sit()
    {
        Send(PacketWriter.Of(Packets.WIZ_STATE_CHANGE).U8(Posture).U32(Sitting));
        yield return Rest();
        Send(PacketWriter.Of(Packets.WIZ_STATE_CHANGE).U8(Posture).U32(Standing));
        yield return ShortestRest;
    }

    private IEnumerable<double> Walk(IEnumerable<Spot> way)
    {
        foreach (var pause in way.SelectMany(goal => Approach(() => goal, StepSeconds)))
            yield return pause;
        Stop();
    }

    /// <summary>
    /// The goal is a function because prey and opponents move: it is asked again at each step.
    /// Nothing is yielded if the goal is already near.
    /// </summary>
    private IEnumerable<double> Approach(Func<Spot> goal, float within)
    {
        // The place is kept here, because the world rounds it to tenths.
        var place = Visitor.Place;
        var then = _world.Now;
        var flags = Moving;
        while (!IsNear(place, goal(), within))
        {
            // The step grows with the time since the last one: 0.1 seconds give 0.15, but 2
            // seconds count as 0.5 and give 0.75, so a late tick causes no leap.
            place = place.Towards(goal(), WalkSpeed * (float)Math.Clamp(_world.Now - then, 0, LongestStepSeconds));
            SendMove(place, place.Towards(goal(), WalkSpeed * StepSeconds), WalkSpeed, flags);
            (then, flags) = (_world.Now, MovingOn);
            yield return NextTick;
        }
    }

    // It walks straight on, also through walls and tents. In there it would strike at those who cannot strike back.
    private bool IsNear(Spot place, Spot goal, float within) =>
        place.DistanceTo(goal) <= within && Visitor.Zone.IsClear(place, goal) && Visitor.Zone.IsClear(goal, place);

    private IEnumerable<double> Work()
    {
        var skill = _world.Realm.Skills[_plan.Skill];
        var work = _plan.Hunts ? Hunt(skill) : skill != null ? Cast(skill, Visitor) : [];
        foreach (var pause in work)
            yield return pause;
        yield return Rest();
    }

    // Two residents hunt in one place, so one who finds it taken waits for its turn: else it may come at the wrong time again and again.
    private IEnumerable<double> Hunt(Skill? skill)
    {
        var prey = Prey();
        for (var end = _world.Now + LongestWait; prey == null && _world.Now < end; prey = Prey())
            yield return SecondsBetweenLooks;
        // Without prey after 90 seconds the loop is skipped, as null does not match. The 60
        // seconds are checked only between rounds, so an approach under way is finished first.
        for (var end = _world.Now + LongestHunt; prey is { IsAlive: true } && _world.Now < end;)
        {
            // Decided anew each round, because mana runs out: it sets both the distance, 9 or 1.8,
            // and what is done from there.
            var casts = skill != null && Visitor.Mana >= skill.Mana;
            foreach (var pause in Approach(() => prey.Place, casts ? CastsFrom : StrikesFrom))
                yield return pause;
            Stop();
            if (prey.Attackers.Exists(other => !other.IsResident))
                break; // a player has come to it meanwhile, and it is his
            foreach (var pause in casts ? Cast(skill!, prey) : Strike(prey))
                yield return pause;
        }
    }

    // It leaves a monster alone that somebody else is fighting, and hunts only where none is missing: players need the others.
    private Creature? Prey()
    {
        // Dead creatures stay in this list on purpose of the check below: if one of five is dead
        // or fights another, the answer is null. An empty list gives null too, through MinBy.
        var near = Visitor.Zone.Creatures
            .Where(creature => creature is { Breed.IsMonster: true, IsReplaced: false } && Visitor.DistanceTo(creature) < HuntsWithin).ToList();
        return near.TrueForAll(creature => creature.IsAlive && (creature.Enemy ?? Visitor) == Visitor) ? near.MinBy(Visitor.DistanceTo) : null;
    }

    private IEnumerable<double> Duel()
    {
        Stop();
        Send(PacketWriter.Of(Packets.WIZ_STATE_CHANGE).U8(Posture).U32(Standing));
        yield return ShortestRest;
        while (Visitor.Opponent is { } opponent)
        {
            // If the opponent is gone during the approach, its own place becomes the goal, which
            // ends the walk.
            foreach (var pause in Approach(() => Visitor.Opponent?.Place ?? Visitor.Place, StrikesFrom))
                yield return pause;
            Stop();
            foreach (var pause in Strike(opponent))
                yield return pause;
        }
    }

    private IEnumerable<double> Strike(Fighter target)
    {
        var interval = Visitor.Values.Interval;
        Send(PacketWriter.Of(Packets.WIZ_ATTACK).U8(1).U8(1).U32(target.Id).I16((short)(interval * 100)).I16((short)(Visitor.DistanceTo(target) * 10)).U16(0));
        yield return interval;
    }

    /// <summary>
    /// A skill without cast time or missiles skips those messages and their waits, and sends the
    /// effect alone. The last yield holds back the next action until the recast time is over.
    /// </summary>
    private IEnumerable<double> Cast(Skill skill, Fighter target)
    {
        var use = new MagicRecord(skill.Id, Visitor.Id, target.Id);
        if (skill.CastTime > 0)
        {
            Send(use.Write(Packets.MAGIC_CASTING));
            yield return skill.CastTime;
        }
        if (skill.Missiles > 0)
        {
            Send(use.Write(Packets.MAGIC_FLYING));
            yield return SecondsOfAFlight;
        }
        Send(use.Write(Packets.MAGIC_EFFECTING));
        if (skill.Missiles > 0)
            Send((use with { Data3 = MagicRecord.FlightEnded }).Write(Packets.MAGIC_FAIL));
        yield return skill.RecastTime;
    }

    private double Rest() => double.Lerp(ShortestRest, LongestRest, _world.Dice.NextDouble());

    private void Stop() => SendMove(Visitor.Place, Visitor.Place, 0, 0);

    private void SendMove(Spot place, Spot next, float speed, byte flags) => Send(PacketWriter.Of(Packets.WIZ_MOVE)
        .U16(next.TenthsX).U16(next.TenthsZ).U16(0).I16((short)(speed * 10)).U8(flags).U16(place.TenthsX).U16(place.TenthsZ).U16(0));

    private void Send(PacketWriter message) => _messages.Take(Visitor, message.ToArray());
}
