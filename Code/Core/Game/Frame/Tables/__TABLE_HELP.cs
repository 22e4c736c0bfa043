namespace Velquor.Core;

/// <summary>A hint for players of a level and class.</summary>
[RowsOf("Help")]
public sealed class __TABLE_HELP
{
    public uint dwID;
    public int iMinLevel;
    public int iMaxLevel;
    public int iReqClass;
    public string szQuestName = "";
    public string szQuestDesc = "";
}
