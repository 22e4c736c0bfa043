/*
 * Carries out a classic command that is already known by its number in the table. RunChatCommand
 * answers an unknown one with a message and offers any other to the handlers of the player, of
 * groups and of operators in turn, each of which returns false for what it does not know. What is
 * left goes through OfflineChatCommandA and OfflineChatCommandA2 to alliances, challenges and the
 * king, and ends in a message if nobody takes it. The words need at least three places, with empty
 * strings for what was not typed. Several cases reckon with neighbouring numbers, so they depend
 * on the order in UICmdListDef.
 */
using static Velquor.Core.GameDef;
using static Velquor.Core.GameProcMainCrt;
using static Velquor.Core.UICmdListDef;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

// What the words of the table do: those of the player, of parties and clans, of operators, and last of alliances, challenges and the king.
public partial class CGameProcMain
{
    /// <summary>
    /// Looked up anew at each use, so two reads may give different players if the target changes in
    /// between.
    /// </summary>
    private static CPlayerOther? TargetedPlayer => s_pPlayer == null ? null : s_pOPMgr?.UPCGetByID(s_pPlayer.m_iIDTarget, false);

    public void OfflineChatCommandA(byte eCmd, string[] szCmds)
    {
        const uint ExpelWord = 8801, ExpelHelp = 8901;
        switch (eCmd)
        {
            case CMD_QUIT_KNIGHTS: Alliances.AskToLeave(); break;
            case CMD_CONFEDERACY: MsgSend_AllyInsert(s_pPlayer!.m_iIDTarget); break;
            // The pattern fixes both the player and the clan number in one look at the target.
            // Without a target, or with one whose clan number is 0, it fails and the next case
            // shows the help.
            case CMD_BAN_KNIGHTS when TargetedPlayer is { m_InfoBase.iKnightsID: > 0 and var clan } ally: Alliances.AskToExpel(clan, ally.m_InfoExt.szKnights); break;
            case CMD_BAN_KNIGHTS: MsgOutput(OfflineUI.Text(ExpelHelp, OfflineUI.Text(ExpelWord)), LineColor.Yellow); break;
            default: OfflineChatCommandA2(eCmd, szCmds); break;
        }
    }

    public void OfflineChatCommandA2(byte eCmd, string[] szCmds)
    {
        // The second handler runs only if the first returns false, and the message comes only if
        // both do. The word is kept without its slash, so the text adds one.
        if (!OfflineChallengeCommand(eCmd, szCmds) && !OfflineKingCommand(eCmd, szCmds))
            MsgOutput(Q7Lang.L($"\"/{szCmds[0]}\" does nothing here.", $"\"/{szCmds[0]}\" burada bir şey yapmaz."), LineColor.Yellow);
    }

    /// <summary>True when the command was about a fight between players or clans.</summary>
    public bool OfflineChallengeCommand(byte eCmd, string[] szCmds)
    {
        switch (eCmd)
        {
            case CMD_CLAN_WAR or CMD_SURRENDER:
                MsgOutput(Q7Lang.L("This command is not available on this server; use /Clan_Battle for a clan challenge.",
                    "Bu komut bu sunucuda yok; klan meydan okuması için /Clan_Battle kullanın."), LineColor.Loss);
                // Counts as handled, so that neither the king's handler nor the closing message
                // follows.
                return true;
            case CMD_CLAN_BATTLE:
                MsgSend_Challenge(Challenge.ClanAsk, Opponent());
                return true;
            // Without a typed name or a target the guard fails, and the next case asks for a
            // player instead of sending a request.
            case CMD_INDIVIDUAL_BATTLE when Opponent() is { Length: > 0 } opponent:
                MsgSend_Challenge(Challenge.Ask, opponent);
                return true;
            case CMD_INDIVIDUAL_BATTLE:
                MsgOutput(Q7Lang.L("Select a player, or type a name after the command.", "Bir oyuncu seç ya da komuttan sonra bir ad yaz."), LineColor.Yellow);
                return true;
            default:
                return false;
        }

        // A typed name comes before the target's: "/clan_battle Bob" gives "Bob" whoever is
        // targeted. A name that was not typed is an empty string in the array, hence the check of
        // its length.
        string Opponent() => szCmds is [_, { Length: > 0 } name, ..] ? name : TargetedPlayer?.IDString() ?? "";
    }

    /// <summary>
    /// Takes the number from CommandOf, the split words and the whole line, which whispers and
    /// notices need because their text may be longer than the words hold.
    /// </summary>
    private void RunChatCommand(byte command, string[] words, string line)
    {
        if (command == CMD_UNKNOWN)
        {
            MsgOutput(Q7Lang.L($"There is no command \"/{words[0]}\". /help lists them.", $"\"/{words[0]}\" diye bir komut yok. Hepsi için: /yardım"), LineColor.Yellow);
            return;
        }
        // Each handler is asked only if those before it returned false, so a command is carried
        // out once.
        if (!RunPlayerCommand(command, words[1], line) && !RunGroupCommand(command, words[1]) && !RunOperatorCommand(command, words, line))
            OfflineChatCommandA(command, words);
    }

