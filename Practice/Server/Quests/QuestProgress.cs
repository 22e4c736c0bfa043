namespace Velquor.Practice.Server;

/// <summary>A quest that a character has taken, as it is kept.</summary>
internal sealed class QuestProgress
{
    public QuestStage Stage { get; set; }

    /// <summary>How many it has killed of each group of monsters.</summary>
    public ushort[] Kills { get; init; } = new ushort[QuestBook.HuntGroups];
}
