namespace Velquor.Core;

/// <summary>What a skill that strengthens or weakens does.</summary>
public sealed class __TABLE_UPC_SKILL_TYPE_4
{
    public uint dwID;

    public __TABLE_UPC_SKILL_TYPE_4 Clone() => (__TABLE_UPC_SKILL_TYPE_4)MemberwiseClone();

    public int iDuration;
}
