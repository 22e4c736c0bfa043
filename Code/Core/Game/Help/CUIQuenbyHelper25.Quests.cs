/*
 * Shows the active quests as text labels and rebuilds them only when something about them has
 * changed. TickQuestList calls FillQuestList25 about once a second, which compares a signature of
 * quests, states and kills with the last one. On a difference it drops the old labels and
 * AddQuestRows makes new ones. Each label is kept with its quest number, by which OpenQuestAt
 * turns a click into a quest.
 */
using System.Text;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

// The quests that are not handed in yet, with what was killed for them or, once all is done, who waits. A click on one opens its description.
public sealed partial class CUIQuenbyHelper25
{
    private const int QUEST_ROW_H25 = 16, QUEST_MAX25 = 20;
    private const int MostLines = 4, RowInset = 6, FirstRowTop = 2;
    private const uint DetailColor = 0xFFB8C8D8, White = 0xFFFFFFFF;
    private const float SecondsBetweenFills = 1;

    private readonly List<(CQ7UIString Row, int Quest)> m_QuestRows25 = [];
    private float m_fQuestFill25;
    private string m_szQuestSig25 = "";

    /// <summary>Lists the quests, unless nothing has changed since.</summary>
    public void FillQuestList25()
    {
        if (m_pGroupQuestList == null)
            return;
        // A fixed order keeps the rows in place and the signature comparable between fills.
        var quests = QuestState.Active().Order().ToList();
        var signature = Signature(quests);
        // With no rows an equal signature does not end the fill, so the count and the empty text
        // are set again each time.
        if (m_QuestRows25.Count > 0 && signature == m_szQuestSig25)
            return;
        // Must come before the signature is stored, because dropping the rows also clears it.
        DropQuestRows25();
        m_szQuestSig25 = signature;

        if (COfflineUI.Find<CQ7UIString>(m_pGroupQuestList, "txt_quest_count") is { } count)
        {
            count.SetString($"{Q7Lang.L("Quests ", "Görevler ")}{quests.Count}/{QUEST_MAX25}");
            count.SetVisible(true);
        }
        COfflineUI.Find<CQ7UIString>(m_pGroupQuestList, "txt_default")?.SetString(
            quests.Count == 0 ? Q7Lang.L("No quest in progress.", "Sürdürülen görev yok.") : "");
        AddQuestRows(quests);
    }

    public void DropQuestRows25()
    {
        foreach (var (row, _) in m_QuestRows25)
            row.Dispose();
        m_QuestRows25.Clear();
        m_szQuestSig25 = "";
    }

    private static ushort[] KillsOf(int quest) => CGameProcedure.s_pProcMain?.m_QuestKills25.GetValueOrDefault(quest) ?? [];

    /// <summary>
    /// A non-empty text from WhereToGo takes the place of the kill lines.
    /// </summary>
    private static List<string> LinesOf(int quest) =>
        QuestTexts.WhereToGo(quest) is { Length: > 0 } taker ? [taker] : CGameBase.QuestKillLines25(quest, KillsOf(quest));

    private static string Signature(List<int> quests)
    {
        var signature = new StringBuilder();
        // Quest 101 whose state prints as 1, with kills 5 and 0, adds "101:1:5,0;".
        foreach (var quest in quests)
            signature.Append(quest).Append(':').Append(QuestState.Of(quest)).Append(':').AppendJoin(',', KillsOf(quest)).Append(';');
        return signature.ToString();
    }

    private void AddQuestRows(List<int> quests)
    {
        var area = COfflineUI.Find(m_pGroupQuestList, "tree_list");
        area?.SetVisible(false);
        var template = m_pTalk ?? FirstString25(m_pGroupQuestList);
        // The hidden tree still gives the rows their frame; without it they fill the whole group.
        var box = (area ?? m_pGroupQuestList!).m_rcRegion;
        // Take comes before Prepend, so the name is not counted and a quest has up to five rows.
        var lines = quests.SelectMany(quest => LinesOf(quest).Take(MostLines)
            .Select(line => (Quest: quest, Text: "      - " + line, Color: DetailColor))
            .Prepend((Quest: quest, Text: CGameBase.QuestName25(quest), Color: White)));
        var top = box.top + FirstRowTop;
        foreach (var line in lines)
        {
            // Room is checked before a label is made. In a box from 0 to 100 the tops run 2, 18,
            // and so on to 82; the next, 98, is past 84 and ends the list, even in the middle of a
            // quest.
            if (top > box.bottom - QUEST_ROW_H25
                || COfflineUI.Label(m_pGroupQuestList!, template, line.Text, new _RECT(box.left + RowInset, top, box.right - RowInset, top + QUEST_ROW_H25),
                    UISTYLE_STRING_SINGLELINE | UISTYLE_STRING_ALIGNLEFT | UISTYLE_STRING_ALIGNVCENTER, line.Color) is not { } row)
            {
                return;
            }
            m_QuestRows25.Add((row, line.Quest));
            top += QUEST_ROW_H25;
        }
    }

    private bool OpenQuestAt(_POINT point)
    {
        // Detail rows carry their quest's number too, so a click on them opens the same
        // description as one on the name.
        var row = m_QuestRows25.FindIndex(row => row.Row.IsIn(point.x, point.y));
        if (row >= 0)
            COffline2622QuestMiniTip.ShowInfo(m_QuestRows25[row].Quest);
        return row >= 0;
    }

    private void TickQuestList()
    {
        if (TimeGet() - m_fQuestFill25 < SecondsBetweenFills)
            return;
        m_fQuestFill25 = TimeGet();
        FillQuestList25();
    }
}
