namespace Velquor.Core;

// The answers to the clan's message boxes.
public partial class CGameProcMain
{
    private const byte ClanCrestUpload = 26;

    /// <summary>The clan that has invited the own one into its alliance; -1 when none waits for an answer.</summary>
    public int m_iOfflineAllyRequester;

    /// <summary>The picture of a crest that waits for the player's yes.</summary>
    public byte[]? m_OfflinePendingSymbol;

    public CUIKnightsCrest? m_pUIOfflineCrestChr;

    private void UploadCrest(byte[] pixels)
    {
        if (MarkBlob25(pixels) is { } crest)
            SendToGame(PacketWriter.Of(Packets.WIZ_KNIGHTS_PROCESS).U8(ClanCrestUpload).U16((ushort)crest.Length).Bytes(crest));
        m_pUIOfflineCrestChr?.SetVisible(false);
    }

    private void AnswerAllianceInvitation(bool yes)
    {
        if (m_iOfflineAllyRequester < 0)
            return;
        MsgSend_AllyAnswer(yes);
        m_iOfflineAllyRequester = -1;
    }

    private void ForgetClanAnswers() => (m_iOfflineAllyRequester, m_OfflinePendingSymbol) = (-1, null);
}
