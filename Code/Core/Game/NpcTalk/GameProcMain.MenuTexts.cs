namespace Velquor.Core;

// What some townsfolk say and offer on small screens, for tables that do not know of it.
public partial class CGameProcMain
{
    private static readonly (uint Id, string English, string Turkish)[] s_menuTalks =
    [
        (99100, "Blacksmith: what would you like to do?", "Demirci: ne yapmak istersin?"),
        (99106, "Class master: what would you like to do?", "Sınıf ustası: ne yapmak istersin?"),
    ];

    private static readonly (uint Id, string English, string Turkish)[] s_menuOffers =
    [
        (99100, "Blacksmith", "Demirci"),
        (99101, "Item Creator", "Item Creator"),
        (99102, "Relic (talisman) upgrade", "Relic (tılsım) yükseltme"),
        (99103, "Fast upgrade", "Hızlı yükseltme"),
        (99104, "Batch open", "Toplu açma"),
        (99105, "Quests", "Görevler"),
        (99106, "Class master", "Sınıf ustası"),
        (99107, "Skill unlock", "Yetenek kilidi"),
        (99108, "Quests", "Görevler"),
    ];

    /// <summary>Adds the rows that the tables lack, in the present language. In English: "add the texts of mobile menus".</summary>
    public static void AddMobilMenuTexts25()
    {
        foreach (var (id, english, turkish) in s_menuTalks)
            s_pTbl_QuestTalk.m_Datas.TryAdd(id, new __TABLE_QUEST_TALK { dwID = id, szTalk = Q7Lang.L(english, turkish) });
        foreach (var (id, english, turkish) in s_menuOffers)
            s_pTbl_QuestMenu.m_Datas.TryAdd(id, new __TABLE_QUEST_MENU { dwID = id, szMenu = Q7Lang.L(english, turkish) });
        s_pTbl_QuestTalk.InvalidateIndex();
        s_pTbl_QuestMenu.InvalidateIndex();
    }
}
