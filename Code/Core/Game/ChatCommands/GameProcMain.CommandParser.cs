using static Velquor.Core.GameDef;
using static Velquor.Core.GameProcMainCrt;
using static Velquor.Core.UICmdListDef;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

// Every line that begins with "/", whether typed or issued by a button or a macro.
public partial class CGameProcMain
{
    private const int CommandWords = 4;

    /// <summary>The whole last line, for commands that take more than its first words.</summary>
    public string m_szLastChatCommandLine25 = "";

    /// <summary>Runs a command line. One that means nothing does nothing.</summary>
    public void ParseChattingCommand(string? szCmd)
    {
        szCmd ??= "";
        if (OfflineChatCommandK25M(szCmd))
            return;
        m_szLastChatCommandLine25 = szCmd;

        // Its own for each line, because a command may issue another one.
        var words = NewStringArray(CommandWords);
        var count = sscanf_cmd(szCmd, words);
        if (count < 1 || ParseChattingCommand25(words, count))
            return;
        if (words[0] == "goto")
            Send(Request(WIZ_WARP).U16(Tenths(words[1])).U16(Tenths(words[2])));
        var command = Array.FindIndex(GameProcMainDef.g_szCmdMsg, word => Q7Lang.SameText(word, words[0]));
        RunChatCommand(command < 0 ? CMD_UNKNOWN : (byte)command, words, szCmd);

        static ushort Tenths(string word) => (ushort)(int)((float)atof(word) * 10);
    }

    private void RunChatCommand(byte command, string[] words, string line)
    {
        if (!RunPlayerCommand(command, words[1]) && !RunGroupCommand(command, words[1]) && !RunOperatorCommand(command, words, line))
            OfflineChatCommandA(command, words);
    }

    private bool RunPlayerCommand(byte command, string name)
    {
        const int FirstGreeting = 1, FirstProvocation = 11;
        switch (command)
        {
            case CMD_WHISPER:
                MsgSend_ChatSelectTarget(name);
                break;
            case CMD_TOWN:
                CommandTown();
                break;
            case CMD_EXIT:
                RequestExit();
                break;
            case >= CMD_GREETING and <= CMD_GREETING3:
                CommandGesture(FirstGreeting + command - CMD_GREETING);
                break;
            case >= CMD_PROVOKE and <= CMD_PROVOKE3:
                CommandGesture(FirstProvocation + command - CMD_PROVOKE);
                break;
            case CMD_GAME_SAVE:
                CommandSave();
                break;
            case CMD_TRADE:
                CommandTrade();
                break;
            case CMD_MERCHANT:
                OfflineMerchantCommand();
                break;
            default:
                return false;
        }
        return true;
    }

    private bool RunGroupCommand(byte command, string name)
    {
        const byte Chief = 1, ViceChief = 2;
        var player = s_pPlayer!;
        var duty = player.m_InfoExt.eKnightsDuty;
        switch (command)
        {
            case CMD_PARTY:
                CommandInviteTarget();
                break;
            case CMD_LEAVEPARTY:
                MsgSend_PartyOrForceLeave();
                break;
            case CMD_RECRUITPARTY when player.m_bRecruitParty:
                m_pUIPartyBBS.MsgSend_RegisterCancel();
                break;
            case CMD_RECRUITPARTY:
                m_pUIPartyBBS.MsgSend_Register();
                break;
            case CMD_JOINCLAN when duty is Chief or ViceChief:
                MsgSend_KnightsJoin(player.m_iIDTarget);
                break;
            case CMD_WITHDRAWCLAN:
                MsgSend_KnightsWithdraw();
                break;
            case CMD_FIRECLAN when duty == Chief:
                MsgSend_KnightsLeave(name);
                break;
            case CMD_APPOINTVICECHIEF when duty == Chief:
                MsgSend_KnightsAppointViceChief(name);
                break;
            default:
                return command is CMD_JOINCLAN or CMD_FIRECLAN or CMD_APPOINTVICECHIEF;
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
                MsgSend_Weather(WEATHER_FINE + command - CMD_CLEAN, atoi(words[1]));
                break;
            case CMD_TIME:
                MsgSend_Time(atoi(words[1]), atoi(words[2]));
                break;
            case CMD_CU_COUNT:
                Send(Request(WIZ_CONCURRENTUSER));
                break;
            case CMD_NOTICE:
                MsgSend_Chat(Q7_CHAT_PUBLIC, line[Math.Min(line.Length, $"/{words[0]} ".Length)..]);
                break;
            case >= CMD_ARREST and <= CMD_PERMITCHAT:
                MsgSend_Administrator((byte)(OPERATOR_ARREST + command - CMD_ARREST), words[1]);
                break;
            default:
                return false;
        }
        return true;
    }
}
