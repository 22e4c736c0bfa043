/*
 * Turns chat packets into the lines, balloons, notices and whispers that the player sees.
 * MsgRecv_Chat filters a line by its mode, colours it through ChatColor25, garbles what the player
 * cannot understand and hands it to the display for that mode. MsgRecv_ChatTarget takes the answer
 * about a whisper's target: WhisperPartner matches the name to what was asked and gives back the
 * texts that waited, which are then shown or marked unheard. TellUnheard words a failure for the
 * player.
 */
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// What others say, and where it is shown.
public partial class CGameProcMain
{
    private const float BalloonWithin = 4;

    [GameMessage(Packets.WIZ_CHAT)]
    public void MsgRecv_Chat(Packet pkt)
    {
        var mode = pkt.read_byte();
        var nation = pkt.read_sbyte();
        var senderID = pkt.read_int();
        var name = pkt.readString(pkt.read_byte());
        var text = pkt.readString(pkt.read_ushort());
        if (IsCut(pkt))
            return;
        var chatRank = pkt.read_byte();
        if (mode == CHAT25_END_PERMANENT)
        {
            m_pUIChatDlg?.SetNoticeTitle("", LineColor.White);
            COffline2622TopNotice.Clear();
            return;
        }

        // The test stands before the displays below, so a blocked name reaches neither balloon,
        // chat nor whisper window.
        if (IsAmongStrangers(mode) && COffline2622Whisper.IsBlocked(name))
            return;
        var color = ChatColor25(mode);
        var speaker = CharacterGetByID(senderID, false);
        var line = name.Length == 0 ? text : $"{name} : {text}";
        if (mode is CHAT25_GENERAL or CHAT25_PRIVATE or CHAT25_SHOUT && !IsUnderstood(nation, speaker))
            line = Garbled(line);
        if (mode == CHAT25_WAR_SYSTEM)
        {
            m_pWarMessage?.SetMessage(line, 1, color);
            return;
        }
        if (mode == CHAT25_PERMANENT)
        {
            COffline2622TopNotice.Set(line);
            return;
        }

        // The bare text is tested, because the line also carries the name and would have words
        // even when the text has none. The balloon then shows the line, garbled if it was. Without
        // a known speaker the distance compares as false.
        if (mode is CHAT25_GENERAL or CHAT25_SHOUT && speaker?.Distance(s_pPlayer!.Position()) < BalloonWithin && EmoticonText.WordsOf(text).Length > 0)
            speaker.BalloonStringSet(EmoticonText.WordsOf(line), color);
        if (m_pUIChatDlg is { } chat)
        {
            // AddChatMsg takes no rank, so the tier stands in this field during the call and is
            // set back, lest it carry over to later lines.
            chat.m_iOfflinePendingRankTier = Rank25_ChatRankTier(senderID, chatRank);
            chat.AddChatMsg(mode, line, color);
            chat.m_iOfflinePendingRankTier = CPlayerBase.NP_RANK_TIER_NONE;
        }
        if (mode == CHAT25_PUBLIC && senderID < 0)
            ShowOverWindow(line, color); // the realm's own answer to this player
        if (mode == CHAT25_PRIVATE && senderID >= 0)
            COffline2622Whisper.Incoming(name, text);
    }

