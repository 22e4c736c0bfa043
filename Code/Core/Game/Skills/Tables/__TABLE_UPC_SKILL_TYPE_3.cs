namespace Velquor.Core;

/// <summary>What a skill that heals or hurts does. Amounts above 0 heal.</summary>
[RowsOf("Skill_Magic_3")]
public sealed class __TABLE_UPC_SKILL_TYPE_3
{
    public uint dwID;
    public int iRadius;
    public int iDDType; // 1: health, 2: mana
    public int iStartDamage;
    public int iDuraDamage; // Over the whole duration
    public int iDurationTime;
    public int iAttribute; // The element
}
