namespace Velquor.Core;

/// <summary>What a lasting effect changes. A character has one buff of each type at a time.</summary>
public static class BuffType
{
    public const int MaxHealth = 1, Guard = 2, Size = 3, Attack = 4, AttackSpeed = 5, MoveSpeed = 6, Stats = 7, Resistances = 8;
    public const int WeaponDamage = 13, ArmourGuard = 14, Stun = 47;

    // These two are no buffs, but are recorded and ended like them.
    public const int LastingHeal = 100, LastingDamage = 200;
}
