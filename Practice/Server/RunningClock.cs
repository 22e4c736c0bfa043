namespace Velquor.Practice.Server;

/// <summary>The clock of a server that runs. Its timestamps never go back, and leave out the time in which the machine slept.</summary>
internal sealed class RunningClock(TimeProvider machine) : TimeProvider
{
    // Between two polls lie milliseconds.
    private static readonly TimeSpan s_longestPoll = TimeSpan.FromSeconds(5);

    private long _last = machine.GetTimestamp(), _running;

    public override long TimestampFrequency => machine.TimestampFrequency;

    public override TimeZoneInfo LocalTimeZone => machine.LocalTimeZone;

    public override DateTimeOffset GetUtcNow() => machine.GetUtcNow();

    public override long GetTimestamp()
    {
        var now = machine.GetTimestamp();
        var passed = machine.GetElapsedTime(_last, now);
        if (passed > TimeSpan.Zero && passed < s_longestPoll)
            _running += now - _last;
        _last = now;
        return _running;
    }
}
