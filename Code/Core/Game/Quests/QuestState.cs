namespace Velquor.Core;

/// <summary>How far the character is with a quest, as the server tells it.</summary>
public static class QuestState
{
    /// <summary>A complete quest waits to be handed in; a finished one has been.</summary>
    public const int NotTaken = 0, InProgress = 1, Finished = 2, Complete = 3;

    public static int Of(int quest) => CUIQuest.s_Quests.TryGetValue(quest, out var state) ? state : NotTaken;

    /// <summary>Whether a quest was taken and is not handed in yet.</summary>
    public static bool IsActive(int quest) => Of(quest) is InProgress or Complete;

    /// <summary>The active quests, by their ids.</summary>
    public static IEnumerable<int> Active() => CUIQuest.s_Quests.Keys.Where(IsActive);
}
