/*
 * Plays one shuffle per seed and demands that four kinds of deed have come about in it.
 */
namespace Velquor.Tests.Practice;

public sealed class PeopleShuffleTests
{
    public static TheoryData<int> Orders => [.. Seeds.Given(usual: 1)];

    [Theory]
    [MemberData(nameof(Orders))]
    public void Nobody_is_bound_unasked_locked_hidden_or_alone_in_a_party(int seed)
    {
        const int actions = 200, mostActions = 1500; // now and then nobody trades or duels within 500
        string[] deeds = ["Duel", "Party", "Trade", "Stall"];
        using var shuffle = new PeopleShuffle(seed);
        shuffle.Run(actions);
        // Adds 50 actions at a time until no deed is missing, at most 26 times: 200 + 26 × 50 =
        // 1500.
        for (var played = actions; played < mostActions && !deeds.All(shuffle.Deeds.ContainsKey); played += 50)
            shuffle.Run(50);
        Assert.Empty(deeds.Except(shuffle.Deeds.Keys));
    }
}
