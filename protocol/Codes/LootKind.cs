namespace Velquor.Protocol;

/// <summary>What the loot settings have a flag for, in their order on the wire.</summary>
public enum LootKind
{
    Weapon,
    Armor,
    Accessory,
    Normal,
    Upgrade,
    Craft,
    Rare,
    Magic,
    Unique,
    Consumable,
}

/// <summary>Which flags of the loot settings an item falls under.</summary>
public static class LootKinds
{
    private const int Plain = 0, Magic = 1, Rare = 2, Craft = 3, Unique = 4, Upgrade = 5;

    /// <summary>Whether settings want an item of a class and a grade.</summary>
    /// <param name="settings">For each kind, 0 when it is left in the box.</param>
    /// <param name="itemClass">What the item is.</param>
    /// <param name="grade">How it was made.</param>
    public static bool AreWanted(ReadOnlySpan<byte> settings, int itemClass, int grade) =>
        (grade != Unique || settings[(int)LootKind.Unique] != 0)
        && (OfClass(itemClass) is not { } kind || settings[(int)kind] != 0 && (OfGrade(grade) is not { } quality || settings[(int)quality] != 0));

    private static LootKind? OfClass(int itemClass) => itemClass switch
    {
        11 or 21 or 22 or 31 or 32 or 41 or 42 or 51 or 52 or 60 or 70 or 71 => LootKind.Weapon,
        110 or 140 or 181 or 200 or 210 or 220 or 230 or 240 => LootKind.Armor,
        >= 91 and <= 94 => LootKind.Accessory,
        _ => null,
    };

    private static LootKind? OfGrade(int grade) => grade switch
    {
        Plain => LootKind.Normal,
        Magic => LootKind.Magic,
        Rare => LootKind.Rare,
        Craft => LootKind.Craft,
        Unique => LootKind.Unique,
        Upgrade => LootKind.Upgrade,
        _ => null,
    };
}
