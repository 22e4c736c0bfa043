namespace Velquor.Core;

/// <summary>What a new character of a race and class starts with.</summary>
[RowsOf("NewChrValue")]
public sealed class __TABLE_NEW_CHR
{
    public uint dwID; // Race * 10000 + class
    public string szName = "";
    public int iStr;
    public int iSta;
    public int iDex;
    public int iInt;
    public int iMAP; // Magic power
    public int iBonus; // Points that the player spends
    public uint[] dwIDK = new uint[1];
}
