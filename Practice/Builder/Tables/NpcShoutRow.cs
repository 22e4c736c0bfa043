namespace Velquor.Practice.Builder;

/// <summary>A line that an NPC calls out. The game knows these columns by their places.</summary>
[RowsOf("NPC_Shout")]
public sealed class NpcShoutRow
{
    public uint dwID;
    public int iPrototype, iWeight, iSeconds, iUnused;
    public string szText = "";
}
