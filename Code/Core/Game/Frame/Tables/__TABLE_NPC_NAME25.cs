namespace Velquor.Core;

/// <summary>The name and talk of an NPC, by prototype.</summary>
[RowsOf("NPC")]
public sealed class __TABLE_NPC_NAME25
{
    public uint dwID;
    public string szName = "";
    public uint dwPictureID;
    public uint dwTalk1;
    public uint dwTalk2;
    public uint dwUnknown25_6;
    public uint dwUnknown25_7;
}
