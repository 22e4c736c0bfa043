using System.Globalization;

namespace Velquor.Tests.Practice;

/// <summary>The orders that a shuffle plays: the usual one, or what the variable SEEDS lists, as in "SEEDS=1,2,3 ./test ItemShuffle".</summary>
internal static class Seeds
{
    public static IEnumerable<int> Given(int usual) =>
        Environment.GetEnvironmentVariable("SEEDS")?.Split(',').Select(seed => int.Parse(seed, CultureInfo.InvariantCulture)) ?? [usual];
}
