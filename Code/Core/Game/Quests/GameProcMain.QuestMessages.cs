/*
 * Reads a quest message from the server and spreads its content over the shared quest state.
 * MsgRecv_Quest25 takes the first byte as the kind and hands the packet on; the reads advance
 * through it, so their order is the wire format. Quest states land in CUIQuest.s_Quests and kill
 * counts in m_QuestKills25, and the tracker is refreshed after either. Rewards and refusals are
 * only told or logged, not stored.
 */
namespace Velquor.Core;

// What the server tells of quests.
public partial class CGameProcMain
{
    private const byte QUEST_LIST = 1, QUEST_UPDATE = 2, QuestNpcList = 7, QuestServerTime = 8, QuestKills = 9, QuestRewards = 10, QuestMap = 11;
    /// <summary>
    /// QuestRefusal is a message kind, the next two are the first byte of a kill report, and the
    /// last three are refusal codes, so equal numbers among them do not clash.
    /// </summary>
    private const byte QuestRefusal = 13, AllKillGroups = 1, OneKillGroup = 2, QuestTooHeavy = 1, QuestMoneyCap = 2, QuestBagFull = 3;
    private const int KillGroups = 4;
    private const uint QuestTextReceived = 7613, QuestTextTooHeavy = 2601, QuestTextBagFull = 2301, QuestRefusalColor = 0xFFFF3B3B;

    /// <summary>For each quest, how many of each of its groups of monsters were killed.</summary>
    public readonly Dictionary<int, ushort[]> m_QuestKills25 = [];

    /// <summary>The talk of the last NPC's list of quests, and the helper row of the last map.</summary>
    public uint m_dwQuestNpcMsg25, m_dwQuestHelperMap25;
    public ushort m_sQuestNpc25;
    public DateTime m_ServerTime25;

    public void MsgRecv_Quest25(Packet pkt)
    {
        // A message of whatever kind ends the wait, so GorevYanitDenetle25 no longer reports the
        // quest as unavailable.
        m_fGorevYanit25 = -1;
        switch (pkt.read_byte())
        {
            case QUEST_LIST:
                // The list replaces what was known; without clearing, quests missing from it would
                // keep their old state.
                CUIQuest.s_Quests.Clear();
                TakeQuestStates(pkt, pkt.read_ushort());
                break;
            case QUEST_UPDATE:
                TakeQuestStates(pkt, 1);
                break;
            case QuestNpcList:
                (m_dwQuestNpcMsg25, m_sQuestNpc25) = (pkt.read_uint(), (ushort)pkt.read_uint());
                QuestNpcList25(m_dwQuestNpcMsg25, m_sQuestNpc25);
                break;
            case QuestServerTime:
                TakeServerTime(pkt);
                break;
            case QuestKills:
                TakeQuestKills(pkt);
                break;
            case QuestRewards:
                TellQuestRewards(pkt);
                break;
            case QuestMap:
                m_dwQuestHelperMap25 = pkt.read_uint();
                COffline2622QuestMap.ShowHelper25(m_dwQuestHelperMap25);
                break;
            case QuestRefusal:
                TellQuestRefusal(pkt.read_byte());
                break;
            case var other:
                CLogWriter.Write("WIZ_QUEST: bilinmeyen alt tur {}", other);
                break;
        }
    }

    private void TakeQuestStates(Packet pkt, int count)
    {
        for (; count > 0; count--)
        {
            var (quest, state) = (pkt.read_ushort(), pkt.read_byte());
            // Checked after reading and before storing, so a half-read record is dropped while the
            // earlier ones stay and are still shown.
            if (IsCut(pkt))
                break;
            CUIQuest.s_Quests[quest] = state;
        }
        using (VelquorMarkers.Sample(VelquorMarkers.GorevListe))
            m_pUIVar.m_pPageQuest.UpdateList();
        using (VelquorMarkers.Sample(VelquorMarkers.GorevIpucu))
            COffline2622QuestMiniTip.Refresh25();
    }

    private void TakeServerTime(Packet pkt)
    {
        try
        {
            // Arguments are evaluated left to right, so the wire holds year, month, day, hour,
            // minute and second, the year in two bytes.
            m_ServerTime25 = new DateTime(pkt.read_ushort(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte(), pkt.read_byte());
        }
        catch (ArgumentOutOfRangeException)
        {
            // No such date: the last one stays.
        }
    }

    private void TakeQuestKills(Packet pkt)
    {
        var (kind, quest) = (pkt.read_byte(), pkt.read_ushort());
        // The array in the dictionary is the one changed below; a quest's first report starts it
        // at four zeros.
        if (!m_QuestKills25.TryGetValue(quest, out var kills))
            m_QuestKills25[quest] = kills = new ushort[KillGroups];
        if (kind == OneKillGroup)
        {
            var (group, count) = (pkt.read_byte(), pkt.read_ushort());
            // Groups count from 1 on the wire: group 3 goes to kills[2], and 0 or 5 changes
            // nothing.
            if (group is >= 1 and <= KillGroups)
                kills[group - 1] = count;
            if (QuestKillLines25(quest, kills) is { Count: > 0 } lines)
                COffline2622QuestNotice.Show(QuestName25(quest), lines);
        }
        for (var group = 0; kind == AllKillGroups && group < KillGroups; group++)
            kills[group] = pkt.read_ushort();
        COffline2622QuestMiniTip.Refresh25();
    }

    private void TellQuestRewards(Packet pkt)
    {
        // No count precedes the pairs. Reading goes on until a pair is cut short, so after two
        // whole pairs the third read ends the loop.
        for (var (item, count) = (pkt.read_uint(), pkt.read_uint()); !IsCut(pkt); (item, count) = (pkt.read_uint(), pkt.read_uint()))
        {
            if (item == 0 || IsPseudoItem25(item) || BasicRowOf(item) is not { } row)
                continue;
            MsgOutput(fmt.format_text_resource(QuestTextReceived, row.szName) + (count > 1 ? fmt.format(" x{}", count) : ""), QuestNoteColor);
        }
    }

    private void TellQuestRefusal(byte code)
    {
        if (code is QuestTooHeavy or QuestBagFull)
            MsgOutput(fmt.format_text_resource(code == QuestTooHeavy ? QuestTextTooHeavy : QuestTextBagFull), QuestRefusalColor);
        else if (code == QuestMoneyCap)
            CLogWriter.Write("WIZ_QUEST 13: para tavani (COIN_MAX)");
    }
}
