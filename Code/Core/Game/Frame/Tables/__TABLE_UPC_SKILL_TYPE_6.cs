namespace Velquor.Core;

/// <summary>The form that a skill gives.</summary>
[RowsOf("Skill_Magic_6")]
public sealed class __TABLE_UPC_SKILL_TYPE_6
{
    public uint dwID;

    /// <summary>In percent.</summary>
    public int iSize;

    /// <summary>A row of the NPCs' looks.</summary>
    public int iTransformID;

    /// <summary>In seconds.</summary>
    public int iDuration;
}
