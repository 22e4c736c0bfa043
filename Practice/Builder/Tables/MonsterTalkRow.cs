namespace Velquor.Practice.Builder;

/// <summary>What a monster says from a percentage of its health upwards, and how likely. The game knows these columns by their places.</summary>
[RowsOf("montalk")]
public sealed class MonsterTalkRow
{
    public uint dwID;
    public string szText80 = "";
    public int iChance80;
    public string szText60 = "";
    public int iChance60;
    public string szText40 = "";
    public int iChance40;
    public string szText20 = "";
    public int iChance20;
    public string szText1 = "";
    public int iChance1;
    public string szText0 = "";
    public int iChance0;
}
