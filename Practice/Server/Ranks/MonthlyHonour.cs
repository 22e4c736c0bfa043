namespace Velquor.Practice.Server;

/// <summary>The national points that a character has won in a month, less those that enemies have taken from it.</summary>
/// <param name="Month">Its first day.</param>
internal sealed record MonthlyHonour(DateOnly Month, uint Points)
{
    public static MonthlyHonour In(DateTime time, uint points) => new(new DateOnly(time.Year, time.Month, 1), points);

    /// <summary>What a character has won in the month of a moment.</summary>
    public static uint Of(Character character, DateTime time) =>
        character.HonourOfMonth is { } won && won == In(time, won.Points) ? won.Points : 0;
}
