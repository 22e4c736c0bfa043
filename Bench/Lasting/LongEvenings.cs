using Velquor.Tests.Practice;

namespace Velquor.Bench.Lasting;

/// <summary>
/// The auto-hunt, a crowd that comes and goes, 50 journeys there and back, 20 changes of the character, and every window 20 times. Nothing is drawn
/// but for the two looks at what the client holds. The figure is the one of the three holdings that has grown most.
/// </summary>
internal sealed class LongEvenings(string name, int minutesOfHunting, UiSet set = UiSet.PC, bool isLineBad = false) : Measurement(name, limit: 1.05)
{
    private const int Rounds = 20, EarlyRounds = Rounds / 10;
    private const int SpeedOfLine = 10;

    public override bool IsLong => true;

    public override double Run()
    {
        using var client = new WholeClient(LongEvening.On(set)).Start();
        using var line = isLineBad ? new BadLine(client, SpeedOfLine) : null;
        var evening = new LongEvening(client);
        Holdings? early = null, halfway = null;
        for (var round = 1; round <= Rounds; round++)
        {
            evening.Play(minutesOfHunting, journeys: round % 2 == 0 ? 3 : 2);
            if (round == EarlyRounds)
                early = evening.Holdings();
            if (round == Rounds / 2)
                halfway = evening.Holdings();
        }
        var late = evening.Holdings(early!);
        Remark = $"{early} became {halfway}, and then {late}";
        return late.TimesOf(early!);
    }
}
