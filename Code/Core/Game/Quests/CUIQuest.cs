/*
 * Shows the quests in progress or finished, twenty to a page, in three parallel lists for name,
 * state and time. UpdateList filters the keys of s_Quests, clamps the page and rebuilds the lists,
 * while m_QuestIDs keeps the ids of the rows shown. ReceiveMessage either changes m_iPage and
 * calls UpdateList, or brings the three lists to the same row and uses m_QuestIDs to open that
 * quest's content.
 */
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The older page of quests in the character window, which nothing opens; players use <see cref="CUIQuenbyHelper25"/>. It still keeps the states of all quests.</summary>
public sealed class CUIQuest : CQ7UIBase
{
    public const int LINES_PER_PAGE = 20;
    public const uint IDS_QUEST_FINISHED = 7400, IDS_QUEST_IN_PROGRESS = 7401;

    private const uint Grey = 0xFF808080, White = 0xFFFFFFFF;

    /// <summary>The <see cref="QuestState"/> of each quest that the server has named.</summary>
    public static readonly CSiraliHarita88<int, int> s_Quests = new();

    /// <summary>
    /// Entry i belongs to row i of each list, so the ids and the lists must be refilled together.
    /// </summary>
    private readonly List<int> m_QuestIDs = [];
    private CQ7UIList? m_pList_Quest, m_pList_State, m_pList_Time;
    private CQ7UIButton? m_pBtn_PageUp, m_pBtn_PageDown;
    private CQ7UIString? m_pText_Page;
    private int m_iPage;

    /// <summary>
    /// Built from the fields at each use, so its entries are null before Load and after Release.
    /// </summary>
    private CQ7UIList?[] Lists => [m_pList_Quest, m_pList_State, m_pList_Time];

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        m_pList_Quest = GetChildByID<CQ7UIList>("list_quest");
        m_pList_State = GetChildByID<CQ7UIList>("list_state");
        m_pList_Time = GetChildByID<CQ7UIList>("list_time");
        m_pBtn_PageUp = GetChildByID<CQ7UIButton>("btn_page_up");
        m_pBtn_PageDown = GetChildByID<CQ7UIButton>("btn_page_down");
        m_pText_Page = GetChildByID<CQ7UIString>("text_page");
        m_iPage = 0;
        UpdateList();
        return true;
    }

    public override void Release()
    {
        base.Release();
        m_pList_Quest = null;
        m_pList_State = null;
        m_pList_Time = null;
        m_pBtn_PageUp = null;
        m_pBtn_PageDown = null;
        m_pText_Page = null;
    }

    public void UpdateList()
    {
        var listed = s_Quests.Keys.Where(IsListed).ToList();
        // With 41 listed quests the last page is 40 / 20 = 2. The clamp also brings the page back
        // when the list has become shorter.
        m_iPage = Math.Clamp(m_iPage, 0, Math.Max(0, listed.Count - 1) / LINES_PER_PAGE);
        m_QuestIDs.Clear();
        m_QuestIDs.AddRange(listed.Skip(m_iPage * LINES_PER_PAGE).Take(LINES_PER_PAGE));
        foreach (var list in Lists)
            list?.ResetContent();
        foreach (var quest in m_QuestIDs)
        {
            var isFinished = QuestState.Of(quest) == QuestState.Finished;
            var color = isFinished ? Grey : White;
            AddRow(m_pList_Quest, CGameBase.QuestName25(quest), color);
            AddRow(m_pList_State, fmt.format_text_resource(isFinished ? IDS_QUEST_FINISHED : IDS_QUEST_IN_PROGRESS), color);
            // The empty row keeps this list as long as the other two, so that one row number can
            // be selected in all three.
            AddRow(m_pList_Time, "", color);
        }
        m_pText_Page?.SetStringAsInt(m_iPage + 1);
    }

    public override bool ReceiveMessage(CQ7UIBase? sender, uint message)
    {
        if (sender == null)
            return false;
        if (message == UIMSG_BUTTON_CLICK && (sender == m_pBtn_PageUp || sender == m_pBtn_PageDown))
        {
            // May step past either end; UpdateList brings it back into range.
            m_iPage += sender == m_pBtn_PageUp ? -1 : 1;
            UpdateList();
            return true;
        }
        if (message is not (UIMSG_LIST_SELCHANGE or UIMSG_LIST_DBLCLK) || sender is not CQ7UIList { m_iCurSel: var row } || !Lists.Contains(sender))
            return base.ReceiveMessage(sender, message);
        foreach (var list in Lists)
            list?.SetCurSel(row);
        // A row outside the ids of this page, such as a negative selection, opens nothing.
        if (row >= 0 && row < m_QuestIDs.Count)
            CGameProcedure.s_pProcMain?.m_pUIQuestContent?.Open(m_QuestIDs[row]);
        return true;
    }

    /// <summary>
    /// A quest in any other state, or found neither in the content table nor among the guides, is
    /// left out.
    /// </summary>
    private static bool IsListed(int quest) =>
        QuestState.Of(quest) is QuestState.InProgress or QuestState.Finished
        && (CGameBase.s_pTbl_QuestContent.Find((uint)quest) != null || CGameBase.QuestGuide25(quest) != null);

    /// <summary>
    /// The colour goes to the last row, so it has to be set right after the text is added.
    /// </summary>
    private static void AddRow(CQ7UIList? list, string text, uint color)
    {
        list?.AddString(text);
        list?.SetFontColor(list.GetCount() - 1, color);
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => s_Quests.Clear();
}
