using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>What the tables know of a quest: who deals with it, and what it is called.</summary>
internal static class QuestData
{
    private const byte AnyClass = 5, AnyNation = 3, FifthClassFamily = 13;
    private const int GuideLevelsBelow = 3, ShortestGuideName = 3, ShortestTitleSentence = 8, LongestTitle = 48, CutTitle = 46;

    private static ILookup<int, __TABLE_QUEST_HELPER25>? s_helpersByQuest;
    private static Dictionary<int, __TABLE_QUEST_HELPER25[]>? s_helpersByNpc;

    public static void Load()
    {
        if (s_bQuestTablesTried25)
            return;
        s_bQuestTablesTried25 = true;
        s_pTbl_QuestHelper25 = LoadTable<__TABLE_QUEST_HELPER25>(@"Data\Quest_Helper.tbl", ": no Collect / Reward rows");
        s_pTbl_ItemExchange25 = LoadTable<__TABLE_ITEM_EXCHANGE25>(@"Data\Item_Exchange.tbl");
        s_pTbl_ItemExchangeExp25 = LoadTable<__TABLE_ITEM_EXCHANGE_EXP25>(@"Data\Item_Exchange_exp.tbl");
        s_helpersByQuest = s_pTbl_QuestHelper25?.m_Datas.Values.ToLookup(row => row.iEventDataIndex);
        s_helpersByNpc = s_pTbl_QuestHelper25?.m_Datas.Values.GroupBy(row => row.iNpcID).ToDictionary(rows => rows.Key, rows => rows.ToArray());
    }

    public static bool IsReady()
    {
        Load();
        return s_pTbl_QuestHelper25 != null && s_pTbl_ItemExchange25 != null;
    }

    public static __TABLE_QUEST_HELPER25? Helper(uint id)
    {
        Load();
        return s_pTbl_QuestHelper25?.Find(id);
    }

    /// <summary>What an NPC has to do with quests.</summary>
    public static __TABLE_QUEST_HELPER25[] HelpersAt(int npcPrototype)
    {
        Load();
        return s_helpersByNpc?.GetValueOrDefault(npcPrototype) ?? [];
    }

    /// <summary>The name of the NPC to whom the character hands a quest in; empty when no row tells it.</summary>
    public static string TakerOf(int quest) =>
        HelpersOf(quest).FirstOrDefault(row => row.byEventStatus == QuestState.Complete && MayTake(row)) is { } row
            ? NpcBaseName25(NpcName25(row.iNpcID, QuestRequests.QuestNpcKind))
            : "";

    /// <summary>The row that fits a quest's state best, at an NPC or, below 1, at any. Those of the other nation come last.</summary>
    public static __TABLE_QUEST_HELPER25? HelperFor(int npcPrototype, int quest)
    {
        var state = QuestState.Of(quest);
        return HelpersOf(quest).Where(row => npcPrototype < 1 || row.iNpcID == npcPrototype)
            .MinBy(row => (!IsForOwnNation(row), row.dwExchangeIndex == 0, row.dwExchangeIndex != 0 && row.byEventStatus != state));
    }

    /// <summary>Who helps the character with a quest in a zone while it runs; null for nobody.</summary>
    public static __TABLE_QUEST_HELPER25? HelperOnWay(int quest, int zone) =>
        HelpersOf(quest).FirstOrDefault(row => row.byZone == zone && row.byEventStatus == QuestState.InProgress && IsForOwnNation(row));

    /// <summary>Whether a quest leads to monsters, and not to a person.</summary>
    public static bool IsMonster(int prototype) => s_pTbl_NpcNames25.Find((uint)prototype) == null;

    /// <summary>To whom a row leads. One that leads to monsters stands for all kinds that the quest still wants killed.</summary>
    public static IEnumerable<int> GoalsOf(__TABLE_QUEST_HELPER25 row)
    {
        var prey = IsMonster(row.iNpcID) ? PreyOf(row.iEventDataIndex) : [];
        return prey.Count > 0 ? prey : [row.iNpcID];
    }

    /// <summary>The lowest level that a row of the quest asks for; 0 when none does.</summary>
    public static int LevelOf(int quest) => HelpersOf(quest).Where(row => row.byLevel > 0).Min(row => (int?)row.byLevel) ?? 0;

    /// <summary>Whether a class code of the helper table means the player's family of classes.</summary>
    public static bool IsForOwnClass(int code) =>
        s_pPlayer != null && code is >= 1 and < AnyClass or FifthClassFamily
        && CUISkillTreeDlg.ClassGroup25(s_pPlayer.m_InfoBase.eClass) == Math.Min(code, AnyClass) - 1;

