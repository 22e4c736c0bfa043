namespace Velquor.Core;

// Quest requests, an NPC's list of quests, and the wait for what a pick from it brings.
public partial class CGameProcMain
{
    /// <summary>The kind under which <see cref="NpcName25"/> finds those who give quests.</summary>
    public const int QuestNpcKind = 2;

    private const byte QuestPick = 3, QuestComplete = 4, QuestAbandon = 5, QuestAccept = 12;
    private const int MostListedQuests = 6;
    private const float QuestAnswerSeconds = 1.5f;
    private const uint QuestNoteColor = 0xFFFFFF00, QuestToastColor = 0xFFFFD54A;

    /// <summary>Until when its answer is waited for (görev yanıtı: quest answer); -1 when none is.</summary>
    public float m_fGorevYanit25 = -1;

    // How many windows (pencere) were open when the wait began
    private int m_iGorevYanitPencere25;

    /// <summary>How many of the engine's windows are open beside the HUD. In English: "open windows".</summary>
    public static int AcikPencere25() => UiHostLink.Current?.OpenWindowCount ?? 0;

    public void MsgSend_Quest25(byte sub, int id) => Send(Request(Packets.WIZ_QUEST).U8(sub).I32(id));

    /// <summary>Shows the quests that an NPC has for the character, if there are any.</summary>
    public void QuestNpcList25(uint talk, int npcPrototype)
    {
        LoadQuestTables25();
        if (s_pTbl_QuestHelper25 == null || s_pPlayer == null)
            return;
        var rows = s_pTbl_QuestHelper25.m_Datas.Values.Where(row => row.iNpcID == npcPrototype && IsOffered(row)).DistinctBy(row => row.iEventDataIndex)
            .OrderBy(row => (row.byEventStatus != QuestState.Complete, row.byEventStatus != QuestState.InProgress, -row.byLevel))
            .Take(MostListedQuests).ToList();
        m_pUIQuestMenu.OpenList25(s_pPlayer.m_iIDTarget, s_pTbl_QuestTalk.Find(talk)?.szTalk.Replace('|', '\n'), rows.ConvertAll(QuestLabel), index =>
        {
            MsgSend_Quest25(QuestPick, (int)rows[index].dwID);
            GorevYanitBekle25();
        });
    }

    /// <summary>In English: "wait for the quest's answer".</summary>
    public void GorevYanitBekle25() => (m_fGorevYanit25, m_iGorevYanitPencere25) = ((float)Utilities.RealTime() + QuestAnswerSeconds, AcikPencere25());

    /// <summary>Tells the player when the server has let the wait run out. In English: "check the quest's answer".</summary>
    public void GorevYanitDenetle25()
    {
        if (m_fGorevYanit25 < 0 || Utilities.RealTime() < m_fGorevYanit25)
            return;
        m_fGorevYanit25 = -1;
        if (AcikPencere25() > m_iGorevYanitPencere25)
            return;
        var text = Q7Lang.L("This quest is not available right now.", "Bu görev şu an kullanılamıyor.");
        MsgOutput(text, QuestNoteColor);
        UiHostLink.Current?.Toast(Q7Lang.Plain(text), QuestToastColor);
    }

    // A menu or a talk is an answer even when the player has closed it again before the wait is over.
    private void AnswerQuestPick(Action<Packet> open, Packet packet)
    {
        m_fGorevYanit25 = -1;
        open(packet);
    }

    private static bool IsOffered(__TABLE_QUEST_HELPER25 row) =>
        row.iEventDataIndex != 0 && !CGorevKapat79.Kapali(row.iEventDataIndex) && MayTake(row)
        && row.byEventStatus != QuestState.Finished && row.byEventStatus == QuestState.Of(row.iEventDataIndex);

    private static string QuestLabel(__TABLE_QUEST_HELPER25 row) => QuestName25(row.iEventDataIndex) + row.byEventStatus switch
    {
        QuestState.InProgress => Q7Lang.L(" (in progress)", " (sürüyor)"),
        QuestState.Complete => Q7Lang.L(" (complete)", " (tamamlandı)"),
        _ => "",
    };

    // The reward that the player has chosen does not travel with the request.
    private static void InitQuestViewHooks()
    {
        COffline2622QuestView.HostAccept = static quest => s_pProcMain?.MsgSend_Quest25(QuestAccept, quest);
        COffline2622QuestView.HostComplete = static (quest, _) => s_pProcMain?.MsgSend_Quest25(QuestComplete, quest);
        COffline2622QuestView.HostAbandon = static quest => s_pProcMain?.MsgSend_Quest25(QuestAbandon, quest);
    }
}
