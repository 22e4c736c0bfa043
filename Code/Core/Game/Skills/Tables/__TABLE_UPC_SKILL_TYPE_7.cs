namespace Velquor.Core;

/// <summary>How far a skill that works on an area reaches.</summary>
[RowsOf("Skill_Magic_7")]
public sealed class __TABLE_UPC_SKILL_TYPE_7
{
    public uint dwID;
    public int iRadius;
}
