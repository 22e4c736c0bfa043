namespace Velquor.Core;

/// <summary>What a rising number tells of.</summary>
public static class FloatKind
{
    public const int Damage = 0, Healing = 1, Critical = 2, Miss = 3, Special = 4;
}