    private bool RunPlayerCommand(byte command, string name, string line)
    {
        const int FirstGreeting = 1, FirstProvocation = 11;
        switch (command)
        {
            case CMD_WHISPER:
                // Cuts the line without its slash into three parts at most, so the message keeps
                // its inner spaces: "/w Bob see you there" gives "w", "Bob" and "see you there".
                // Without a message the text is empty.
                Whisper(name, line[1..].Split((char[]?)null, 3, StringSplitOptions.RemoveEmptyEntries).ElementAtOrDefault(2)?.Trim() ?? "");
                break;
            case CMD_TOWN:
                CommandTown();
                break;
            case CMD_EXIT:
                RequestExit();
                break;
            case >= CMD_GREETING and <= CMD_GREETING3:
                // Turns neighbouring commands into neighbouring gestures: CMD_GREETING2 is 4, so
                // it gives 1 + 4 - 3 = 2.
                CommandGesture(FirstGreeting + command - CMD_GREETING);
                break;
            case >= CMD_PROVOKE and <= CMD_PROVOKE3:
                // By the same reckoning CMD_PROVOKE3, which is 8, gives 11 + 8 - 6 = 13.
                CommandGesture(FirstProvocation + command - CMD_PROVOKE);
                break;
            case CMD_GAME_SAVE:
                CommandSave();
                break;
            case CMD_TRADE:
                CommandTrade(name);
                break;
            case CMD_MERCHANT:
                OfflineMerchantCommand();
                break;
            default:
                return false;
        }
        return true;
    }

    /// <summary>
    /// Needs a player to exist, even for commands that do not look at him, because his duty is read
    /// before the switch.
    /// </summary>
    private bool RunGroupCommand(byte command, string name)
    {
        const byte Chief = 1, ViceChief = 2;
        var player = s_pPlayer!;
        var duty = player.m_InfoExt.eKnightsDuty;
        switch (command)
        {
            case CMD_PARTY:
                CommandInvite(name);
                break;
            case CMD_LEAVEPARTY:
                PartyRequests.Leave(asksFirst: true);
                break;
            // One word does both: it cancels while the player is registered as recruiting, and
            // registers him otherwise.
            case CMD_RECRUITPARTY when player.m_bRecruitParty:
                m_pUIPartyBBS.MsgSend_RegisterCancel();
                break;
            case CMD_RECRUITPARTY:
                m_pUIPartyBBS.MsgSend_Register();
                break;
            // Without the duty for it the guard fails and the command falls to the shared refusal
            // further down, as do the two commands for the chief alone.
            case CMD_JOINCLAN when duty is Chief or ViceChief:
                MsgSend_KnightsJoin(ChosenTarget);
                break;
            case CMD_WITHDRAWCLAN when player.m_InfoBase.iKnightsID > 0:
                // The withdrawal is handed over as a callback, so nothing is sent from here.
                COffline2622ClanBreak.Ask(false, MsgSend_KnightsWithdraw);
                break;
            case CMD_WITHDRAWCLAN:
                MsgSend_KnightsWithdraw(); // the answer says that there is none to leave
                break;
            case CMD_FIRECLAN when duty == Chief:
                MsgSend_KnightsLeave(name);
                break;
            case CMD_APPOINTVICECHIEF when duty == Chief:
                MsgSend_KnightsAppointViceChief(name);
                break;
            // Reached only when a guard above has failed, so it has to stay behind those cases.
            case CMD_JOINCLAN or CMD_FIRECLAN or CMD_APPOINTVICECHIEF:
                ClanMembership.Tell(TextResources.IDS_CLAN_JOIN_FAIL_INVALIDRIGHT);
                break;
            default:
                return false;
        }
        return true;
    }

    // Sent for anybody: the server knows who has the right.
    private bool RunOperatorCommand(byte command, string[] words, string line)
    {
        switch (command)
        {
            case CMD_VISIBLE or CMD_INVISIBLE:
                MsgSend_StateChange(Q7_SP_STATE_CHANGE_VISIBLE, command == CMD_VISIBLE ? 0 : byte.MaxValue);
                break;
            case >= CMD_CLEAN and <= CMD_SNOWING:
                // The distance from CMD_CLEAN is added to WEATHER_FINE: CMD_SNOWING, 39, gives
                // WEATHER_FINE + 2. The weather values have to keep the same order as the
                // commands.
                MsgSend_Weather(WEATHER_FINE + command - CMD_CLEAN, atoi(words[1]));
                break;
            case CMD_TIME:
                MsgSend_Time(atoi(words[1]), atoi(words[2]));
                break;
            case CMD_CU_COUNT:
                Send(Request(WIZ_CONCURRENTUSER));
                break;
            case CMD_NOTICE:
                // Sends the line behind the word with its spaces: for "/notice Hello all" the
                // first 8 characters are cut. Math.Min keeps a bare "/notice", which has only 7,
                // from being cut beyond its end, and the text is then empty.
                MsgSend_Chat(Q7_CHAT_PUBLIC, line[Math.Min(line.Length, $"/{words[0]} ".Length)..]);
                break;
            case >= CMD_ARREST and <= CMD_PERMITCHAT:
                // Works by distance too: CMD_FORBIDCHAT, 45, becomes OPERATOR_ARREST + 2. The sum
                // is an int, hence the cast.
                MsgSend_Administrator((byte)(OPERATOR_ARREST + command - CMD_ARREST), words[1]);
                break;
            default:
                return false;
        }
        return true;
    }
}
