using Velquor.Tests.Practice;

namespace Velquor.Bench.Lasting;

/// <summary>
/// Four hours of the game, undrawn: the auto-hunt, a crowd that comes and goes, journeys, other characters and every window.
/// The figure is how much the client holds at the end of what it held after the first tenth.
/// </summary>
internal sealed class LongEvenings(string name, bool isLineBad = false) : Measurement(name, limit: 1.05)
{
    private const int Rounds = 20, EarlyRounds = Rounds / 10;
    private const int MinutesOfHunting = 12, Speed = 10;

    public override bool IsLong => true;

    public override double Run()
    {
        using var client = new WholeClient(new ClientSetup { IsLively = true, FrameTime = 0.1f }).Start();
        using var line = isLineBad ? new BadLine(client, Speed) : null;
        var evening = new LongEvening(client);
        Holdings? early = null;
        for (var round = 1; round <= Rounds; round++)
        {
            evening.Play(MinutesOfHunting, journeys: round % 4 == 0 ? 2 : 1);
            if (round == EarlyRounds)
                early = evening.Holdings();
        }
        var late = evening.Holdings();
        Remark = $"{early} became {late}";
        return late.TimesOf(early!);
    }
}
