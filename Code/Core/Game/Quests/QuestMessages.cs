using static Velquor.Core.CGameBase;
using static Velquor.Core.CGameProcMain;

namespace Velquor.Core;

/// <summary>What the server tells of quests.</summary>
internal static class QuestMessages
{
    private const byte QUEST_LIST = 1, QUEST_UPDATE = 2, QuestNpcList = 7, QuestServerTime = 8, QuestKills = 9, QuestRewards = 10, QuestMap = 11;
    private const byte QuestRefusal = 13, AllKillGroups = 1, OneKillGroup = 2, QuestTooHeavy = 1, QuestMoneyCap = 2, QuestBagFull = 3;
    private const int KillGroups = 4, DoneSound = 340010;
    private const uint QuestTextReceived = 7613, QuestTextTooHeavy = 2601, QuestTextBagFull = 2301, QuestRefusalColor = 0xFFFF3B3B;

    private static CGameProcMain Main => CGameProcedure.s_pProcMain!;

    [GameMessage(Packets.WIZ_QUEST)]
    public static void Take(Packet pkt)
    {
        Main.m_fGorevYanit25 = -1;
        switch (pkt.read_byte())
        {
            case QUEST_LIST:
                CUIQuest.s_Quests.Clear();
                TakeStates(pkt, pkt.read_ushort(), areNews: false);
                break;
            case QUEST_UPDATE:
                TakeStates(pkt, 1, areNews: true);
                break;
            case QuestNpcList:
                (Main.m_dwQuestNpcMsg25, Main.m_sQuestNpc25) = (pkt.read_uint(), (ushort)pkt.read_uint());
                QuestRequests.ListOf(Main.m_dwQuestNpcMsg25, Main.m_sQuestNpc25);
                break;
            case QuestServerTime:
                TakeServerTime(pkt);
                break;
            case QuestKills:
                TakeKills(pkt);
                break;
            case QuestRewards:
                TellRewards(pkt);
                break;
            case QuestMap:
                Main.m_dwQuestHelperMap25 = pkt.read_uint();
                COffline2622QuestMap.ShowHelper25(Main.m_dwQuestHelperMap25);
                break;
            case QuestRefusal:
                TellRefusal(pkt.read_byte());
                break;
            case var other:
                CLogWriter.Write("WIZ_QUEST: bilinmeyen alt tur {}", other);
                break;
        }
    }

    private static void TakeStates(Packet pkt, int count, bool areNews)
    {
        var (opensSkills, isDone) = (false, false);
        for (; count > 0; count--)
        {
            var (quest, state) = (pkt.read_ushort(), pkt.read_byte());
            if (IsCut(pkt))
                break;
            var isNew = QuestState.Of(quest) != state;
            opensSkills |= state == QuestState.Finished && isNew && CUISkillTreeDlg.OpensSkills(quest);
            var isFulfilled = areNews && state == QuestState.Complete && isNew;
            isDone |= areNews && state is QuestState.Complete or QuestState.Finished && isNew;
            CUIQuest.s_Quests[quest] = state;
            if (state == QuestState.NotTaken)
                Main.m_QuestKills25.GetValueOrDefault(quest)?.AsSpan().Clear(); // or the next offer would count them
            if (isFulfilled)
                TellWhoAwaits(quest);
        }
        if (isDone)
            CQ7Base.s_SndMgr.PlayOnceAndRelease(DoneSound);
        if (opensSkills)
            Main.m_pUISkillTreeDlg.InitIconUpdate();
        using (VelquorMarkers.Sample(VelquorMarkers.GorevListe))
            Main.m_pUIVar.m_pPageQuest.UpdateList();
        using (VelquorMarkers.Sample(VelquorMarkers.GorevIpucu))
            COffline2622QuestMiniTip.Refresh25();
    }

    // Who gave a quest is often not he who pays for it. The banner of the last kill makes way for this one, which has its lines too.
    private static void TellWhoAwaits(int quest)
    {
        if (QuestTexts.WhereToGo(quest) is not { Length: > 0 } way)
            return;
        COffline2622QuestNotice.Show(QuestName25(quest), [.. QuestTexts.KillLines(quest), way]);
        Main.MsgOutput($"{QuestName25(quest)}: {way}", QuestRequests.QuestNoteColor);
    }

    private static void TakeServerTime(Packet pkt)
    {
        try
        {
            Main.m_ServerTime25 = new DateTime(pkt.read_ushort(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte());
        }
        catch (ArgumentOutOfRangeException)
        {
            // No such date: the last one stays.
        }
    }

    private static void TakeKills(Packet pkt)
    {
        var (kind, quest) = (pkt.read_byte(), pkt.read_ushort());
        if (!Main.m_QuestKills25.TryGetValue(quest, out var kills))
            Main.m_QuestKills25[quest] = kills = new ushort[KillGroups];
        if (kind == OneKillGroup)
        {
            var (group, count) = (pkt.read_byte(), pkt.read_ushort());
            if (group is >= 1 and <= KillGroups)
                kills[group - 1] = count;
            if (QuestKillLines25(quest, kills) is { Count: > 0 } lines)
                COffline2622QuestNotice.Show(QuestName25(quest), lines);
        }
        for (var group = 0; kind == AllKillGroups && group < KillGroups; group++)
            kills[group] = pkt.read_ushort();
        COffline2622QuestMiniTip.Refresh25();
    }

    private static void TellRewards(Packet pkt)
    {
        for (var (item, count) = (pkt.read_uint(), pkt.read_uint()); !IsCut(pkt); (item, count) = (pkt.read_uint(), pkt.read_uint()))
        {
            if (item == 0 || IsPseudoItem25(item) || BasicRowOf(item) == null)
                continue;
            var received = fmt.format_text_resource(QuestTextReceived, ContentText.ItemName(item));
            Main.MsgOutput(received + (count > 1 ? fmt.format(" x{}", count) : ""), QuestRequests.QuestNoteColor);
        }
    }

    private static void TellRefusal(byte code)
    {
        if (code is QuestTooHeavy or QuestBagFull)
            Main.MsgOutput(fmt.format_text_resource(code == QuestTooHeavy ? QuestTextTooHeavy : QuestTextBagFull), QuestRefusalColor);
        else if (code == QuestMoneyCap)
            CLogWriter.Write("WIZ_QUEST 13: para tavani (COIN_MAX)");
    }
}
