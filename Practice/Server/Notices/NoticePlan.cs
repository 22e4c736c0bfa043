namespace Velquor.Practice.Server;

/// <summary>What the realm has to announce, as notices.json has it.</summary>
internal sealed class NoticePlan
{
    /// <summary>For the information window of those who enter, by language.</summary>
    public required Dictionary<string, string> Greeting { get; init; }

    /// <summary>For the notice window. One that begins with "EN:" or "TR:" shows only in that language.</summary>
    public required string[] Lines { get; init; }

    public required string Banner { get; init; }

    public required string War { get; init; }

    /// <summary>The hours of each kind of premium that an account gets at its first entry. The first is in use.</summary>
    public required Dictionary<byte, int> TrialPremiums { get; init; }

    public required WeeklyEvent[] Events { get; init; }

    /// <param name="Starts">The word of the event that begins then.</param>
    /// <param name="Days">A bit for each, the lowest for Sunday.</param>
    /// <param name="Level">The lowest that may take part.</param>
    /// <param name="Notice">What all are told some minutes before.</param>
    internal sealed record WeeklyEvent(string Name, string Starts, byte Days, TimeOnly[] Times, byte Level, string? Notice = null)
    {
        /// <summary>The first time it begins after a moment.</summary>
        public DateTime? After(DateTime moment) => (
            from day in Enumerable.Range(0, 8).Select(days => moment.Date.AddDays(days))
            where (Days >> (int)day.DayOfWeek & 1) != 0
            from time in Times
            let start = day + time.ToTimeSpan()
            where start > moment
            orderby start
            select (DateTime?)start).FirstOrDefault();
    }
}
