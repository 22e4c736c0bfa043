namespace Velquor.Core;

/// <summary>The sub-tables that describe a skill. A skill has one or two.</summary>
public static class SkillKind
{
    public const uint None = 0, Melee = 1, Arrow = 2, Health = 3, Buff = 4, Resurrection = 5, Transformation = 6, Area = 7;

    public static bool Is(this __TABLE_UPC_SKILL skill, uint kind) => skill.dw1stTableType == kind || skill.dw2ndTableType == kind;
}
