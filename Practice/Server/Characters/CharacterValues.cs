namespace Velquor.Practice.Server;

/// <summary>What follows from a character's level, stats and items.</summary>
/// <param name="Range">Of its weapon, in units of the zone.</param>
/// <param name="Interval">The seconds between two blows of its weapon.</param>
internal sealed record CharacterValues(int MaxHealth, int MaxMana, int Attack, int Guard, uint Weight, uint MaxWeight, float Range, float Interval)
{
    /// <summary>What a beginner has who spends no points on it.</summary>
    public const int UsualStat = 50;

    /// <summary>How often it hits, and how seldom it is hit; with a bow also how hard.</summary>
    public int Dexterity { get; init; } = UsualStat;

    /// <summary>How hard its spells hit. A staff helps it there as a sword does a warrior.</summary>
    public int Magic { get; init; } = UsualStat;

    public ItemBonuses Bonuses { get; init; } = new([], [], new byte[5]);

    /// <summary>
    /// The part of the guard that comes from broken items, and is missing in a fight. The figure that clients show keeps it: only
    /// the answer to a move could tell it, and one that nobody asked for may be taken for that of a move on its way.
    /// </summary>
    public int BrokenGuard { get; init; }

    /// <summary>By how many in a hundred more of its blows hit.</summary>
    public int HitRate { get; init; }

    /// <summary>The health that a blow takes for whoever strikes it.</summary>
    public int StolenHealth { get; init; }
}
