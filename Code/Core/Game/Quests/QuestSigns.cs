using static Velquor.Core.CGameBase;

namespace Velquor.Core;

/// <summary>Has a sign float over each NPC who has a quest for the character, awaits the end of one, or gives it its first class.</summary>
internal static class QuestSigns
{
    private const int Offers = 1, AwaitsEnd = 2;
    private const float LookEvery = 0.5f;

    private static float s_nextLook;

    // Quests, levels and who is near change in many ways, so all of them are looked at now and then.
    [EachFrame(465)]
    public static void Tick()
    {
        var now = (float)Utilities.RealTime();
        if (now < s_nextLook || s_pOPMgr == null)
            return;
        s_nextLook = now + LookEvery;
        CGameProcMain.s_OfflineQuestMarks.Clear();
        foreach (var (id, npc) in s_pOPMgr.m_NPCs)
        {
            if (npc.m_iNpcKind85 != NpcRecord.KindMonster)
                CGameProcMain.OfflineQuestMark(id, SignOf(npc.m_iNpcProto25));
        }
    }

    private static int SignOf(int npcPrototype)
    {
        var sign = 0;
        foreach (var row in QuestData.HelpersAt(npcPrototype))
        {
            if (row.byEventStatus is not (QuestState.NotTaken or QuestState.Complete) || !QuestRequests.IsOffered(row))
                continue;
            if (row.byEventStatus == QuestState.Complete)
                return AwaitsEnd;
            sign = Offers;
        }
        return sign == 0 && QuestPersons.IsJobMaster(npcPrototype) ? AwaitsEnd : sign;
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => s_nextLook = 0;
}
