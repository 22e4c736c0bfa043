namespace Velquor.Core;

// The answers to the clan's message boxes.
public partial class CGameProcMain
{
    /// <summary>The clan that has invited the own one into its alliance; -1 when none waits for an answer.</summary>
    public int m_iOfflineAllyRequester;

    private void AnswerAllianceInvitation(bool yes)
    {
        if (m_iOfflineAllyRequester < 0)
            return;
        MsgSend_AllyAnswer(yes);
        m_iOfflineAllyRequester = -1;
    }

    private void ForgetClanAnswers()
    {
        m_iOfflineAllyRequester = -1;
        m_OfflinePendingSymbol = null;
        _uploadedCrest = null;
    }
}
