/*
 * Plays a first round of the game, measures what the client holds, plays two more rounds and
 * measures again, so that memory kept by each round shows as growth. A second test plays one round
 * over a bad line.
 */
namespace Velquor.Tests.Practice;

/// <summary>The bench plays the same for hours.</summary>
public sealed class LongEveningTests
{
    [Theory]
    [InlineData(UiSet.PC)]
    [InlineData(UiSet.Mobil)]
    public void Hunts_crowds_journeys_windows_and_other_characters_leave_nothing_behind(UiSet set)
    {
        using var client = new WholeClient(LongEvening.On(set)).Start();
        var evening = new LongEvening(client);
        evening.Play(minutes: 1, journeys: 1);
        var early = evening.Holdings();
        for (var round = 0; round < 2; round++)
            evening.Play(minutes: 1, journeys: 1);
        // Looks up to 20 times while more than 2 percent is held beyond the early measurement.
        var late = evening.Holdings(early);
        Assert.True(late.TimesOf(early) <= 1.02, $"{early} became {late}");
    }

    [Fact]
    public void The_same_works_on_a_bad_line()
    {
        using var client = new WholeClient(LongEvening.On(UiSet.PC)).Start();
        using var line = new BadLine(client, speed: 5);
        new LongEvening(client).Play(minutes: 1, journeys: 1);
        // Without a loss the round would prove nothing.
        Assert.True(line.Lost > 0);
    }
}
