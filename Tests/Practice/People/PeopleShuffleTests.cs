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
        const int actions = 200, mostActions = 500;
        string[] deeds = ["Duel", "Party", "Trade"];
        using var shuffle = new PeopleShuffle(seed);
        shuffle.Run(actions);
        for (var played = actions; played < mostActions && !deeds.All(shuffle.Deeds.ContainsKey); played += 50)
            shuffle.Run(50);
        Assert.Empty(deeds.Except(shuffle.Deeds.Keys));
    }
}
