namespace Velquor.Practice.Server;

// Who has helped to kill a player: he has wounded him, or healed the one who struck last.
internal sealed partial class BattleNews
{
    public const byte HighestGrade = 4;

    private const double SecondsOfHelp = 15;

    // How much of the fallen's health the help must come to for the grades 1, which is the best, to 3.
    private static readonly double[] s_gradeShares = [0.5, 0.25, 0.1];

    private readonly List<(Visitor Helper, Visitor Of, int Change, double At)> _help = [];

    public static void TellAssists(Visitor visitor, ushort count, byte grade) =>
        visitor.Send(count == 0 ? News(OfAssists, Ended) : News(OfAssists, Own).U16(0).U8(0).U16(count).U8(grade));

    private void NoteHelp(Fighter touched, int change, Visitor helper)
    {
        _help.RemoveAll(help => _world.Now > help.At + SecondsOfHelp);
        if (touched is Visitor player && player != helper)
            _help.Add((helper, player, change, _world.Now));
    }

    private void CountAssists(Visitor fallen, Visitor winner)
    {
        var helpers = _help
            .Where(help => help.Helper != winner && help.Helper != fallen && help.Helper.Zone == fallen.Zone && _world.Now <= help.At + SecondsOfHelp
                && (help.Change < 0 ? help.Of == fallen : help.Of == winner))
            .GroupBy(help => help.Helper, help => Math.Abs(help.Change)).ToList();
        _help.RemoveAll(help => help.Of == fallen);
        foreach (var helper in helpers)
        {
            var tally = TallyOf(helper.Key);
            var share = (double)helper.Sum() / fallen.MaxHealth;
            tally = _tallies[helper.Key.Character] = tally with { Assists = (ushort)Math.Min(LongestStreak, tally.Assists + 1) };
            TellAssists(helper.Key, tally.Assists, (byte)(1 + s_gradeShares.Count(least => share < least)));
        }
    }
}
