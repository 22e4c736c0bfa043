namespace Velquor.Core;

/// <summary>To whom the character's quests lead: their monsters, those who pay for them, and those who have one for it.</summary>
internal static class QuestPersons
{
    /// <summary>The prototypes of those in a zone, each once: the quests that were taken come first.</summary>
    /// <param name="zone">As the server numbers it.</param>
    public static IEnumerable<int> In(int zone) => QuestState.Active()
        .Select(quest => PersonFor(quest, zone))
        .Concat(QuestRequests.New())
        .Where(row => row is { iNpcID: > 0 } && row.byZone == zone)
        .SelectMany(static row => QuestData.GoalsOf(row!))
        .Concat(JobMasters())
        .Distinct();

    /// <summary>Those to whom the tracker sends a character that can take its first class.</summary>
    public static IEnumerable<int> JobMasters() => COffline2622QuestMiniTip.IsJobChangeDue
        ? CGameBase.s_pTbl_NpcNames25.m_Datas.Keys.Select(static key => (int)key).Where(IsJobMaster) : [];

    public static bool IsJobMaster(int prototype) => COffline2622QuestMiniTip.IsJobChangeDue
        && CGameBase.s_pTbl_NpcNames25.Find((uint)prototype)?.szName.EndsWith(COffline2622QuestMiniTip.JobMaster, StringComparison.Ordinal) == true;

    // Who or what has to be found for the quest; in another zone than his, who helps with it on the way there.
    private static __TABLE_QUEST_HELPER25? PersonFor(int quest, int zone)
    {
        var row = CGameProcMain.QuestHelperRow25(0, quest);
        return row?.byZone == zone ? row : QuestData.HelperOnWay(quest, zone);
    }
}
