namespace Velquor.Core;

/// <summary>A cape that a clan can buy.</summary>
[RowsOf("Cloak")]
public sealed class __TABLE_CLOAK25
{
    public uint dwID; // Pattern * 100 + colour
    public string szName = "";
    public uint dwPrice;
    public uint dwDuration;
    public byte byGrade;
    public int iLoyalty;
    public byte byRanking;
    public string szDesc = "";
    public byte byType; // The cut, 1 to 3; 1 is short
    public byte byTicket;
}
