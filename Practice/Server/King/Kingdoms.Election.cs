/*
 * Runs the election of a nation's king. MoveOn leads from None to Nominations to Voting and,
 * through Count, back to None; the timer of SeekKing calls it, or the word of ElectionWord. After
 * each step it sets the next timer, spreads the news and raises Moved. TakeElection hands the
 * players' packets to the methods that nominate, pledge, vote and withdraw, which work on the
 * kingdom's Candidates and Voters. Both lists stay after the count, until the next election opens.
 */
namespace Velquor.Practice.Server;

// Elections: everybody may nominate one player and has one vote.
internal sealed partial class Kingdoms
{
    private const int MostCandidates = 8; // or nobody on a phone could vote for the last ones
    private const short NoSuchPlayer = -1, NotNow = -2, AlreadyDone = -3, AlreadyCandidate = -4, TooMany = -5;
    private const short NoVotingNow = -1, NoCandidate = -2, TooLong = -3;

    // A nation without a king elects one by itself; when nobody was elected, it tries again later.
    private const double SecondsUntilElection = 30, SecondsOfAStage = 180, SecondsUntilNextTry = 3600;

    /// <summary>An election has gone on to its next stage.</summary>
    public event Action<Kingdom>? Moved;

    /// <summary>Takes a nation's election on: nominations, the vote, the count.</summary>
    public void MoveOn(Kingdom kingdom)
    {
        // Set before the count, as Kingdom.Crown takes it for the start of the reign and measures
        // the tribute by it: a winner who had his last tribute five days before gets none.
        kingdom.Since = _world.Date;
        switch (kingdom.Stage)
        {
            case ElectionStage.None:
                CloseTrial(kingdom, isRemoved: false); // while a king is sought, the one that reigns is left in peace
                kingdom.Candidates.Clear();
                kingdom.Voters.Clear();
                kingdom.Stage = ElectionStage.Nominations;
                break;
            case ElectionStage.Nominations when kingdom.Candidates.Count > 0:
                kingdom.Stage = ElectionStage.Voting;
                break;
            // Ends the vote, and also nominations that brought no candidate: Count then finds no
            // winner and goes back to None.
            default: Count(kingdom); break;
        }
        // Comes after the switch, since it depends on the new stage and on whether there is a king
        // now. A next stage follows after 180 seconds, a new try after 3600.
        SeekKing(kingdom, kingdom.Stage == ElectionStage.None ? SecondsUntilNextTry : SecondsOfAStage);
        if (NewsOf(kingdom) is { } news)
            Announce(kingdom, news);
        Publish(kingdom);
        // Raised last, so that listeners find the new stage, timer and crown in place.
        Moved?.Invoke(kingdom);
    }

    [Answers(Packets.WIZ_KING, KingCode.Election, Stage.Playing)]
    public void TakeElection(Visitor visitor, Packet packet)
    {
        switch (packet.read_byte())
        {
            case KingCode.State: SendState(visitor); break;
            case KingCode.Nominate: TakeNomination(visitor, packet); break;
            // The condition itself reads a byte. When it doesn't match, that byte is used up and
            // the plain case below goes on with the next one, so the two cases must keep their
            // order. The same holds for Ballot.
            case KingCode.Board when packet.read_byte() == KingCode.WritePledge: TakePledge(visitor, packet); break;
            case KingCode.Board: SendPledges(visitor, packet); break;
            case KingCode.Ballot when packet.read_byte() == KingCode.Candidates: SendCandidates(visitor); break;
            case KingCode.Ballot: TakeVote(visitor, packet); break;
            case KingCode.Withdraw: TakeWithdrawal(visitor); break;
        }
    }

    private void SeekKing(Kingdom kingdom, double seconds)
    {
        // One timer for each kingdom: without this, an election moved on by hand would be moved on
        // again by the old one. A nation with a king gets no new timer, so its election waits for
        // the next call of MoveOn.
        _world.Events.Cancel(kingdom);
        kingdom.GoesOnAt = kingdom.King.Length == 0 ? _world.Date.AddSeconds(seconds) : null;
        if (kingdom.GoesOnAt != null)
            _world.Events.After(seconds, kingdom, () => MoveOn(kingdom));
    }

    private void SendState(Visitor visitor)
    {
        const byte Over = 1, UnderWay = 2;
        var (kingdom, since) = (Of(visitor), Of(visitor).Since.ToLocalTime());
        visitor.Send(KingCode.Of(KingCode.Election, KingCode.State).U8(kingdom.Stage == ElectionStage.None ? Over : UnderWay)
            .U8((byte)since.Month).U8((byte)since.Day).U8((byte)since.Hour).U8((byte)since.Minute));
    }

