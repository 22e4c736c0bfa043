namespace Velquor.Core;

/// <summary>What a skill of close combat does.</summary>
public sealed class __TABLE_UPC_SKILL_TYPE_1
{
    public uint dwID;
    public int[] iAct = new int[3];
}
