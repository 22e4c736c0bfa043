namespace Velquor.Core;

/// <summary>What an NPC says in a quest talk.</summary>
[RowsOf("Quest_Talk")]
public sealed class __TABLE_QUEST_TALK
{
    public uint dwID;
    public string szTalk = "";
    public uint dwNo1;
    public uint dwNo2;
}
