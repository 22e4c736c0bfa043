namespace Velquor.Core;

/// <summary>What a skill that shoots arrows does.</summary>
[RowsOf("Skill_Magic_2")]
public sealed class __TABLE_UPC_SKILL_TYPE_2
{
    public uint dwID;
    public int iSuccessType; // How the arrow flies: Q7FXDef.FX_BUNDLE_MOVE_
    public int iDamagePct; // Of a plain blow; the server's matter
    public int iAddDist; // The range, in per cent of the bow's
    public int iNumArrow;
}
