namespace Velquor.Practice.Server;

/// <summary>A character's place in a list of the daily ranking.</summary>
/// <param name="Day">When its player last looked.</param>
/// <param name="Before">The place on the day on which he had looked before.</param>
internal sealed record DailyPlace(DateOnly Day, int Place, int Before);
