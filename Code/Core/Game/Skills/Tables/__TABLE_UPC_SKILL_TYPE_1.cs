namespace Velquor.Core;

/// <summary>What a skill of close combat does.</summary>
[RowsOf("Skill_Magic_1")]
public sealed class __TABLE_UPC_SKILL_TYPE_1
{
    public uint dwID;
    public int iDamagePct; // Of a plain blow; the server's matter
    public int iNumCombo;
    public int[] iAct = new int[3]; // The animations of the steps; the first step takes the one that suits the weapon
}
