namespace Velquor.Core;

/// <summary>What a random exchange can give.</summary>
[RowsOf("Item_Exchange_exp")]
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

    /// <summary>The item at a place; every number but 0 to 3 is the last place.</summary>
    public int Item(int i) => i switch { 0 => iItem0, 1 => iItem1, 2 => iItem2, 3 => iItem3, _ => iItem4 };

    /// <summary>How many of <see cref="Item"/> it gives.</summary>
    public uint Count(int i) => i switch { 0 => dwCnt0, 1 => dwCnt1, 2 => dwCnt2, 3 => dwCnt3, _ => dwCnt4 };
}
