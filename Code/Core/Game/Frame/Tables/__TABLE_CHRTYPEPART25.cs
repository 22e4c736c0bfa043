namespace Velquor.Core;

/// <summary>A costume item that is a model of its own.</summary>
[RowsOf("chrtypepartitem")]
public sealed class __TABLE_CHRTYPEPART25
{
    public uint dwID; // Of the basic item
    public string szFN = "";
    public int iUnknown;
    public byte byJoint; // Of the wearer
    public byte byKind; // Wings, fairy, talisman, emblem
    public byte byFlag;
}
