namespace Velquor.Core;

// What callers hand to the viewer.
public sealed partial class COffline2622QuestView
{
    /// <summary>A cell: an icon unless the item is 0, a name, an amount or a monster, and for a need how far it is met.</summary>
    public sealed class Line
    {
        public uint ItemId;
        public string First = "", Second = "", Count = "";
    }

    /// <summary>A quest or an exchange. Of its options the player chooses one.</summary>
    public sealed class Data
    {
        public readonly List<Line> Needs = [], Rewards = [], Options = [];

        /// <summary>What the buttons act on: -1 for a daily quest, 0 for nothing.</summary>
        public int QuestId;

        /// <summary>Which of the daily quests it is; -1 for none.</summary>
        public int DailyIndex = -1;

        /// <summary>For the journal of a quest under way, what had been done when it was written; null for everything else.</summary>
        public int? Stand;

        public string Title = "", Text = "", State = "";
        public bool CanAccept, CanClaim, InProgress;

        /// <summary>Takes the place of the requests that accept and complete; it gets the chosen option.</summary>
        public Action<int>? AcceptAction;

        public string? AcceptLabel;
    }
}
