/*
 * Offers the first word of a split line to the features, then to the perks, then to a few words of
 * its own, and answers whether one of them took it. The first match wins, so the order of the
 * tests decides who gets a word that two of them know. IsWord compares with a text resource, while
 * OpenReports and AddFriend work with the name typed behind the word.
 */
using static Velquor.Core.TextResources;

namespace Velquor.Core;

// The newer words of the chat's command line, which come before the classic ones.
public partial class CGameProcMain
{
    private const uint AddFriendWord = 8015;

    /// <summary>True when the first of the words was a command. The array is used again for each line.</summary>
    public bool ParseChattingCommand25(string[] szCmds, int components)
    {
        // Clears what an earlier line left behind. With 2 components in an array of 4, places 2
        // and 3 are emptied; place 0 is kept even when components is 0.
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

    /// <summary>
    /// The length check keeps an empty word from matching an empty text.
    /// </summary>
    private static bool IsWord(string word, uint text) => word.Length > 0 && Q7Lang.SameText(word, fmt.format_text_resource(text));

    private void OpenReports(string name)
    {
        // With a name the report window opens for that player; without one the list opens and its
        // content is requested.
        if (name.Length > 0)
        {
            m_pUIReport25?.Open25(name);
            return;
        }
        m_pUISheriffList25?.Open25();
        MsgSend_ReportList25(1);
    }

    private void AddFriend(string name)
    {
        if (name.Length > 0)
            m_pUIVar.m_pPageFriends?.MsgSend_Add25(name);
    }
}
