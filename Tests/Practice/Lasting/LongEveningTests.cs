namespace Velquor.Tests.Practice;

/// <summary>The bench plays the same for hours.</summary>
public sealed class LongEveningTests
{
    private static readonly ClientSetup s_setup = new() { IsLively = true, FrameTime = 0.1f };

    [Fact]
    public void Hunts_crowds_journeys_windows_and_other_characters_leave_nothing_behind()
    {
        using var client = new WholeClient(s_setup).Start();
        var evening = new LongEvening(client);
        evening.Play(minutes: 1, journeys: 1);
        var early = evening.Holdings();
        for (var round = 0; round < 2; round++)
            evening.Play(minutes: 1, journeys: 1);
        Assert.InRange(evening.Holdings().TimesOf(early), 0, 1.02);
    }

    [Fact]
    public void The_same_works_on_a_bad_line()
    {
        using var client = new WholeClient(s_setup).Start();
        using var line = new BadLine(client, speed: 5);
        new LongEvening(client).Play(minutes: 1, journeys: 1);
        Assert.True(line.Lost > 0);
    }
}
