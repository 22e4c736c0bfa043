namespace Velquor.Core;

// The game's words for classes, races, nations and items, and how it writes numbers.
public partial class CGameBase
{
    /// <summary>The name of a class; false, and a name that says so, for an unknown one.</summary>
    public static bool GetTextByClass(byte eClass, out string text) =>
        GetText(ClassText(eClass), out text, "Invalid Class", "Unknown Class");

    /// <summary>The name of a rank in a clan; false, and a name that says so, for an unknown one.</summary>
    public static bool GetTextByKnightsDuty(byte eDuty, out string text) => GetText(eDuty switch
    {
        0 => TextResources.IDS_KNIGHTS_DUTY_UNKNOWN,
        1 => TextResources.IDS_KNIGHTS_DUTY_CHIEF,
        2 => TextResources.IDS_KNIGHTS_DUTY_VICECHIEF,
        3 => TextResources.IDS_KNIGHTS_DUTY_PUNISH,
        4 => TextResources.IDS_KNIGHTS_DUTY_TRAINEE,
        5 => TextResources.IDS_KNIGHTS_DUTY_KNIGHT,
        6 => TextResources.IDS_KNIGHTS_DUTY_OFFICER,
        _ => 0,
    }, out text, "Invalid Knights Duty", "Unknown Duty");

    /// <summary>The name of an item class; false, and the text left as it was, for an unknown one.</summary>
    public static bool GetTextByItemClass(int eItemClass, ref string text) => GetText(eItemClass switch
    {
        11 => TextResources.IDS_ITEM_CLASS_DAGGER,
        21 => TextResources.IDS_ITEM_CLASS_SWORD,
        22 => TextResources.IDS_ITEM_CLASS_SWORD_2H,
        31 => TextResources.IDS_ITEM_CLASS_AXE,
        32 => TextResources.IDS_ITEM_CLASS_AXE_2H,
        41 => TextResources.IDS_ITEM_CLASS_MACE,
        42 => TextResources.IDS_ITEM_CLASS_MACE_2H,
        51 => TextResources.IDS_ITEM_CLASS_SPEAR,
        52 => TextResources.IDS_ITEM_CLASS_POLEARM,
        60 => TextResources.IDS_ITEM_CLASS_SHIELD,
        70 => TextResources.IDS_ITEM_CLASS_BOW,
        71 => TextResources.IDS_ITEM_CLASS_BOW_CROSS,
        80 => TextResources.IDS_ITEM_CLASS_BOW_LONG,
        91 => TextResources.IDS_ITEM_CLASS_EARRING,
        92 => TextResources.IDS_ITEM_CLASS_AMULET,
        93 => TextResources.IDS_ITEM_CLASS_RING,
        94 => TextResources.IDS_ITEM_CLASS_BELT,
        95 => TextResources.IDS_ITEM_CLASS_CHARM,
        96 => TextResources.IDS_ITEM_CLASS_JEWEL,
        97 => TextResources.IDS_ITEM_CLASS_POTION,
        98 => TextResources.IDS_ITEM_CLASS_SCROLL,
        100 => TextResources.IDS_ITEM_CLASS_LAUNCHER,
        110 => TextResources.IDS_ITEM_CLASS_STAFF,
        120 => TextResources.IDS_ITEM_CLASS_ARROW,
        130 => TextResources.IDS_ITEM_CLASS_JAVELIN,
        210 => TextResources.IDS_ITEM_CLASS_ARMOR_WARRIOR,
        220 => TextResources.IDS_ITEM_CLASS_ARMOR_ROGUE,
        230 => TextResources.IDS_ITEM_CLASS_ARMOR_MAGE,
        240 => TextResources.IDS_ITEM_CLASS_ARMOR_PRIEST,
        _ => 0,
    }, ref text);

    /// <summary>The name of an item grade; false, and the text left as it was, for an unknown one.</summary>
    public static bool GetTextByAttrib(int eAttrib, ref string text) => GetText(eAttrib switch
    {
        GameDef.ITEM_ATTRIB_GENERAL => TextResources.IDS_ITEM_ATTRIB_GENERAL,
        GameDef.ITEM_ATTRIB_MAGIC => TextResources.IDS_ITEM_ATTRIB_MAGIC,
        GameDef.ITEM_ATTRIB_LAIR => TextResources.IDS_ITEM_ATTRIB_LAIR,
        GameDef.ITEM_ATTRIB_CRAFT => TextResources.IDS_ITEM_ATTRIB_CRAFT,
        GameDef.ITEM_ATTRIB_UNIQUE => TextResources.IDS_ITEM_ATTRIB_UNIQUE,
        GameDef.ITEM_ATTRIB_UPGRADE => TextResources.IDS_ITEM_ATTRIB_UPGRADE,
        _ => 0,
    }, ref text);

