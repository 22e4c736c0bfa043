namespace Velquor.Core;

/// <summary>A quest as the quest viewer and the journal show it.</summary>
[RowsOf("Quest_Guide")]
public sealed class __TABLE_QUEST_GUIDE25
{
    public uint dwID;
    public byte byKind;
    public int iMinLevel;
    public int iMaxLevel;
    public string szName = "";
    public string szDesc = "";
    public string szJournal = "";
}
