using static Velquor.Core.GameDef;

namespace Velquor.Core;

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
    public static LootKind? OfClass(int itemClass) => itemClass switch
    {
        11 or 21 or 22 or 31 or 32 or 41 or 42 or 51 or 52 or 60 or 70 or 71 => LootKind.Weapon,
        110 or 140 or 181 or 200 or 210 or 220 or 230 or 240 => LootKind.Armor,
        >= 91 and <= 94 => LootKind.Accessory,
        _ => null,
    };

    public static LootKind? OfGrade(int grade) => grade switch
    {
        ITEM_ATTRIB_GENERAL => LootKind.Normal,
        ITEM_ATTRIB_MAGIC => LootKind.Magic,
        ITEM_ATTRIB_LAIR => LootKind.Rare,
        ITEM_ATTRIB_CRAFT => LootKind.Craft,
        ITEM_ATTRIB_UNIQUE => LootKind.Unique,
        ITEM_ATTRIB_UPGRADE => LootKind.Upgrade,
        _ => null,
    };
}
