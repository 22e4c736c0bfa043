/*
 * Makes residents take part in elections and trials by reacting to the Moved and Accused events of
 * Kingdoms. Each handler looks at the kingdom's stage, picks from its citizens and hands Later a
 * request for them. AnswerKingdoms subscribes both handlers.
 */
namespace Velquor.Practice.Server;

// Residents stand for election, vote, and tire of a king as soon as somebody else does.
internal sealed partial class ResidentCompany
{
    private const int Citizens = 4;

    private void AnswerKingdoms()
    {
        _world.Kingdoms.Moved += kingdom =>
        {
            if (kingdom.Stage == ElectionStage.Nominations && CitizensOf(kingdom).FirstOrDefault() is { } first)
                Later(first, KingCode.Of(KingCode.Election, KingCode.Nominate).Text8(first.Character.Name));
            else if (kingdom.Stage == ElectionStage.Voting)
                Vote(kingdom);
        };
        _world.Kingdoms.Accused += kingdom =>
        {
            // Before the trial, a citizen who has not yet accused joins in; once it runs, the
            // first citizen votes with 1.
            if (!kingdom.IsOnTrial && CitizensOf(kingdom).FirstOrDefault(citizen => !kingdom.HasAccused(citizen.Account)) is { } second)
                Later(second, KingCode.Of(KingCode.Impeachment, KingCode.Propose));
            else if (kingdom.IsOnTrial && CitizensOf(kingdom).FirstOrDefault() is { } judge)
                Later(judge, KingCode.Of(KingCode.Impeachment, KingCode.Judge).U8(1));
        };
    }

    private IEnumerable<Visitor> CitizensOf(Kingdom kingdom) =>
        _world.Players.InWorld.Where(other => other.IsResident && other.Nation == kingdom.Nation && !kingdom.IsKing(other)).Take(Citizens);

    // In turn for each candidate, players first: a player who votes for himself then wins.
    private void Vote(Kingdom kingdom)
    {
        // False sorts before true, so players lead. With one player and one resident standing,
        // four citizens give two votes each, and the player's own makes it 3 to 2.
        var candidates = kingdom.Candidates.OrderBy(candidate => candidate.IsResident).ToList();
        foreach (var (turn, citizen) in CitizensOf(kingdom).Index())
            Later(citizen, KingCode.Of(KingCode.Election, KingCode.Ballot).U8(KingCode.Vote).Text8(candidates[turn % candidates.Count].Name));
    }
}
