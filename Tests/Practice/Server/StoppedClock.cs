/*
 * Draws the time of day and the timestamps from one settable Now, so both stand still until a test
 * moves it.
 */
namespace Velquor.Tests.Practice;

/// <summary>A clock that the test moves.</summary>
internal sealed class StoppedClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2025, 3, 9, 17, 45, 0, TimeSpan.Zero);

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    /// <summary>
    /// GetTimestamp counts in ticks, so the frequency must as well.
    /// </summary>
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => Now;

    public override long GetTimestamp() => Now.Ticks;
}
