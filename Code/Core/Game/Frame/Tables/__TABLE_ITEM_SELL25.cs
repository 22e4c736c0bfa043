namespace Velquor.Core;

/// <summary>A shelf of a shop: up to 24 items on sale.</summary>
[RowsOf("itemsell_table")]
public sealed class __TABLE_ITEM_SELL25
{
    public uint dwID;
    public uint dwGroup;
    public uint dwItem00, dwItem01, dwItem02, dwItem03, dwItem04, dwItem05;
    public uint dwItem06, dwItem07, dwItem08, dwItem09, dwItem10, dwItem11;
    public uint dwItem12, dwItem13, dwItem14, dwItem15, dwItem16, dwItem17;
    public uint dwItem18, dwItem19, dwItem20, dwItem21, dwItem22, dwItem23;

    /// <summary>The item number at a place from 0 to 23, 0 for any other.</summary>
    public uint Item(int i) => i switch
    {
        0 => dwItem00, 1 => dwItem01, 2 => dwItem02, 3 => dwItem03, 4 => dwItem04, 5 => dwItem05,
        6 => dwItem06, 7 => dwItem07, 8 => dwItem08, 9 => dwItem09, 10 => dwItem10, 11 => dwItem11,
        12 => dwItem12, 13 => dwItem13, 14 => dwItem14, 15 => dwItem15, 16 => dwItem16, 17 => dwItem17,
        18 => dwItem18, 19 => dwItem19, 20 => dwItem20, 21 => dwItem21, 22 => dwItem22, 23 => dwItem23,
        _ => 0,
    };
}
