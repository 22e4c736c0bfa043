namespace Velquor.Practice.Server;

// In an event.
internal sealed partial class Resident
{
    private const float AtPost = 0.6f, FromFoe = 1.6f;
    private const double SecondsOnWatch = 0.4;

    // It looks again before every step and every blow, for in a fight all changes.
    private IEnumerable<double> Serve(Orders orders)
    {
        var skill = _world.Realm.Skills[_plan.Skill];
        var isRunning = false;
        while (true)
        {
            var foe = orders.Foe(Visitor);
            Visitor.TargetId = foe?.Id ?? 0;
            var spell = foe != null && skill != null && Visitor.Mana >= skill.Mana ? skill : null;
            var (goal, speed) = foe != null ? (Orders.Beside(Visitor, foe.Place, FromFoe), Orders.Run) : orders.Way(Visitor);
            if (Visitor.Place.DistanceTo(goal) > (spell != null ? CastsFrom : AtPost))
            {
                var place = Visitor.Place.Towards(goal, speed * StepSeconds);
                SendMove(place, place.Towards(goal, speed * StepSeconds), speed, isRunning ? MovingOn : Moving);
                isRunning = true;
                yield return StepSeconds;
                continue;
            }
            if (isRunning)
                Stop();
            isRunning = false;
            if (foe == null)
                yield return SecondsOnWatch;
            foreach (var pause in foe == null ? [] : spell != null ? Cast(spell, foe) : Strike(foe))
                yield return pause;
        }
    }
}
