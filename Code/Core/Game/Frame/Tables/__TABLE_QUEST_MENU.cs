namespace Velquor.Core;

/// <summary>A choice in a quest talk.</summary>
[RowsOf("Quest_Menu")]
public sealed class __TABLE_QUEST_MENU
{
    public uint dwID;
    public string szMenu = "";
}
