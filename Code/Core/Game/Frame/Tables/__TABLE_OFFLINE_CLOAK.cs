namespace Velquor.Core;

/// <summary>A row of the table of capes in its older form. <see cref="__TABLE_CLOAK25"/> is the newer one.</summary>
public sealed class __TABLE_OFFLINE_CLOAK
{
    public uint dwID; // Pattern * 100 + colour
    public string szName = "";
    public uint dwPrice;
    public uint dwItem;
    public byte byGrade;
}
