using static Velquor.Core.GameDef;
using static Velquor.Core.GameProcMainCrt;
using static Velquor.Core.TextResources;
using static Velquor.Core.UICmdListDef;
using static Velquor.Protocol.Packets;

namespace Velquor.Core;

// Every line that begins with "/", whether typed or issued by a button or a macro. Whole lines come first, then single words, then the table's.
public partial class CGameProcMain
{
    private const int CommandWords = 4;
    private const uint AddFriendWord = 8015;

    /// <summary>The whole last line, for commands that take more than its first words.</summary>
    public string m_szLastChatCommandLine25 = "";

    /// <summary>Runs a command line. One that means nothing only says so.</summary>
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
        {
            Send(Request(WIZ_WARP).U16(Tenths(words[1])).U16(Tenths(words[2])));
            return;
        }
        RunChatCommand(CommandOf(words[0]), words, szCmd);

        static ushort Tenths(string word) => (ushort)(int)((float)atof(word) * 10);
    }

    /// <summary>True when the line was one of these commands.</summary>
    public bool OfflineChatCommandK25M(string szCmd)
    {
        var line = szCmd.Trim();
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

    /// <summary>True when the first of the words was a command. The array is used again for each line.</summary>
    public bool ParseChattingCommand25(string[] szCmds, int components)
    {
        for (var i = Math.Max(1, components); i < szCmds.Length; i++)
            szCmds[i] = "";
        var (word, name) = (szCmds[0], szCmds.Length > 1 ? szCmds[1].Trim() : "");
        if (HookCommand25(word, szCmds) || PerkCommand25(word, szCmds))
            return true;

        // "yerleşim": layout
        if (Q7Lang.SameText(word, "hudreset") || Q7Lang.SameText(word, "yerlesim") || Q7Lang.SameText(word, "yerleşim"))
            HudResetLayout25();
        else if (IsWord(word, IDS_CMD_REWARD) || IsWord(word, IDS_CMD_BASE))
            OpenReports(name);
        else if (IsWord(word, IDS_CMD_SIT_STAND))
            CommandSitDown(false, !s_pPlayer!.m_bSitDown, false);
        else if (IsWord(word, IDS_CMD_WALK_RUN))
            CommandToggleWalkRun();
        else if (IsWord(word, IDS_CMD_LOCATION))
            MsgOutput(FormattableString.Invariant($"{s_pPlayer!.Position().x:0}, {s_pPlayer.Position().z:0}"), LineColor.Yellow);
        else if (IsWord(word, AddFriendWord))
            AddFriend(name);
        else
            return false;
        return true;
    }

    /// <summary>Does what a feature has registered for a word, without its slash; false for any other.</summary>
    /// <param name="c">The word.</param>
    /// <param name="szCmds">The word and what was typed behind it; null when a button runs it.</param>
    public bool HookCommand25(string c, string[]? szCmds) => szCmds is [_, .. var rest] ? ChatCommandWords.Run(c, rest) : MobilCommand25(c);

    /// <inheritdoc cref="HookCommand25"/>
    public static bool MobilCommand25(string c) => ChatCommandWords.Run(c);

    // A macro keeps the words of the language in which it was written.
    private static byte CommandOf(string word)
    {
        var command = Array.FindIndex(GameProcMainDef.g_szCmdMsg, own => Q7Lang.SameText(own, word));
        for (var other = 0; command < 0 && other < CMD_COUNT; other++)
        {
            if (Q7Lang.SameText(ShownTexts.InOtherLanguage(TextOfCommand(other)), word))
                command = other;
        }
        return command < 0 ? CMD_UNKNOWN : (byte)command;
    }

    private static bool IsWord(string word, uint text) =>
        word.Length > 0 && (Q7Lang.SameText(word, fmt.format_text_resource(text)) || Q7Lang.SameText(word, ShownTexts.InOtherLanguage(text)));

    private void AddFriend(string name)
    {
        if (name.Length > 0)
            m_pUIVar.m_pPageFriends?.MsgSend_Add25(name);
        else
            m_pUIVar.m_pPageFriends?.AddTarget();
    }
}
