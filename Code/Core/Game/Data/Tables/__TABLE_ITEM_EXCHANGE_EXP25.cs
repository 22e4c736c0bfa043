namespace Velquor.Core;

/// <summary>The rewards of an exchange of which the player chooses one.</summary>
public sealed class __TABLE_ITEM_EXCHANGE_EXP25
{
    public uint dwID;
    public byte byRandomFlag;
    public int iItem0;
    public uint dwCnt0;
    public int iItem1;
    public uint dwCnt1;
    public int iItem2;
    public uint dwCnt2;
    public int iItem3;
    public uint dwCnt3;
    public int iItem4;
    public uint dwCnt4;

    public (int Item, uint Count)[] Options() => [(iItem0, dwCnt0), (iItem1, dwCnt1), (iItem2, dwCnt2), (iItem3, dwCnt3), (iItem4, dwCnt4)];
}
