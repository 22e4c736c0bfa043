using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;
using static Velquor.Core.CGameProcedure;

namespace Velquor.Core;

/// <summary>Quest requests, an NPC's list of quests, and the wait for what a pick from it brings.</summary>
internal static class QuestRequests
{
    /// <summary>The kind under which <see cref="NpcsInView.NameOf"/> finds those who give quests.</summary>
    public const int QuestNpcKind = 2;
    public const float QuestAnswerSeconds = 1.5f;
    public const uint QuestNoteColor = 0xFFFFFF00;

    private const byte QuestPick = 3, QuestComplete = 4, QuestAbandon = 5, QuestAccept = 12;
    private const int MostListedQuests = 6;
    private const uint QuestToastColor = 0xFFFFD54A;

    private static CGameProcMain Main => s_pProcMain!;

    public static void Ask(byte sub, int id) => Send(Main.Request(Packets.WIZ_QUEST).U8(sub).I32(id));

    /// <summary>Shows the quests that an NPC has for the character, if there are any.</summary>
    public static void ListOf(uint talk, int npcPrototype)
    {
        QuestData.Load();
        if (s_pTbl_QuestHelper25 == null || s_pPlayer == null)
            return;
        var offered = s_pTbl_QuestHelper25.m_Datas.Values.Where(row => row.iNpcID == npcPrototype && IsOffered(row));
        var rows = offered.DistinctBy(row => row.iEventDataIndex)
            .OrderBy(row => (row.byEventStatus != QuestState.Complete, row.byEventStatus != QuestState.InProgress, -row.byLevel))
            .Take(MostListedQuests).ToList();
        var text = s_pTbl_QuestTalk.Find(talk)?.szTalk.Replace('|', '\n');
        Main.m_pUIQuestMenu.OpenList25(Main.SpokenTo?.IDNumber() ?? -1, text, rows.ConvertAll(LabelOf), index =>
        {
            Ask(QuestPick, (int)rows[index].dwID);
            Main.GorevYanitBekle25();
        });
    }

    /// <summary>Tells the player when the server has let the wait run out. In English: "check the quest's answer".</summary>
    [EachFrame(450)]
    public static void Tick()
    {
        if (Main.m_fGorevYanit25 < 0 || Utilities.RealTime() < Main.m_fGorevYanit25)
            return;
        Main.m_fGorevYanit25 = -1;
        if (AcikPencere25() > Main.m_iGorevYanitPencere25)
            return;
        var text = Q7Lang.L("This quest is not available right now.", "Bu görev şu an kullanılamıyor.");
        Main.MsgOutput(text, QuestNoteColor);
        UiHostLink.Current?.Toast(Q7Lang.Plain(text), QuestToastColor);
    }

    [GameMessage(Packets.WIZ_SELECT_MSG)]
    private static void TakeMenu(Packet packet) => AnswerPick(Main.m_pUIQuestMenu.Open, packet);

    [GameMessage(Packets.WIZ_NPC_SAY)]
    private static void TakeTalk(Packet packet) => AnswerPick(Main.m_pUIQuestTalk.Open, packet);

    // A menu or a talk is an answer even when the player has closed it again before the wait is over.
    private static void AnswerPick(Action<Packet> open, Packet packet)
    {
        Main.m_fGorevYanit25 = -1;
        open(packet);
    }

    // The reward that the player has chosen does not travel with the request.
    public static void Wire()
    {
        COffline2622QuestView.HostAccept = static quest => s_pProcMain?.MsgSend_Quest25(QuestAccept, quest);
        COffline2622QuestView.HostComplete = static (quest, _) => s_pProcMain?.MsgSend_Quest25(QuestComplete, quest);
        COffline2622QuestView.HostAbandon = static quest => s_pProcMain?.MsgSend_Quest25(QuestAbandon, quest);
    }

    /// <summary>Whether the character's NPC would speak of a quest by this row now.</summary>
    public static bool IsOffered(__TABLE_QUEST_HELPER25 row) =>
        row.iEventDataIndex != 0 && !CGorevKapat79.Kapali(row.iEventDataIndex) && QuestData.MayTake(row)
        && row.byEventStatus != QuestState.Finished && row.byEventStatus == QuestState.Of(row.iEventDataIndex);

    /// <summary>What the character could take on now, by the rows of those who have it.</summary>
    public static IEnumerable<__TABLE_QUEST_HELPER25> New()
    {
        QuestData.Load();
        return s_pTbl_QuestHelper25?.m_Datas.Values.Where(static row => row.byEventStatus == QuestState.NotTaken && IsOffered(row)) ?? [];
    }

    private static string LabelOf(__TABLE_QUEST_HELPER25 row) => QuestName25(row.iEventDataIndex) + row.byEventStatus switch
    {
        QuestState.InProgress => Q7Lang.L(" (in progress)", " (sürüyor)"),
        QuestState.Complete => Q7Lang.L(" (complete)", " (tamamlandı)"),
        _ => "",
    };
}