    /// <summary>Makes both ids of that of a quest or that of a helper row. In English: "quest identity".</summary>
    public static void Identify(int identity, out int quest, out int helper)
    {
        (quest, helper) = (identity, 0);
        if (identity < 1)
            return;
        if (CUIQuest.s_Quests.ContainsKey(identity))
            helper = s_pPlayer == null ? 0 : (int)(HelpersOf(identity).MinBy(row => !MayTake(row))?.dwID ?? 0);
        else if (Helper((uint)identity) is { } row)
            (quest, helper) = (row.iEventDataIndex, identity);
    }

    /// <summary>No column links a quest to its guide row: it is the one of about its level whose description names its NPC.</summary>
    public static __TABLE_QUEST_GUIDE25? GuideFor(int quest)
    {
        if (quest < 1)
            return null;
        if (!s_QuestGuideCache25.TryGetValue(quest, out var guide))
            s_QuestGuideCache25[quest] = guide = SearchGuide(quest);
        return guide;
    }

    /// <summary>The beginning of the quest's first talk, as a title; empty without one.</summary>
    public static string TitleOf(int quest)
    {
        var talk = HelpersOf(quest).Where(row => row.dwTalkIndex != 0).Select(row => s_pTbl_QuestTalk.Find(row.dwTalkIndex)?.szTalk)
            .FirstOrDefault(text => !string.IsNullOrEmpty(text));
        var title = (talk ?? "").Replace('|', ' ').Trim();
        if (title.AsSpan().IndexOfAny(".!?") is > ShortestTitleSentence and var end)
            title = title[..(end + 1)];
        return title.Length > LongestTitle ? title[..CutTitle].TrimEnd() + "…" : title;
    }

    public static bool MayTake(__TABLE_QUEST_HELPER25 row) =>
        row.byLevel <= s_pPlayer?.m_InfoBase.iLevel && IsForOwnNation(row) && (row.byClass == AnyClass || IsForOwnClass(row.byClass));

    private static CQ7TableBase<T>? LoadTable<T>(string file, string consequence = "") where T : class, new()
    {
        var table = new CQ7TableBase<T>();
        if (CQ7TableBaseImpl.LoadFromFile(table, file))
            return table;
        CLogWriter.Write("QuestData25 - {} missing{}", file, consequence);
        return null;
    }

    private static IEnumerable<__TABLE_QUEST_HELPER25> HelpersOf(int quest)
    {
        Load();
        return quest < 1 ? [] : s_helpersByQuest?[quest] ?? [];
    }

    // The first creature of each group that is not done.
    private static List<int> PreyOf(int quest)
    {
        const int groups = 4, groupSize = 9;
        var (prey, kills) = (new List<int>(), CGameProcedure.s_pProcMain?.m_QuestKills25.GetValueOrDefault(quest));
        for (var i = 0; i < groups && s_pTbl_QuestMonster25.Find((uint)quest) is { } row; i++)
        {
            var group = row.aiData.AsSpan(i * groupSize, groupSize);
            if (group[0] != 0 && group[^1] > (i < kills?.Length ? kills[i] : 0))
                prey.Add(group[0]);
        }
        return prey;
    }

    private static bool IsForOwnNation(__TABLE_QUEST_HELPER25 row) => row.byNation == AnyNation || row.byNation == s_pPlayer?.Nation();

    [Reset(Lifetime.Client)]
    private static void Forget()
    {
        s_helpersByQuest = null;
        s_helpersByNpc = null;
    }

    private static __TABLE_QUEST_GUIDE25? SearchGuide(int quest)
    {
        var npc = HelpersOf(quest).FirstOrDefault(row => row.iNpcID > 0)?.iNpcID ?? 0;
        var (name, level) = (Q7Lang.Plain(NpcBaseName25(NpcName25(npc, QuestRequests.QuestNpcKind))), LevelOf(quest));
        if (name.Length < ShortestGuideName)
            return null;
        return s_pTbl_QuestGuide25.m_Datas.Values
            .Where(guide => level - guide.iMinLevel is >= 0 and <= GuideLevelsBelow)
            .Where(guide => Q7Lang.Plain(guide.szDesc).Contains(name, StringComparison.OrdinalIgnoreCase))
            .MaxBy(guide => guide.iMinLevel);
    }
}
