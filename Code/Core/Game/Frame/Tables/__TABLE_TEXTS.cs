namespace Velquor.Core;

/// <summary>A text by its number.</summary>
[RowsOf("Texts")]
[RowsOf("Quest_image")]
[RowsOf("RamdomTip")]
public sealed class __TABLE_TEXTS
{
    public uint dwID;
    public string szText = "";
}
