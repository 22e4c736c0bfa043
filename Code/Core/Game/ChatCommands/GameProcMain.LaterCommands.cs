/*
 * Handles lines that are compared as a whole before they are split, and table commands that
 * concern alliances, challenges and the king. OfflineChatCommandK25M runs a matching line at once
 * and returns true, which tells the parser to stop. OfflineChatCommandA takes the alliance
 * commands and hands the others to OfflineChatCommandA2, which tries the challenges before the
 * king. Commands that need another player fall back on the current target.
 */
using static Velquor.Core.UICmdListDef;

namespace Velquor.Core;

// The whole lines that come before the parser, and the words of the table that it leaves to alliances, challenges and the king.
public partial class CGameProcMain
{
    /// <summary>
    /// Looked up anew at each use, so it follows the target of that moment. Null without an own
    /// player or a player manager.
    /// </summary>
    private CPlayerOther? TargetedPlayer => s_pPlayer == null ? null : s_pOPMgr?.UPCGetByID(s_pPlayer.m_iIDTarget, false);

    /// <summary>True when the line was one of these commands.</summary>
    public bool OfflineChatCommandK25M(string szCmd)
    {
        var line = szCmd.Trim();
        // The whole trimmed line has to match: "/Macro " runs, while "/macro x" gives null and is
        // left for the report check and the parser.
        Action? command = line.ToLowerInvariant() switch
        {
            "/macro" => COffline2622Macro.ToggleList,
            "/macroset" => COffline2622Macro.OpenSetup,
            "/ppcard" => COffline2622PpCard.Open2622,
            "/skillview" => COffline2622SkillViewOption.Toggle,
            "/lootview" => COffline2622LootOption.Toggle,
            "/capture" => OfflineScreenshot,
            "/reportlist" => COffline2622ReportList.Open2622,
            _ => null,
        };
        command?.Invoke();
        return command != null || RunReportLine(line);
    }

    public void OfflineChatCommandA(byte eCmd, string[] szCmds)
    {
        const uint ExpelWord = 8801, ExpelHelp = 8901;
        switch (eCmd)
        {
            case CMD_QUIT_KNIGHTS: MsgSend_AllyRemove(); break;
            case CMD_CONFEDERACY: MsgSend_AllyInsert(s_pPlayer!.m_iIDTarget); break;
            // Matches only for a target with a clan number above 0. No target, or one without a
            // clan, falls to the next case, which shows the help, so this one has to stand first.
            case CMD_BAN_KNIGHTS when TargetedPlayer?.m_InfoBase.iKnightsID is > 0 and var clan: MsgSend_AllyPunish(clan); break;
            case CMD_BAN_KNIGHTS: MsgOutput(OfflineUI.Text(ExpelHelp, OfflineUI.Text(ExpelWord)), LineColor.Yellow); break;
            default: OfflineChatCommandA2(eCmd, szCmds); break;
        }
    }

    public void OfflineChatCommandA2(byte eCmd, string[] szCmds)
    {
        // The king's commands are tried only when the challenge handler declines.
        if (!OfflineChallengeCommand(eCmd, szCmds))
            OfflineKingCommand(eCmd, szCmds);
    }

    /// <summary>True when the command was about a fight between clans.</summary>
    public bool OfflineChallengeCommand(byte eCmd, string[] szCmds)
    {
        switch (eCmd)
        {
            case CMD_CLAN_WAR or CMD_SURRENDER:
                MsgOutput(Q7Lang.L("This command is not available on this server; use /Clan_Battle for a clan challenge.",
                    "Bu komut bu sunucuda yok; klan meydan okuması için /Clan_Battle kullanın."), LineColor.Loss);
                return true;
            case CMD_CLAN_BATTLE:
                // A typed name comes before the target's; with neither, the name is empty.
                MsgSend_Challenge(Challenge.ClanAsk, szCmds is [_, { Length: > 0 } name, ..] ? name : TargetedPlayer?.IDString() ?? "");
                return true;
            default:
                return false;
        }
    }

    private bool RunReportLine(string line)
    {
        // Splits into two parts at most, so the text keeps its spaces: "/report Bob is rude" gives
        // "/report" and "Bob is rude".
        var words = line.Split(' ', 2, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        // The length is checked before the first word is read, because an empty line gives no
        // words.
        if (!s_bOfflineReportCommand25 || words.Length == 0 || !words[0].Equals("/report", StringComparison.OrdinalIgnoreCase))
            return false;
        OfflineReportCommand(words.ElementAtOrDefault(1) ?? "");
        return true;
    }
}
