/*
 * Plays 12 rounds of HuntShuffle, 144 actions, for each seed on both sets; the seed is part of the
 * test case, so a failing order can be run again.
 */
namespace Velquor.Tests.Practice;

public sealed class HuntShuffleTests
{
    public static IEnumerable<TheoryDataRow<UiSet, int>> Orders =>
        from seed in Seeds.Given(usual: 1)
        from set in (UiSet[])[UiSet.PC, UiSet.Mobil]
        select new TheoryDataRow<UiSet, int>(set, seed);

    [Theory]
    [MemberData(nameof(Orders))]
    public void Ridod_hunts_whatever_else_the_player_does_and_ends_nothing_of_it(UiSet set, int seed)
    {
        const int rounds = 12;
        using var shuffle = new HuntShuffle(set, seed);
        shuffle.Run(rounds);
    }
}
