namespace Velquor.Core;

// Which feature gets the clan packets and the answered message boxes that the core does not know.
public partial class CGameProcMain
{
    public const int BEHAVIOR_OFFLINE_KNIGHTS_MARK = 100, BEHAVIOR_OFFLINE_ALLY_REQ = 101;
    public const int BEHAVIOR_OFFLINE_CHALLENGE = 102, BEHAVIOR_OFFLINE_CHALLENGE_SENT = 110;
    public const int BEHAVIOR_OFFLINE_SIEGE_CANCEL = 104;
    public const int BEHAVIOR_OFFLINE_KING_NOMINATE = 105, BEHAVIOR_OFFLINE_KING_RESIGN = 106, BEHAVIOR_OFFLINE_KING_VOTE = 107;
    public const int BEHAVIOR_OFFLINE_KING_FUND = 108, BEHAVIOR_KING_IMPEACH_REQUEST25 = 114, BEHAVIOR_KING_IMPEACH_VOTE25 = 115;
    public const int BEHAVIOR_OFFLINE_REPORT_CHARGE = 109;

    /// <summary>Whether the box of a behaviour has an edit.</summary>
    public static bool OfflineMsgBoxHasEdit(int behaviour) => (byte)behaviour == BEHAVIOR_OFFLINE_REPORT_CHARGE;

    /// <summary>Offers a clan packet, which stands behind its sub-code, to the clan's features and then to the alliance's.</summary>
    public bool OfflineMsgRecvKnightsA(byte subCode, Packet packet) =>
        OfflineClanRecvKnights(subCode, packet) || OfflineAllianceRecvKnights(subCode, packet);

    /// <summary>Takes the answer of a message box whose behaviour the core does not know.</summary>
    public void OfflineMsgBoxBehaviorA(int behaviour, bool yes)
    {
        if ((byte)behaviour == BEHAVIOR_OFFLINE_KNIGHTS_MARK && yes && m_OfflinePendingSymbol is { } crest)
            CrestUpload.Upload(crest);
        else
            OfflineMsgBoxRoute((byte)behaviour, yes);
    }

    /// <summary>Offers an answer to every feature; each knows its own behaviours.</summary>
    public void OfflineMsgBoxRoute(int behaviour, bool yes)
    {
        OfflineAllianceMsgBox(behaviour, yes);
        OfflineChallengeMsgBox(behaviour, yes);
        OfflineSiegeMsgBox(behaviour, yes);
        OfflineKingMsgBox(behaviour, yes);
        OfflineReportMsgBox(behaviour, yes);
        COffline2622Commander.OnMsgBox(behaviour, yes);
        COffline2622TorvekRank.OnMsgBox(behaviour, yes);
    }
}
