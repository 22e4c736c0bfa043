namespace Velquor.Core;

/// <summary>An achievement.</summary>
[RowsOf("ACHIEVE_main")]
public sealed class __TABLE_ACHIEVE_MAIN25
{
    public uint dwID;
    public byte byMainType;
    public short sTitleID; // The title that it gives, 0 or less for none
    public short sPoint;
    public uint dwItemNum; // Its reward, 0 for none
    public int iCount;
    public byte byZone;
    public byte byUnk;
    public byte bySection; // 0 general, 1 quests, 2 war, 3 adventure, 4 challenges
    public short sReqTime; // The time that a challenge allows
    public string szName = "";
    public string szDesc = "";
    public byte byB1, byB2;
}