    /// <summary>The name of a nation; false, and the name for none, for anything but the two.</summary>
    public static bool GetTextByNation(int eNation, out string text)
    {
        text = fmt.format_text_resource(eNation switch
        {
            GameDef.NATION_DORVASK => 3102,
            GameDef.NATION_VANTIEL => 3101,
            _ => TextResources.IDS_NATION_UNKNOWN,
        });
        return eNation is GameDef.NATION_DORVASK or GameDef.NATION_VANTIEL;
    }

    /// <summary>The name of a race; false, and the name of no nation, for one that players cannot be.</summary>
    public static bool GetTextByRace(int eRace, out string text)
    {
        var id = eRace switch
        {
            1 => 3605u,
            2 => 3607u,
            3 => 3608u,
            4 => 3606u,
            11 => 3602u,
            12 => 3603u,
            13 => 3604u,
            _ => TextResources.IDS_NATION_UNKNOWN,
        };
        text = fmt.format_text_resource(id);
        return id != TextResources.IDS_NATION_UNKNOWN;
    }

    /// <summary>The class that all classes of one line go back to, a CLASS_REPRESENT_ of <see cref="GameDef"/>.</summary>
    public static int GetRepresentClass(byte eClass) => eClass switch
    {
        101 or 105 or 106 or 201 or 205 or 206 => GameDef.CLASS_REPRESENT_WARRIOR,
        102 or 107 or 108 or 202 or 207 or 208 => GameDef.CLASS_REPRESENT_ROGUE,
        103 or 109 or 110 or 203 or 209 or 210 => GameDef.CLASS_REPRESENT_WIZARD,
        104 or 111 or 112 or 204 or 211 or 212 => GameDef.CLASS_REPRESENT_PRIEST,
        _ => GameDef.CLASS_REPRESENT_UNKNOWN,
    };

    /// <summary>The colour of a name by how much higher its level is, 0xAARRGGBB: from cyan for easy prey to magenta.</summary>
    public static uint GetIDColorByLevelDifference(int difference) => difference switch
    {
        >= 8 => 0xFFFF00FF,
        >= 5 => 0xFFFF0000,
        >= 2 => 0xFFFFFF00,
        >= -1 => 0xFFFFFFFF,
        >= -4 => 0xFF0000FF,
        >= -7 => 0xFF00FF00,
        _ => 0xFF00FFFF,
    };

    /// <inheritdoc cref="Q7Lang.Number"/>
    public static string FormatNumber(int number) => Q7Lang.Number(number);

    /// <summary>A number without what sets its thousands apart, in either language.</summary>
    public static string UnformatNumber(string text) => text.Replace(",", "", StringComparison.Ordinal).Replace(".", "", StringComparison.Ordinal);

    /// <summary>Breaks a text where the tables have a "|".</summary>
    public static void ConvertPipesToNewlines(ref string text) => text = text.Replace('|', '\n');

    private static uint ClassText(byte eClass) => eClass switch
    {
        1 => 1304, // warrior
        2 => 1305, // rogue
        3 => 1306, // wizard
        4 => 1307, // priest
        5 => 1308, // attack warrior
        6 => 1309, // defend warrior
        7 => 1310, // archer
        8 => 1311, // assassin
        9 => 1312, // attack wizard
        10 => 1313, // pet wizard
        11 => 1314, // heal priest
        12 => 1315, // curse priest
        101 or 201 => 1420, // warrior
        102 or 202 => 1418, // rogue
        103 or 203 => 1421, // wizard
        104 or 204 => 1417, // priest
        105 => 1409, // berserker
        106 => 1411, // guardian
        107 => 1412, // hunter
        108 => 1414, // penetrator
        109 => 1416, // sorcerer
        110 => 1413, // necromancer
        111 => 1415, // shaman
        112 => 1410, // dark priest
        113 => 3611, // Ostrel
        114 => 1423, // Ostrel novice
        115 => 1424, // Ostrel master
        205 => 1402, // blade
        206 => 1407, // protector
        207 => 1408, // ranger
        208 => 1401, // assassin
        209 => 1406, // mage
        210 => 1405, // enchanter
        211 => 1403, // cleric
        212 => 1404, // druid
        213 => 1422, // Amblet
        214 => 1425, // Amblet novice
        215 => 1426, // Amblet master
        _ => 0,
    };

    private static bool GetText(uint id, out string text, string assertion, string unknown)
    {
        text = "";
        if (GetText(id, ref text))
            return true;
        DebugUtils.__ASSERT(false, assertion);
        text = Q7Lang.Code(unknown);
        return false;
    }

    private static bool GetText(uint id, ref string text)
    {
        if (id == 0)
            return false;
        text = fmt.format_text_resource(id);
        return true;
    }
}
