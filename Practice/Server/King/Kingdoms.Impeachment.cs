/*
 * Lets a nation propose and vote to remove its king. TakeImpeachment answers whether a player may
 * propose or judge by ProposalOf and VerdictOf, and the deeds themselves ask these again, so
 * answer and deed follow the same rules. Enough accusers open a trial, which CloseTrial ends when
 * enough verdicts agree, when its time is up or when an election begins. Accusers, verdicts and
 * IsOnTrial are kept in the kingdom, and Acquit clears them together.
 */
namespace Velquor.Practice.Server;

// A king can be removed. Two must propose it, and two votes decide; when he proposes it himself, he lays down the crown.
internal sealed partial class Kingdoms
{
    /// <summary>
    /// Serves twice: as the number of accusers that opens a trial, and as the number of equal
    /// verdicts that ends it.
    /// </summary>
    private const byte Needed = 2, NoPhase = 0;
    private const double SecondsOfATrial = 600;
    private const short NoTime = -1, NotAllowed = -2, NoKing = 0;

    /// <summary>Somebody has proposed to remove a king, or the vote on it has begun.</summary>
    public event Action<Kingdom>? Accused;

    [Answers(Packets.WIZ_KING, KingCode.Impeachment, Stage.Playing)]
    public void TakeImpeachment(Visitor visitor, Packet packet)
    {
        var (kingdom, what) = (Of(visitor), packet.read_byte());
        switch (what)
        {
            case KingCode.MayPropose: Answer(visitor, KingCode.Impeachment, what, ProposalOf(kingdom, visitor)); break;
            case KingCode.Propose: TakeProposal(kingdom, visitor); break;
            case KingCode.Situation: SendSituation(kingdom, visitor); break;
            case KingCode.MayJudge: Answer(visitor, KingCode.Impeachment, what, VerdictOf(kingdom, visitor)); break;
            case KingCode.Judge: TakeVerdict(kingdom, visitor, packet); break;
        }
    }

    /// <summary>Tells somebody who may not do a thing as long as he is king how he can change that.</summary>
    public static void TellWayOut(Visitor visitor) => Chat.Tell(visitor, "A king can lay down the crown: ask the registrar, \"The king must go\"."
        + " / Kral tacı bırakabilir: kâtibe \"Kral gitmeli\" de.");

    /// <summary>
    /// The order counts: the king himself must be found before the test of his account, which turns
    /// away his player's other characters. For him, Done means that he may lay down the crown.
    /// </summary>
    private static short ProposalOf(Kingdom kingdom, Visitor visitor) => kingdom switch
    {
        { King: "" } => NoKing,
        { IsOnTrial: true } or { Stage: not ElectionStage.None } => NoTime,
        _ when kingdom.IsKing(visitor) => Done,
        _ when kingdom.HasKing(visitor.Account) => NotAllowed,
        _ when kingdom.HasAccused(visitor.Account) => AlreadyDone,
        _ => Done,
    };

    /// <summary>
    /// Gives 0 without a trial and to the king's account. An accuser may vote too, as his proposal
    /// is not counted as a verdict.
    /// </summary>
    private static short VerdictOf(Kingdom kingdom, Visitor visitor) =>
        !kingdom.IsOnTrial || kingdom.HasKing(visitor.Account) ? (short)0 : kingdom.Verdicts.ContainsKey(visitor.Account) ? AlreadyDone : Done;

    private static void SendSituation(Kingdom kingdom, Visitor visitor)
    {
        var answer = KingCode.Of(KingCode.Impeachment, KingCode.Situation).I16(Done)
            .U8(ImpeachmentOf(kingdom)).U8((byte)kingdom.Accusers.Count);
        kingdom.Accusers.ForEach(accuser => answer.Text8(accuser.Character.Name));
        var votesAgainst = (byte)kingdom.Verdicts.Values.Count(isAgainst => isAgainst);
        visitor.Send(answer.U8(Needed).U8(votesAgainst).U8((byte)(kingdom.Verdicts.Count - votesAgainst)));
    }

    private void TakeProposal(Kingdom kingdom, Visitor visitor)
    {
        var result = ProposalOf(kingdom, visitor);
        // The king needs no second accuser and no trial, and gets no answer to the proposal but
        // the announcement.
        if (result == Done && kingdom.IsKing(visitor))
        {
            LayDownCrown(kingdom);
            return;
        }
        // Added before the answer is written, so that its count includes the new accuser.
        if (result == Done)
            kingdom.Accusers.Add((visitor.Account, visitor.Character));
        visitor.Send(KingCode.Of(KingCode.Impeachment, KingCode.Propose).I16(result).U8((byte)kingdom.Accusers.Count).U8(Needed));
        if (result != Done)
            return;
        kingdom.IsOnTrial = kingdom.Accusers.Count >= Needed;
        if (kingdom.IsOnTrial)
        {
            // As many may be for him as against him, and then nobody else comes.
            _world.Events.Cancel(kingdom);
            // Two verdicts may stand one against one; when the time is up, the king stays.
            _world.Events.After(SecondsOfATrial, kingdom, () => CloseTrial(kingdom, isRemoved: false));
            Announce(kingdom, NewsOf(kingdom)!);
        }
        Publish(kingdom);
        Accused?.Invoke(kingdom);
    }

    private void LayDownCrown(Kingdom kingdom)
    {
        // Kept for the announcement, since the crown's change empties the name.
        var king = kingdom.King;
        // A tribute that he has not taken goes to the treasury. This must come before Crown, which
        // sets the tribute anew, to 0 when nobody follows.
        kingdom.Treasury += kingdom.Tribute;
        Crown(kingdom, null);
        Announce(kingdom, $"{king} has laid down the crown. / {king} tacı bıraktı.");
    }

    private void TakeVerdict(Kingdom kingdom, Visitor visitor, Packet packet)
    {
        // Any byte but 0 is a vote against the king.
        var isAgainst = packet.read_byte() != 0;
        if (packet.IsCut())
            return;
        var result = VerdictOf(kingdom, visitor);
        Answer(visitor, KingCode.Impeachment, KingCode.Judge, result);
        if (result != Done)
            return;
        kingdom.Verdicts.Add(visitor.Account, isAgainst);
        // Only the side of the new verdict can have reached the number. After against, for,
        // against, it counts two against, and the king is removed.
        if (kingdom.Verdicts.Values.Count(verdict => verdict == isAgainst) >= Needed)
            CloseTrial(kingdom, isRemoved: isAgainst);
    }

    private void CloseTrial(Kingdom kingdom, bool isRemoved)
    {
        // The timer may outlast its trial, and MoveOn calls this whether there is one or not;
        // without a trial, nothing is changed or announced.
        if (!kingdom.IsOnTrial)
            return;
        var king = kingdom.King;
        if (isRemoved)
        {
            Crown(kingdom, null);
        }
        else
        {
            // Needed only here: Kingdom.Crown acquits by itself.
            kingdom.Acquit();
            Publish(kingdom);
        }
        Announce(kingdom, isRemoved ? $"{king} is king no more. / {king} artık kral değil." : $"{king} stays king. / {king} kral olarak kalıyor.");
    }
}
