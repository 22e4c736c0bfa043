/*
 * Runs the shuffle for 200 actions with each seed from Seeds.Given; the asserts inside it fail the
 * test.
 */
namespace Velquor.Tests.Practice;

public sealed class FightShuffleTests
{
    public static TheoryData<int> Orders => [.. Seeds.Given(usual: 1)];

    [Theory]
    [MemberData(nameof(Orders))]
    public void Both_sides_agree_on_a_fight_and_nobody_is_kept_from_the_next_one(int seed)
    {
        const int actions = 200;
        using var shuffle = new FightShuffle(seed);
        shuffle.Run(actions);
    }
}