    private void TakeNomination(Visitor visitor, Packet packet)
    {
        var (kingdom, name) = (Of(visitor), packet.ReadShortText());
        if (packet.IsCut())
            return;
        var nominee = _world.Players.Named(name);
        // The first case that fits gives the answer. The test for null has to stay ahead of Done,
        // which relies on a nominee.
        var result = kingdom switch
        {
            { Stage: not ElectionStage.Nominations } => NotNow,
            _ when nominee == null || nominee.Nation != kingdom.Nation => NoSuchPlayer,
            _ when kingdom.Candidate(name) != null => AlreadyCandidate,
            _ when kingdom.Candidates.Count == MostCandidates => TooMany,
            _ when kingdom.Candidates.Exists(candidate => candidate.Nominator == visitor.Account) => AlreadyDone,
            _ => Done,
        };
        if (result == Done)
        {
            kingdom.Candidates.Add(new(nominee!.Character, nominee.Clan?.Name ?? "", nominee.Peer == null) { Nominator = visitor.Account });
            Announce(kingdom, $"{nominee.Character.Name} stands for election. / {nominee.Character.Name} kral olmaya aday.");
        }
        Answer(visitor, KingCode.Election, KingCode.Nominate, result);
    }

    private void TakePledge(Visitor visitor, Packet packet)
    {
        // Found by character, so a candidate writes only his own pledge. A later one replaces it.
        var (candidate, pledge) = (Of(visitor).Candidates.Find(one => one.Character == visitor.Character), packet.ReadText());
        if (packet.IsCut())
            return;
        // An empty pledge gets the same code as one that is too long.
        var result = candidate == null ? NoCandidate : pledge.Length is 0 or > KingCode.LongestPledge ? TooLong : Done;
        if (result == Done)
            candidate!.Pledge = pledge;
        visitor.Send(KingCode.Of(KingCode.Election, KingCode.Board).U8(KingCode.WritePledge).I16(result));
    }

    private void SendPledges(Visitor visitor, Packet packet)
    {
        var (part, pledges) = (packet.read_byte(), Of(visitor).Candidates.FindAll(candidate => candidate.Pledge.Length > 0));
        // Only a request for a single pledge carries a name.
        var name = part == KingCode.OnePledge ? packet.ReadShortText() : "";
        if (packet.IsCut())
            return;
        var answer = KingCode.Of(KingCode.Election, KingCode.Board).U8(KingCode.ReadPledges).U8(part);
        if (part == KingCode.PledgeList)
        {
            answer.I16(Done).U8((byte)pledges.Count);
            // The list has just the names; a client asks for each text by itself.
            pledges.ForEach(candidate => answer.Text8(candidate.Name));
        }
        else if (pledges.Find(candidate => candidate.Name == name) is { } found)
            answer.I16(Done).Text16(found.Pledge);
        else
            answer.I16(NoCandidate);
        visitor.Send(answer);
    }

    private void SendCandidates(Visitor visitor)
    {
        var kingdom = Of(visitor);
        var answer = KingCode.Of(KingCode.Election, KingCode.Ballot).U8(KingCode.Candidates);
        if (kingdom.Stage == ElectionStage.None)
        {
            visitor.Send(answer.I16(0));
            return;
        }
        answer.I16(Done).U8((byte)kingdom.Candidates.Count);
        // Candidates are numbered from 1, in the order of their nomination.
        for (var i = 0; i < kingdom.Candidates.Count; i++)
            answer.U8((byte)(i + 1)).Text8(kingdom.Candidates[i].Name).Text8(kingdom.Candidates[i].Clan);
        visitor.Send(answer);
    }

    private void TakeVote(Visitor visitor, Packet packet)
    {
        var (kingdom, name) = (Of(visitor), packet.ReadShortText());
        if (packet.IsCut())
            return;
        var candidate = kingdom.Candidate(name);
        // Add both asks and records whether the account has voted, so it must come last: a vote at
        // the wrong time or for an unknown name doesn't use up the account's only one.
        var result = kingdom.Stage != ElectionStage.Voting ? NoVotingNow
            : candidate == null ? NoCandidate
            : !kingdom.Voters.Add(visitor.Account) ? AlreadyDone
            : Done;
        if (result == Done)
            candidate!.Votes++;
        visitor.Send(KingCode.Of(KingCode.Election, KingCode.Ballot).U8(KingCode.Vote).I16(result));
    }

    private void TakeWithdrawal(Visitor visitor)
    {
        var kingdom = Of(visitor);
        // Who is no candidate gets 0. A withdrawal also frees the nominator to name somebody else,
        // since his nomination is remembered only in the candidate.
        var result = kingdom.Stage != ElectionStage.Nominations ? NotNow
            : kingdom.Candidates.RemoveAll(candidate => candidate.Character == visitor.Character) > 0 ? Done
            : (short)0;
        Answer(visitor, KingCode.Election, KingCode.Withdraw, result);
    }

    // Of two with as many votes, who was nominated first wins.
    private void Count(Kingdom kingdom)
    {
        // Set on both ways out, with a winner or without: MoveOn picks the next delay by it.
        kingdom.Stage = ElectionStage.None;
        // MaxBy gives null for an empty list, and the pattern turns down both that and a best
        // candidate with 0 votes.
        if (kingdom.Candidates.MaxBy(candidate => candidate.Votes) is not { Votes: > 0 } winner)
        {
            Announce(kingdom, "Nobody was elected. The crown stays where it is. / Kimse seçilmedi. Taç yerinde kalıyor.");
            return;
        }
        Crown(kingdom, winner.Character);
        Announce(kingdom, $"{winner.Name} is king, with {winner.Votes} of {kingdom.Voters.Count} votes. / Yeni kral {winner.Name}: {kingdom.Voters.Count} oydan {winner.Votes} tanesini aldı.");
    }
}
