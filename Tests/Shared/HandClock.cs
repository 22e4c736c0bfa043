/*
 * Serves code that takes its timers from a TimeProvider. Each timer keeps its due time and stands
 * in a list shared with its clock; GoOn moves the time on, takes out the timers that have come due
 * and calls them on the caller's thread. The list is also the lock that guards the time.
 */
namespace Velquor.Tests;

/// <summary>A clock whose time goes on only when the test says so. Its timers strike then, so nobody has to wait for them.</summary>
internal sealed class HandClock : TimeProvider
{
    private readonly List<Timer> _timers = [];
    private TimeSpan _now;

    public void GoOn(TimeSpan time)
    {
        Timer[] due;
        lock (_timers)
        {
            _now += time;
            due = [.. _timers.Where(timer => timer.Due <= _now)];
            _timers.RemoveAll(due.Contains);
        }
        // The callbacks run outside the lock and from a copy, so one may set its timer again or
        // wait for a thread that does.
        Array.ForEach(due, static timer => timer.Strike());
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, () => callback(state));
        timer.Change(dueTime, period);
        return timer;
    }

    private sealed class Timer(HandClock clock, Action strike) : ITimer
    {
        public TimeSpan Due { get; private set; }

        public Action Strike { get; } = strike;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (clock._timers)
            {
                clock._timers.Remove(this);
                if (dueTime == Timeout.InfiniteTimeSpan)
                    return true;
                // A due time of zero also waits for the next GoOn.
                Due = clock._now + dueTime;
                clock._timers.Add(this);
            }
            return true;
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