    // Whether somebody whom the player wants to whisper to will hear it.
    [GameMessage(Packets.WIZ_CHAT_TARGET)]
    private void MsgRecv_ChatTarget(Packet pkt)
    {
        const short Hears = 1, Refuses = -1;
        pkt.read_byte();
        var result = pkt.read_short();
        var name = pkt.readString(pkt.read_short());
        var isHeard = name.Length > 0 && result == Hears;
        var isWanted = WhisperPartner.IsAnswered(name, isHeard, out var besides);
        // The order counts: IsAnswered may just have emptied the chosen name. A chosen partner
        // answered with 0 leaves nobody chosen and the flag false, while an answer about somebody
        // beside him leaves the flag as it is.
        if (isWanted || !WhisperPartner.IsChosen)
            m_bPrivateTargetOk25 = isHeard;
        if (isHeard)
            COffline2622Whisper.CorrectName(name);
        if (isHeard && besides != null)
            ShowOwnWhisper(besides);
        if (!isWanted && (isHeard || besides == null))
            return; // he was named for an invitation, not for a whisper
        var answer = name.Length > 0 && result == Refuses
            ? Q7Lang.L("is not accepting private messages.", "özel mesaj almıyor.")
            : fmt.format_text_resource(isHeard ? IDS_CHAT_SELECT_TARGET_SUCCESS : IDS_CHAT_SELECT_TARGET_FAIL);
        MsgOutput($"{name} {answer}", LineColor.Yellow);
        var turnsBack = isWanted && m_pUIChatDlg.TakePartnerAnswer(isHeard);
        // TakeSaid empties the store, so a kept whisper is handled once. Two whispers typed before
        // an answer of 1 both appear now; with 0 or -1 both are marked unheard.
        List<string> said = isWanted ? [.. WhisperPartner.TakeSaid()] : [];
        if (isHeard)
        {
            said.ForEach(ShowOwnWhisper);
            return;
        }
        if (besides != null)
            said.Add(besides);
        said.ForEach(text => COffline2622Whisper.MarkUnheard(name, text));
        TellUnheard(isWanted, turnsBack, hasWhispered: said.Count > 0);
    }

    // Who whispered to somebody and is not heard speaks to those again to whom he did before.
    private void TellUnheard(bool isPartner, bool turnsBack, bool hasWhispered)
    {
        // The longer warning is only for a lost chosen partner while the chat stands at
        // CHAT25_GENERAL; a failed whisper beside him gets the short one.
        var isAloud = isPartner && m_pUIChatDlg.m_eChatMode == CHAT25_GENERAL;
        if (hasWhispered)
        {
            MsgOutput(isAloud
                ? Q7Lang.L("Nobody heard your whisper. From now on, everyone nearby sees what you write.", "Fısıltını kimse duymadı. Bundan sonra yazdıklarını yakınındaki herkes görür.")
                : Q7Lang.L("Nobody heard your whisper.", "Fısıltını kimse duymadı."), LineColor.Loss);
        }
        else if (turnsBack && isAloud)
        {
            CUIChat.TellAloud();
        }
    }

    [GameMessage(Packets.WIZ_CONCURRENTUSER)]
    private void MsgRecv_UserCount(Packet pkt) =>
        MsgOutput(fmt.format_text_resource(IDS_FMT_CONCURRENT_USER_COUNT, (int)pkt.read_short()), LineColor.Yellow);

    // Those of one's own party, clan or alliance are heard in any case.
    private static bool IsAmongStrangers(byte mode) =>
        mode is CHAT25_GENERAL or CHAT25_SHOUT or CHAT25_PRIVATE or CHAT25_MERCHANT or CHAT25_CRELL_KNIGHTS or CHAT25_CHATROOM;

    // Operators understand everybody, and everybody understands them.
    private static bool IsUnderstood(int nation, CPlayerBase? speaker)
    {
        // A speaker who is not found counts as no operator, so his nation or the player's own
        // rights decide.
        var me = s_pPlayer!;
        return nation == me.Nation() || me.m_InfoExt.bCanTalkToOtherNation
            || me.m_InfoBase.iAuthority == GameDef.AUTHORITY_MANAGER || speaker?.m_InfoBase.iAuthority == GameDef.AUTHORITY_MANAGER;
    }

    /// <summary>
    /// Overwrites the line from its first colon on, the colon included, with random signs from '!'
    /// to '*'. In "Ali : hi" the colon is at index 4, so indexes 4 to 7 change and "Ali " stays
    /// readable. Without a colon the index is -1 and the line comes back unchanged.
    /// </summary>
    private static string Garbled(string line)
    {
        const int Signs = 10;
        var letters = line.ToCharArray();
        for (var i = line.IndexOf(':'); i >= 0 && i < letters.Length; i++)
            letters[i] = (char)('!' + rand() % Signs);
        return new string(letters);
    }
}
