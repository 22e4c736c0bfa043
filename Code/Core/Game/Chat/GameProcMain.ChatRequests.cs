using static Velquor.Core.GameDef;

namespace Velquor.Core;

// What the player says, and to whom.
public partial class CGameProcMain
{
    public const int LongestChatLine = 127;

    internal const int LongestName = 20;

    private const uint OwnWhisperColor = 0xFF80FFFF;

    /// <summary>Sends a line that was typed, in the chat or as a macro: a command, a whisper, or words for those whom its first sign names.</summary>
    /// <param name="line">The line.</param>
    /// <param name="mode">Whom a line without such a sign is for.</param>
    public void SendLine(string line, byte mode)
    {
        switch (line)
        {
            case ['/', _, ..]:
                ParseChattingCommand(line);
                break;
            case ['@', _, ..]:
                var (partner, text) = line[1..].Split(' ', 2) is [var name, var rest] ? (name, rest.Trim()) : (line[1..], "");
                Whisper(partner, text);
                break;
            case ['#', _, ..]:
                MsgSend_Chat(Q7_CHAT_PARTY, line[1..]);
                break;
            case ['$', _, ..]:
                MsgSend_Chat(Q7_CHAT_CLAN, line[1..]);
                break;
            case ['!', _, ..]:
                MsgSend_Chat(Q7_CHAT_SHOUT, line[1..]);
                break;
            case { Length: > 0 } when mode == Q7_CHAT_PRIVATE && !WhisperPartner.IsChosen:
                // The server would hand it to whomever a menu or a whisper window has named last.
                MsgOutput(Q7Lang.L("Nobody heard your whisper. Write: @NAME TEXT", "Fısıltını duyan olmadı. Şöyle yaz: @AD METİN"), LineColor.Loss);
                break;
            default:
                MsgSend_Chat(mode, line);
                if (mode == Q7_CHAT_PRIVATE)
                    COffline2622Whisper.Outgoing(WhisperPartner.Chosen, line);
                break;
        }
    }

    /// <summary>Turns the chat to a player, and whispers to him what is not empty.</summary>
    public void Whisper(string partner, string text)
    {
        if (!MsgSend_ChatSelectTarget(partner))
            return;
        m_pUIChatDlg.TurnToPartner();
        MsgSend_Chat(Q7_CHAT_PRIVATE, text);
        COffline2622Whisper.Outgoing(partner, text);
        if (text.Length == 0 && !m_pUIChatDlg.HasWhisperTab)
            COffline2622Whisper.OpenFor(partner); // in the chat everybody would hear what he says next
    }

    /// <summary>Names the player whom the next whispers are for. False, with a word about it, for what is no name: the last partner stays.</summary>
    public bool MsgSend_ChatSelectTarget(string? szTargetID)
    {
        if (!IsName(szTargetID))
            return false;
        WhisperPartner.Choose(szTargetID!);
        return true;
    }

    /// <summary>Whispers to somebody while the chat stays turned to whom it was. False, and nothing is sent, for what is no name: the last partner would get the text.</summary>
    public bool SendWhisperBeside(string partner, string text)
    {
        if (!IsName(partner))
            return false;
        if (IsSayable(text))
            WhisperPartner.DoBeside(partner, () => SendWords(Q7_CHAT_PRIVATE, text), text);
        return true;
    }

    public void MsgSend_Chat(byte eMode, string? szChat)
    {
        if (!IsSayable(szChat))
            return;
        if (eMode == Q7_CHAT_CLAN && s_pPlayer!.m_InfoBase.iKnightsID < 1)
        {
            MsgOutput(Q7Lang.L("You are not in a clan.", "Bir klanda değilsin."), LineColor.Loss);
            return;
        }
        SendWords(eMode, szChat!);

        // The server hands a whisper only to its target, and tells a moment later whether a new one hears it.
        if (eMode != Q7_CHAT_PRIVATE)
            return;
        if (WhisperPartner.IsAwaited)
            WhisperPartner.Keep(szChat!);
        else if (m_bPrivateTargetOk25)
        {
            WhisperPartner.Remember(szChat!);
            ShowOwnWhisper(szChat!);
        }
    }

    private static bool IsSayable(string? text) => text is { Length: > 0 and <= LongestChatLine };

    // False, with a word about it, for what is none.
    private bool IsName(string? name)
    {
        if (WhisperPartner.IsName(name))
            return true;
        MsgOutput(Q7Lang.L("Not sent: a name has 1 to 20 characters.", "Gönderilmedi: ad 1-20 karakter uzunluğunda olmalı."), LineColor.Loss);
        return false;
    }

    private void SendWords(byte mode, string text) => Send(Request(Packets.WIZ_CHAT).U8(mode).Text16(text));

    private void ShowOwnWhisper(string text) => m_pUIChatDlg.AddChatMsg(Q7_CHAT_PRIVATE, $"{s_pPlayer!.IDString()} : {text}", OwnWhisperColor);

    /// <summary>The tier of the mark beside a line: by the sender's own rank when that has one, else by the rank that came with the line.</summary>
    public int Rank25_ChatRankTier(int iSenderID, int iChatRank)
    {
        CPlayerBase? sender = s_pOPMgr == null ? null : iSenderID == s_pPlayer?.IDNumber() ? s_pPlayer : s_pOPMgr.UPCGetByID(iSenderID, false);
        return sender?.OfflineNpRankTier() is < CPlayerBase.NP_RANK_TIER_NONE and var tier ? tier : CPlayerBase.OfflineNpRankTier(iChatRank);
    }
}
