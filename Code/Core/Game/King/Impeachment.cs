/*
 * Shows the server's answers about impeachment and asks the player the questions that follow from
 * them. Take reads the result code, then prints a line or opens a box according to the sub-code. A
 * permission to propose or to judge leads to a question, whose answer goes back as the next
 * request through KingRequests. Nothing is remembered here between two answers.
 */
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>What the server answers about removing the king.</summary>
internal static class Impeachment
{
    public const uint TooLowToVoteText = 11381;

    private const uint CannotProposeText = 11329, NoTimeToProposeText = 11330, CannotJudgeText = 11396;

    private static CGameProcMain Main => s_pProcMain!;

    public static void Take(byte subCode, Packet pkt)
    {
        // Read for each sub-code, also for Situation, which ignores the value but needs the read
        // position moved past it.
        var result = pkt.read_short();
        switch (subCode)
        {
            case KingCode.Propose: TakeProposalResult(result, pkt); break;
            case KingCode.Situation: ShowImpeachment(pkt); break;
            case KingCode.Judge: Main.MsgOutput(JudgedText(result), Elections.ColorOf(result)); break;
            case KingCode.MayPropose when result == KingCode.Done:
                // Both wordings post the same behaviour code, so a yes sends the same Propose
                // request whether the king gives up the crown or a player proposes his removal.
                MessageBoxPost(Main.BenKral25()
                    ? Q7Lang.L("Give up the crown? Any tribute you have not collected stays with the nation.",
                        "Krallığı bırakmak istiyor musun? Toplamadığın haraç ulusa kalır.")
                    : Q7Lang.L("Do you propose the impeachment of the King?", "Kralın azlini öneriyor musunuz?"), "", MB_YESNO, BEHAVIOR_KING_IMPEACH_REQUEST25);
                break;
            case KingCode.MayPropose: Main.MsgOutput(OfflineUI.Text(result == -1 ? NoTimeToProposeText : CannotProposeText), LineColor.Yellow); break;
            case KingCode.MayJudge when result == KingCode.Done:
                // "No" is a vote too and is sent as 0; it does not merely close the question.
                COffline2622Prompt.Pick(Q7Lang.L("Impeachment", "Azil"),
                    Q7Lang.L("Impeachment vote: should the King be removed?", "Azil oylaması: kral görevden alınsın mı?"),
                    (Q7Lang.L("Yes", "Evet"), static () => KingRequests.Judge(true)), (Q7Lang.L("No", "Hayır"), static () => KingRequests.Judge(false)));
                break;
            case KingCode.MayJudge: Main.MsgOutput(OfflineUI.Text(CannotJudgeText), LineColor.Yellow); break;
        }
    }

    private static string JudgedText(short result) => result switch
    {
        1 => Q7Lang.L("Your impeachment vote has been recorded.", "Azil oyunuz kaydedildi."),
        -3 => Q7Lang.L("You have already voted.", "Zaten oy verdiniz."),
        -4 => OfflineUI.Text(TooLowToVoteText),
        _ => OfflineUI.Text(CannotJudgeText),
    };

    private static void TakeProposalResult(short result, Packet pkt)
    {
        // The count is there only when two bytes or more are left. With rpos 2 and size 4 both
        // bytes are read, count first; with size 3 the single byte is the needed number and the
        // count is taken as 0.
        var count = pkt.rpos + 2 <= pkt.size ? pkt.read_byte() : 0;
        int needed = pkt.read_byte();
        Main.MsgOutput(result switch
        {
            1 => fmt.format(Q7Lang.L("Impeachment proposed ({0} / {1}).", "Azil önerildi ({0} / {1})."), count, needed),
            -1 => OfflineUI.Text(NoTimeToProposeText),
            -2 => OfflineUI.Text(CannotProposeText),
            -3 => Q7Lang.L("You have already proposed.", "Zaten önerdiniz."),
            _ => Q7Lang.L("There is no King.", "Kral yok."),
        }, Elections.ColorOf(result));
    }

    private static void ShowImpeachment(Packet pkt)
    {
        // The reads follow the order of the packet and are all done before the phase is looked at.
        // The names vary in length, so the three bytes behind them can be found only after
        // ReadNames. Two names and a needed number of 5 give "2 / 5" and the names with a comma
        // between.
        var phase = pkt.read_byte();
        var names = Elections.ReadNames(pkt);
        var needed = pkt.read_byte();
        var yes = pkt.read_byte();
        var no = pkt.read_byte();
        var text = phase switch
        {
            KingCode.Proposing => fmt.format(Q7Lang.L("Impeachment proposals {0} / {1}: {2}", "Azil önerileri {0} / {1}: {2}"), names.Count, needed,
                names.Count == 0 ? "-" : string.Join(", ", names)),
            KingCode.Judging => fmt.format(
                Q7Lang.L("Impeachment vote in progress (Yes {0} / No {1}).", "Azil oylaması sürüyor (Evet {0} / Hayır {1})."), yes, no),
            _ => Q7Lang.L("There is no impeachment period now.", "Şu an azil dönemi yok."),
        };
        MessageBoxPost(text, "", MB_OK);
    }
}
