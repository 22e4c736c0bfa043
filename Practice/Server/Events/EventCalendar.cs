namespace Velquor.Practice.Server;

/// <summary>Starts the events that <see cref="EventSchedule"/> tells of, when somebody is there who may take part, and gives notice of them in good time.</summary>
internal sealed class EventCalendar
{
    public const int MinutesOfNotice = 5;

    // The calendar's clock may also have leapt, or the machine slept: what was missed then is over.
    private const int LongestLookBack = 2;

    private readonly GameWorld _world;
    private readonly TimeProvider _clock;
    private DateTime _seen;

    public EventCalendar(GameWorld world, TimeProvider clock)
    {
        _world = world;
        _clock = clock;
        _seen = clock.GetLocalNow().DateTime;
        world.Ticked += Tick;
    }

    private void Tick()
    {
        var (now, seen) = (_clock.GetLocalNow().DateTime, _seen);
        if (now.Minute == seen.Minute)
            return;
        _seen = now;
        if (seen < now.AddMinutes(-LongestLookBack))
            seen = now.AddMinutes(-LongestLookBack);
        foreach (var happening in _world.Notices.Plan.Events)
        {
            if (_world.Players.InWorld.FirstOrDefault(player => player.Peer != null && player.Character.Level >= happening.Level) is not { } player)
                continue;
            if (happening.Notice is { } notice && happening.After(seen.AddMinutes(MinutesOfNotice)) <= now.AddMinutes(MinutesOfNotice))
                Shouts.Proclaim(_world, notice);
            if (happening.After(seen) <= now)
                _world.Events.Start(player, happening.Starts);
        }
    }
}
