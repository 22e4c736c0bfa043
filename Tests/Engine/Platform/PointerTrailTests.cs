namespace Velquor.Tests.Engine.Platforms;

public sealed class PointerTrailTests
{
    [Fact]
    public void The_view_turns_as_far_as_any_hand_goes()
    {
        const int hands = 2000;
        var wrong = new List<string>();
        for (var seed = 0; seed < hands; seed++)
        {
            var (hand, turn) = (new SimulatedHand(seed), 0);
            foreach (var off in hand.Play())
            {
                turn++;
                if (off > hand.Close)
                    wrong.Add($"Hand {seed}, {hand}: turn {turn} was off by {off:0} pixels.");
            }
        }
        Assert.Empty(wrong);
    }
}
