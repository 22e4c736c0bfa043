namespace Velquor.Core;

/// <summary>A sound: its file and whether it is plain (0), placed in the world (1) or streamed (2).</summary>
[RowsOf("sound")]
public sealed class __TABLE_SOUND
{
    public uint dwID;
    public string szFN = "";
    public int iType;
    public int iNumInst;
}
