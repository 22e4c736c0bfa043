namespace Velquor.Core;

/// <summary>The name of a monster, by prototype.</summary>
[RowsOf("mob")]
public sealed class __TABLE_MOB_NAME25
{
    public uint dwID;
    public string szName = "";
    public uint dwPictureID;
    public byte byUnknown25_4;
    public byte byUnknown25_5;
    public int iUnknown25_6;
}
