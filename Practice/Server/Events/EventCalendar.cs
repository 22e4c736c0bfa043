namespace Velquor.Practice.Server;

/// <summary>Starts the events that <see cref="EventSchedule"/> tells of, when somebody is there who may take part.</summary>
internal sealed class EventCalendar
{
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
        foreach (var happening in _world.Notices.Plan.Events)
        {
            var isDue = (happening.Days >> (int)now.DayOfWeek & 1) != 0 && happening.Times.Any(time => now.Date + time.ToTimeSpan() is var start && start > seen && start <= now);
            if (isDue && _world.Players.InWorld.FirstOrDefault(player => player.Peer != null && player.Character.Level >= happening.Level) is { } player)
                _world.Events.Start(player, happening.Starts);
        }
    }
}
