using Line = Velquor.Core.COffline2622QuestView.Line;

namespace Velquor.Core;

// What the rest of the game knows of quests. The work is done by the classes of this folder.
public partial class CGameProcMain
{
    /// <summary>The item numbers that stand for money, experience and national points.</summary>
    public const uint ITEM_PSEUDO_CRELL25 = 900_000_000, ITEM_PSEUDO_EXP25 = 900_001_000, ITEM_PSEUDO_NP25 = 900_002_000;

    public static CQ7TableBase<__TABLE_QUEST_HELPER25>? s_pTbl_QuestHelper25;
    public static CQ7TableBase<__TABLE_ITEM_EXCHANGE25>? s_pTbl_ItemExchange25;
    public static CQ7TableBase<__TABLE_ITEM_EXCHANGE_EXP25>? s_pTbl_ItemExchangeExp25;
    internal static readonly Dictionary<int, __TABLE_QUEST_GUIDE25?> s_QuestGuideCache25 = [];
    internal static bool s_bQuestTablesTried25;

    /// <summary>Until when its answer is waited for (görev yanıtı: quest answer); -1 when none is.</summary>
    public float m_fGorevYanit25 = -1;

    // How many windows (pencere) were open when the wait began
    internal int m_iGorevYanitPencere25;

    /// <summary>For each quest, how many of each of its groups of monsters were killed.</summary>
    public readonly Dictionary<int, ushort[]> m_QuestKills25 = [];

    /// <summary>The talk of the last NPC's list of quests, and the helper row of the last map.</summary>
    public uint m_dwQuestNpcMsg25, m_dwQuestHelperMap25;

    public ushort m_sQuestNpc25;
    public DateTime m_ServerTime25;

    /// <summary>How many of the engine's windows are open beside the HUD. In English: "open windows".</summary>
    public static int AcikPencere25() => UiHostLink.Current?.OpenWindowCount ?? 0;

    /// <summary>In English: "wait for the quest's answer".</summary>
    public void GorevYanitBekle25()
    {
        m_fGorevYanit25 = (float)Utilities.RealTime() + QuestRequests.QuestAnswerSeconds;
        m_iGorevYanitPencere25 = AcikPencere25();
    }

    public void MsgSend_Quest25(byte sub, int id) => QuestRequests.Ask(sub, id);

    /// <summary>An NPC's name without the trade in brackets before it.</summary>
    public static string NpcBaseName25(string? name) => name == null ? "" : name[(name.LastIndexOf(']') + 1)..].Trim();

    public static __TABLE_QUEST_HELPER25? QuestHelperByIndex25(uint id) => QuestData.Helper(id);

    public static __TABLE_QUEST_HELPER25? QuestHelperRow25(int npcPrototype, int quest) => QuestData.HelperFor(npcPrototype, quest);

    public static void GorevKimlik79(int identity, out int quest, out int helper) => QuestData.Identify(identity, out quest, out helper);

    public static __TABLE_QUEST_GUIDE25? QuestGuideFor25(int quest) => QuestData.GuideFor(quest);

    public static string QuestTalkTitle25(int quest) => QuestData.TitleOf(quest);

    public static bool IsPseudoItem25(uint item) => item is ITEM_PSEUDO_CRELL25 or ITEM_PSEUDO_EXP25 or ITEM_PSEUDO_NP25;

    public static string ExchangeItemName25(uint item) => QuestLines.ItemName(item);

    public bool QuestLines25(int npcId, int quest, List<Line>? needs, List<Line>? rewards, List<Line>? options) =>
        QuestLines.OfQuest(npcId, quest, needs, rewards, options);

    /// <summary>Asks for the list (günlük iste: ask for the daily ones).</summary>
    public void MobilGunlukIste25() => DailyQuestsLink.AskQuietly([DailyQuestsLink.DailyList]);

    /// <summary>Takes the reward of a finished quest (ödül al: take the reward).</summary>
    public void MobilGunlukOdulAl25(byte idx) => DailyQuestsLink.AskQuietly([DailyQuestsLink.DailyReward, idx]);

    [Reset(Lifetime.Client)]
    private static void ForgetQuestTables()
    {
        s_pTbl_QuestHelper25 = null;
        s_pTbl_ItemExchange25 = null;
        s_pTbl_ItemExchangeExp25 = null;
        s_bQuestTablesTried25 = false;
        s_QuestGuideCache25.Clear();
    }
}
