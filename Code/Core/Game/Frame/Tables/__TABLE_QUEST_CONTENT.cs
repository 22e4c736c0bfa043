namespace Velquor.Core;

/// <summary>A quest as the older quest window shows it.</summary>
[RowsOf("Quest_Content")]
public sealed class __TABLE_QUEST_CONTENT
{
    public uint dwID;
    public int iReqLevel;
    public int iReqClass;
    public string szName = "";
    public string szDesc = "";
    public string szReward = "";
}
