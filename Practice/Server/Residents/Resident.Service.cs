namespace Velquor.Practice.Server;

// In an event.
internal sealed partial class Resident
{
    private const float AtPost = 0.6f, NearestBlow = 1.2f, BetweenBlows = 0.4f;
    private const int Ranks = 4;
    private const double SecondsOnWatch = 0.4;

    // Several who strike the same enemy stop at different distances, or they would stand inside each other.
    private float BlowsFrom => NearestBlow + Visitor.Id % Ranks * BetweenBlows;

    // It looks again before every step and every blow, for in a fight all changes.
    private IEnumerable<double> Serve(Orders orders)
    {
        var skill = _world.Realm.Skills[_plan.Skill];
        double? running = null;
        while (true)
        {
            var foe = orders.Foe(Visitor);
            Visitor.TargetId = foe?.Id ?? 0;
            var spell = foe != null && skill != null && Visitor.Mana >= skill.Mana ? skill : null;
            var (goal, speed) = foe != null ? (foe.Place, Orders.Run) : orders.Way(Visitor);
            if (foe == null ? Visitor.Place.DistanceTo(goal) > AtPost : !IsNear(Visitor.Place, goal, spell != null ? CastsFrom : BlowsFrom))
            {
                var seconds = running is { } since ? (float)Math.Clamp(_world.Now - since, 0, LongestStepSeconds) : StepSeconds;
                var place = Visitor.Place.Towards(goal, speed * seconds);
                SendMove(place, place.Towards(goal, speed * StepSeconds), speed, running == null ? Moving : MovingOn);
                running = _world.Now;
                yield return NextTick;
                continue;
            }
            if (running != null)
                Stop();
            running = null;
            if (foe == null)
                yield return SecondsOnWatch;
            foreach (var pause in foe == null ? [] : spell != null ? Cast(spell, foe) : Strike(foe))
                yield return pause;
        }
    }
}
