/*
 * Shows challenges that the server reports and sends the player's answers.
 * OfflineMsgRecv_Challenge sorts the messages; ShowChallenge and ShowOwnChallenge post a box and
 * keep the sub-code that its button will send. OfflineChallengeMsgBox sends that code when the box
 * is answered, and OfflineChallengeTick declines once the deadline has passed. The codes, box
 * texts and deadline belong together, and OfflineChallengeCloseBoxes clears them all.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// Challenges between players and between clans. The server arranges the fight; the client only asks and answers.
public partial class CGameProcMain
{
    private const float SecondsToAnswerChallenge = 10;
    /// <summary>
    /// The refusal texts stand in the order of their sub-codes from 10955 on, so Impossible itself
    /// shows 10955 and the next sub-code 10956.
    /// </summary>
    private const uint ChallengedText = 10950, ChallengeWaitsText = 10951, ClanChallengedText = 10952, ClanChallengeWaitsText = 10953;
    private const uint ChallengeEndedText = 10954, FirstChallengeRefusalText = 10955;

    /// <summary>The sub-code that accepts the received challenge, and the one that cancels the player's; 0 without one.</summary>
    public byte m_byOfflineChallengeAccept, m_byOfflineChallengeCancel;

    /// <summary>The texts of their boxes, by which those are found.</summary>
    public string? m_szOfflineChallengeBox, m_szOfflineChallengeSentBox;

    /// <summary>The real time at which an unanswered challenge is declined; 0 for never.</summary>
    public float m_fOfflineChallengeDeadline;

    /// <summary>
    /// A clan challenge leaves szOpponent empty, so this stays false in a clan's fight even while
    /// everybody fights.
    /// </summary>
    internal static bool IsInDuel => CPlayerBase.EverybodyFights && s_pPlayer!.m_InfoExt.szOpponent.Length > 0;

    // Whoever duels means him, though a monster may be nearer.
    private CPlayerOther? OpponentInSight => !IsInDuel ? null
        : s_pOPMgr!.m_UPCs.Values.FirstOrDefault(other => s_pPlayer!.IsHostileTarget(other) && !other.IsDoomed());

    /// <summary>
    /// The name is written only when given; the answers in this class consist of the sub-code
    /// alone.
    /// </summary>
    public void MsgSend_Challenge(byte sub, string? name = null)
    {
        var request = Request(Packets.WIZ_CHALLENGE).U8(sub);
        Send(name == null ? request : request.Text8(name));
    }

    [GameMessage(Packets.WIZ_CHALLENGE)]
    public void OfflineMsgRecv_Challenge(Packet pkt)
    {
        var sub = pkt.read_byte();
        switch (sub)
        {
            case Challenge.Ask or Challenge.ClanAsk:
                ShowChallenge(sub == Challenge.ClanAsk, ReadWireText8(pkt));
                break;
            case Challenge.Waiting or Challenge.ClanWaiting:
                ShowOwnChallenge(sub == Challenge.ClanWaiting, ReadWireText8(pkt));
                break;
            // Closing the boxes doesn't forget the opponent, so the name is emptied separately;
            // otherwise IsInDuel could still hold.
            case Challenge.Cancel or Challenge.Decline or Challenge.ClanCancel or Challenge.ClanDecline:
                OfflineChallengeCloseBoxes();
                s_pPlayer!.m_InfoExt.szOpponent = "";
                MsgOutput(OfflineUI.Text(ChallengeEndedText), LineColor.Loss);
                break;
            case >= Challenge.Impossible and <= Challenge.NoClan:
                MsgOutput(OfflineUI.Text(FirstChallengeRefusalText + sub - Challenge.Impossible), LineColor.Loss);
                break;
        }
    }

    /// <summary>
    /// A code of 0 means that nothing is pending, so a late answer sends nothing. Each branch
    /// clears its code after sending, which keeps a second call from answering twice. For the
    /// player's own challenge the box has only a cancel button, and the value of yes is not looked
    /// at.
    /// </summary>
    public void OfflineChallengeMsgBox(int behaviour, bool yes)
    {
        if (behaviour == BEHAVIOR_OFFLINE_CHALLENGE_SENT && m_byOfflineChallengeCancel != 0)
        {
            MsgSend_Challenge(m_byOfflineChallengeCancel);
            (m_byOfflineChallengeCancel, m_szOfflineChallengeSentBox) = (0, null);
        }
        else if (behaviour == BEHAVIOR_OFFLINE_CHALLENGE && m_byOfflineChallengeAccept != 0)
        {
            MsgSend_Challenge(yes ? m_byOfflineChallengeAccept : DeclineOf(m_byOfflineChallengeAccept));
            m_byOfflineChallengeAccept = 0;
            m_fOfflineChallengeDeadline = 0;
            m_szOfflineChallengeBox = null;
        }
    }

    [EachFrame(215)]
    public void OfflineChallengeTick()
    {
        if (m_fOfflineChallengeDeadline == 0 || Utilities.RealTime() < m_fOfflineChallengeDeadline)
            return;
        // Copied first, because closing the boxes sets the field to 0 and the decline is derived
        // from it.
        var accept = m_byOfflineChallengeAccept;
        OfflineChallengeCloseBoxes();
        if (accept != 0)
            MsgSend_Challenge(DeclineOf(accept));
    }

    /// <summary>
    /// Sends nothing to the server; a caller that owes an answer sends it itself. Boxes are found
    /// by their text, so the texts may be forgotten only after the closing.
    /// </summary>
    public void OfflineChallengeCloseBoxes()
    {
        if (m_szOfflineChallengeBox != null)
            MessageBoxClose(m_szOfflineChallengeBox);
        if (m_szOfflineChallengeSentBox != null)
            MessageBoxClose(m_szOfflineChallengeSentBox);
        m_szOfflineChallengeBox = m_szOfflineChallengeSentBox = null;
        m_byOfflineChallengeAccept = 0;
        m_byOfflineChallengeCancel = 0;
        m_fOfflineChallengeDeadline = 0;
    }

    // Of a clan there are many.
    private static void RememberOpponent(bool ofClan, string name) => s_pPlayer!.m_InfoExt.szOpponent = ofClan ? "" : name;

    /// <summary>
    /// Relies on each decline code being one above its accept code, for players and clans alike;
    /// renumbering them apart would send a wrong answer.
    /// </summary>
    private static byte DeclineOf(byte accept) => (byte)(accept + 1);

    private void ShowChallenge(bool ofClan, string name)
    {
        // A blocked player is declined before any box or field is touched, so a challenge already
        // on screen stays. Clan challenges are not filtered.
        if (!ofClan && COffline2622Whisper.IsBlocked(name))
        {
            MsgSend_Challenge(Challenge.Decline);
            return;
        }
        // Has to come before the fields are set, since it clears the same ones.
        OfflineChallengeCloseBoxes();
        m_byOfflineChallengeAccept = ofClan ? Challenge.ClanAccept : Challenge.Accept;
        // A player's challenge that arrives at second 100 is declined from second 110 on; a clan's
        // has deadline 0 and waits for an answer.
        m_fOfflineChallengeDeadline = ofClan ? 0 : (float)Utilities.RealTime() + SecondsToAnswerChallenge;
        RememberOpponent(ofClan, name);
        var question = OfflineUI.Text(ofClan ? ClanChallengedText : ChallengedText, name);
        m_szOfflineChallengeBox = MessageBoxPost(question, "", MB_YESNO, BEHAVIOR_OFFLINE_CHALLENGE);
    }

    private void ShowOwnChallenge(bool ofClan, string name)
    {
        // Clears what an earlier challenge left before the new cancel code and text are stored.
        OfflineChallengeCloseBoxes();
        m_byOfflineChallengeCancel = ofClan ? Challenge.ClanCancel : Challenge.Cancel;
        RememberOpponent(ofClan, name);
        var news = OfflineUI.Text(ofClan ? ClanChallengeWaitsText : ChallengeWaitsText, name);
        m_szOfflineChallengeSentBox = MessageBoxPost(news, "", MB_CANCEL, BEHAVIOR_OFFLINE_CHALLENGE_SENT);
    }
}
