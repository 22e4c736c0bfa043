namespace Velquor.Core;

/// <summary>An effect bundle with its sound.</summary>
[RowsOf("fx")]
public sealed class __TABLE_FX
{
    public uint dwID;
    public string szName = "";
    public string szFN = "";
    public uint dwSoundID;
    public byte byAOE; // Not 0: covers an area
    public byte byUnknown25_6;
}
