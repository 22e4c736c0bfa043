namespace Velquor.Core;

/// <summary>The NPCs to whom the character's quests lead, and those who have one for it.</summary>
internal static class QuestPersons
{
    /// <summary>The prototypes of those in a zone, each once: the quests that were taken come first.</summary>
    /// <param name="zone">As the server numbers it.</param>
    public static IEnumerable<int> In(int zone) => QuestState.Active()
        .Select(quest => PersonFor(quest, zone))
        .Concat(QuestRequests.New())
        .Where(row => row is { iNpcID: > 0 } && row.byZone == zone)
        .Select(static row => row!.iNpcID)
        .Distinct();

    // Who deals with the quest; in another zone than his, who helps with it on the way there.
    private static __TABLE_QUEST_HELPER25? PersonFor(int quest, int zone)
    {
        var row = CGameProcMain.QuestHelperRow25(0, quest);
        return row?.byZone == zone ? row : QuestData.HelperOnWay(quest, zone);
    }
}
