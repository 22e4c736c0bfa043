/*
 * Fills the list of command categories and the list of commands beside it, and runs the chosen
 * command. CreateCategoryList builds the map from s_categories and shows the selected category;
 * UpdateCommandList refills the second list from that map. ExecuteCommand then works on
 * m_iSelectedCategory, so it must match the category on view. Commands and their texts are
 * numbered in step, which lets a row's index stand for both.
 */
using static Velquor.Core.UICmdListDef;

namespace Velquor.Core;

// The categories and their commands.
public sealed partial class CUICmdList
{
    /// <summary>
    /// The value serves as row in the category list, as key of the map and as offset of the name's
    /// text, so the numbers must stay without gaps.
    /// </summary>
    public const byte CMD_LIST_CAT_PRIVATE = 0, CMD_LIST_CAT_TRADE = 1, CMD_LIST_CAT_PARTY = 2, CMD_LIST_CAT_CLAN = 3;
    public const byte CMD_LIST_CAT_KNIGHTS = 4, CMD_LIST_CAT_GUARDIAN = 5, CMD_LIST_CAT_KING = 6, CMD_LIST_CAT_GM = 7, CMD_LIST_CAT_COUNT = 8;

    // The tip of a name or a word is the text that comes this much later.
    private const uint FirstCategoryText = 7800, TipDistance = 100;
    private const uint TipColor = 0xFF90EE90;

    /// <summary>
    /// Each entry holds the category, its first command, and its first and last text. The order
    /// must follow the category numbers, since rows are added in this order and selected by number.
    /// </summary>
    private static readonly CommandCategory[] s_categories =
    [
        new(CMD_LIST_CAT_PRIVATE, CMD_WHISPER, 8000, 8011),
        new(CMD_LIST_CAT_TRADE, CMD_TRADE, 8200, 8203),
        new(CMD_LIST_CAT_PARTY, CMD_PARTY, 8400, 8404),
        new(CMD_LIST_CAT_CLAN, CMD_JOINCLAN, 8600, 8608),
        new(CMD_LIST_CAT_KNIGHTS, CMD_CONFEDERACY, 8800, 8804),
        new(CMD_LIST_CAT_GUARDIAN, CMD_HIDE, 9200, 9206),
        new(CMD_LIST_CAT_KING, CMD_ROYALORDER, 9400, 9407),
        new(CMD_LIST_CAT_GM, CMD_VISIBLE, 9000, 9020),
    ];

    private readonly SortedDictionary<int, List<CommandInfo>> m_categoryToCommandInfoMap = [];

    /// <summary>
    /// UpdateCommandList does not set this; whoever shows another category has to.
    /// </summary>
    public int m_iSelectedCategory;

    /// <summary>Fills both lists for the player's character; false when the layout lacks one.</summary>
    public bool CreateCategoryList()
    {
        if (m_pList_CmdCat == null || m_pList_Cmds == null)
            return false;
        m_pList_CmdCat.ResetContent();
        m_categoryToCommandInfoMap.Clear();
        foreach (var (category, firstCommand, firstText, lastText) in s_categories)
        {
            // Category 2 has its name at 7802 and its tip at 7902.
            var name = FirstCategoryText + category;
            AddRow(m_pList_CmdCat, fmt.format_text_resource(name), fmt.format_text_resource(name + TipDistance));
            // The row of this category is added for everyone, but its commands only for a manager;
            // for others its list stays empty.
            if (category != CMD_LIST_CAT_GM || CGameBase.s_pPlayer?.m_InfoBase.iAuthority == GameDef.AUTHORITY_MANAGER)
                AppendToCommandMap(category, firstCommand, firstText, lastText);
        }
        m_pList_CmdCat.SetFontColor(LineColor.Yellow);
        m_pList_CmdCat.SetCurSel(m_iSelectedCategory);
        UpdateCommandList(m_iSelectedCategory);
        return true;
    }

    public bool UpdateCommandList(int iCatIndex)
    {
        // The cast turns a negative index into a huge number, so one comparison rejects both -1
        // and 8.
        if ((uint)iCatIndex >= CMD_LIST_CAT_COUNT || m_pList_Cmds == null)
            return false;
        m_pList_Cmds.ResetContent();
        // A category without commands empties the list and still counts as success.
        foreach (var (text, command) in m_categoryToCommandInfoMap.GetValueOrDefault(iCatIndex) ?? [])
        {
            var word = GameProcMainDef.g_szCmdMsg[command];
            AddRow(m_pList_Cmds, word, fmt.format_text_resource(text + TipDistance, word));
        }
        return true;
    }

    /// <summary>Runs a command of the chosen category; false when that has none.</summary>
    public bool ExecuteCommand(int iCmdIndex)
    {
        // The pattern fails for a missing category as well as an empty one, and otherwise yields
        // the first command, from which the row is counted.
        if (m_categoryToCommandInfoMap.GetValueOrDefault(m_iSelectedCategory) is not [var first, ..] || m_pList_Cmds == null)
            return false;
        m_pList_Cmds.GetString(iCmdIndex, out var word);
        // A whisper still needs further words, so the edit window asks for them; other commands
        // run at once as if typed into the chat.
        if (first.Command + iCmdIndex == CMD_WHISPER)
            CGameProcedure.s_pProcMain?.OpenCmdEdit(word);
        else
            CGameProcedure.s_pProcMain?.ParseChattingCommand("/" + word);
        return true;
    }

    private static void AddRow(CQ7UIList list, string text, string tip)
    {
        if (list.GetChildStrFromList(list.AddString(text)) is { } row)
            (row.m_szToolTip, row.m_crToolTip) = (tip, TipColor);
    }

    /// <summary>
    /// Both ends belong to the range, hence the + 1: 8200 to 8203 gives four commands, from
    /// eBaseCmd to eBaseCmd + 3. A wrong last text would therefore also add or drop commands.
    /// </summary>
    private void AppendToCommandMap(byte eCategory, byte eBaseCmd, int iFirstResourceID, int iLastResourceID) =>
        m_categoryToCommandInfoMap[eCategory] =
        [
            .. Enumerable.Range(0, iLastResourceID - iFirstResourceID + 1).Select(i => new CommandInfo((uint)(iFirstResourceID + i), (byte)(eBaseCmd + i))),
        ];

    private readonly record struct CommandInfo(uint ResourceID, byte Command);

    private readonly record struct CommandCategory(byte eCategory, byte eBaseCmd, int iFirstResourceID, int iLastResourceID);
}
