namespace Velquor.Practice.Server;

/// <summary>A class is its nation times 100 and a number: 1 to 4 to begin with, then two more for each of those from 5 on.</summary>
internal static class Classes
{
    private const int FirstLater = 5;

    public static bool IsBeginner(int job) => job % 100 < FirstLater;

    public static bool IsMaster(int job) => !IsBeginner(job) && job % 2 == 0;

    /// <summary>The class that a character of this one began with.</summary>
    public static int First(int job) => IsBeginner(job) ? job : job / 100 * 100 + 1 + (job % 100 - FirstLater) / 2;

    /// <summary>The class after one that is no master's.</summary>
    public static int Next(int job) => IsBeginner(job) ? job / 100 * 100 + FirstLater + 2 * (job % 100 - 1) : job + 1;
}
