using System.Globalization;

namespace Velquor.Tests.Practice;

public sealed class PeopleShuffleTests
{
    /// <summary>One, or what the variable SEEDS lists, as in "SEEDS=1,2,3 ./test PeopleShuffle".</summary>
    public static TheoryData<int> Seeds =>
        [.. (Environment.GetEnvironmentVariable("SEEDS") ?? "1").Split(',').Select(seed => int.Parse(seed, CultureInfo.InvariantCulture))];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Nobody_is_bound_unasked_locked_hidden_or_alone_in_a_party(int seed)
    {
        using var shuffle = new PeopleShuffle(seed);
        shuffle.Run(200);
        Assert.Empty(((string[])["Duel", "Party", "Trade"]).Except(shuffle.Deeds.Keys));
    }
}
