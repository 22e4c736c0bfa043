namespace Velquor.Core;

/// <summary>The monsters that a quest wants killed.</summary>
[RowsOf("Quest_Monster_Exchange")]
public sealed class __TABLE_QUEST_MONSTER25
{
    public uint dwID;
    public int[] aiData = new int[36]; // Four groups: eight monsters that count alike, and how many of them
}
