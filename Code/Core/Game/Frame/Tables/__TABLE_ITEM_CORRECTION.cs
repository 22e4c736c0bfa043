namespace Velquor.Core;

/// <summary>What is wrong with a basic item row, and what is right.</summary>
[RowsOf("Item_Corrections")]
public sealed class __TABLE_ITEM_CORRECTION
{
    public uint dwID; // The basic item
    public string szTurkishName = ""; // Empty: the name is right
    public sbyte cExtIndex = -1; // The extension table; -1: the row has the right one

    // What to add to the values of the row
    public short siDamage;
    public short siDefense;
    public short siMaxDurability;
}
