namespace Velquor.Core;

/// <summary>The pet that is out with the player, and what it carries.</summary>
public sealed class __Pet25
{
    public uint nIndex;
    public string szName = "";
    public int iLevel;
    public int iExp100; // In hundredths of a per cent
    public int iHPMax;
    public int iHP;
    public int iMPMax;
    public int iMP;
    public int iSat; // How content it is
    public int iAttack;
    public int iDefense;
    public int iNpcID = -1;
    public int iMode = 3;
    public int[] Res = new int[6];
    public uint[] ItemNum = new uint[4];
    public int[] ItemCount = new int[4];
    public int[] ItemDur = new int[4];
}
